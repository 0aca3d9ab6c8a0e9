#pragma once

#include "base/named_record.h"
#include "base/ordered_map.h"
#include "events/almanac/almanac_data.h"
#include "events/dash/dash_event_data.h"
#include "events/findings/findings_event_data.h"

// All events that this player has met, by uid. They are never removed, so that none runs twice.
struct EventHistoryData {
  static constexpr bool mayBeLost = true;
  static constexpr bool hasFullEquality = true;

  OrderedMap<int, Named<ZidezadePassEventData>> zidezadePassEvents = {};
  OrderedMap<int, Named<DashEventData>> dashEvents = {};
  OrderedMap<int, Named<FindingsEventData>> findingsEvents = {};

  bool operator==(const EventHistoryData&) const = default;
  static constexpr auto fields =
      Fields(Field{"zidezadePassEvents", &EventHistoryData::zidezadePassEvents},
             Field{"dashEvents", &EventHistoryData::dashEvents},
             Field{"findingsEvents", &EventHistoryData::findingsEvents});
};
