/*
 * Shows the points of an event on a card beside the orders. Each refresh notes the numbers in
 * NoteProgress and starts ShowProgress, which waits for flying collectibles, moves the bar and
 * then picks the complete or the unfinished look. The numbers are copied to the controller first,
 * so the goal can stay as it was while a reward waits to be claimed.
 */
#include "liveops/view/points_progression_badge.h"

#include <fmt/core.h>

#include <algorithm>

#include "board_screen/event_boards/board_event_widgets.h"
#include "board_screen/flights/collectible_item_move_controller.h"
#include "catalog/board_item_database.h"
#include "hud/collectible_arrivals.h"
#include "liveops/view/reward_element.h"

using BadgeView = AlternativeLiveOpsPointsProgressionBadgeUIView;
using BadgeController = AlternativeLiveOpsPointsProgressionBadgeUIController;

void BadgeView::SetFillBarText(int current, int goal) {
  fillBar_->SetText(fmt::format("{}/{}", current, goal));
}

void BadgeView::CallFillBarTween(float targetAmount) {
  fillBarTween_->TargetValue = targetAmount;
  fillBarTween_->PlayTween();
}

void BadgeView::SetComplete(bool isComplete) {
  background_->SetSkin(isComplete ? "order-ready" : defaultBackground_);
  rays_->SetActive(isComplete);
  completeButton_->SetActive(isComplete);
}

// The complete clips can leave the card shifted, faded or scaled, so each new clip starts from
// these plain values.
void BadgeView::ResetState() {
  animation_->Stop();
  backgroundContainer_->at = {};
  backgroundContainer_->opacity = 1;
  backgroundContainer_->scale = completeButton_->scale = {1, 1};
}

Ending BadgeView::Play(std::string_view clip) {
  ResetState();
  return animation_->Play(clip);
}

BaseLiveOpsBadgeUIView& BadgeController::MakeView() {
  view_.Value()->SetCollectibleIcon(items_.GetById(model_.CollectibleItemId()));
  widgets_.liveOpsPointsBadge = &view_.Value()->GetObject();  // they fly there
  return *view_.Value();
}

void BadgeController::Listen(Subscriptions& listeners) {
  listeners += model_.OnProgressUpdated.Subscribe([this] { Refresh(); });
}

void BadgeController::Leave() {
  // Stopped first, as the routine works on this controller and its view.
  progress_.Stop();
  widgets_.liveOpsPointsBadge = {};
  BaseLiveOpsBadgeUIController::Leave();
}

void BadgeController::SyncView() {
  const std::vector<GenericRewardSettings> next = model_.NextRewards();
  // With an unclaimed reward the old icon stays, in step with the old goal.
  if (!next.empty() && !model_.HasUnclaimedRewards()) {
    view_.Value()->SetNextRewardIcon(rewards_.SpriteOf(next.front()));
  }
  NoteProgress();
  progress_.Start(ShowProgress(*this));
}

// While rewards wait to be taken the old goal stays.
void BadgeController::NoteProgress() {
  // With 12 points, a goal of 10 and an unclaimed reward, the goal stays 10 and the card reads
  // 12/10. If no goal was noted before, it becomes 12 and the card reads 12/12, which still counts
  // as complete.
  currentPoints_ = model_.CurrentPoints();
  if (!model_.HasUnclaimedRewards()) {
    pointsRequired_ = model_.PointsRequired();
  } else if (pointsRequired_ == 0) {
    pointsRequired_ = currentPoints_;  // after a restart
  }
}

Routine BadgeController::ShowProgress(BadgeController& self) {
  constexpr double kFillSeconds = 0.8;
  const Ref<View> view = self.view_.Value();
  view->SetInteractable(false);
  co_await AwaitCollectibles(self);
  // The view may be destroyed during a wait, so it is checked after each one.
  if (!view) co_return;

  // At least 1, to keep the division defined. With 12 of 10 points the share of 1.2 is cut to a
  // full bar.
  const float goal = static_cast<float>(std::max(1, self.pointsRequired_));
  view->SetFillBarText(self.currentPoints_, self.pointsRequired_);
  view->CallFillBarTween(std::clamp(static_cast<float>(self.currentPoints_) / goal, 0.0f, 1.0f));
  co_await Seconds(kFillSeconds);
  if (!view) co_return;

  if (self.currentPoints_ < self.pointsRequired_) {
    view->ResetState();
    view->SetAsInProgress();
  } else {
    view->SetAsComplete();
    co_await view->PlayReadyToCompleteStartAnimation();
    if (view) view->PlayReadyToCompleteIdleAnimation();
  }
  if (view) view->SetInteractable(true);
}

// The bar moves when the first of them has landed.
Routine BadgeController::AwaitCollectibles(BadgeController& self) {
  const int family = GetItemCategory(self.model_.CollectibleItemId());
  bool hasLanded = false;
  const Subscription landings = self.arrivals_.OnDynamicUpdateSet.Subscribe(
      [&](int category, int, float, float) { hasLanded |= category == family; });
  // With nothing of this family in flight the condition holds from the start, so the wait cannot
  // hang on a landing that never comes.
  co_await Until([&] { return hasLanded || !self.flights_.HasActiveParticleMovements(family); });
}
