/*
 * Keeps a list of previews, starts and ends in order of time and raises OnDateReached for each one
 * that is due while its template is free. Calendars come in through Add, which tells of what is
 * past where it can and queues the rest; the Watch coroutine then works through the queue.
 * Listeners have to report back through HandleLiveOpsInstantiated and HandleLiveOpsDeactivated,
 * since activeTemplates_ alone decides which events are held back.
 */
#include "liveops/calendar/date_notifier_model.h"

#include <algorithm>

#include "liveops/kind_rows.h"
#include "toolkit/clocks.h"

DateTime LiveOpsDateNotifierModel::GetActualTime() const { return clock_.UtcNow(); }

std::optional<TimeSpan> LiveOpsDateNotifierModel::TimeToNextStart() const {
  const auto isToBegin = [now = GetActualTime()](const SchedulingEvent& event) {
    return event.type == LiveOpsSchedulingDateType::Start && event.date > now;
  };
  // The list is sorted, so the first start still ahead is also the nearest, even if its template
  // is taken at present.
  const auto next = std::ranges::find_if(schedulingEvents_, isToBegin);
  if (next == schedulingEvents_.end()) return {};
  return next->date - GetActualTime();
}

void LiveOpsDateNotifierModel::InitializeSchedulingEvent(const LiveOpsScheduleSettings& date) {
  Add(date);
  SortAndWatch();
}

void LiveOpsDateNotifierModel::InitializeSchedulingEvents(const LiveOpsCalendar& calendar) {
  if (calendar.empty()) return;
  for (const auto& [uid, date] : calendar) Add(date);
  SortAndWatch();
}

void LiveOpsDateNotifierModel::ReplaceSchedulingEvents(
    const std::vector<LiveOpsCalendar>& calendars) {
  // activeTemplates_ is left as it is, so an event that runs already still holds back others of
  // its template in the new list.
  watch_.Stop();
  schedulingEvents_.clear();
  for (const LiveOpsCalendar& calendar : calendars) {
    for (const auto& [uid, date] : calendar) Add(date);
  }
  SortAndWatch();
}

void LiveOpsDateNotifierModel::HandleLiveOpsInstantiated(int templateId, int uid) {
  activeTemplates_[templateId] = uid;
}

void LiveOpsDateNotifierModel::HandleLiveOpsDeactivated(int templateId, int uid) {
  if (activeTemplates_.Remove(templateId)) return;
  LogLiveOpsFault("No matching templateId {} found for LiveOps uid {} in active templates.",
                  templateId, uid);
}

void LiveOpsDateNotifierModel::Add(const LiveOpsScheduleSettings& date) {
  const LiveOpsDates dates = date.Dates();
  if (dates.endDate <= dates.startDate || dates.startDate <= dates.previewDate) {
    LogWarning("LiveOps with uid {} and balanceId {} contains invalid dates.", date.uid,
               date.balanceId);
  }
  // The latest date goes first: a past end drops the whole event, and a start that is told at once
  // makes the preview pointless. At 12:00, an event with its preview at 10:00, start at 11:00 and
  // end at 14:00 queues the end, raises Start and skips the preview.
  if (Process(date, dates.endDate, LiveOpsSchedulingDateType::End)) return;
  if (Process(date, dates.startDate, LiveOpsSchedulingDateType::Start)) return;
  if (dates.HasPreview()) Process(date, dates.previewDate, LiveOpsSchedulingDateType::Preview);
}

// True: this date is over and done with. Otherwise it waits for its turn.
bool LiveOpsDateNotifierModel::Process(const LiveOpsScheduleSettings& settings, DateTime date,
                                       LiveOpsSchedulingDateType type) {
  if (date < GetActualTime()) {
    if (type == LiveOpsSchedulingDateType::End) return true;
    if (!IsTemplateInUse(settings)) {
      OnDateReached.Raise(settings, type);
      return true;
    }
  }
  schedulingEvents_.push_back({date, type, settings});
  return false;
}

bool LiveOpsDateNotifierModel::IsTemplateInUse(const LiveOpsScheduleSettings& date) const {
  const int* uid = activeTemplates_.Find(date.templateId);
  // An event does not block itself, or its own end could not be told while it runs.
  return uid && *uid != date.uid;
}

void LiveOpsDateNotifierModel::SortAndWatch() {
  // Stable, so dates at the same moment keep the order in which they were added.
  std::ranges::stable_sort(schedulingEvents_, {}, &SchedulingEvent::date);
  // A running watch looks at the list afresh on each round and needs no restart; one that ran out
  // of dates has ended.
  if (!watch_.IsRunning()) watch_.Start(Watch(*this));
}

Routine LiveOpsDateNotifierModel::Watch(LiveOpsDateNotifierModel& self) {
  auto& events = self.schedulingEvents_;
  while (!events.empty()) {
    const auto isFree = [&](const SchedulingEvent& event) {
      return !self.IsTemplateInUse(event.settings);
    };
    if (std::ranges::any_of(events, isFree)) self.OnTimePassed.Raise();

    // Whoever hears of a tick or of a date may change the list, and what is free.
    const auto next = std::ranges::find_if(events, isFree);
    if (next == events.end() || next->date >= self.GetActualTime()) {
      co_await Seconds(1);
      continue;
    }
    // Copied and taken out before the raise, since a listener may rework the list and the same
    // date must not come up twice. The loop then goes on without a wait, so several due dates can
    // be told in one step.
    const SchedulingEvent due = *next;
    events.erase(next);
    self.OnDateReached.Raise(due.settings, due.type);
  }
}
