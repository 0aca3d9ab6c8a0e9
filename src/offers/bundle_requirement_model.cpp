/*
 * Compares live values from quests, energy, purchases, play time and categories with the number in
 * each requirement, and all requirements must hold. The repeated pause also depends on a saved
 * time for each bundle type. HandleBundleSelected writes that time after a choice is made, so a
 * bundle's requirements are to be checked before its selection is recorded.
 */
#include "offers/bundle_requirement_model.h"

#include <algorithm>

#include "analytics/categorization/player_categorization.h"
#include "analytics/local_analytics.h"
#include "base/error.h"
#include "economy/energy/energy.h"
#include "offers/offer_data.h"
#include "offers/pause.h"
#include "progress/quest_progress.h"
#include "shop/products/player_iap_tier.h"
#include "toolkit/clocks.h"

void BundleRequirementModel::Initialize() {
  for (const EnumName& type : EnumNames<BundleType>::all) {
    // The entry gets a default time rather than the present one, so no pause begins here.
    data_.lastElapsedTime.Add(static_cast<BundleType>(type.value), {});
  }
}

bool BundleRequirementModel::RequirementsAchieved(BundleType type,
                                                  const BundleRequirements& requirements) const {
  // An empty list counts as achieved, and the first unmet requirement ends the check.
  return std::ranges::all_of(requirements, [&](const BundleRequirementSettings& requirement) {
    return RequirementAchieved(type, requirement);
  });
}

bool BundleRequirementModel::RequirementAchieved(
    BundleType type, const BundleRequirementSettings& requirement) const {
  const int value = requirement.value;
  switch (requirement.requirement) {
    case BundleRequirementType::SpecificQuestUid:
      // Without an active quest the optional is empty and equals no number, so the requirement
      // fails.
      return quests_.ActiveQuestId() == value;
    case BundleRequirementType::SpecificQuestAmount:
      return quests_.CompletedQuestCount() == value;
    case BundleRequirementType::QuestUid:
      return quests_.ActiveQuestId() && *quests_.ActiveQuestId() >= value;
    case BundleRequirementType::QuestAmount:
      return quests_.CompletedQuestCount() >= value;
    case BundleRequirementType::EnergyThreshold:
      // Met when energy is low: for a value of 10, an energy of 10 passes and 11 does not.
      return energy_.CurrentEnergy() <= value;
    case BundleRequirementType::LastPurchase:
      return purchases_.InGameTimeSinceLastPurchase() >= static_cast<float>(value);
    case BundleRequirementType::ElapsedTime:
      return counters_.TotalTimePlayed() >= value;
    case BundleRequirementType::RepeatedElapsedTime:
      return HasPassedSinceLast(type, value);
    case BundleRequirementType::UserCategorization:
      return categories_.HasActiveTag(value);
  }
  // Each case above returns, so only a number outside the handled ones gets here.
  throw ArgumentError("unknown bundle requirement " +
                      std::to_string(static_cast<int>(requirement.requirement)));
}

bool BundleRequirementModel::HasPassedSinceLast(BundleType type, int seconds) const {
  const DateTime* last = data_.lastElapsedTime.Find(type);
  // A type without a record has no pause to wait for.
  return !last || IsPauseOver(*last, TimeSpan::FromSeconds(seconds), clock_.UtcNow());
}

void BundleRequirementModel::HandleBundleSelected(BundleType type,
                                                  const BundleRequirements& requirements) {
  // Other requirements leave the saved time alone, so a selection without a repeated pause does
  // not delay later ones.
  if (std::ranges::count(requirements, BundleRequirementType::RepeatedElapsedTime,
                         &BundleRequirementSettings::requirement) > 0) {
    data_.lastElapsedTime[type] = clock_.UtcNow();
  }
}
