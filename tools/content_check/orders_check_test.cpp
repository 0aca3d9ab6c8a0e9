/*
 * Writes a set of order settings in which right and wrong entries stand side by side, and expects
 * one report for each wrong one. The right ones show that the checks do not complain too much.
 */
#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "checks.h"

TEST(OrdersCheck, NamesWhatAnOrderAsksForOrWaitsForAndIsNotThere) {
  const TemporaryFolder folder;
  const auto write = [&](const std::string& name, const std::string& json) {
    // The ending is added here, so "board-item" becomes board-item-settings.json.
    folder.Write("assets/Settings/Remote/" + name + "-settings.json", json);
  };
  folder.Write("made/sprites.txt", "");
  folder.Write("assets/Databases/CharactersDatabase.json", R"({"entries": [{"name": "fenn"}]})");
  // Types 5 and 8 are the two ends of the range that needs a price; type 1 lies outside, so 100002
  // may go without.
  write("board-item", R"({"items": [{"id": 100002, "itemType": 1}, {"id": 101001, "itemType": 5},
                                    {"id": 102001, "itemType": 8}]})");
  write("rigged-order", R"({
      "riggedOrders": [{"groupId": 1, "requirements": [
          {"requirementType": "QuestCompleted", "requirementValue": 6},
          {"requirementType": "QuestCompleted", "requirementValue": 2001}], "orders": [
          {"id": 1, "characterId": "fenn", "itemObjectives": [101001]},
          {"id": 2, "characterId": "finn", "itemObjectives": [101001, 7]}]}],
      "poolOrders": [{"id": 3, "itemObjectives": []},
                     {"id": 4, "itemObjectives": [101001, 101001, 101001, 101001]}]})");
  // Order 1 of the group already has this id, though it is of another kind.
  write("special-order", R"({"specialOrders": [{"id": 1, "itemObjectives": [102001]}]})");
  // The id and the uid differ on purpose: requirement 6 is met, while 2001, the id, must be
  // reported.
  write("quest", R"({"quests": [{"id": 2001, "uid": 6}]})");
  write("order-config", R"({"minPoolRequirement": 2})");
  write("order-item-price", R"({"prices": {"101001": 9}})");
  write("order-portrait-view", R"({"fallbackCharacterPortraits": ["fenn", "nobody"]})");

  Content content(folder.Path("assets"), folder.Path("made"));
  CheckOrders(content);
  using testing::EndsWith;
  // ElementsAre also fixes the order of the reports, which follows the calls in CheckOrders:
  // written orders, then prices, then portraits. Moving a check there changes this list.
  EXPECT_THAT(content.Problems(),
              testing::ElementsAre(EndsWith("group 1: no quest has the number 2001"),
                                   EndsWith(R"(order 2: there is no character "finn")"),
                                   EndsWith("order 2: there is no item 7"),
                                   EndsWith("order 3: must ask for 1 to 3 items"),
                                   EndsWith("order 4: must ask for 1 to 3 items"),
                                   EndsWith("special-order-settings, order 1: its id is taken"),
                                   EndsWith("wait for a group that is not there"),
                                   EndsWith("item 102001 has no price"),
                                   EndsWith(R"(there is no character "nobody")")));
}
