#include "values/reset_type_settings.h"

#include <fmt/core.h>

#include "base/error.h"

void ResetTypeSettings::OnDeserialized() const {
  if (NameOf(resetType).empty()) {
    throw FormatError(fmt::format("Invalid reset type {}", static_cast<int>(resetType)));
  }
  // Without a time all would be new again at every moment, presents included.
  const bool needsTime = resetType != ResetType::MidnightReset;
  if (needsTime && !(timer >= 1)) throw FormatError("a timed reset needs a time");
}
