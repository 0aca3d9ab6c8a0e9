/*
 * Runs CheckEconomy on small settings files with planted faults. The first test gives levels and a
 * priority list and expects exactly the planted problems, in the order of the checks; the second
 * gives only the daily rewards and looks for its problems among others.
 */
#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "checks.h"
#include "values/reward_source.h"

TEST(EconomyCheck, NamesARewardThatThereIsNotAGapAndAForgottenSource) {
  const TemporaryFolder folder;
  folder.Write("made/sprites.txt", "");
  folder.Write("made/Settings/Remote/board-item-settings.json", R"({"items": [{"id": 100001}]})");
  // Holds three faults: a misspelt kind of reward, the unknown item 7 and the gap at level 3.
  folder.Write("assets/Settings/Remote/level-progression-settings.json", R"({"levels": [
      {"level": 2, "rewards": [{"energyReward": {"amount": 15}}, {"enrgyReward": {"amount": 15}}]},
      {"level": 4, "rewards": [{"itemReward": {"itemId": 100001, "amount": 1}},
                               {"itemReward": {"itemId": 7, "amount": 1}}]}]})");
  // Tutorial is listed by name and the sources with positive numbers by number, so both ways of
  // writing are tried. DeliverableSources is left out on purpose and must be the one source
  // reported.
  std::string listed = R"("Tutorial")";
  for (const EnumName& source : EnumNames<RewardSource>::all) {
    if (source.value <= 0 || source.name == "DeliverableSources") continue;
    listed += ", " + std::to_string(source.value);
  }
  folder.Write("assets/Settings/Remote/reward-inventory-settings.json",
               R"({"priority": [)" + listed + "]}");

  Content content(folder.Path("assets"), folder.Path("made"));
  CheckEconomy(content);
  using testing::HasSubstr;
  EXPECT_THAT(
      content.Problems(),
      testing::ElementsAre(HasSubstr("enrgyReward"), HasSubstr(R"("itemId":7)"),
                           HasSubstr("level 3 is missing"), HasSubstr("DeliverableSources")));
}

TEST(EconomyCheck, NamesAGapInTheWeekAndAPresentThatThereIsNot) {
  const TemporaryFolder folder;
  folder.Write("made/sprites.txt", "");
  folder.Write("made/Settings/Remote/board-item-settings.json", R"({"items": [{"id": 204000}]})");
  // Day 3 breaks the week, which allows no gap. In the month the step from 7 to 14 is fine, and
  // only the second 14 is a fault.
  folder.Write("assets/Settings/Remote/daily-rewards-settings.json", R"({
      "weeklyRewardSettings": [{"day": 1, "rewards": [{"energyReward": {"amount": 20}}]},
                               {"day": 3, "rewards": [{"itemReward": {"itemId": 7, "amount": 1}}]}],
      "monthlyRewardSettings": [{"day": 7}, {"day": 14}, {"day": 14}]})");

  Content content(folder.Path("assets"), folder.Path("made"));
  CheckEconomy(content);
  using testing::HasSubstr;
  // A superset, because the settings left out here give reports of their own, such as the missing
  // level 2.
  EXPECT_THAT(content.Problems(), testing::IsSupersetOf({HasSubstr("day 3 comes after day 1"),
                                                         HasSubstr(R"("itemId":7)"),
                                                         HasSubstr("day 14 comes after day 14")}));
}
