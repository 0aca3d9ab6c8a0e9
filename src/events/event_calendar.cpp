/*
 * Picks the running entry of an event calendar, reads the test switch and reports a missing
 * balance.
 */
#include "events/event_calendar.h"

#include <algorithm>

#include "base/log.h"
#include "events/event_clock.h"
#include "toolkit/player_prefs.h"

const EventScheduleSettings* FindCurrentEvent(const EventScheduleCatalogSettings& calendar,
                                              const EventServices& services) {
  // Entries without dates are passed over.
  const auto isNow = [&](const EventScheduleSettings& entry) {
    return entry.eventDateSettings &&
           services.time.IsWithinEventActiveTime(*entry.eventDateSettings);
  };
  const auto found = std::ranges::find_if(calendar.entries, isNow);
  // Points into calendar, which must outlive the result; where two entries overlap, the earlier in
  // the list wins.
  return found == calendar.entries.end() ? nullptr : &*found;
}

bool IsMockSwitchedOn(const EventServices& services, const char* name) {
  return services.preferences.GetInt(name) == 1;
}

void LogMissingBalance(int balanceId) {
  LogError(
      "Could not find event with balance ID '{}' in the Balance Catalog Settings! Aborting event "
      "initialization.",
      balanceId);
}
