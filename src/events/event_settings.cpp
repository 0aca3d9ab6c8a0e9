#include "events/event_settings.h"

#include <fmt/core.h>

#include "base/error.h"

void RecurringDateSettings::OnDeserialized() const {
  for (const int day : {previewDay, startingDay, endingDay}) {
    if (day < 0 || day > 6) throw FormatError(fmt::format("There is no weekday {}", day));
  }
}
