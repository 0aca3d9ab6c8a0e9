/*
 * Runs three sub-steps built round one line of text. Each Execute first requires its settings to
 * be usable, then collects its changes in a local Holds, shows the line and waits for a tap on the
 * overlay. When the coroutine ends, for whatever reason, Holds undoes the changes in reverse. The
 * gift also pays the wallet, and the progression uses its own bubble instead of the common dialog.
 */
#include "tutorial/view/sub_steps/dialog_sub_steps.h"

#include <string>
#include <vector>

#include "board/flights/flight_space.h"
#include "catalog/board_item_database.h"
#include "catalog/characters/characters_sprite_database.h"
#include "economy/collect_announcer.h"
#include "economy/wallets/hard_currency_settings.h"
#include "economy/wallets/wallets.h"
#include "orders/view/order_manager_view.h"
#include "orders/view/order_view.h"
#include "platform/engine/input/input.h"
#include "platform/engine/scene/stage.h"
#include "toolkit/localization_provider.h"
#include "tutorial/view/tutorial_view.h"
#include "values/generic_reward_settings.h"

Routine TutorialDialogSubStep::Execute() {
  Require(common_.dialogId.has_value());
  Holds held;
  held += tools_.overlay.ShowLightOverlay();
  co_await Say([&] { held += ShowDialog(); });
  co_await WaitForTapOnOverlay();
}

Routine TutorialGiftGemsSubStep::Execute() {
  // Read once, so that the amount in the line and the amount paid agree.
  const int amount = gems_->tutorialPrizeAmount;
  Require(common_.dialogId && amount > 0);
  Holds held;
  held += tools_.overlay.ShowLightOverlay();
  co_await Say([&] { held += ShowDialog({std::to_string(amount)}); });

  // Message() gives the line shown last, so this has to follow Say. The vertical share is turned
  // round: a line at 0.25 gives a y of three quarters of the screen height.
  const Vec2 box = {kScreenSize.x / 2, kScreenSize.y * (1 - Message().normalizedVerticalPosition)};
  // The purse is paid before the flight starts, so the gems do not depend on the lesson lasting
  // until they land.
  wallets_.GetHardCurrencyWallet().Earn(amount, CurrencyEarnSource::Tutorial);
  announcer_.Collect(FlightToGround(ScreenToFlight(box)), kHardCurrencyItemId, true,
                     RewardType::Tutorial);
  co_await WaitForCollectibles();
  co_await WaitForTapOnOverlay();
}

// The gift was taken back with all else that the lesson had given.
void TutorialGiftGemsSubStep::FastForward() {
  // Neither line nor flight here: only the balance is restored, by the same settings value that
  // Execute pays.
  wallets_.GetHardCurrencyWallet().EarnSilent(gems_->tutorialPrizeAmount,
                                              CurrencyEarnSource::Tutorial);
}

Routine TutorialItemProgressionDialogSubStep::Execute() {
  constexpr int kIdsInAFamily = 1000;
  constexpr double kDeafSeconds = 0.2;
  // Integer division by 1000 gives the family. 2003 to 2006 passes, as both give 2, and shows four
  // pictures; 2003 to 3001 fails with 2 against 3. Equal ids fail too, so there are at least two
  // pictures.
  Require(settings_.dialogId && settings_.baseItemId < settings_.goalItemId &&
          settings_.baseItemId / kIdsInAFamily == settings_.goalItemId / kIdsInAFamily);

  Holds held;
  held += tools_.overlay.ShowOverlay();
  // The order is optional: without an id, or without a card for it, the bubble is shown alone.
  if (OrderView* card =
          settings_.orderId ? orderBar_.GetOrderViewById(*settings_.orderId) : nullptr) {
    held += tools_.overlay.MoveInFrontOfOverlay(card->GetObject());
  }
  held += ShowBubble();
  // A tap within this time is not waited for, so one left over from the step before does not close
  // the bubble at once.
  co_await Seconds(kDeafSeconds);
  co_await WaitForTapOnOverlay();
}

UIHold TutorialItemProgressionDialogSubStep::ShowBubble() const {
  // ShowDialog is not used in this sub-step, so this is the first message of the line.
  const DialogMessageSettings message = Message();
  std::vector<std::string> sprites;
  for (int id = settings_.baseItemId; id <= settings_.goalItemId; ++id) {
    sprites.push_back(pictures_.GetById(id));
  }
  const Ref<TutorialItemProgressionDialogView> bubble = view_.itemProgressionBubble;
  // Pictures, text and place are set while the bubble is still inactive, so it does not appear
  // with old contents.
  bubble->SetItems(sprites);
  bubble->Setup(texts_.GetTranslation(message.term),
                portraits_.Get(message.character, message.reaction));
  bubble->PlaceAt(message.normalizedVerticalPosition);
  bubble->GetObject().SetActive(true);
  bubble->Service<Input>().MarkNew();
  // The closure keeps its own reference and not the sub-step, and checks it because the view may
  // be gone by the time the hold is released.
  return UIHold([bubble] {
    if (!bubble) return;
    bubble->GetObject().SetActive(false);
    bubble->Service<Input>().MarkNew();
  });
}
