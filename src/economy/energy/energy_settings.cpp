/*
 * Refuses settings with too short a recharge time or without default ad settings.
 */
#include "economy/energy/energy_settings.h"

#include "base/error.h"

void EnergySettings::OnDeserialized() const {
  constexpr float kShortestPeriod = 0.001f;  // times are counted in whole milliseconds
  // Negated so that NaN is refused too.
  if (!(maxRechargeTimer >= kShortestPeriod)) throw FormatError("energy needs time to recharge");
  if (!adQuantitySettings.defaultAdSettings) throw FormatError("energy has no default ad settings");
}
