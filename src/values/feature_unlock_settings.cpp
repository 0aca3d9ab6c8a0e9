/*
 * Refuses an unlock type that has no name in its table.
 */
#include "values/feature_unlock_settings.h"

#include "base/error.h"

void FeatureUnlockSettings::OnDeserialized() const {
  if (NameOf(unlockType).empty()) throw FormatError("Invalid FeatureUnlockType");
}
