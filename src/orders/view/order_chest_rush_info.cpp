/*
 * Shows a balloon with the rewards that a chest may give, at the position that comes with the
 * request. Show fills the slots, holds the back button and starts a short wait. Clicks, drags,
 * other interactions and scrolling hide the balloon only after that wait, while the back button
 * and the closing of the board hide it at once.
 */
#include "orders/view/order_chest_rush_info.h"

#include <algorithm>

#include "board/board.h"
#include "board/input/input_model.h"
#include "economy/rewards/reward_sprites.h"
#include "orders/order_chest_reward_info_model.h"
#include "orders/order_errors.h"
#include "orders/view/order_manager_view.h"
#include "platform/engine/input/input.h"
#include "ui/closeable_ui_manager.h"
#include "ui/view/balloon.h"

void OrderChestRushInfoUIView::SetPosition(Vec2 position) {
  GetObject().SetWorldCenter(position);
  // From now on LateUpdate runs and keeps the balloon on the screen.
  SetUpdating(true);
}

void OrderChestRushInfoUIView::SetSlotsActive(int count) {
  // With a count of 2 and four slots the values compared are 2, 1, 0 and -1, so the first two
  // slots show.
  for (const auto& slot : slots_->Children()) slot->SetActive(count-- > 0);
}

LiveOpsChestRushInfoSlotUIView& OrderChestRushInfoUIView::Slot(int index) const {
  // The index must be below the number of slots; Show sees to that with its count.
  return *slots_->Children()[index]->Get<LiveOpsChestRushInfoSlotUIView>();
}

void OrderChestRushInfoUIView::LateUpdate() { KeepBalloonOnScreen(GetObject(), *slots_); }

void OrderChestRushInfoUIController::Initialize() {
  // Takes whatever arguments an event brings, so that one handler fits them all.
  const auto tryHide = [this](const auto&...) { TryHide(); };
  subscriptions_ += model_.OnRequestInfo.Subscribe(
      [this](const OrderChestRewardSettings& chest, Vec2 position) { Show(chest, position); });
  subscriptions_ += input_.OnDragEnd.Subscribe(tryHide);
  subscriptions_ += input_.OnClick.Subscribe(tryHide);
  subscriptions_ += input_.OnInteraction.Subscribe(tryHide);
  subscriptions_ += orderBar_.ScrollView().OnScrollStartDrag.Subscribe(tryHide);
  subscriptions_ += keys_.OnBack.Subscribe([this] { Hide(); });
  subscriptions_ += board_.OnClosed.Subscribe([this] { Hide(); });
  // Whatever state the view came in, it starts hidden.
  Hide();
}

void OrderChestRushInfoUIController::Show(const OrderChestRewardSettings& chest, Vec2 position) {
  const std::vector<GenericRewardSettings>& rewards = chest.possibleRewards;
  const int room = view_->SlotsCount();
  // Five rewards and three slots give 3; the other two are left out and that is logged.
  const int count = std::min(static_cast<int>(rewards.size()), room);
  if (count < std::ssize(rewards)) {
    LogOrderFault(
        "There are more rewards than UI slots for this event! Showing only the first {} rewards.",
        room);
  }
  view_->GetObject().SetActive(true);
  backKey_ = screens_.HoldBackButton();
  view_->SetPosition(position);
  view_->SetSlotsActive(count);
  for (int slot = 0; slot < count; ++slot) {
    const bool isCounted = rewards[slot].GetRewardQuantityOrDefault() > 0;  // no envelope is
    view_->Slot(slot).SetIcon(pictures_.GetRewardSprite(rewards[slot]));
    view_->Slot(slot).SetAmountText(isCounted ? rewards[slot].GetXQuantityString() : "");
  }
  // The touch that asked for the balloon may itself end as a click or a drag, which would
  // otherwise hide it again at once.
  interval_.Start(WaitInterval());
}

void OrderChestRushInfoUIController::TryHide() {
  if (!interval_.IsRunning()) Hide();
}

// Also called while nothing is shown, by Initialize or by a click elsewhere, so it must do no harm
// then.
void OrderChestRushInfoUIController::Hide() {
  view_->GetObject().SetActive(false);
  // Lets go of the back button that Show took.
  backKey_ = {};
}

// Only passes the time; TryHide asks whether it still runs.
Routine OrderChestRushInfoUIController::WaitInterval() {
  constexpr double kMinHideInterval = 0.33;
  co_await Seconds(kMinHideInterval);
}
