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
using std::chrono::minutes;
using std::chrono::sys_seconds;

constexpr int kMostWindows = 3;
constexpr double kQuietDays = 0.8;
constexpr std::array kVisits = {hours(9), hours(14), hours(19)};  // by the player's clock
constexpr int kVisitsADay = kVisits.size();

// What begins in the evening here begins at noon or at night elsewhere. There some days are too
// full, and only so many in a month.
struct Place {
  const char* name;
  minutes ahead;
  int fullDays = 0;
};
constexpr Place kPlaces[] = {
    {"UTC-8", hours(-8), 2}, {"UTC-7", hours(-7), 2},       {"UTC-6", hours(-6), 2},
    {"UTC-5", hours(-5), 2}, {"UTC-4", hours(-4), 2},       {"UTC-3", hours(-3)},
    {"UTC", hours(0)},       {"UTC+1", hours(1)},           {"UTC+2", hours(2)},
    {"UTC+3", hours(3)},     {"UTC+5:30", minutes(330), 2}, {"UTC+7", hours(7), 3},
    {"UTC+8", hours(8), 3},  {"UTC+9", hours(9), 3},        {"UTC+10", hours(10), 3}};

// The visits after the first that bring one more window.
enum class Later {
  None,
  TheEnd,  // the first after it
  Each,    // while it runs, and the end
  Two,     // the rounds of a race
};

struct Windows {
  const char* calendar;
  int whenJoining;
  Later later;
};
constexpr Windows kWindows[] = {
    {"live-ops-schedule-catalog-settings-1300", 2, Later::Two},
    {"live-ops-schedule-catalog-settings-1400", 1, Later::Each},
    {"live-ops-schedule-catalog-settings-1500", 2, Later::Each},
    {"live-ops-schedule-catalog-settings-1600", 1, Later::None},
    {"live-ops-schedule-catalog-settings-1700", 1, Later::None},
    {"live-ops-schedule-catalog-settings-1800", 1, Later::None},
    {"live-ops-schedule-catalog-settings-1900", 2, Later::TheEnd},
    {"live-ops-schedule-catalog-settings-2000", 2, Later::TheEnd},
    {"dash-event-schedule-catalog-settings", 1, Later::TheEnd},
    {"zidezade-pass-event-schedule-catalog-settings", 2, Later::TheEnd}};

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

std::string TextOf(std::chrono::year_month_day date) {
  return std::to_string(static_cast<int>(date.year())) + "-" +
         std::to_string(static_cast<unsigned>(date.month())) + "-" +
         std::to_string(static_cast<unsigned>(date.day()));
}

using Greetings = std::map<int, int>;  // by day, besides the present

void Count(const Windows& windows, int first, int end, Greetings& greetings) {
  if (first >= end) return;  // it comes and goes while he is away
  greetings[first / kVisitsADay] += windows.whenJoining;
  if (windows.later == Later::None) return;
  if (windows.later == Later::Two) end = first + 2;
  for (int visit = windows.later == Later::TheEnd ? end : first + 1; visit <= end; ++visit) {
    ++greetings[visit / kVisitsADay];
  }
}

Greetings GreetingsAt(const Place& place, Content& content) {
  Greetings greetings;
  for (const Windows& windows : kWindows) {
    for (const json::value& event : List(Member(content.Settings(windows.calendar), "entries"))) {
      const json::value& live = Member(event, "dateSettings");
      const json::value& dates =
          live.is_null() ? Member(Member(event, "eventDateSettings"), "deadlineSettings") : live;
      Count(windows, FirstVisitAfter(TimeIn(dates, "startingDay") + place.ahead),
            FirstVisitAfter(TimeIn(dates, "endingDay") + place.ahead), greetings);
    }
  }
  return greetings;
}

void CheckPlace(const Place& place, Content& content) {
  const Greetings greetings = GreetingsAt(place, content);
  if (greetings.empty()) return;

  int busyDays = 0;
  std::map<std::chrono::year_month, int> fullDays;
  for (const auto& [day, count] : greetings) {
    if (count + 1 >= kMostWindows) ++busyDays;
    if (count + 1 <= kMostWindows) continue;
    const std::chrono::year_month_day date = std::chrono::sys_days(days(day));
    if (++fullDays[date.year() / date.month()] <= place.fullDays) continue;
    content.Report("calendar.csv, " + TextOf(date) + ", " + place.name,
                   std::to_string(count + 1) + " windows greet the player");
  }
  const int allDays = greetings.rbegin()->first - greetings.begin()->first + 1;
  if (busyDays > (1 - kQuietDays) * allDays) {
    content.Report(std::string("calendar.csv, ") + place.name,
                   "more than two windows greet the player on " + std::to_string(busyDays) +
                       " of " + std::to_string(allDays) + " days");
  }
}

}  // namespace

void CheckCalendar(Content& content) {
  for (const Place& place : kPlaces) CheckPlace(place, content);
}
