/*
 * Fills the gem and ad offers of the energy popup and keeps them current while it is open. Enable
 * binds a view and subscribes to the model; SyncView then picks the offers by cost type and sets
 * up each. Clicks aren't handled here: the buyer reads ShownRefill, and the result comes back as
 * OnEnergyRestored, which starts the flight and refreshes the offers.
 */
#include "hud/view/popups/energy_recovery_multiple_option_controller.h"

#include <fmt/core.h>

#include "base/log.h"
#include "base/scope.h"
#include "board/flights/flight_space.h"
#include "economy/collect_announcer.h"
#include "economy/energy/energy_settings.h"
#include "hud/view/popups/energy_recovery_ui_view.h"
#include "toolkit/time_formatter.h"
#include "toolkit/view/localization.h"

EnergyRecoveryMultipleOptionController::EnergyRecoveryMultipleOptionController(
    const IEnergyModel& model, const IAdManager& ads, const IConnectionVerifier& connection,
    CollectAnnouncer& announcer, const TimeFormatter& times)
    : model_(model), announcer_(announcer), times_(times), adButton_(ads, connection) {}

void EnergyRecoveryMultipleOptionController::Enable(EnergyRecoveryUIView& view) {
  // Drops the former subscriptions, so enabling twice in a row doesn't handle each event twice.
  Disable();
  view_ = view;
  adButton_.OverrideButton(view.AdButton());
  SyncView();
  subscriptions_ += model_.OnRechargeCostUpdated.Subscribe([this] { SyncView(); });
  subscriptions_ += model_.OnEnergyRestored.Subscribe(
      [this](EnergyRestoreSource source) { HandleEnergyRestored(source); });
  subscriptions_ += model_.OnAdRechargeTimerValueChanged.Subscribe([this](TimeSpan) {
    // The timer may tick while just the gem offer is shown; the ad button is then left alone.
    if (view_->AdOption().IsEnabled()) SetupAdOption();
  });
}

void EnergyRecoveryMultipleOptionController::Disable() {
  subscriptions_.Drop();
  adButton_.Disable();
}

void EnergyRecoveryMultipleOptionController::SyncView() {
  const std::optional<DynamicCostType> type = model_.RechargeCostType();
  // Neither offer fits a missing or free cost, so the view stays as it was.
  if (!type || type == DynamicCostType::Free) {
    return LogError("Invalid recharge cost type for multiple option recovery. Type: {}",
                    type ? NameOf(*type) : "");
  }
  // Each offer is ruled out by the other's type: Ad gives ads alone, Currency gives gems alone,
  // and a remaining type gives both.
  const bool takesGems = type != DynamicCostType::Ad;
  const bool takesAds = type != DynamicCostType::Currency;
  view_->CurrencyOption().SetActive(takesGems);
  view_->AdOption().SetActive(takesAds);
  if (takesGems) SetupCurrencyOption();
  // The ad controller must stop when its offer is hidden, as it may still be enabled from an
  // earlier type.
  takesAds ? SetupAdOption() : adButton_.Disable();
}

void EnergyRecoveryMultipleOptionController::SetupCurrencyOption() {
  CurrencyButtonUI& button = view_->CurrencyButton();
  const auto& texts = view_->Service<LocalizationProvider>();
  // Kept as a member so that the purchase uses the very refill whose price and amount are on
  // screen.
  refill_ = model_.Refill();
  const CurrencyInfo& price = refill_.price;
  // A price of 0 marks the button as costing nothing and shows the translated word for free; a
  // price of 10 shows the amount as emoji text.
  button.GetButton().SetCosts(price.value > 0);
  button.SetButtonColor(button.IsLocked() ? ButtonColors::Gray : ButtonColors::Green);
  button.SetPriceText(price.value == 0 ? texts.GetTranslation("Generic/generic_free")
                                       : price.ToEmojiString(texts.CurrentLanguage()));
  view_->CurrencyOption().SetAmount(refill_.energy);
}

void EnergyRecoveryMultipleOptionController::SetupAdOption() {
  AdButtonUI& button = view_->AdButton();
  view_->AdOption().SetAmount(model_.RecoveryAdAmount());
  button.SetIconActive(model_.HasAvailableAdUses());
  if (model_.HasAvailableAdUses()) return adButton_.Enable();

  // The controller is stopped before the button is locked and given the time left, so that it
  // doesn't go on managing a button set by hand.
  adButton_.Disable();
  button.SetInteractable(false);
  button.SetButtonText(
      fmt::format("<sprite name=Clock> {}", times_.FormatLeft(model_.AdRechargeTimeLeft())));
}

void EnergyRecoveryMultipleOptionController::HandleEnergyRestored(EnergyRestoreSource source) {
  constexpr float kCooldownSeconds = 1;  // a double tap buys once
  const bool isBought = source == EnergyRestoreSource::ActiveCurrency;
  // A source other than gems or ads starts no flight and just refreshes the offers.
  if (isBought) FlyFrom(view_->CurrencyButton());
  if (source == EnergyRestoreSource::ActiveAds) FlyFrom(view_->AdButton());
  SyncView();
  // Comes after SyncView, which sets the same button up again for the next price.
  if (isBought) view_->CurrencyButton().EnterCooldown(kCooldownSeconds);
}

void EnergyRecoveryMultipleOptionController::FlyFrom(const View& button) {
  // The button's centre is a screen point, while the announcer is given a ground point, hence the
  // two conversions.
  const Vec3 origin = FlightToGround(ScreenToFlight(button.GetObject().WorldCenter()));
  announcer_.Collect(origin, kRefillItemId, true, RewardType::Other);
}
