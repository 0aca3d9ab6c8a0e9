/*
 * Keeps the top bar in step with the board, the shop and the feature unlocks through
 * subscriptions. Opening or closing the board or the shop updates the counters at once; an unlock
 * or a change of board only looks again at the energy plus.
 */
#include "hud/view/top_bar_ui_controller.h"

#include "board/board.h"
#include "economy/shop/shop_state_provider.h"
#include "economy/unlocks/feature_unlocks.h"
#include "hud/view/persistent_ui_controller.h"

void TopBarUIController::Initialize() {
  const auto showAll = [this] { topBar_.ImmediateUpdate(); };
  // What a quest has paid may still wait for its turn to fly.
  subscriptions_ += board_.OnOpened.Subscribe(showAll);
  subscriptions_ += board_.OnClosed.Subscribe(showAll);
  subscriptions_ += shop_.OnOpened.Subscribe([showAll](auto) { showAll(); });
  subscriptions_ += shop_.OnClosed.Subscribe(showAll);

  const auto showPlus = [this] { topBar_.EnergyUIController().ShowWhetherForSale(); };
  subscriptions_ += unlocks_.OnFeatureUnlockChanged.Subscribe(showPlus);
  subscriptions_ += boards_.OnBoardChanged.Subscribe(showPlus);
  // The events report later changes only, so the present state is shown once here.
  showPlus();
}
