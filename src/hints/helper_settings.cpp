/*
 * Refuses a stretch whose condition has no name, and gives an ending one its missing end.
 */
#include "hints/helper_settings.h"

#include "base/error.h"

void FeatureStateSettings::OnDeserialized() const {
  if (NameOf(trackerType).empty()) throw FormatError("a hint has an unknown trackerType");
}

void EndingFeatureStateSettings::OnDeserialized() {
  FeatureStateSettings::OnDeserialized();
  disable = disable.value_or(0);
}
