#pragma once

#include <memory>
#include <string>
#include <vector>

#include "events/event_kind.h"
#include "events/findings/findings_event_settings.h"
#include "hud/energy_interceptor.h"
#include "options/game_global_settings.h"
#include "shop/bundles/bundle_purchase_model.h"

class IWalletsProvider;

struct FindingsKind {
  using Base = BaseEventModel;
  using Data = FindingsEventData;
  using Balance = FindingsEventBalanceSettings;
  using Schedules = RemoteFindingsEventScheduleCatalogSettings;
  using MockSchedules = RemoteFindingsEventScheduleCatalogMockSettings;
  using Balances = RemoteFindingsEventBalanceCatalogSettings;
  static constexpr EventType kType = EventType::Findings;
  static constexpr FeatureSwitch kFeature = FeatureSwitch::FindingsEvent;
  static constexpr auto kRecords = &EventHistoryData::findingsEvents;
  static constexpr const char* kMockSwitch = "FindingsEventsUseMock";
  static void FillNew(Data&, const Balance&) {}
};

enum class FindingsEventPurchaseType { Invalid = -1, Free, HC, IAP };
template <>
struct EnumNames<FindingsEventPurchaseType> {
  using enum FindingsEventPurchaseType;
  static constexpr EnumName all[] = {
      {"Invalid", Invalid}, {"Free", Free}, {"HC", HC}, {"IAP", IAP}};
};

// A box that was opened, and what it cost.
struct FoundBox {
  int eventId = 0;
  int number = 0;  // from 0
  int priceInGems = 0;
  std::vector<GenericRewardSettings> rewards;
};

// Lost & Found: boxes that are opened one after the other, some for nothing, some for gems or
// money. Everybody takes part.
class FindingsEventModel final : public EventOf<FindingsKind>, public IEnergyInterceptor {
 public:
  FindingsEventModel(const EventServices& services, const EventCatalogs<FindingsKind>& catalogs,
                     const ISettings<FindingsEventBalanceCycleSettings>& cycling,
                     IWalletsProvider& wallets, const StoreCounter& store)
      : EventOf(services, catalogs), cycling_(cycling), wallets_(wallets), store_(store) {}

  // So many boxes after the current one. Null: there is none.
  const EventRewardSettings* GetReward(int boxesAhead = 0) const;
  const FindingsEventPackSettings* GetPack(int boxesAhead = 0) const;
  static FindingsEventPurchaseType GetPurchaseType(const FindingsEventPackSettings* pack);
  IBundlePurchaseModel* GetPurchaseModel(const std::string& productId) const;  // null: none
  bool IsEventCompleted() const { return GetEventData() && GetEventData()->hasCompleted; }

  // Nobody pays for what the game does not have.
  bool CanOpenCurrentBox() const;
  // Free, or for gems. False: refused, nothing changed.
  [[nodiscard]] bool OpenCurrentBox();

  // A purchase says which box it was for; its money may arrive when that is long open.
  static constexpr const char* kContentsNote = "contents";
  bool IsForCurrentBox(const std::string& productId, const PurchaseNote& note) const;
  // It is paid. `seen` lay in it when it was tapped, if new settings may have changed it since.
  void DeliverCurrentReward(const std::vector<GenericRewardSettings>& seen = {});

  void ActiveEventBadgeButtonInteract() { DisplayScreen(0); }
  bool InterceptsEnergyRecovery() const override;
  void EnergyClickInteract() override { DisplayScreen(0); }
  void EnergyDepletedInteract() override {
    DisplayScreen(GameGlobalSettings::Energy::DELAY_BEFORE_SCREEN_APPEAR);
  }

  void Start() override;

  Event<float> OnDisplayScreen;         // in so many seconds
  Event<FoundBox> OnDisplayEarnedItem;  // he has it already

 protected:
  void BindInstance() override;
  void SetAsPending() override;
  void HandleEnded() override;

 private:
  int IndexOf(int boxesAhead) const;  // -1: none
  PurchaseNote NoteOfCurrentBox() const;
  void DisplayScreen(float delay);
  bool MoveOn();  // true: he has opened as many as there are
  void ReportBox(const FindingsEventPackSettings& pack, const EventRewardSettings& reward,
                 const FindingsEventData& before) const;
  void ReportCompleted() const;

  const ISettings<FindingsEventBalanceCycleSettings>& cycling_;
  IWalletsProvider& wallets_;
  const StoreCounter store_;
  OrderedMap<std::string, std::shared_ptr<BundlePurchaseModel>> purchases_;  // by product
};
