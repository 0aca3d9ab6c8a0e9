/*
 * Writes one dash balance and one calendar with several faults each and expects all reports in the
 * order in which CheckEvents makes them: the product, the track, the single events and last the
 * overlap. The other kinds of event have no files here and must give no report.
 */
#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "checks.h"

TEST(EventsCheck, NamesWhatAnEventLacks) {
  const TemporaryFolder folder;
  const auto write = [&](const std::string& file, const std::string& json) {
    folder.Write("assets/Settings/Remote/" + file + "-settings.json", json);
  };
  folder.Write("made/sprites.txt", "");
  // No products are on file, so gold is unknown. The second reward needs no more points than the
  // first; the third repeats uid 2, has no free rewards and holds a premium reward of no known
  // kind.
  write("dash-event-balance-catalog", R"({"entries": [
      {"generalSettings": {"balanceId": 1, "standardPremiumPassProductId": "gold"},
       "rewardSettings": [
         {"uid": 1, "pointsNeeded": 5, "rewards": [{"energyReward": {"amount": 1}}]},
         {"uid": 2, "pointsNeeded": 5, "rewards": [{"energyReward": {"amount": 1}}]},
         {"uid": 2, "pointsNeeded": 9, "rewards": [], "premiumRewards": [{}]}]}]})");
  // The preview begins on the starting day, which the check allows.
  const auto event = [](int uid, int balance, const char* from, const char* to) {
    return R"({"uid": )" + std::to_string(uid) + R"(, "balanceId": )" + std::to_string(balance) +
           R"(, "eventDateSettings": {"deadlineSettings": {"previewDay": ")" + from +
           R"(", "startingDay": ")" + from + R"(", "endingDay": ")" + to + R"("}}})";
  };
  // Event 1 stands after event 3 in the file, so its overlap with event 2 is found only if the
  // check sorts them. The last entry repeats uid 3, names the unknown balance 7 and ends before it
  // starts.
  write("dash-event-schedule-catalog", R"({"entries": [)" +
                                           event(3, 1, "2025-03-01", "2025-03-04") + "," +
                                           event(1, 1, "2025-01-01", "2025-01-04") + "," +
                                           event(2, 1, "2025-01-03", "2025-01-06") + "," +
                                           event(3, 7, "2025-05-02", "2025-05-01") + "]}");

  Content content(folder.Path("assets"), folder.Path("made"));
  CheckEvents(content);
  using testing::HasSubstr;
  EXPECT_THAT(content.Problems(),
              testing::ElementsAre(HasSubstr("no product gold"), HasSubstr("no more points"),
                                   HasSubstr("reward 2: there are two"),
                                   HasSubstr("rewards are empty"), HasSubstr("no such reward"),
                                   HasSubstr("event 3: there are two"), HasSubstr("no balance 7"),
                                   HasSubstr("out of order"), HasSubstr("event 1 is not over")));
}
