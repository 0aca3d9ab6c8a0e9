/*
 * Prints moments as UTC text and builds the record of one calendar event out of such texts.
 */
#include "event_calendar.h"

#include <ctime>

std::string TextOf(EventMoment moment) {
  const std::time_t seconds = std::chrono::system_clock::to_time_t(moment);
  std::tm parts = {};
  gmtime_r(&seconds, &parts);
  char text[40];
  // strftime returns the length without the closing zero, so the string takes just that part of
  // the buffer.
  return {text, std::strftime(text, sizeof text, "%FT%TZ", &parts)};
}

boost::json::object EventOnCalendar(int uid, int balanceId, EventMoment preview, EventMoment start,
                                    EventMoment end) {
  return {{"uid", uid},
          {"balanceId", balanceId},
          {"eventDateSettings",
           {{"deadlineSettings",
             {{"previewDay", TextOf(preview)},
              {"startingDay", TextOf(start)},
              {"endingDay", TextOf(end)}}}}}};
}
