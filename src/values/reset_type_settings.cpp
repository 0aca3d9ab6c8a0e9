#include "values/reset_type_settings.h"

#include <fmt/core.h>

#include "base/error.h"

void ResetTypeSettings::OnDeserialized() const {
  if (!NameOf(resetType).empty()) return;
  throw FormatError(fmt::format("Invalid reset type {}", static_cast<int>(resetType)));
}
