#include "hints/helper_settings.h"

#include "base/error.h"

void FeatureStateSettings::OnDeserialized() const {
  if (NameOf(trackerType).empty()) throw FormatError("a hint has an unknown trackerType");
}

void EndingFeatureStateSettings::OnDeserialized() {
  FeatureStateSettings::OnDeserialized();
  disable = disable.value_or(0);
}

void MergeHelperSettings::OnDeserialized() const {
  if (frequentMergeHelperInterval <= 0 || occasionalMergeHelperInterval <= 0) {
    throw FormatError("the intervals of the merge hint must be above 0");
  }
}
