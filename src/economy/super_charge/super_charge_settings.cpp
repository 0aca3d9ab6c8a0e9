/*
 * Rejects settings in which two levels share an id, since levels are looked up by id and the
 * second would never be found.
 */
#include "economy/super_charge/super_charge_settings.h"

#include "base/error.h"
#include "toolkit/sequences.h"

void SuperChargeSettings::OnDeserialized() const {
  const auto levels = DistinctBy(statesSettings, &SuperChargeStateSettings::levelId);
  if (levels.size() < statesSettings.size()) throw FormatError("two levels have the same id");
}
