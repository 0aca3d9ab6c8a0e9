#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "checks.h"

// An event with a window at each start, from one evening on.
static std::vector<std::string> ProblemsOfATidyUntil(const std::string& end) {
  const TemporaryFolder folder;
  folder.Write("made/sprites.txt", "");
  folder.Write("assets/Settings/Remote/live-ops-schedule-catalog-settings-1400.json",
               R"({"entries": [{"dateSettings":
                   {"startingDay": "2025-03-04T18:00:00Z", "endingDay": ")" +
                   end + R"("}}, {"dateSettings":
                   {"startingDay": "2025-03-11T18:00:00Z", "endingDay": "2025-03-12T08:00:00Z"}}]})");
  Content content(folder.Path("assets"), folder.Path("made"));
  CheckCalendar(content);
  return {content.Problems().begin(), content.Problems().end()};
}

TEST(CalendarCheck, CountsTheWindowsThatGreetAPlayer) {
  EXPECT_THAT(ProblemsOfATidyUntil("2025-03-05T08:00:00Z"), testing::IsEmpty());
  EXPECT_THAT(ProblemsOfATidyUntil("2025-03-05T18:00:00Z"),
              testing::ElementsAre("calendar.csv, 2025-3-5: 4 windows greet the player"));
  EXPECT_THAT(ProblemsOfATidyUntil("2025-03-07T12:00:00Z"),
              testing::Contains(testing::HasSubstr("on 3 of 9 days")));
}
