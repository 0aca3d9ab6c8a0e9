/*
 * Translates the source of a reward into the source reported for energy, by looking for the same
 * name in the other enum's table. The same search runs at compile time over all named reward
 * sources, so one that has neither a twin nor an exemption stops the build.
 */
#include "values/energy_recovery_source.h"

#include <algorithm>

#include "base/log.h"
#include "values/reward_source.h"

static constexpr EnergyRecoverySource FindTwin(RewardSource source) {
  for (const EnumName& each : EnumNames<EnergyRecoverySource>::all) {
    // Names are compared because the numbers differ: Tutorial is 0 as a RewardSource but 3 here.
    if (each.name == NameOf(source)) return static_cast<EnergyRecoverySource>(each.value);
  }
  return EnergyRecoverySource::Invalid;
}

static constexpr bool HasTwinOrNoEnergy(const EnumName& each) {
  using enum RewardSource;
  // Invalid must be listed although it has a namesake, since that namesake is also the answer for
  // "not found".
  constexpr RewardSource kWithoutEnergy[] = {
      Invalid, ItemSelling, InjectedDrop, DeliverableSources, Obstacle, CardPacks, Migration};
  const auto source = static_cast<RewardSource>(each.value);
  return FindTwin(source) != EnergyRecoverySource::Invalid ||
         std::ranges::count(kWithoutEnergy, source) > 0;
}
static_assert(std::ranges::all_of(EnumNames<RewardSource>::all, HasTwinOrNoEnergy),
              "a new RewardSource needs its twin in EnergyRecoverySource");

EnergyRecoverySource EnergyRecoverySourceUtils::GetSource(RewardSource source) {
  const EnergyRecoverySource twin = FindTwin(source);
  if (twin == EnergyRecoverySource::Invalid) {
    LogError("Non matching energy recovery source found for reward source {}.", NameOf(source));
  }
  return twin;
}
