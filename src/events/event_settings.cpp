/*
 * Refuses a week in which some day has no name, and reports that day's number.
 */
#include "events/event_settings.h"

#include <fmt/core.h>

#include "base/error.h"

void RecurringDateSettings::OnDeserialized() const {
  for (const DayOfWeek day : {previewDay, startingDay, endingDay}) {
    if (!NameOf(day).empty()) continue;
    throw FormatError(fmt::format("There is no weekday {}", static_cast<int>(day)));
  }
}
