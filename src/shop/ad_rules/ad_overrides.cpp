/*
 * Picks the ad settings that fit what the player has bought. Initialize turns the number of
 * purchases into a profile and announces it; the three getters pass that profile to one shared
 * template, which chooses among the variants of a setting.
 */
#include "shop/ad_rules/ad_overrides.h"

#include "shop/products/player_iap_tier.h"

// As it is now: who buys for the first time gets his settings with the next map.
void UserAdOverrideManagerModel::Initialize() {
  using enum UserAdOverrideProfile;
  // No purchase gives Default alone; one or more give Default and Buyer together.
  profile_ = purchases_.PurchaseCount() < 1 ? Default : Add(Default, Buyer);
  OnUserAdOverrideUpdated.Raise();
}

namespace {

// Goes from the most special variant to the ordinary one. The result points into the settings, so
// it lives no longer than they do, and it is null when no variant fits.
template <class Result, class Settings>
const Result* Choose(const Settings& settings, UserAdOverrideProfile profile) {
  using enum UserAdOverrideProfile;
  const auto& buyer = settings.buyerAdSettings;
  const auto& predicted = settings.smartSegmentationAdSettings;
  const auto& ordinary = settings.defaultAdSettings;
  // Settings for buyers that are missing or switched off do not end the search: a buyer then falls
  // through to the next variants.
  if (buyer && buyer->enable && Contains(profile, Buyer)) return &*buyer;
  if (predicted && Contains(profile, PredictedBuyer)) return &*predicted;
  return ordinary ? &*ordinary : nullptr;
}

}  // namespace

const SourceAdSettings* UserAdOverrideManagerModel::GetSourceAdOverriddenSettings(
    const SourceAdQuantitySettings& settings) const {
  return Choose<SourceAdSettings>(settings, profile_);
}

const EnergyAdSettings* UserAdOverrideManagerModel::GetEnergyAdOverriddenSettings(
    const EnergyAdQuantitySettings& settings) const {
  return Choose<EnergyAdSettings>(settings, profile_);
}

const SaleRefreshAdSettings* UserAdOverrideManagerModel::GetSaleRefreshAdOverriddenSettings(
    const SaleRefreshAdQuantitySettings& settings) const {
  return Choose<SaleRefreshAdSettings>(settings, profile_);
}
