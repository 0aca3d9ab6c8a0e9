#pragma once

#include <boost/json.hpp>
#include <chrono>

using EventMoment = std::chrono::sys_seconds;

// One event of a calendar: it is announced, begins and ends.
boost::json::object EventOnCalendar(int uid, int balanceId, EventMoment preview, EventMoment start,
                                    EventMoment end);
