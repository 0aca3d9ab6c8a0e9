// The events leave a player his peace: whoever comes three times a day is greeted by three windows
// at most, the morning's present among them, and by two on four days out of five.
#include <array>
#include <chrono>
#include <cstdio>
#include <map>
#include <string>

#include "checks.h"
#include "json_values.h"

namespace json = boost::json;

namespace {

using std::chrono::days;
using std::chrono::hours;
using std::chrono::sys_seconds;

constexpr int kMostWindows = 3;
constexpr double kQuietDays = 0.8;
constexpr std::array kVisits = {hours(9), hours(14), hours(19)};
constexpr int kVisitsADay = kVisits.size();

struct Windows {
  const char* calendar;
  int whenJoining;
  int later;  // at each visit while it runs
  int atTheEnd;
  int afterwards = 0;
};
constexpr Windows kWindows[] = {{"live-ops-schedule-catalog-settings-1300", 2, 1, 1, 1},
                                {"live-ops-schedule-catalog-settings-1400", 1, 1, 1},
                                {"live-ops-schedule-catalog-settings-1500", 2, 1, 1},
                                {"live-ops-schedule-catalog-settings-1600", 1, 0, 0},
                                {"live-ops-schedule-catalog-settings-1700", 1, 0, 0},
                                {"live-ops-schedule-catalog-settings-1800", 1, 0, 0},
                                {"live-ops-schedule-catalog-settings-1900", 2, 0, 1},
                                {"live-ops-schedule-catalog-settings-2000", 2, 0, 1},
                                {"dash-event-schedule-catalog-settings", 1, 0, 1},
                                {"zidezade-pass-event-schedule-catalog-settings", 2, 0, 1}};

sys_seconds TimeIn(const json::value& dates, const char* name) {
  int year = 0;
  unsigned month = 0;
  unsigned day = 0;
  int hour = 0;
  std::sscanf(TextIn(dates, name).c_str(), "%d-%u-%uT%d", &year, &month, &day, &hour);
  return std::chrono::sys_days(std::chrono::year(year) / month / day) + hours(hour);
}

// Counted from 1970.
int FirstVisitAfter(sys_seconds time) {
  const auto day = std::chrono::floor<days>(time);
  int visit = static_cast<int>(day.time_since_epoch().count()) * kVisitsADay;
  for (const hours hour : kVisits) visit += day + hour < time;
  return visit;
}

}  // namespace

void CheckCalendar(Content& content) {
  std::map<int, int> greetings;  // by day, besides the present
  for (const Windows& windows : kWindows) {
    for (const json::value& event : List(Member(content.Settings(windows.calendar), "entries"))) {
      const json::value& live = Member(event, "dateSettings");
      const json::value& dates =
          live.is_null() ? Member(Member(event, "eventDateSettings"), "deadlineSettings") : live;
      const int first = FirstVisitAfter(TimeIn(dates, "startingDay"));
      const int end = FirstVisitAfter(TimeIn(dates, "endingDay"));
      if (first >= end) continue;  // it comes and goes while he is away
      greetings[first / kVisitsADay] += windows.whenJoining;
      for (int visit = first + 1; visit < end; ++visit) {
        greetings[visit / kVisitsADay] += windows.later;
      }
      greetings[end / kVisitsADay] += windows.atTheEnd;
      greetings[(end + 1) / kVisitsADay] += windows.afterwards;
    }
  }
  if (greetings.empty()) return;

  int busyDays = 0;
  for (const auto& [day, count] : greetings) {
    if (count + 1 >= kMostWindows) ++busyDays;
    if (count + 1 <= kMostWindows) continue;
    const std::chrono::year_month_day date = std::chrono::sys_days(days(day));
    content.Report("calendar.csv, " + std::to_string(static_cast<int>(date.year())) + "-" +
                       std::to_string(static_cast<unsigned>(date.month())) + "-" +
                       std::to_string(static_cast<unsigned>(date.day())),
                   std::to_string(count + 1) + " windows greet the player");
  }
  const int allDays = greetings.rbegin()->first - greetings.begin()->first + 1;
  if (busyDays > (1 - kQuietDays) * allDays) {
    content.Report("calendar.csv", "more than two windows greet the player on " +
                                       std::to_string(busyDays) + " of " + std::to_string(allDays) +
                                       " days");
  }
}
