#pragma once

#include <string>

#include "base/scope.h"
#include "events/event_data.h"
#include "toolkit/debug_options.h"
#include "toolkit/player_prefs.h"

// The rows that every kind of timed event has, under its own names: "Dash Event: Start".
template <class Model, class Kind>
void AddEventRows(DebugOptions& rows, Scope& map, const std::string& name,
                  const std::string& title) {
  rows.AddValue<EventStatus>(name + "Status",
                             [&map] {
                               const auto& event = map.Get<Model>();
                               return event.IsInstanceActive() ? event.CurrentEventStatus()
                                                               : EventStatus::Unavailable;
                             })
      .label = title + ": Event Status";
  rows.AddButton("Start" + name, [&map] { map.Get<Model>().Start(); }).label = title + ": Start";
  rows.AddButton("End" + name, [&map] { map.Get<Model>().End(); }).label = title + ": End";
  // The event is then planned anew by the calendar that holds now.
  const char* key = Kind::kMockSwitch;
  rows.AddValue<bool>(
          key, [&map, key] { return map.Get<IPlayerPrefs>().GetInt(key) == 1; },
          [&map, key](bool isMock) {
            map.Get<IPlayerPrefs>().SetInt(key, isMock ? 1 : 0);
            map.Get<Model>().OnSettingsChanged.Raise();
          })
      .label = title + " Use Mock";
}
