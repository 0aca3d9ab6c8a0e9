/*
 * Works out what a player has reached, taken and can still collect on a track of reward steps, and
 * records what is taken. The searches over steps go through Rewards(), which is an empty list
 * without a track, so they need no check of their own. IsClaimed feeds IsLeft, and IsLeft together
 * with IsReached feeds IsOwed and OwesAnything. Reaching a step and progress towards it both use
 * PointsNeeded, so the multiplier counts in both.
 */
#include "events/event_track.h"

#include <algorithm>

// isSpecial is left out, so two steps that differ only there are equal, also when whole tracks are
// compared.
bool EventRewardSettings::operator==(const EventRewardSettings& other) const {
  return id == other.id && pointsNeeded == other.pointsNeeded && rewards == other.rewards &&
         premiumRewards == other.premiumRewards && reward == other.reward &&
         premiumReward == other.premiumReward;
}

PendingEventRewardsData PendingEventRewardsData::Of(
    const std::vector<EventRewardSettings>& rewards) {
  PendingEventRewardsData track{.rewards = rewards};
  for (const EventRewardSettings& reward : rewards) track.claimedRewardsState.Add(reward.id, {});
  return track;
}

void PendingEventRewardsData::Take(EventRewardClaimType side, int rewardId,
                                   const std::vector<GenericRewardSettings>& payment) {
  const bool isCommon = side == EventRewardClaimType::CommonReward;
  EventClaimedRewardState& state = claimedRewardsState[rewardId];
  (isCommon ? state.isRewardClaimed : state.isPremiumRewardClaimed) = true;
  // The claim is already recorded above, even if no step has this id; then only the payment has
  // nowhere to go.
  const auto found = std::ranges::find(rewards, rewardId, &EventRewardSettings::id);
  if (found != rewards.end()) found->Side(side) = payment;
}

const std::vector<EventRewardSettings>& TrackEventData::Rewards() const {
  // Static, because the caller gets a reference that must outlive the call. It also lets
  // FindReward compare iterators of the same list across two calls.
  static const std::vector<EventRewardSettings> none;
  return pendingEventRewardsData ? pendingEventRewardsData->rewards : none;
}

const EventRewardSettings* TrackEventData::FindReward(int rewardId) const {
  const auto found = std::ranges::find(Rewards(), rewardId, &EventRewardSettings::id);
  return found == Rewards().end() ? nullptr : &*found;
}

bool TrackEventData::HasPremium() const {
  return pendingEventRewardsData && pendingEventRewardsData->hasPremiumRewards;
}

int TrackEventData::PointsNeeded(const EventRewardSettings& reward) const {
  // The product is cut off, not rounded: 25 points at a multiplier of 1.5 make 37.5, so 37 are
  // enough.
  return static_cast<int>(pointsRequiredMultiplier.value_or(1) *
                          static_cast<float>(reward.pointsNeeded));
}

bool TrackEventData::IsClaimed(EventRewardClaimType side, int rewardId) const {
  // Without a track everything counts as claimed, so nothing is left to give. With a track, a step
  // that has no state yet counts as unclaimed.
  if (!pendingEventRewardsData) return true;
  const EventClaimedRewardState* state =
      pendingEventRewardsData->claimedRewardsState.Find(rewardId);
  if (!state) return false;
  return side == EventRewardClaimType::CommonReward ? state->isRewardClaimed
                                                    : state->isPremiumRewardClaimed;
}

bool TrackEventData::IsLeft(EventRewardClaimType side, const EventRewardSettings& reward) const {
  const bool isHis = side == EventRewardClaimType::CommonReward || HasPremium();
  return isHis && !reward.Side(side).empty() && !IsClaimed(side, reward.id);
}

const EventRewardSettings* TrackEventData::GetFirstUnclaimedReward(
    EventRewardClaimType side) const {
  for (const EventRewardSettings& reward : Rewards()) {
    if (IsLeft(side, reward)) return &reward;
  }
  return nullptr;
}

bool TrackEventData::IsOwed(EventRewardClaimType side, const EventRewardSettings& reward) const {
  return IsReached(reward) && IsLeft(side, reward);
}

bool TrackEventData::OwesAnything() const {
  return std::ranges::any_of(Rewards(), [this](const EventRewardSettings& reward) {
    return IsOwed(EventRewardClaimType::CommonReward, reward) ||
           IsOwed(EventRewardClaimType::PremiumReward, reward);
  });
}

const EventRewardSettings* TrackEventData::NextReward() const {
  if (Rewards().empty()) return nullptr;
  for (const EventRewardSettings& reward : Rewards()) {
    // Takes the first unreached step in list order, which is the nearest one only if the points
    // needed rise along the list.
    if (!IsReached(reward)) return &reward;
  }
  return &Rewards().back();
}

EventRewardProgress TrackEventData::CurrentProgress() const {
  const EventRewardSettings* next = NextReward();
  if (!next) return {};
  EventRewardProgress progress = ProgressOf(next->id);
  // NextReward returns a reached step only when all are reached, and then the points may run past
  // its end. With steps at 10 and 30 and 45 points earned, ProgressOf gives 35 of 20; this makes
  // it 20 of 20.
  if (IsReached(*next)) progress = {progress.requiredPoints, progress.requiredPoints, 1};
  return progress;
}

EventRewardProgress TrackEventData::ProgressOf(int rewardId) const {
  int before = 0;
  for (const EventRewardSettings& reward : Rewards()) {
    const int needed = PointsNeeded(reward);
    if (reward.id != rewardId) {
      before = needed;
      continue;
    }
    // Counted from the step before: with steps at 10 and 30 and 20 points earned, the second has
    // 10 of 20, so 0.5. Nothing is clamped: with 5 earned it has -5.
    const int acquired = pointsEarned - before;
    const int required = needed - before;
    // A step that needs no more than the one before it is full at once, which also avoids a
    // division by zero.
    const float part =
        required > 0 ? static_cast<float>(acquired) / static_cast<float>(required) : 1;
    return {acquired, required, part};
  }
  return {};
}
