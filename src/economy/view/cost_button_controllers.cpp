/*
 * Draws buttons that ask for an ad or a currency price. While enabled, AdButtonUIController
 * redraws when ad availability or the connection changes; CurrencyButtonUIController draws its
 * price once per Enable(); DynamicCostButtonUIController shows one of the two and turns the other
 * off.
 */
#include "economy/view/cost_button_controllers.h"

#include "ads/ad_manager.h"
#include "base/scope.h"
#include "toolkit/connection_verifier.h"
#include "toolkit/view/localization.h"
#include "values/currency_type.h"

void AdButtonUIController::Enable() {
  // Enabling twice would otherwise leave two sets of listeners.
  subscriptions_.Drop();
  subscriptions_ += ads_.OnAvailabilityChanged.Subscribe([this](bool) { SyncView(); });
  subscriptions_ += connection_.OnConnectionStatusChanged.Subscribe([this](bool) { SyncView(); });
  // The events tell only of changes, so the present state is drawn here.
  SyncView();
}

void AdButtonUIController::SyncView() {
  // The view may be missing: one constructor leaves it unset until OverrideButton().
  if (!view_) return;
  const bool isReady = connection_.HasConnection() && ads_.IsReady(AdType::Rewarded);
  const auto& texts = view_->Service<ILocalizationProvider>();
  view_->SetButtonColor(color_);
  view_->SetLoadIconActive(!isReady);
  view_->SetInteractable(isReady);
  view_->SetButtonText(watchText_.value_or(texts.GetTranslation("Main/generic_watch_ad")));
}

void CurrencyButtonUIController::Enable(const CurrencyInfo& price) {
  const auto& texts = view_->Service<LocalizationProvider>();
  const bool isFree = price.value == 0;
  view_->SetPrice(isFree ? texts.GetTranslation("Main/sale_free_item")
                         : price.ToEmojiString(texts.CurrentLanguage()),
                  isFree);
  view_->GetObject().SetActive(true);
}

void DynamicCostButtonUIController::Enable(DynamicCostType type, const CurrencyInfo& price) {
  if (type == DynamicCostType::Ad) {
    adButton_.SetActive(true);
    adButton_.Enable();
    currencyButton_.Disable();
  } else if (type == DynamicCostType::Currency) {
    adButton_.Disable();
    adButton_.SetActive(false);
    currencyButton_.Enable(price);
  }
}

void DynamicCostButtonUIController::Disable() {
  // The ad button stays visible and only stops updating, whereas the currency button is hidden.
  adButton_.Disable();
  currencyButton_.Disable();
}
