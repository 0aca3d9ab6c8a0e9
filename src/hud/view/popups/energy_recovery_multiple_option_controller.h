#pragma once

#include "economy/energy/energy.h"
#include "economy/view/cost_button_controllers.h"

class CollectAnnouncer;
class EnergyRecoveryUIView;
class TimeFormatter;

// The two offers of the energy popup, for gems and for an ad.
class EnergyRecoveryMultipleOptionController {
 public:
  static constexpr int kRefillItemId = 902004;  // flies to the bar after a purchase

  EnergyRecoveryMultipleOptionController(const IEnergyModel& model, const IAdManager& ads,
                                         const IConnectionVerifier& connection,
                                         CollectAnnouncer& announcer, const TimeFormatter& times);

  void Enable(EnergyRecoveryUIView& view);
  void Disable();
  const EnergyRefill& ShownRefill() const { return refill_; }  // for gems

 private:
  void SyncView();
  void SetupCurrencyOption();
  void SetupAdOption();
  void HandleEnergyRestored(EnergyRestoreSource source);
  void FlyFrom(const View& button);

  const IEnergyModel& model_;
  CollectAnnouncer& announcer_;
  const TimeFormatter& times_;
  Ref<EnergyRecoveryUIView> view_;
  EnergyRefill refill_;
  AdButtonUIController adButton_;
  Subscriptions subscriptions_;
};
