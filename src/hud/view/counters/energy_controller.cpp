/*
 * Keeps the energy number, its countdown and its button in step with the energy model, and lets
 * the tea take over the countdown while it works. Changes of the amount go to UpdateValue at once
 * or, for some sources, wait in HoldBack for their flight. Both models tick into the same text,
 * and hasTea_ decides which of them may write. Each new number or countdown ends in
 * EvaluateVisibility, which settles the maximum, the timer and the extra bars.
 */
#include "hud/view/counters/energy_controller.h"

#include <fmt/core.h>

#include <algorithm>
#include <string>

#include "economy/energy/energy.h"
#include "items/collectibles/infinite_energy.h"
#include "options/game_global_settings.h"

EnergyController::EnergyController(EnergyView& view, const CollectibleArrivals& arrivals,
                                   const IEnergyModel& model)
    : CountingElementController(view, arrivals,
                                GameGlobalSettings::ItemCategories::ENERGY_CATEGORIES),
      model_(model),
      view_(view) {
  ShowWhetherForSale();
}

void EnergyController::Initialize() {
  modelChanges_ += model_.OnEnergyInitialized.Subscribe([this] { UpdateValue(Amount()); });
  modelChanges_ += model_.OnEnergyConsumed.Subscribe([this] { UpdateValue(Amount()); });
  modelChanges_ += model_.OnMaximumEnergyUpdated.Subscribe([this] { EvaluateVisibility(); });
  modelChanges_ += model_.OnEnergyRestored.Subscribe(
      [this](EnergyRestoreSource source) { HandleEnergyRestored(source); });
  modelChanges_ += model_.OnRechargeTimerValueChange.Subscribe([this](TimeSpan left) {
    if (!hasTea_) ShowCountdown(left);
  });
  // Passing true also lifts an earlier SetViewInteractable(false), as both write isAllowed_.
  modelChanges_ +=
      model_.OnEnergyTutorialTriggered.Subscribe([this] { SetViewInteractable(true); });
}

void EnergyController::SetInfiniteEnergyModel(const IInfiniteEnergyModel& tea) {
  // The callbacks hold the former tea by reference, so they go before those of the new one are
  // added.
  teaChanges_.Drop();
  teaChanges_ += tea.OnEffectActivated.Subscribe([this, &tea] {
    ShowTea(true);
    ShowCountdown(tea.Duration());
  });
  teaChanges_ += tea.OnEffectExpired.Subscribe([this] {
    // Comes before the countdown, whose EvaluateVisibility reads hasTea_. The recharge time is
    // fetched anew because its ticks were ignored during the tea.
    ShowTea(false);
    ShowCountdown(model_.RechargeTimeLeft());
    UpdateValue(Amount());
  });
  teaChanges_ += tea.OnDurationTimerUpdated.Subscribe([this, &tea] {
    if (hasTea_) ShowCountdown(tea.Duration());
  });
}

void EnergyController::SetViewInteractable(bool isInteractable) {
  isAllowed_ = isInteractable;
  ShowWhetherForSale();
}

void EnergyController::ShowWhetherForSale() {
  const bool isForSale = model_.WasEnergyTutorialTriggered() && model_.IsEnergyBuyEnabled();
  // The wish of the caller is only one condition: without the sale, or during the tea, true still
  // leaves the button off.
  view_->SetInteractable(isForSale && isAllowed_ && !hasTea_);
}

int EnergyController::Amount() const { return model_.CurrentEnergy(); }

void EnergyController::Show(int amount) {
  view_->SetText(std::to_string(amount));
  EvaluateVisibility();
}

void EnergyController::HandleEnergyRestored(EnergyRestoreSource source) {
  using enum EnergyRestoreSource;
  // These two show after a bounce. Other sources wait for their flight, and if none comes, the
  // base class shows them when its patience ends.
  if (source == Passive || source == ActiveInstant) return UpdateValue(Amount());
  HoldBack(Amount());
}

void EnergyController::ShowTea(bool isActive) {
  hasTea_ = isActive;
  view_->SetInfiniteEnergyActive(isActive);
  ShowWhetherForSale();
}

void EnergyController::ShowCountdown(TimeSpan left) {
  // A time that has run below zero is shown as 0:00 and not with a minus sign.
  left = std::max(left, TimeSpan());
  // Minutes are not turned into hours: 75 minutes and 5 seconds give 75:05.
  view_->SetTimer(fmt::format("{}:{:02}", static_cast<int>(left.TotalMinutes()), left.Seconds()));
  EvaluateVisibility();
}

void EnergyController::EvaluateVisibility() {
  const int maximum = model_.MaxEnergy();
  view_->SetMaximum(maximum);
  // With a maximum of 100, an amount of 80 shows the timer, 100 shows neither, and 120 shows the
  // extra bars. The tea shows both at any amount.
  view_->SetTimerActive(Amount() < maximum || hasTea_);
  view_->SetExtraBarsActive(Amount() > maximum || hasTea_);
}
