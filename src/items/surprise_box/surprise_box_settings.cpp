/*
 * Refuses a present that has no group of rewards, and draws one group by weight as the offer of a
 * new present.
 */
#include "items/surprise_box/surprise_box_settings.h"

#include <algorithm>
#include <string>

#include "base/error.h"
#include "toolkit/weighted_random.h"

void SurpriseBoxItemSettings::OnDeserialized() const {
  if (possibleRewards.empty()) {
    throw FormatError("Can't find group reward for surprise box " + std::to_string(itemId));
  }
}

std::optional<SurpriseBoxItemData> SurpriseBoxSettings::DrawOffer(int itemId,
                                                                  IRandomProvider& random) const {
  const auto box = std::ranges::find(itemProperties, itemId, &SurpriseBoxItemSettings::itemId);
  if (box == itemProperties.end()) return {};
  // With weights 1 and 3 the second group comes up three times in four.
  return SurpriseBoxItemData{
      WeightedRandom(box->possibleRewards, &SurpriseBoxItemGroupSettings::chance, random).rewards};
}
