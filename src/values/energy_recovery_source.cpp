#include "values/energy_recovery_source.h"

#include "base/log.h"
#include "values/reward_source.h"

EnergyRecoverySource EnergyRecoverySourceUtils::GetSource(RewardSource source) {
  for (const EnumName& each : EnumNames<EnergyRecoverySource>::all) {
    const auto found = static_cast<EnergyRecoverySource>(each.value);
    if (each.name == NameOf(source) && found != EnergyRecoverySource::Invalid) return found;
  }
  LogError("Non matching energy recovery source found for reward source {}.", NameOf(source));
  return EnergyRecoverySource::Invalid;
}
