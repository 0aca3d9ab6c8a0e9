// When the events take place. Each month has the same weeks, counted from its first Monday, and the
// last of them leads into the next month: so what begins or ends with a month meets quiet days.
#include "event_calendar.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <cstdio>
#include <stdexcept>

#include "../text_files.h"

namespace json = boost::json;

namespace {

using std::chrono::days;
using std::chrono::hours;
using std::chrono::minutes;
using std::chrono::sys_days;
using std::chrono::weeks;

constexpr std::chrono::year_month kFirstMonth = std::chrono::year(2025) / 1;
constexpr std::chrono::year_month kLastMonth = std::chrono::year(2035) / 12;
constexpr sys_days kDayZero = std::chrono::December / 30 / 1899;

days DayOfWeek(const std::string& name) {
  constexpr std::array kNames = {"Monday", "Tuesday",  "Wednesday", "Thursday",
                                 "Friday", "Saturday", "Sunday"};
  const auto day = std::ranges::find(kNames, name);
  if (day == kNames.end()) throw std::runtime_error("calendar.csv has a day " + name);
  return days(day - kNames.begin());
}

minutes TimeOfDay(const std::string& text) {
  int hour = 0;
  int minute = 0;
  if (std::sscanf(text.c_str(), "%d:%d", &hour, &minute) != 2) {
    throw std::runtime_error("calendar.csv has a time " + text);
  }
  return hours(hour) + minutes(minute);
}

sys_days FirstMondayOf(std::chrono::year_month month) {
  return sys_days(month / std::chrono::Monday[1]);
}

// Four weeks, the last of which is the fourth; some months have one more between.
std::vector<sys_days> MondaysOf(std::chrono::year_month month, const std::string& week) {
  const sys_days first = FirstMondayOf(month);
  const sys_days last = FirstMondayOf(month + std::chrono::months(1)) - weeks(1);
  if (week == "4") return {last};
  if (week != "between") return {first + weeks(std::stoi(week) - 1)};
  return last - first > weeks(3) ? std::vector{first + weeks(3)} : std::vector<sys_days>();
}

json::object LiveCalendar(const Workshop& workshop, const std::string& event) {
  json::array entries;
  for (const EventDate& date : DatesOf(workshop, event)) {
    // As the game numbers the dates that it reckons by a rule.
    const auto day = std::chrono::floor<days>(date.start) - kDayZero;
    entries.push_back(
        {{"uid", static_cast<int64_t>(date.balance) * 100'000 + day.count()},
         {"balanceId", date.balance},
         {"dateSettings", {{"startingDay", TextOf(date.start)}, {"endingDay", TextOf(date.end)}}}});
  }
  return {{"entries", entries}};
}

}  // namespace

std::vector<EventDate> DatesOf(const Workshop& workshop, const std::string& event) {
  std::vector<EventDate> dates;
  const auto rows = workshop.Table("calendar.csv").Rows();
  for (auto month = kFirstMonth; month <= kLastMonth; month += std::chrono::months(1)) {
    for (const CsvTable::Row& row : rows) {
      if (row.at("event") != event) continue;
      for (const sys_days monday : MondaysOf(month, row.at("week"))) {
        const EventMoment start = monday + DayOfWeek(row.at("day")) + TimeOfDay(row.at("from"));
        const std::vector<std::string> balances = SplitWords(row.at("balances"));
        dates.push_back({start, start + hours(std::stoi(row.at("hours"))),
                         std::stoi(balances.at(dates.size() % balances.size()))});
      }
    }
  }
  return dates;
}

// Live events stand in the table by the number of their template, the others by a name.
void MakeCalendar(const Workshop& workshop) {
  for (const std::string& event : workshop.Table("calendar.csv").Column("event")) {
    if (event.empty() || !std::isdigit(event.front())) continue;
    workshop.WriteSettings("live-ops-schedule-catalog-settings-" + event,
                           LiveCalendar(workshop, event));
  }
}
