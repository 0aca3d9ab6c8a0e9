#pragma once

#include "base/enum_names.h"
#include "base/fields.h"

enum class ResetType {
  MidnightReset,        // at the next local midnight
  TimedReset,           // so long after the last reset
  RefreshingTimedReset  // so long after the last purchase
};
template <>
struct EnumNames<ResetType> {
  static constexpr EnumName all[] = {{"MidnightReset", ResetType::MidnightReset},
                                     {"TimedReset", ResetType::TimedReset},
                                     {"RefreshingTimedReset", ResetType::RefreshingTimedReset}};
};

// When a count, of purchases or of ads watched, starts over.
struct ResetTypeSettings {
  ResetType resetType = {};
  float timer = {};  // seconds; midnight needs none

  void OnDeserialized() const;  // refuses a kind that there is not, and one without its time

  bool operator==(const ResetTypeSettings&) const = default;
  static constexpr auto fields = Fields(Field{"resetType", &ResetTypeSettings::resetType},
                                        Field{"timer", &ResetTypeSettings::timer});
};
