#pragma once

#include "base/coroutine_runner.h"
#include "events/event_data.h"
#include "events/event_settings.h"

class IDateTimeProvider;

struct EventTimeSpans {
  TimeSpan timeToPreview = {};
  TimeSpan timeToStart = {};
  TimeSpan timeToEnd = {};  // all below zero once the date has passed

  bool operator==(const EventTimeSpans&) const = default;
};

// Beats once a second for all events, and knows what a date means.
class EventTimeProcessorModel {
 public:
  EventTimeProcessorModel(const IDateTimeProvider& clock, ICoroutineRunner& runner)
      : clock_(clock), beat_(runner) {}

  void Initialize();

  DateTime Now() const;
  EventTimeSpans TimeSpansTo(const EventDates& dates) const;
  EventStatus GetEventStatus(const EventDates& dates, bool isParticipating,
                             bool hasManuallyFinished) const;

  bool IsWithinEventActiveTime(const EventDateSettings& dates) const;
  EventDates CreateRecurringDates(const RecurringDateSettings& week) const;
  // None, and the log says why: there are no dates, or they are out of order.
  std::optional<EventDates> CreateDates(const EventScheduleSettings& event) const;

  Event<> OnEventRoutineUpdated;

 private:
  static Routine Beat(EventTimeProcessorModel& self);

  const IDateTimeProvider& clock_;
  UniqueCoroutine beat_;
};
