#pragma once

#include "base/date_time.h"
#include "values/reset_type_settings.h"

// One reset timer in the save. A new one is due at once.
struct ResetTypeData {
  ResetType resetType = {};     // as it last ran; the settings choose the kind
  DateTime nextResetTime = {};  // local time
  float period = {};            // seconds: the one that ends then; 0 in older saves

  bool operator==(const ResetTypeData&) const = default;
  static constexpr auto fields = Fields(Field{"resetType", &ResetTypeData::resetType},
                                        Field{"nextResetTime", &ResetTypeData::nextResetTime},
                                        Field{"period", &ResetTypeData::period});
};
