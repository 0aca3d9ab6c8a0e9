/*
 * Runs an event whose points unlock steps, each with a common and a premium side. Claim and
 * ForceClaim go through Take to Deliver, which resolves the rewards, marks the side as taken and
 * grants them; Take then tells the listeners. When the event is over, HandleOver keeps it as the
 * past event if the player joined, or settles it at once. Settle uses the same Deliver but not
 * Take, and drops the pending data at the end, which is how a settled event is recognised later.
 */
#include "events/track_event_model.h"

#include <fmt/core.h>

#include <algorithm>

#include "base/log.h"
#include "economy/rewards/existing_rewards.h"
#include "economy/rewards/reward_manager.h"
#include "economy/smart_rewards/reward_resolver.h"
#include "toolkit/sequences.h"

using enum EventRewardClaimType;

const std::vector<EventRewardSettings>& TrackEventModel::Rewards() const {
  // Static, because the caller gets a reference that has to stay valid when there is no event.
  static const std::vector<EventRewardSettings> none;
  return Track() ? Track()->Rewards() : none;
}

EventRewardProgress TrackEventModel::Progress() const {
  return Track() ? Track()->CurrentProgress() : EventRewardProgress{};
}

std::vector<GenericRewardSettings> TrackEventModel::ResolveRewards(
    const TrackEventData& event, EventRewardClaimType side,
    const EventRewardSettings& reward) const {
  return Services().resolver.ResolveRewards(reward.Side(side), event.templateId,
                                            ConsumerSettings(event));
}

bool TrackEventModel::CanClaim(EventRewardClaimType side, int rewardId) const {
  if (!IsInstanceActive()) return false;
  const EventRewardSettings* reward = Track()->FindReward(rewardId);
  return reward && Track()->IsOwed(side, *reward);
}

// A copy, for the claim may end the event.
EventRewardSettings TrackEventModel::RewardToClaim(int rewardId) const {
  return First(
      Rewards(), [rewardId](const EventRewardSettings& each) { return each.id == rewardId; },
      fmt::format("Could not find reward to claim! Reward Id: {}", rewardId));
}

bool TrackEventModel::Claim(EventRewardClaimType side, int rewardId) {
  const EventRewardSettings reward = RewardToClaim(rewardId);
  return CanClaim(side, rewardId) && Take(side, reward);
}

void TrackEventModel::ForceClaim(EventRewardClaimType side, int rewardId) {
  const EventRewardSettings reward = RewardToClaim(rewardId);
  if (IsInstanceActive() && !Track()->IsClaimed(side, rewardId)) (void)Take(side, reward);
}

bool TrackEventModel::Take(EventRewardClaimType side, const EventRewardSettings& reward) {
  if (!Deliver(*Track(), side, reward)) return false;
  OnClaimableRewardsUpdated.Raise();
  HandleClaimed(side, reward);
  // Raised last, so that whoever reacts to it also finds what HandleClaimed has changed.
  OnRecordChanged.Raise();
  return true;
}

// Taken first: what cannot be paid must not be tried, and the rest of it paid, at every tap.
bool TrackEventModel::Deliver(TrackEventData& event, EventRewardClaimType side,
                              const EventRewardSettings& reward, bool isSilent) {
  const std::vector<GenericRewardSettings> payment = ResolveRewards(event, side, reward);
  const char* name = side == CommonReward ? "common" : "premium";
  if (payment.empty()) {
    LogError("Resolved no {} rewards for EventRewardId={}. Reward will remain unclaimed.", name,
             reward.id);
    // Returns before the side is marked as taken, so it stays owed.
    return false;
  }
  event.pendingEventRewardsData->Take(side, reward.id, payment);
  for (const GenericRewardSettings& each : payment) {
    // One failing reward does not hold up the others: if the second of three throws, the first and
    // third are still granted, and the side stays taken.
    try {
      Services().rewards.GrantReward(each, isSilent, RewardType::Event, RewardSource::Event);
    } catch (...) {
      LogException(std::current_exception(), "granting the reward of an event");
    }
  }
  OnRewardsGranted.Raise({event.eventId, reward.id, side, payment});
  return true;
}

int TrackEventModel::ClaimableRewardsCount() const {
  int count = 0;
  for (const EventRewardSettings& reward : Rewards()) {
    // Relies on the steps standing in the order in which they are reached: nothing behind the
    // first unreached one is counted.
    if (!Track()->IsReached(reward)) break;
    // Each side counts for itself, so a step with both sides open adds 2. Without an event
    // Rewards() is empty, and Track() is not touched.
    count += CanClaim(CommonReward, reward.id) + CanClaim(PremiumReward, reward.id);
  }
  return count;
}

void TrackEventModel::AddPoints(int points) {
  // Needs a current event, as Track() is not checked here.
  Track()->pointsEarned += points;
  OnProgressUpdated.Raise();
  OnClaimableRewardsUpdated.Raise();
  OnRecordChanged.Raise();
}

void TrackEventModel::ActiveEventBadgeButtonInteract() {
  (HasParticipated() ? OnDisplayRewardTrack : OnDisplayStartScreen).Raise();
}

void TrackEventModel::StartScreenParticipateButtonInteract() {
  Start();
  OnDisplayRewardTrack.Raise();
}

void TrackEventModel::Initialize() {
  FindPastEvent();
  BaseEventModel::Initialize();
  OnProgressUpdated.Raise();
  OnClaimableRewardsUpdated.Raise();
}

// What a step was to pay may have left the game since the event began: then it pays as its settings
// say by now.
void TrackEventModel::ReplaceLostRewards(const std::vector<EventRewardSettings>& today) {
  if (!Track() || !Track()->pendingEventRewardsData) return;
  const auto exist = [this](const std::vector<GenericRewardSettings>& rewards) {
    return std::ranges::all_of(rewards, [this](const GenericRewardSettings& reward) {
      return IsExistingReward(reward, Services().items);
    });
  };
  for (EventRewardSettings& step : Track()->pendingEventRewardsData->rewards) {
    for (const EventRewardClaimType side : {CommonReward, PremiumReward}) {
      // A side is replaced as a whole once a single reward in it is gone. If step 3 would pay a
      // lost item and today's step 3 pays gems, it now pays the gems; claimed sides, and steps
      // that today's list does not have, stay as they are.
      if (Track()->IsClaimed(side, step.id) || exist(step.Side(side))) continue;
      const auto now = std::ranges::find(today, step.id, &EventRewardSettings::id);
      if (now == today.end() || now->Side(side).empty() || !exist(now->Side(side))) continue;
      step.Side(side) = now->Side(side);
    }
  }
}

void TrackEventModel::FindPastEvent() {
  past_ = nullptr;
  for (EventData* record : Records()) {
    auto& event = static_cast<TrackEventData&>(*record);
    // If two joined events are still unsettled, the later one in Records() becomes past_; the
    // earlier one keeps its data for another search.
    if (event.eventStatus == EventStatus::Finished) HandleOver(event);
  }
}

void TrackEventModel::HandleEnded() { HandleOver(*Track()); }

// One that he never joined is settled without a word.
void TrackEventModel::HandleOver(TrackEventData& event) {
  if (!event.pendingEventRewardsData) return;
  if (event.hasParticipated) {
    past_ = &event;
  } else {
    Settle(event);
  }
}

void TrackEventModel::GrantRewardsAndClearPendingEvent() {
  if (!past_) return;
  // past_ is cleared before anything is paid, so a listener that calls back in during the payment
  // finds no past event to settle again.
  Settle(*std::exchange(past_, nullptr));
  OnRecordChanged.Raise();
}

// Silently, for nothing flies.
void TrackEventModel::Settle(TrackEventData& event) {
  // A copy, so the loop does not depend on what listeners do to the event's own list.
  const std::vector<EventRewardSettings> rewards = event.Rewards();
  for (const EventRewardSettings& reward : rewards) {
    for (const EventRewardClaimType side : {CommonReward, PremiumReward}) {
      if (event.IsOwed(side, reward)) Deliver(event, side, reward, true);
    }
  }
  // From here on HandleOver passes this event by. A side that resolved to no rewards goes with the
  // data.
  event.pendingEventRewardsData.reset();
}
