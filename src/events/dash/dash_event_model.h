#pragma once

#include <memory>
#include <vector>

#include "events/dash/dash_event_settings.h"
#include "events/event_kind.h"
#include "events/track_event_model.h"

class DashEventSmartModel;
class IBoardItemSettingsProvider;
class IItemRemoverManager;
class LiveOpsSmartModelFactory;
class OrderEventManagerModel;

struct DashKind {
  using Base = TrackEventModel;
  using Data = DashEventData;
  using Balance = DashEventBalanceSettings;
  using Schedules = RemoteDashEventScheduleCatalogSettings;
  using MockSchedules = RemoteDashEventScheduleCatalogMockSettings;
  using Balances = RemoteDashEventBalanceCatalogSettings;
  static constexpr EventType kType = EventType::Dash;
  static constexpr FeatureSwitch kFeature = FeatureSwitch::DashEvent;
  static constexpr auto kRecords = &EventHistoryData::dashEvents;
  static constexpr const char* kMockSwitch = "DashEventsUseMock";
  static void FillNew(Data& weekend, const Balance& balance);
};

// Clover Weekend: orders also pay clovers, and what is collected of them climbs a track. Its
// rewards are taken one after the other; the last one ends it.
class DashEventModel final : public EventOf<DashKind> {
 public:
  DashEventModel(const EventServices& services, const EventCatalogs<DashKind>& catalogs,
                 const ISettings<EventOrderCollectibleSettings>& collectibles,
                 const IBoardItemSettingsProvider& items, IItemRemoverManager& remover,
                 OrderEventManagerModel& orders, const LiveOpsSmartModelFactory& smartRewards);
  ~DashEventModel() override;

  int CollectibleId() const;  // the item that stands for it; 0: there is no event
  const DashEventData* PastWeekend() const {
    return static_cast<const DashEventData*>(PastEvent());
  }
  static const DashEventVisuals& VisualsOf(const DashEventData* weekend);  // or the usual ones

  // The first that is not taken yet, reached or not. Null: he takes no part.
  const EventRewardSettings* CurrentReward() const;
  bool CanTakeCurrentReward() const;
  [[nodiscard]] bool TakeCurrentReward();

  int GetDashPoints(int itemLevel) const { return collectibles_->PointsOf(itemLevel); }
  void CollectEventItem(int itemLevel);

  void DashOrderInteract() { OnDisplayRewardTrack.Raise(); }

  void Initialize() override;
  void Dispose() override;
  void Start() override;

  Event<std::vector<GenericRewardSettings>> OnDisplayEarnedItem;  // he has them already

 protected:
  std::optional<LiveOpsSmartRewardConsumerSettings> ConsumerSettings(
      const TrackEventData& weekend) const override;
  void HandleClaimed(EventRewardClaimType side, const EventRewardSettings& reward) override;
  void HandleEnded() override;
  void HandleFeatureUnlock() override;

 private:
  void JoinOrders();
  void RemoveAllCollectibles();

  const ISettings<EventOrderCollectibleSettings>& collectibles_;
  const IBoardItemSettingsProvider& items_;
  IItemRemoverManager& remover_;
  OrderEventManagerModel& orders_;
  const LiveOpsSmartModelFactory& smartRewards_;
  std::unique_ptr<DashEventSmartModel> smartModel_;  // while he takes part
};
