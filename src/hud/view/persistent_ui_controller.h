#pragma once

#include <array>

#include "hud/view/counters/energy_controller.h"
#include "hud/view/counters/level_controller.h"
#include "hud/view/counters/wallet_ui_controller.h"

class IConnectionVerifier;
class IPersistentUIModel;
class IWalletsProvider;
class PersistentUIView;
class TopBarView;

// The four counters of the top bar, and the banner that says that there is no connection; one for
// the game session.
class PersistentUIController {
 public:
  PersistentUIController(const IPersistentUIModel& model, PersistentUIView& ui, TopBarView& topBar,
                         const CollectibleArrivals& arrivals, IWalletsProvider& wallets,
                         const IEnergyModel& energy, const ILevelModel& level,
                         const IConnectionVerifier& connection);

  void Initialize();
  void ImmediateUpdate();  // all that was held back is shown now
  void SetTopBarElementsActive(bool isActive);
  void SetTopBarButtonsInteractable(bool isInteractable);

  const WalletUIController& SoftCurrencyUIController() const { return coins_; }
  HardCurrencyWalletUIController& HardCurrencyUIController() { return gems_; }
  EnergyController& EnergyUIController() { return energy_; }

 private:
  std::array<BaseTopBarElementController*, 4> Counters();

  const IPersistentUIModel& model_;
  IWalletsProvider& wallets_;
  const ILevelModel& levels_;
  const IConnectionVerifier& connection_;
  Ref<Object> banner_;
  Ref<TopBarView> topBar_;
  WalletUIController coins_;
  HardCurrencyWalletUIController gems_;
  LevelController level_;
  EnergyController energy_;
  Subscriptions subscriptions_;
};
