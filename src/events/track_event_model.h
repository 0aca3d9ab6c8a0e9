#pragma once

#include "economy/smart_rewards/smart_reward_settings.h"
#include "events/event_model.h"
#include "events/event_track.h"

// One side of one step, paid.
struct EventPayment {
  int eventId = 0;
  int rewardId = 0;
  EventRewardClaimType side = {};
  std::vector<GenericRewardSettings> rewards;
};

// An event whose points climb a track of rewards. What the player has reached and not taken when it
// ends waits as the past event.
class TrackEventModel : public BaseEventModel {
 public:
  using BaseEventModel::BaseEventModel;

  const TrackEventData* TrackData() const { return Track(); }  // null: there is no event
  const std::vector<EventRewardSettings>& Rewards() const;
  int PointsEarned() const { return Track() ? Track()->pointsEarned : 0; }
  EventRewardProgress Progress() const;
  bool HasPremium() const { return Track() && Track()->HasPremium(); }
  bool HasCompleted() const { return Track() && Track()->hasCompleted; }
  bool HasParticipated() const { return Track() && Track()->hasParticipated; }

  // What a side would pay now: smart rewards become those that another event has for them.
  std::vector<GenericRewardSettings> ResolveRewards(const TrackEventData& event,
                                                    EventRewardClaimType side,
                                                    const EventRewardSettings& reward) const;

  bool CanClaim(EventRewardClaimType side, int rewardId) const;
  // False: refused, nothing changed.
  [[nodiscard]] bool Claim(EventRewardClaimType side, int rewardId);
  // For developers: whatever the points, and whoever owns the side.
  void ForceClaim(EventRewardClaimType side, int rewardId);
  int ClaimableRewardsCount() const;
  bool HasClaimableRewards() const { return ClaimableRewardsCount() > 0; }

  // Of the events that he has joined and that are over, the last one whose rewards are not settled.
  const TrackEventData* PastEvent() const { return past_; }
  void GrantRewardsAndClearPendingEvent();

  // What the player does, and which screen it asks for.
  void PreviewEventBadgeButtonInteract() { OnDisplayPreviewScreen.Raise(); }
  void ActiveEventBadgeButtonInteract();
  void StartScreenParticipateButtonInteract();

  void Initialize() override;

  Event<EventPayment> OnRewardsGranted;  // also for what was settled after the end
  Event<> OnProgressUpdated;
  Event<> OnClaimableRewardsUpdated;
  Event<> OnDisplayPreviewScreen;
  Event<> OnDisplayStartScreen;
  Event<> OnDisplayRewardTrack;

 protected:
  // Of today's event, or of one that is over.
  virtual std::optional<LiveOpsSmartRewardConsumerSettings> ConsumerSettings(
      const TrackEventData&) const {
    return {};
  }
  virtual void HandleClaimed(EventRewardClaimType side, const EventRewardSettings& reward) = 0;
  void HandleEnded() override;

  TrackEventData* Track() const { return static_cast<TrackEventData*>(Record()); }
  void ReplaceLostRewards(const std::vector<EventRewardSettings>& today);
  void AddPoints(int points);

 private:
  EventRewardSettings RewardToClaim(int rewardId) const;
  bool Take(EventRewardClaimType side, const EventRewardSettings& reward);
  bool Deliver(TrackEventData& event, EventRewardClaimType side, const EventRewardSettings& reward,
               bool isSilent = false);
  void FindPastEvent();
  void HandleOver(TrackEventData& event);
  void Settle(TrackEventData& event);  // pays what he had reached and not taken

  TrackEventData* past_ = nullptr;  // of the save
};
