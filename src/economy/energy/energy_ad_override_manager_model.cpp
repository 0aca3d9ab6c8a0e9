/*
 * Picks the ad settings for this player at the start, and again when the settings or the player's
 * override change.
 */
#include "economy/energy/energy_ad_override_manager_model.h"

#include "ads/user_ad_override.h"
#include "economy/energy/energy.h"

void EnergyAdOverrideManagerModel::Initialize() {
  Apply();
  subscriptions_ += settings_.OnUpdate.Subscribe([this] { Apply(); });
  subscriptions_ += adProfile_.OnUserAdOverrideUpdated.Subscribe([this] { Apply(); });
}

void EnergyAdOverrideManagerModel::Apply() {
  const auto settings = settings_.Value();
  const EnergyAdSettings* chosen =
      adProfile_.GetEnergyAdOverriddenSettings(settings->adQuantitySettings);
  // On null the energy keeps the ad settings it already has.
  if (chosen) energy_.UpdateAdSettings(*chosen);
}
