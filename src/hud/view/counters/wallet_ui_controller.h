#pragma once

#include "hud/view/counters/top_bar_element_controller.h"

class ICurrencyWalletModel;
class IShopEntrance;

// The counter of coins or gems. What is spent, or earned silently, shows at once.
class WalletUIController : public CountingElementController {
 public:
  using CountingElementController::CountingElementController;

  void ChangeActiveWallet(const ICurrencyWalletModel& wallet);
  int Underway() const { return Amount() - Shown(); }  // earned, but not counted yet

  Event<> OnShown;  // another number

 private:
  int Amount() const override;
  void Show(int amount) override;

  const ICurrencyWalletModel* wallet_ = nullptr;  // lives as long as the game session
  Subscriptions walletChanges_;
};

// That of the gems also leads to the shop, once gems are sold there.
class HardCurrencyWalletUIController : public WalletUIController {
 public:
  HardCurrencyWalletUIController(TopBarElementView& view, const CollectibleArrivals& arrivals);

  void SetShopModel(IShopEntrance& shop);
  void SetViewInteractable(bool isInteractable) override;

 private:
  Ref<IShopEntrance> shop_;
  Subscription click_;
  Subscription sections_;
};
