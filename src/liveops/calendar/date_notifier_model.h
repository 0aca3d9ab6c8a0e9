#pragma once

#include <optional>
#include <vector>

#include "base/coroutine_runner.h"
#include "liveops/calendar/live_ops_calendar.h"

// Tells when an event's preview, start or end has come. Of each template one event runs at a time:
// the dates of the next wait until it has left the game.
class LiveOpsDateNotifierModel {
 public:
  LiveOpsDateNotifierModel(const IDateTimeProvider& clock, ICoroutineRunner& runner)
      : clock_(clock), watch_(runner) {}

  DateTime GetActualTime() const;
  std::optional<TimeSpan> TimeToNextStart() const;  // none: nothing more is to begin

  // What is past already is told at once, but for ends.
  void InitializeSchedulingEvent(const LiveOpsScheduleSettings& date);
  void InitializeSchedulingEvents(const LiveOpsCalendar& calendar);
  void ReplaceSchedulingEvents(const std::vector<LiveOpsCalendar>& calendars);

  void HandleLiveOpsInstantiated(int templateId, int uid);
  void HandleLiveOpsDeactivated(int templateId, int uid);

  Event<LiveOpsScheduleSettings, LiveOpsSchedulingDateType> OnDateReached;
  Event<> OnTimePassed;  // every second while dates are awaited; badges count down by it

 private:
  struct SchedulingEvent {
    DateTime date;
    LiveOpsSchedulingDateType type;
    LiveOpsScheduleSettings settings;
  };

  static Routine Watch(LiveOpsDateNotifierModel& self);
  void Add(const LiveOpsScheduleSettings& date);
  bool Process(const LiveOpsScheduleSettings& settings, DateTime date,
               LiveOpsSchedulingDateType type);
  bool IsTemplateInUse(const LiveOpsScheduleSettings& date) const;
  void SortAndWatch();

  const IDateTimeProvider& clock_;
  std::vector<SchedulingEvent> schedulingEvents_;  // the earliest first
  OrderedMap<int, int> activeTemplates_;           // with the uid of the event that runs
  UniqueCoroutine watch_;
};
