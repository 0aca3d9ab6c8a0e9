/*
 * Pairs each event type with the name of its icon and finds the icon by type. The entries are a
 * plain list without a check for doubles, so the first one of a type counts.
 */
#pragma once

#include <string>
#include <vector>

#include "base/fields.h"
#include "values/generic_reward_settings.h"

struct EventIconDatabaseEntry {
  // When the field is left out, {} makes this the event type with the value 0.
  EventType eventType = {};
  std::string eventIcon = {};

  bool operator==(const EventIconDatabaseEntry&) const = default;
  static constexpr auto fields = Fields(Field{"eventType", &EventIconDatabaseEntry::eventType},
                                        Field{"eventIcon", &EventIconDatabaseEntry::eventIcon});
};

// The picture of each kind of event.
struct EventIconDatabase {
  std::vector<EventIconDatabaseEntry> eventIcons = {};

  const std::string& GetEventIcon(EventType type) const;  // throws when there is none

  bool operator==(const EventIconDatabase&) const = default;
  static constexpr const char* kName = "EventIconDatabase";
  static constexpr auto fields = Fields(Field{"eventIcons", &EventIconDatabase::eventIcons});
};
