/*
 * Drives the reward track screen through its two modes, the running event and the one that is
 * over. Model events refresh the open screen, close it or show the end, and the contents are drawn
 * by SyncView, which is told which weekend to draw and whether it has ended. The live path reads
 * GetEventData behind an IsInstanceActive check, the ended path reads PastWeekend. The view is
 * fetched at the first showing, so SetupView must run before SyncView.
 */
#include "events/dash/view/dash_event_reward_track_ui_controller.h"

#include <algorithm>
#include <cmath>

#include "catalog/board_item_database.h"
#include "economy/smart_rewards/smart_connector_model.h"
#include "events/dash/view/dash_event_popups.h"
#include "events/dash/view/dash_event_views.h"
#include "events/view/reward_icons.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/localized_text.h"
#include "ui/hud_button_model.h"
#include "ui/priority_trigger_manager.h"

void DashEventRewardTrackUIController::Initialize() {
  const auto sync = [this] { SyncIfActive(); };
  subscriptions_ += model_.OnDisplayRewardTrack.Subscribe([this] { Enable(); });
  subscriptions_ += model_.OnProgressUpdated.Subscribe(sync);
  subscriptions_ += model_.OnClaimableRewardsUpdated.Subscribe(sync);
  subscriptions_ += smartRewards_.OnConnectorSubscribed.Subscribe(sync);
  subscriptions_ += smartRewards_.OnConnectorUnsubscribed.Subscribe(sync);
  // A changed instance makes what is on the screen stale, so the screen closes instead of
  // redrawing.
  subscriptions_ += model_.OnEventInstanceUpdated.Subscribe([this] { Close(); });
  subscriptions_ += model_.OnEventEnded.Subscribe([this] { ShowEnd(); });
  subscriptions_ += model_.OnEventTimeStepUpdated.Subscribe([this] {
    if (IsViewActive()) UpdateTimer();
  });
  subscriptions_ +=
      trigger_.OnTriggered.Subscribe([this](PriorityTurn turn) { ShowEnd(std::move(turn)); });
  // A weekend already past when this starts is shown through the queue, in its turn, and not at
  // once.
  if (model_.PastWeekend()) queue_.RegisterTrigger(trigger_);
}

bool DashEventRewardTrackUIController::IsViewActive() const {
  // The instance check keeps live updates off an end screen that is still open, and guards the
  // GetEventData dereference in SyncIfActive.
  return view_ && view_->IsOpen() && model_.IsInstanceActive();
}

void DashEventRewardTrackUIController::SetupView() {
  // Without this return each showing would subscribe again, and one close would call the grant
  // several times.
  if (view_) return;
  view_ = lazyView_.Value();
  subscriptions_ += view_->OnClose.Subscribe([this] { model_.GrantRewardsAndClearPendingEvent(); });
  subscriptions_ += view_->participateButton->OnClick.Subscribe([this] {
    view_->Close();
    boardButton_.Open();
  });
}

void DashEventRewardTrackUIController::Enable() {
  if (!model_.IsInstanceActive()) return;
  SetupView();
  SyncView(*model_.GetEventData(), false);
  view_->Open();
}

void DashEventRewardTrackUIController::ShowEnd(PriorityTurn turn) {
  if (!model_.PastWeekend()) return;  // he was not in it
  SetupView();
  SyncView(*model_.PastWeekend(), true);
  view_->Open(std::move(turn));
}

void DashEventRewardTrackUIController::Close() {
  if (view_ && view_->IsOpen()) view_->Close();
}

void DashEventRewardTrackUIController::SyncIfActive() {
  if (IsViewActive()) SyncView(*model_.GetEventData(), false);
}

void DashEventRewardTrackUIController::SyncView(const DashEventData& weekend, bool hasEnded) {
  const DashEventVisuals& visuals = DashEventModel::VisualsOf(&weekend);
  view_->SetVisuals(visuals, words_.skins, words_.texts);
  if (hasEnded) {
    view_->SetEnded(weekend.hasCompleted);
  } else {
    view_->SetInProgress();
  }
  view_->speechBubbleText->SetText(FindTranslation(words_.texts, !hasEnded ? visuals.descriptionText
                                                                 : weekend.hasCompleted
                                                                     ? visuals.completedMessageText
                                                                     : visuals.endedMessageText));
  view_->eventItemIcon->SetSprite(pictures_.GetById(weekend.collectibleId));
  const EventRewardProgress progress = weekend.CurrentProgress();
  view_->progressFillbar->UpdateSlider(static_cast<float>(progress.acquiredPoints),
                                       static_cast<float>(progress.requiredPoints));
  const EventRewardSettings* next = weekend.NextReward();
  const std::vector<GenericRewardSettings> rewards =
      next ? model_.ResolveRewards(weekend, EventRewardClaimType::CommonReward, *next)
           : std::vector<GenericRewardSettings>();
  ShowRewardIcons(*view_->rewardIcons, rewards, rewardPictures_);
  const size_t shown = std::min(rewards.size(), view_->rewardIcons->Children().size());
  // Scaling both sides by 1/sqrt(n) keeps the area of n icons together equal to that of one: four
  // icons are drawn at 0.5. The max keeps an empty list at 1 instead of dividing by zero.
  const float size = 1 / std::sqrt(static_cast<float>(std::max<size_t>(1, shown)));
  view_->rewardIcons->scale = {size, size};  // they share the place of one

  const int count = static_cast<int>(weekend.Rewards().size());
  // Entries are only added, never removed; those left over from a longer track are switched off in
  // the loop below.
  while (std::ssize(entries_) < count) {
    entries_.emplace_back(view_->Service<Templates>().Create<DashEventPointsEntryUIView>(
        "Clover/DashEventPointsEntryUIView", *view_->pointsContainer));
  }
  constexpr float kFullSize = 8;  // so many clovers have room; more are smaller
  // Ten rewards give 8 / 10 = 0.8, while eight or fewer stay at 1.
  const float scale = std::min(1.0f, kFullSize / static_cast<float>(std::max(1, count)));
  view_->pointsContainer->scale = {scale, scale};
  for (int row = 0; row < std::ssize(entries_); ++row) {
    entries_[row]->GetObject().SetActive(row < count);
    // Rows run from the top and rewards from the bottom: with five rewards, row 0 draws index 4
    // and row 4 draws index 0.
    if (row < count) SyncEntry(*entries_[row], weekend, count - 1 - row, hasEnded);
  }
  if (!hasEnded) UpdateTimer();
}

void DashEventRewardTrackUIController::SyncEntry(DashEventPointsEntryUIView& entry,
                                                 const DashEventData& weekend, int index,
                                                 bool hasEnded) {
  using enum DashEventPointsEntryUIView::State;
  const EventRewardSettings& reward = weekend.Rewards()[index];
  const bool isReached = weekend.IsReached(reward);
  // Also true of steps already reached, which is why isReached is tested before it below.
  const bool isNext = index == 0 || weekend.IsReached(weekend.Rewards()[index - 1]);
  if (isReached) {
    entry.Show(reward.isSpecial ? SpecialClaimed : Claimed);
  } else if (hasEnded) {
    entry.Show(Missed);
  } else if (reward.isSpecial) {
    entry.Show(Special);
  } else {
    entry.Show(isNext && index > 0 ? Current : Default);
  }
  entry.SetSide(index % 2 != 0);
  // With rewards 0 and 1 reached, step 1 has a full bar, step 2 its partial progress and step 3 an
  // empty one.
  entry.SetBar(index > 0, isReached ? 1 : isNext ? weekend.ProgressOf(reward.id).progress : 0);
  ShowRewardIcons(entry.RewardIcons(),
                  model_.ResolveRewards(weekend, EventRewardClaimType::CommonReward, reward),
                  rewardPictures_);
}

void DashEventRewardTrackUIController::UpdateTimer() {
  view_->timerText->SetText(words_.TimeLeft(model_));
}
