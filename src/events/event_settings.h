/*
 * Describes the calendar of events and the settings that their balances share. An entry gives an
 * event its uid and dates, and leads by balanceId to its balance. For a uid not yet in the
 * history, EventOf has the clock turn those dates into a record. The fields of each struct pair
 * its members with their names in the data.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/date_time.h"
#include "base/fields.h"
#include "values/feature_unlock_settings.h"

// The window does not wrap: it never goes over a Saturday.
struct RecurringDateSettings {
  DayOfWeek previewDay = {};
  DayOfWeek startingDay = {};
  DayOfWeek endingDay = {};

  // Checks without changing anything, and throws a FormatError at the first bad day. The order of
  // the three days is not looked at.
  void OnDeserialized() const;  // refuses an eighth day

  bool operator==(const RecurringDateSettings&) const = default;
  static constexpr auto fields = Fields(Field{"previewDay", &RecurringDateSettings::previewDay},
                                        Field{"startingDay", &RecurringDateSettings::startingDay},
                                        Field{"endingDay", &RecurringDateSettings::endingDay});
};

struct DeadlineSettings {
  // The preview has to come before the start: June 1, 2 and 3 make an event, while 2, 2 and 3 are
  // refused by CreateDates.
  DateTime previewDate = {};
  DateTime startDate = {};
  DateTime endDate = {};

  bool operator==(const DeadlineSettings&) const = default;
  // These names say Day although the members are dates. Renaming a member must leave them as they
  // are.
  static constexpr auto fields = Fields(Field{"previewDay", &DeadlineSettings::previewDate},
                                        Field{"startingDay", &DeadlineSettings::startDate},
                                        Field{"endingDay", &DeadlineSettings::endDate});
};

// A deadline wins over a weekly window.
struct EventDateSettings {
  std::optional<RecurringDateSettings> recurringDateSettings = {};
  std::optional<DeadlineSettings> deadlineSettings = {};

  bool operator==(const EventDateSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"recurringDaysSettings", &EventDateSettings::recurringDateSettings},
             Field{"deadlineSettings", &EventDateSettings::deadlineSettings});
};

// One event of a calendar. A uid runs once for each player.
struct EventScheduleSettings {
  // Key of the record in the history. A known record keeps its dates, so changing them here has no
  // effect on a player who already has it.
  int uid = {};
  // When no balance has this id, EventOf logs it and is left without a record.
  int balanceId = {};
  // Without it CreateDates gives none, and a new uid gets no record.
  std::optional<EventDateSettings> eventDateSettings = {};

  bool operator==(const EventScheduleSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"uid", &EventScheduleSettings::uid},
             Field{"balanceId", &EventScheduleSettings::balanceId},
             Field{"eventDateSettings", &EventScheduleSettings::eventDateSettings});
};

// The calendar of one kind. Each kind has a record of its own name for it.
struct EventScheduleCatalogSettings {
  // If a uid stands here twice, the search for its balance takes the first.
  std::vector<EventScheduleSettings> entries = {};

  bool operator==(const EventScheduleCatalogSettings&) const = default;
  static constexpr auto fields = Fields(Field{"entries", &EventScheduleCatalogSettings::entries});
};

// What the general settings of every kind begin with. The texts are terms.
struct EventGeneralSettings {
  int balanceId = {};
  // Copied into the record, so that a balance can still be found once the entry has left the
  // calendar.
  int templateId = {};
  // Handed to the unlocks for the feature of the kind whenever an event with a record or balance
  // is chosen.
  std::optional<FeatureUnlockSettings> featureUnlockSettings = {};
  std::string eventName = {};
  std::string eventDescription = {};
  std::string eventPointsName = {};
  std::string eventCompletedMessage = {};
  std::string eventEndedMessage = {};

  bool operator==(const EventGeneralSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"balanceId", &EventGeneralSettings::balanceId},
             Field{"templateId", &EventGeneralSettings::templateId},
             Field{"featureUnlockSettings", &EventGeneralSettings::featureUnlockSettings},
             Field{"eventName", &EventGeneralSettings::eventName},
             Field{"eventDescription", &EventGeneralSettings::eventDescription},
             Field{"eventPointsName", &EventGeneralSettings::eventPointsName},
             Field{"eventCompletedMessage", &EventGeneralSettings::eventCompletedMessage},
             Field{"eventEndedMessage", &EventGeneralSettings::eventEndedMessage});
};
