/*
 * Ties a counter to a wallet and, for hard currency, to the shop. Spending and silent earnings go
 * to ShowAtOnce, while other earnings wait in HoldBack for their flight. All of these end in Show,
 * which formats the number and then raises OnShown. The hard currency counter can be clicked only
 * when it has a shop whose section is enabled.
 */
#include "hud/view/counters/wallet_ui_controller.h"

#include "base/scope.h"
#include "economy/shop/shop_state_provider.h"
#include "economy/wallets/wallets.h"
#include "hud/shop_entrance.h"
#include "options/game_global_settings.h"
#include "toolkit/number_formatter.h"
#include "toolkit/view/localization.h"

void WalletUIController::ChangeActiveWallet(const ICurrencyWalletModel& wallet) {
  wallet_ = &wallet;
  const auto showAtOnce = [this](const auto&...) { ShowAtOnce(); };
  // Otherwise the former wallet would go on changing this counter.
  walletChanges_.Drop();
  walletChanges_ += wallet.OnSpend.Subscribe(showAtOnce);
  walletChanges_ += wallet.OnSpendSilent.Subscribe(showAtOnce);
  walletChanges_ += wallet.OnEarnSilent.Subscribe(showAtOnce);
  // The stored amount only marks that something waits: UpdateValue reads Amount() again, so two
  // earnings of 10 end on the full sum.
  walletChanges_ += wallet.OnEarn.Subscribe([this](const auto&...) { HoldBack(Amount()); });
  // Stops a count that still rolls for the former wallet and writes the new amount without a
  // bounce.
  EndCallback();
}

// Before the first ChangeActiveWallet there is no wallet, and the amount is 0.
int WalletUIController::Amount() const { return wallet_ ? wallet_->Current() : 0; }

void WalletUIController::Show(int amount) {
  const auto& texts = element_->Service<LocalizationProvider>();
  element_->SetText(ToLocalizedThousandString(amount, texts.CurrentLanguage()));
  OnShown.Raise();
}

HardCurrencyWalletUIController::HardCurrencyWalletUIController(TopBarElementView& view,
                                                               const CollectibleArrivals& arrivals)
    : WalletUIController(view, arrivals,
                         GameGlobalSettings::ItemCategories::HARD_CURRENCY_CATEGORIES),
      click_(view.OnClick.Subscribe([this] {
        if (shop_) shop_->Open(ShopSection::HardCurrency);
      })) {
  view.SetInteractable(false);
}

void HardCurrencyWalletUIController::SetShopModel(IShopEntrance& shop) {
  shop_ = shop;
  sections_ = shop.OnShopSectionEnabled.Subscribe([this](ShopSection section) {
    if (section == ShopSection::HardCurrency) SetViewInteractable(true);
  });
  // The section may have been enabled before this call, and then no event would tell of it. If it
  // is not, the counter stays off.
  SetViewInteractable(true);
}

void HardCurrencyWalletUIController::SetViewInteractable(bool isInteractable) {
  element_->SetInteractable(isInteractable && shop_ &&
                            shop_->IsSectionEnabled(ShopSection::HardCurrency));
}
