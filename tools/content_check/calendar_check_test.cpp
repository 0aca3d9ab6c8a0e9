/*
 * Writes one calendar with the given times, runs the check over all places and compares the
 * problems. The other calendars are absent and add no windows. A second event late in the month
 * stretches the period, so that a few busy days stay below a fifth of it.
 */
#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "checks.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// An event with a window at each start takes place in March 2025.
static std::vector<std::string> ProblemsOfATidy(
    const std::vector<std::pair<std::string, std::string>>& times) {
  const TemporaryFolder folder;
  folder.Write("made/sprites.txt", "");
  std::string entries;
  for (const auto& [from, to] : times) {
    // Times are day and hour: "04T18" becomes 2025-03-04T18:00:00Z.
    entries += (entries.empty() ? "" : ",") +
               (R"({"dateSettings": {"startingDay": "2025-03-)" + from) +
               R"(:00:00Z", "endingDay": "2025-03-)" + to + R"(:00:00Z"}})";
  }
  folder.Write("assets/Settings/Remote/live-ops-schedule-catalog-settings-1400.json",
               R"({"entries": [)" + entries + "]}");
  Content content(folder.Path("assets"), folder.Path("made"));
  CheckCalendar(content);
  // Copied, because the list belongs to content, which ends with this function.
  return {content.Problems().begin(), content.Problems().end()};
}

TEST(CalendarCheck, CountsTheWindowsThatGreetAPlayer) {
  EXPECT_THAT(ProblemsOfATidy({{"04T18", "05T08"}, {"25T18", "26T08"}}), IsEmpty());
  // In UTC he joins at 19:00 on the 4th. On the 5th all three visits bring a window, the last one
  // for the end, and the present makes four.
  EXPECT_THAT(ProblemsOfATidy({{"04T18", "05T18"}, {"25T18", "26T08"}}),
              Contains("calendar.csv, 2025-3-5, UTC: 4 windows greet the player"));
  EXPECT_THAT(ProblemsOfATidy({{"04T18", "07T12"}}),
              Contains(HasSubstr("UTC: more than two windows greet the player on 3 of 4 days")));
}

TEST(CalendarCheck, CountsByThePlayersClock) {
  // For UTC+3 this is 9:00 to 15:00, which takes in all three visits. In UTC only two are touched,
  // which makes three windows with the present.
  EXPECT_THAT(ProblemsOfATidy({{"04T06", "04T12"}, {"25T06", "25T12"}}),
              ElementsAre("calendar.csv, 2025-3-4, UTC+3: 4 windows greet the player",
                          "calendar.csv, 2025-3-25, UTC+3: 4 windows greet the player"));
  // There two such days in a month are as good as it gets.
  EXPECT_THAT(ProblemsOfATidy({{"04T14", "04T20"}, {"12T14", "12T20"}, {"25T14", "25T20"}}),
              ElementsAre("calendar.csv, 2025-3-25, UTC-5: 4 windows greet the player"));
}
