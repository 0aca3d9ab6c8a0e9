#pragma once

#include <optional>
#include <string>

#include "base/date_time.h"
#include "base/enum_names.h"
#include "base/fields.h"

// Saved as its number. A record without it is Pending; a new one says Unavailable.
enum class EventStatus {
  Unavailable = -1,  // not announced yet
  Pending,           // has begun without the player
  Preview,           // announced
  InProgress,        // the player takes part
  Finished           // for good
};
template <>
struct EnumNames<EventStatus> {
  using enum EventStatus;
  static constexpr EnumName all[] = {{"Unavailable", Unavailable},
                                     {"Pending", Pending},
                                     {"Preview", Preview},
                                     {"InProgress", InProgress},
                                     {"Finished", Finished}};
};

struct EventDates {
  DateTime previewDate = {};
  DateTime startDate = {};
  DateTime endDate = {};

  bool operator==(const EventDates&) const = default;
  static constexpr auto fields =
      Fields(Field{"previewDate", &EventDates::previewDate},
             Field{"startDate", &EventDates::startDate}, Field{"endDate", &EventDates::endDate});
};

// What the save remembers of every event. Each kind lists these fields in an order of its own.
struct EventData {
  int eventId = {};  // the uid in the calendar
  EventStatus eventStatus = {};
  bool hasParticipated = {};
  bool hasCompleted = {};
  EventDates dates = {};
  std::optional<int> templateId = {};

  bool operator==(const EventData&) const = default;
};
