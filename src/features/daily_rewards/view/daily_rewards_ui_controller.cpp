#include "features/daily_rewards/view/daily_rewards_ui_controller.h"

#include "features/daily_rewards/view/daily_rewards_ui_view.h"
#include "toolkit/closeable.h"
#include "ui/closeable_ui_manager.h"
#include "ui/fade_to_black.h"

void DailyRewardsUIController::Initialize() {
  month_.Initialize();
  subscriptions_ += model_.OnEnable.Subscribe([this] { Enable(); });
  subscriptions_ += model_.OnWeeklyRewardsCollected.Subscribe([this](const auto&) { SyncView(); });
  subscriptions_ += model_.OnUpdate.Subscribe([this] {
    if (!model_.CanCollectWeeklyReward()) SyncView();  // there may be no presents any more
  });
}

void DailyRewardsUIController::Enable() {
  if (!view_) {
    view_ = lazyView_.Value();
    week_.SetView(*view_->week);
    month_.SetView(*view_->month);
    subscriptions_ += view_->OnClose.Subscribe([this] { Disable(); });
  }
  SyncView();
  week_.Enable();
  month_.Enable();
  turn_.Start(OpenInLight(*this));
}

// By a screen that he has open at midnight. The morning cannot be closed before its present is
// taken, and would hold the screen that hides it.
bool DailyRewardsUIController::IsCovered() const {
  return screens_.AnyCloseableOpen() && screens_.CurrentOpen()->UIId() != "board";
}

// The sun is to be seen rising, but nobody is to reach for the map before it covers it.
Routine DailyRewardsUIController::OpenInLight(DailyRewardsUIController& self) {
  constexpr int kLongestNight = 100;  // tenths of a second
  for (int tenth = 0; tenth < kLongestNight && self.fade_.IsDark(); ++tenth) {
    co_await Seconds(0.1);
  }
  co_await Until([&self] { return !self.IsCovered(); });
  self.view_->Open();
}

void DailyRewardsUIController::SyncView() {
  if (!view_) return;
  const bool canClose = !model_.CanCollectWeeklyReward();
  view_->SetCanClose(canClose);
  view_->SetCloseButtonActive(canClose);
}

void DailyRewardsUIController::Disable() {
  week_.Disable();
  month_.Disable();
  turn_.Start(EndTurn(*this));
}

Routine DailyRewardsUIController::EndTurn(DailyRewardsUIController& self) {
  co_await Until([&self] { return !self.week_.IsFlying() && !self.month_.IsCelebrating(); });
  self.model_.HandleClose();
}
