#pragma once

#include <boost/json.hpp>
#include <chrono>
#include <string>
#include <vector>

#include "workshop.h"

using EventMoment = std::chrono::sys_seconds;

// One event of a calendar: it is announced, begins and ends.
boost::json::object EventOnCalendar(int uid, int balanceId, EventMoment preview, EventMoment start,
                                    EventMoment end);

std::string TextOf(EventMoment moment);  // 2025-01-10T18:00:00Z

struct EventDate {
  EventMoment start, end;
  int balance = 0;
};

// The dates of an event up to 2035, by its rows in calendar.csv.
std::vector<EventDate> DatesOf(const Workshop& workshop, const std::string& event);
