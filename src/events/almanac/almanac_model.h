#pragma once

#include "events/almanac/almanac_settings.h"
#include "events/almanac/missions_model.h"
#include "events/event_kind.h"
#include "events/track_event_model.h"

class IQuestProgress;
class ITutorialStepStateProvider;

struct AlmanacKind {
  using Base = TrackEventModel;
  using Data = ZidezadePassEventData;
  using Balance = ZidezadePassEventBalanceSettings;
  using Schedules = RemoteZidezadePassEventScheduleCatalogSettings;
  using MockSchedules = RemoteZidezadePassEventScheduleCatalogMockSettings;
  using Balances = RemoteZidezadePassEventBalanceCatalogSettings;
  static constexpr EventType kType = EventType::ZidezadePass;
  static constexpr FeatureSwitch kFeature = FeatureSwitch::ZidezadePassEvent;
  static constexpr auto kRecords = &EventHistoryData::zidezadePassEvents;
  static constexpr const char* kMockSwitch = "ZidezadePassEventsUseMock";
  static void FillNew(Data& month, const Balance& balance);
};

enum class ZidezadePassPointsType { Orders, Missions, Forced };

// The Almanac, a book of twenty pages for each month. Coins from orders and tasks fill them.
class ZidezadePassEventModel final : public EventOf<AlmanacKind> {
 public:
  using Missions = ZidezadePassEventMissionsModel::Missions;

  ZidezadePassEventModel(const EventServices& services, const EventCatalogs<AlmanacKind>& catalogs,
                         ZidezadePassEventMissionsModel& missions, const IQuestProgress& quests,
                         const ITutorialStepStateProvider& lessons, IWalletsProvider& wallets)
      : EventOf(services, catalogs),
        missions_(missions),
        quests_(quests),
        lessons_(lessons),
        wallets_(wallets) {}

  const ZidezadePassEventMissionsModel& MissionsModel() const { return missions_; }
  int SkinId() const { return GetEventData() ? GetEventData()->visuals.skinId : 0; }
  std::string EventTitleTag() const;
  bool IsTutorialComplete() const;
  bool IsTutorialInProgress() const;
  bool HasFulfilledMissions() const { return missions_.HasFulfilledMissions(); }

  int RecentlyEarnedPoints() const { return recentlyEarnedPoints_; }  // since the last look at them
  bool IsNewlyUnlockedReward(int rewardId) const;                     // reached by those
  int MilestonePointsPendingToShow() const;                           // 0: none

  std::string StandardPremiumPassProductId() const;  // empty: it is not for sale
  std::string VariantPremiumPassProductId() const;
  bool HasVariantPremiumPass() const { return !VariantPremiumPassProductId().empty(); }
  bool SellsPremium() const { return !HasPremium() && !StandardPremiumPassProductId().empty(); }
  // An edition belongs to the month for which it was bought. When that is settled or has one
  // already, it goes to the current one.
  bool CanReceivePremium(int month) const { return MonthWithoutPremium(month) != nullptr; }
  void GrantPremium(int month, const std::string& productId);

  void ForceEarnPoints(int points) { AchievePoints(points, ZidezadePassPointsType::Forced); }

  void RewardTrackGoldenTicketActivateButtonInteract() { OnDisplayGoldenTicketIAP.Raise(); }
  void EnergyRecoveryGoldenTicketButtonInteract();
  void OpenScreenInteract();         // the book is open: tasks pay, and their points are shown
  void CloseEarnedPointsInteract();  // they have been seen
  void ForceScrollInteract() { OnForceScroll.Raise(); }
  void CallShownForTheFirstTime() { EventRecord()->hasShownTrackForTheFirstTime = true; }
  bool TryCallEventReadyToBeDisplayed();  // it has begun without him

  void Initialize() override;
  void Dispose() override;
  void Start() override;

  Event<> OnPremiumReceived;
  Event<> OnDisplayGoldenTicketIAP;
  Event<> OnRewardTrackClosed;
  Event<> OnEventReadyToBeDisplayed;
  Event<Missions, int, int> OnDisplayEarnedPoints;  // tasks done; points of orders, of tasks
  Event<> OnEarnedPointsClosed;
  Event<> OnForceScroll;

 protected:
  void BindInstance() override;
  void SetAsPending() override;
  void HandleEnded() override;
  void HandleFeatureUnlock() override;
  void HandleClaimed(EventRewardClaimType side, const EventRewardSettings& reward) override;

 private:
  ZidezadePassEventData* MonthWithoutPremium(int month) const;
  PremiumPassType TypeOf(const std::string& productId) const;
  void ReportPremium(PremiumPassType type) const;
  void AchievePoints(int points, ZidezadePassPointsType type);
  void BindMissions();
  void RecordMilestone();
  float ChoosePointsMultiplier() const;
  void UpdateTracking() { missions_.SetTrackingActive(IsEventInProgress()); }

  ZidezadePassEventMissionsModel& missions_;
  const IQuestProgress& quests_;
  const ITutorialStepStateProvider& lessons_;
  IWalletsProvider& wallets_;
  int recentlyEarnedPoints_ = 0;
  Subscriptions subscriptions_;
};
