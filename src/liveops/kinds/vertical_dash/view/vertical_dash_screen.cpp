/*
 * Draws an event's reward ladder and plays the payment of the steps that were reached. SyncView is
 * the way in: it refreshes the texts and rows, then starts a routine that either pays and shows
 * the waiting steps or moves the ladder to the player's place. When all is paid and the
 * progression is complete, it lets the event end instead. Steps are counted from the bottom and
 * rows from the top, so indices are turned round between the two.
 */
#include "liveops/kinds/vertical_dash/view/vertical_dash_screen.h"

#include <algorithm>

#include "hud/view/feedback/multiple_earned_item.h"
#include "liveops/kind_rows.h"
#include "liveops/view/reward_element.h"
#include "liveops/view/rows.h"
#include "platform/engine/motion/motions.h"
#include "toolkit/localization_provider.h"
#include "toolkit/localized_text.h"
#include "toolkit/texts.h"
#include "toolkit/time_formatter.h"
#include "ui/fade_to_black.h"
#include "ui/hud_button_model.h"
#include "ui/view/fullscreen_raycast_blocker.h"

using Controller = LiveOpsVerticalDashInteractionController;
using ScreenView = LiveOpsVerticalDashInteractionUIView;

// Scrolling reads the positions of the rows, which are right only after the layout has caught up
// with a change.
static constexpr int kFramesToRebuildLayout = 3;

void LiveOpsLadderTrackPointsUIView::SetLabel(std::string_view text) {
  label_->SetActive(!text.empty());
  labelText_->SetText(text);
}

void LiveOpsLadderTrackPointsUIView::SetReached(bool isReached) {
  lockedState_->SetActive(!isReached);
  unlockedState_->SetActive(isReached);
  completedMark_->SetActive(isReached);
}

Ending LiveOpsLadderTrackPointsUIView::FillTheBar() {
  fillBarTween_->TargetValue = 1;
  return fillBarTween_->PlayTween();
}

Ending LiveOpsLadderTrackPointsUIView::PlayCompletedMarkAnimation() {
  // Starts from no size. OutBack overshoots a little before it settles at full size.
  completedMark_->scale = {};
  return Service<Motions>().Scale(*completedMark_, {1, 1}, 0.2, {.ease = Ease::OutBack});
}

void LiveOpsLadderRewardsUIView::SetEnds(bool isTop, bool isBottom) {
  topSection_->SetActive(isTop);
  bottomSection_->SetActive(isBottom);
}

void LiveOpsLadderRewardsUIView::SetRewards(const std::vector<GenericRewardSettings>& rewards,
                                            const LiveOpsRewardPictures& pictures) {
  // With two rewards and three icons the third icon is hidden. With more rewards than icons, the
  // surplus isn't drawn.
  for (size_t place = 0; const auto& icon : icons_->Children()) {
    const bool isThere = place < rewards.size();
    icon->SetActive(isThere);
    if (!isThere) continue;
    const GenericRewardSettings& reward = rewards[place++];
    icon->Get<RewardElementUIView>()->Setup(pictures.SpriteOf(reward), reward.GetQuantityString());
  }
}

Ending LiveOpsLadderRewardsUIView::FadeRewards() {
  return Service<Motions>().Fade(*icons_, 0, 0.2);
}

std::vector<ScreenView::Row> ScreenView::ShowRows(size_t count) {
  const auto points = ::ShowRows<LiveOpsLadderTrackPointsUIView>(
      *pointsContainer_, count, "LiveOps/LiveOpsLadderTrackPointsUIView");
  const auto rewards = ::ShowRows<LiveOpsLadderRewardsUIView>(*ladderContainer_, count,
                                                              "LiveOps/LiveOpsLadderRewardsUIView");
  std::vector<Row> rows;
  // Both containers were given the same count, so equal indices belong to the same step.
  for (size_t row = 0; row < count; ++row) rows.push_back({points[row], rewards[row]});
  return rows;
}

Vec2 ScreenView::PositionOf(const Row& row) const {
  const Object& window = scrollRect_->GetObject();
  const Object& step = row.points->GetObject();
  const float shift = window.WorldCenter().y - step.WorldCenter().y;
  // The content moves between this and 0. A window of 800 over a content of 2000 gives -1200, and
  // a content shorter than the window gives 0, so it stays put.
  const float lowest = std::min(0.0f, window.size.y - scrollRect_->Content().size.y);
  return {scrollRect_->Position().x, std::clamp(scrollRect_->Position().y + shift, lowest, 0.0f)};
}

void ScreenView::ShowAtOnce(const Row& row) { scrollRect_->SetPosition(PositionOf(row)); }

Ending ScreenView::ScrollTo(const Row& row) {
  const Vec2 position = PositionOf(row);
  scrollRect_->SetPosition(scrollRect_->Position());  // a swing of the finger would go on
  return Service<Motions>().Move(scrollRect_->Content(), position, 0.35, {.ease = Ease::InOutQuad});
}

void Controller::OnEnable() {
  listeners_ += event_.OnTimerUpdated.Subscribe([this] { ShowTime(); });
  listeners_ += event_.Track().OnProgressionCompleted.Subscribe([this] { SyncView(); });
  listeners_ += view_->OnGoToBoardButtonClicked().Subscribe([this] {
    RaiseOnClose();
    board_.Open();
  });
}

void Controller::OnDisable() {
  listeners_.Cancel();
  // The routines work on this controller and its view, and must not go on once the window is
  // closed.
  steps_.Stop();
}

// While steps are being shown, whatever is new gets its turn among them.
void Controller::SyncView() {
  ShowTime();
  ShowDescription();
  if (event_.Track().HasUnclaimedRewards()) {
    // Redrawing the rows now would overwrite the bars and marks that the running routine animates.
    if (steps_.IsRunning()) return;
    SyncRows();
    return steps_.Start(ShowNewRewards(*this));
  }
  if (steps_.IsRunning()) return;
  SyncRows();
  // Reached when the last reward was paid but the window closed before its routine could end the
  // event.
  if (event_.IsProgressionCompleted()) return event_.HandleAllRewardsShown();
  steps_.Start(ShowWhereHeIs(*this));
}

void Controller::ShowTime() { view_->timerText->SetText(times_.FormatLeft(event_.TimeToEnd())); }

void Controller::ShowDescription() {
  const LocalizedText text(texts_, "Main/vertical_dash_event_description");
  // The text needs exactly one gap, for the family's name. Otherwise the description is left as it
  // was.
  if (!MatchesArguments(text.Value(), 1)) {
    return LogLiveOpsFault("The description text does not have exactly {} format field(s)!", 1);
  }
  const std::string family =
      texts_.GetTranslation(fmt::format("Main/item_category_{}", event_.EventFamilyId()));
  view_->descriptionText->SetText(text.Format(family));
}

std::vector<Controller::Row> Controller::SyncRows() {
  const auto& track = event_.Track();
  const auto steps = track.Rewards();
  const int points = track.CurrentPoints();
  const auto count = static_cast<int>(steps.size());
  const std::vector<Row> rows = view_->ShowRows(count);
  bool isShownSoFar = true;  // all steps below
  int base = 0;
  for (int step = 0; step < count; ++step) {
    const IClaimableRewardModel& reward = *steps[step];
    const int goal = reward.PointsGoal();
    // With five steps, step 0 goes to rows[4] and step 4 to rows[0].
    const Row& row = rows[count - 1 - step];
    // At most one bar is partly full: that of the first locked step, and only when all steps below
    // it are paid. While a reached step still waits, the bars above it stay empty.
    const bool isNext = isShownSoFar && points >= base && !reward.Unlocked();
    row.points->SetFirstRewardStarActive(step == 0);
    // A step that is reached but not paid still looks locked, so that ShowStep can play the
    // change.
    row.points->SetReached(reward.Claimed());
    row.points->SetLabel(reward.Unlocked() ? "" : fmt::format("{}/{}", points, goal));
    // Measured from the goal below: with a base of 10, a goal of 30 and 15 points it is 5 / 20, a
    // quarter. Goals must rise from step to step, since their difference is the divisor.
    const float share = static_cast<float>(points - base) / static_cast<float>(goal - base);
    row.points->SetBarFillRatio(reward.Claimed() ? 1 : isNext ? share : 0);
    row.rewards->SetEnds(step == count - 1, step == 0);
    row.rewards->SetRewards(reward.Rewards(), pictures_);
    row.rewards->SetTaken(reward.Claimed());
    isShownSoFar = isShownSoFar && reward.Claimed();
    base = goal;
  }
  return rows;
}

Controller::Row Controller::ReachedRow() {
  const auto steps = event_.Track().Rewards();
  const auto reached =
      std::ranges::count_if(steps, [](const auto& each) { return each->Unlocked(); });
  // With five steps and two of them reached this is index 3, the second row from the bottom. None
  // reached counts as one, which gives the lowest row. The track must have at least one step.
  return view_->ShowRows(steps.size())[steps.size() - std::max<size_t>(reached, 1)];
}

Routine Controller::ShowWhereHeIs(Controller& self) {
  co_await WaitFrames(kFramesToRebuildLayout);
  self.view_->ShowAtOnce(self.ReachedRow());
}

// At a start the window opens before it is light.
Routine Controller::ShowNewRewards(Controller& self) {
  co_await Until([&self] { return !self.fade_.IsDark(); });
  // The track is asked again on each round, so a step reached during an animation is shown in the
  // same run.
  while (self.event_.Track().HasUnclaimedRewards()) {
    const auto steps = self.event_.Track().Rewards();
    const auto waits = [](const auto& step) { return step->Unlocked() && !step->Claimed(); };
    // The lowest waiting step, which is also the one that PayNextReward pays, so the step shown
    // and the step paid are the same.
    const auto next = std::ranges::find_if(steps, waits) - steps.begin();
    co_await ShowStep(self, static_cast<int>(next));
    co_await PayAndShow(self);
    // The paid step is now claimed, so the bar of the step above can show its progress.
    self.SyncRows();
  }
  self.event_.HandleAllRewardsShown();
}

Routine Controller::ShowStep(Controller& self, int step) {
  // A local, so that the hold lasts through all the waits below.
  const UIHold hold = self.blocker_.Enable(true, "a step of the ladder is reached");
  const std::vector<Row> rows = self.SyncRows();
  const size_t place = rows.size() - 1 - step;
  const Row row = rows[place];
  co_await WaitFrames(kFramesToRebuildLayout);
  // Begins at the row below, so that ScrollTo has a way to climb. The lowest step has none below
  // it and begins at its own row.
  self.view_->ShowAtOnce(rows[std::min(place + 1, rows.size() - 1)]);
  co_await Seconds(0.2);
  co_await row.points->FillTheBar();
  // SyncRows left the step locked because it isn't paid yet. It is unlocked only once the bar is
  // full.
  row.points->SetReached(true);
  co_await row.points->PlayCompletedMarkAnimation();
  co_await self.view_->ScrollTo(row);
  co_await row.rewards->FadeRewards();
}

// It is his before he sees it.
Routine Controller::PayAndShow(Controller& self) {
  const IClaimableRewardModel* reward = self.event_.PayNextReward();
  // Without a reward nobody would ever take anything, and the wait below would not end.
  if (!reward) co_return;
  bool isTaken = false;
  // Subscribed before the rewards are shown, so that an early signal isn't missed. The callback
  // writes to a local of this routine, so the subscription is a local too.
  const Subscription taken =
      self.earnedItems_.OnRewardsEarned.Subscribe([&isTaken] { isTaken = true; });
  self.earnedItems_.Enable(reward->Rewards(), RewardType::LiveOps);
  co_await Until([&isTaken] { return isTaken; });
}
