/*
 * Looks up the icon of an event type. The result is a reference into eventIcons, so it is valid
 * only while that vector stays unchanged.
 */
#include "catalog/event_icon_database.h"

#include <fmt/core.h>

#include <algorithm>

#include "base/error.h"

const std::string& EventIconDatabase::GetEventIcon(EventType type) const {
  const auto entry = std::ranges::find(eventIcons, type, &EventIconDatabaseEntry::eventType);
  if (entry == eventIcons.end()) {
    // The type is written as a number, so the message works for values outside the enum too.
    throw InvalidOperationError(
        fmt::format("There is no icon for event type {}", static_cast<int>(type)));
  }
  return entry->eventIcon;
}
