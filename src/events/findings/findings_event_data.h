#pragma once

#include "events/event_data.h"

struct FindingsEventData : EventData {
  int cycledPackIndex = {};         // how many boxes were opened
  int premiumCycledPackIndex = {};  // how many of them were paid for
  int settingsPackIndex = {};       // the box that is next; -1: all are open
  bool hasOpenedEvent = {};         // he has seen its screen

  bool operator==(const FindingsEventData&) const = default;
  static constexpr auto fields =
      Fields(Field{"eventId", &FindingsEventData::eventId},
             Field{"eventStatus", &FindingsEventData::eventStatus},
             Field{"dates", &FindingsEventData::dates},
             Field{"hasParticipated", &FindingsEventData::hasParticipated},
             Field{"hasCompleted", &FindingsEventData::hasCompleted},
             Field{"templateId", &FindingsEventData::templateId},
             Field{"cycledPackIndex", &FindingsEventData::cycledPackIndex},
             Field{"premiumCycledPackIndex", &FindingsEventData::premiumCycledPackIndex},
             Field{"settingsPackIndex", &FindingsEventData::settingsPackIndex},
             Field{"hasOpenedEvent", &FindingsEventData::hasOpenedEvent});
};
