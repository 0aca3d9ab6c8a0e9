#pragma once

#include <optional>
#include <vector>

#include "liveops/live_op.h"
#include "values/most.h"

struct LiveOpsDateSettings {
  DateTime previewDate = {};  // never: it has no preview
  DateTime startDate = {};
  DateTime endDate = {};

  bool operator==(const LiveOpsDateSettings&) const = default;
  static constexpr auto fields = Fields(Field{"previewDate", &LiveOpsDateSettings::previewDate},
                                        Field{"startingDay", &LiveOpsDateSettings::startDate},
                                        Field{"endingDay", &LiveOpsDateSettings::endDate});
};

// One date of an event.
struct LiveOpsScheduleSettings {
  int uid = {};  // the event's, for life
  int balanceId = {};
  LiveOpsDateSettings dateSettings = {};
  int templateId = {};  // known from where it stands, so it is not written

  static LiveOpsScheduleSettings Of(const LiveOpsData& event) {
    const LiveOpsDates& dates = event.dates;
    return {event.liveOpsId,
            event.balanceId,
            {dates.previewDate, dates.startDate, dates.endDate},
            event.templateId};
  }
  LiveOpsDates Dates() const {
    return {dateSettings.previewDate, dateSettings.startDate, dateSettings.endDate};
  }

  bool operator==(const LiveOpsScheduleSettings& other) const {
    return uid == other.uid && balanceId == other.balanceId && dateSettings == other.dateSettings;
  }
  static constexpr auto fields =
      Fields(Field{"uid", &LiveOpsScheduleSettings::uid},
             Field{"balanceId", &LiveOpsScheduleSettings::balanceId},
             Field{"dateSettings", &LiveOpsScheduleSettings::dateSettings});
};

struct LiveOpsRecurrentDaysConfigurations {
  int previewDuration = {};  // in seconds, like all here
  int eventDuration = {};

  bool operator==(const LiveOpsRecurrentDaysConfigurations&) const = default;
  static constexpr auto fields = Fields(
      Field{"previewDuration", &LiveOpsRecurrentDaysConfigurations::previewDuration, AtLeast(0)},
      Field{"eventDuration", &LiveOpsRecurrentDaysConfigurations::eventDuration, AtLeast(1)});
};

struct LiveOpsTypeDefinitionSettings {
  int balanceId = {};

  bool operator==(const LiveOpsTypeDefinitionSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"balanceId", &LiveOpsTypeDefinitionSettings::balanceId});
};

// The rule by which an event comes back.
struct LiveOpsScheduleRecurrenceSettings {
  DateTime startDate = {};
  int eventSpacingDuration = {};      // from the end of one to the beginning of the next
  int numberOfEventsToGenerate = {};  // around now; half of them before
  std::optional<LiveOpsRecurrentDaysConfigurations> defaultRules = {};
  std::vector<LiveOpsTypeDefinitionSettings> recurrentBalanceIds = {};  // in turn
  int templateId = {};  // has no effect: the name of the setting tells it

  bool operator==(const LiveOpsScheduleRecurrenceSettings& other) const {
    return startDate == other.startDate && eventSpacingDuration == other.eventSpacingDuration &&
           numberOfEventsToGenerate == other.numberOfEventsToGenerate &&
           defaultRules == other.defaultRules && recurrentBalanceIds == other.recurrentBalanceIds;
  }
  using Self = LiveOpsScheduleRecurrenceSettings;
  static constexpr auto fields =
      Fields(Field{"startDate", &Self::startDate},
             Field{"eventSpacingDuration", &Self::eventSpacingDuration},
             Field{"eventsToGenerate", &Self::numberOfEventsToGenerate, kMostPieces},
             Field{"defaultRules", &Self::defaultRules},
             Field{"recurrentBalanceIds", &Self::recurrentBalanceIds},
             Field{"templateId", &Self::templateId});
};

// When an event takes place: by a rule, or else on the dates that are listed.
struct LiveOpsTemplateScheduleCatalogSettings {
  std::optional<std::vector<LiveOpsScheduleSettings>> entries = {};
  std::optional<LiveOpsScheduleRecurrenceSettings> recurrenceSettings = {};

  bool operator==(const LiveOpsTemplateScheduleCatalogSettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"entries", &LiveOpsTemplateScheduleCatalogSettings::entries},
      Field{"recurrenceSettings", &LiveOpsTemplateScheduleCatalogSettings::recurrenceSettings});
};
