/*
 * Builds small asset folders with faulty events and runs CheckLiveOps on them. Each test compares
 * the whole list of problems in order, so a problem too many, one too few or a changed order of
 * the checks makes it fail. The first test covers templates, ladders, ids and schedules, the
 * second a timed order, and the third the chests on orders.
 */
#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "checks.h"

TEST(LiveOpsCheck, NamesWhatAnEventLacks) {
  const TemporaryFolder folder;
  const auto write = [&](const std::string& file, const std::string& json) {
    folder.Write("assets/Settings/Remote/live-ops-" + file + ".json", json);
  };
  // No sprites are known, so the badge of the look cannot be found.
  folder.Write("made/sprites.txt", "");
  // Left open behind "rewards" so that each balance can add its own ladder and close the braces:
  // whole adds one step that pays, and "[]}" an empty ladder.
  const std::string track = R"("participationSettings": {"type": "P"}, "progressionSettings":
      {"type": "SimpleRewardTrack", "rewards": )";
  const std::string whole = track + R"([{"rewards": [{"energyReward": {"amount": 1}}]}]})";
  // Both events use the same look and the same page, so the problems with these come up once for
  // each.
  for (const char* id : {"14", "15"}) {
    write(std::string("template-settings-") + id, std::string(R"({"templateId": )") + id + R"(,
        "generalSettings": {"visualsId": 1, "title": "Main/title"}, "instructionsSettings":
          {"instructions": [{"imageId": "sponge", "term": "Main/title"}]},
        "participationType": "P", "progressionType": "SimpleRewardTrack"})");
  }
  folder.Write("assets/Databases/LiveOpsVisualsDatabase/1.json", R"({"badgeIcon": "sponge"})");
  folder.Write("assets/Texts/en/events.json", R"({"Main/title": "Tidy"})");
  // The second balance has two faults: 21475 is one above the highest id, and its ladder is empty.
  write("balance-catalog-settings-14", R"({"entries": [{"balanceId": 141, )" + whole +
                                           R"(}, {"balanceId": 21475, )" + track + "[]}}]}");
  // 141 is already taken by event 14, so the clash is reported for event 15, which is read later.
  write("balance-catalog-settings-15", R"({"entries": [{"balanceId": 141, )" + whole + "}]}");
  // Event 15 has only balance 141, so 7 leads nowhere. Event 14 has no schedule, and that is no
  // problem.
  write("schedule-catalog-settings-15", R"({"entries": [{"balanceId": 7}]})");

  Content content(folder.Path("assets"), folder.Path("made"));
  CheckLiveOps(content);
  using testing::HasSubstr;
  // The first four belong to event 14 and the last four to event 15. In each, the look comes
  // first, then the how-to-play page, the balances and the schedule.
  EXPECT_THAT(content.Problems(),
              testing::ElementsAre(HasSubstr("no sprite is called"), HasSubstr("no picture sponge"),
                                   HasSubstr("from 1 to 21474"), HasSubstr("ladder is empty"),
                                   HasSubstr("no sprite is called"), HasSubstr("no picture sponge"),
                                   HasSubstr("it has the id of one in"),
                                   HasSubstr("there is no balance 7")));
}

TEST(LiveOpsCheck, AnOrderIsFollowedAndCanBeDelivered) {
  const TemporaryFolder folder;
  folder.Write("made/sprites.txt", "");
  folder.Write("assets/Databases/LiveOpsVisualsDatabase/1.json", "{}");
  folder.Write("assets/Settings/Remote/live-ops-template-settings-18.json",
               R"({"templateId": 18, "generalSettings": {"visualsId": 1},
                   "instructionsSettings": {"instructions": []},
                   "participationType": "LimitedTimeOrder",
                   "progressionType": "LimitedTimeOrder"})");
  // The types agree with the template, so what is left is the order itself: 181 against 182, no
  // duration, an item that is not on the main board, and a reward that is empty.
  folder.Write("assets/Settings/Remote/live-ops-balance-catalog-settings-18.json",
               R"({"entries": [{"balanceId": 181,
                   "participationSettings": {"type": "LimitedTimeOrder", "timedOrderSettings":
                       {"id": 181, "itemObjectives": [555001], "rewards": [{}]}},
                   "progressionSettings": {"type": "LimitedTimeOrder", "orderId": 182}}]})");
  Content content(folder.Path("assets"), folder.Path("made"));
  CheckLiveOps(content);
  using testing::HasSubstr;
  EXPECT_THAT(
      content.Problems(),
      testing::ElementsAre(HasSubstr("brings order 181 and follows 182"), HasSubstr("has no time"),
                           HasSubstr("asks for item 555001"), HasSubstr("no such reward")));
}

TEST(LiveOpsCheck, EachChestOnAnOrderHasAPicture) {
  const TemporaryFolder folder;
  // "bag" is the only sprite there is, which sets the first chest apart from the second.
  folder.Write("made/sprites.txt", "bag\n");
  folder.Write("assets/Databases/LiveOpsVisualsDatabase/1.json", "{}");
  folder.Write("assets/Databases/OrderChestRewardDatabase.json", R"({"tiers": ["bag", "sack"]})");
  // Neither the template nor the balance states any types, so they count as equal and only the
  // chests are reported.
  folder.Write("assets/Settings/Remote/live-ops-template-settings-17.json",
               R"({"templateId": 17, "generalSettings": {"visualsId": 1},
                   "instructionsSettings": {"instructions": []}})");
  folder.Write("assets/Settings/Remote/live-ops-balance-catalog-settings-17.json",
               R"({"entries": [{"balanceId": 171,
                   "participationSettings": {"randomTieredRewards": [{}, {}, {}]}}]})");
  Content content(folder.Path("assets"), folder.Path("made"));
  CheckLiveOps(content);
  using testing::HasSubstr;
  // Chest 0 has its picture, chest 1 names the unknown sprite "sack", and chest 2 is past the end
  // of the two tiers.
  EXPECT_THAT(content.Problems(),
              testing::ElementsAre(HasSubstr("sack"), HasSubstr("its chest 2 has no picture")));
}
