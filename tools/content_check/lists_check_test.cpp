/*
 * Gives an event a list with three faults and expects them in the order in which the check meets
 * them. The event has a board of two items, while a third item is on the main board only.
 */
#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "checks.h"

using testing::HasSubstr;

TEST(ListsCheck, NamesAnItemThatItsBoardLacksAndOneThatPaysNothing) {
  const TemporaryFolder folder;
  folder.Write("made/sprites.txt", "");
  folder.Write("made/Settings/Remote/board-item-settings.json", R"({"items": [{"id": 100001}]})");
  for (const std::string language : {"en", "pt"}) {
    folder.Write("assets/Texts/" + language + "/list.json",
                 R"({"Main/list": "List", "Main/toys": "Toys"})");
  }
  // The main list is not enabled here, so all expected problems come from the event.
  folder.Write("assets/Settings/Remote/encyclopedia-settings.json", "{}");
  folder.Write("assets/Settings/Remote/live-ops-balance-catalog-settings-1400.json",
               R"({"entries": [
      {"participationSettings": {
          "boardItemsSettings": {"items": [{"id": 310000}, {"id": 310001}]},
          "encyclopediaSettings": {"enabled": true, "title": "Main/list", "sections": [
              {"name": "Main/toys", "rewards": [{"itemReward": {"itemId": 7, "amount": 1}}],
               "entries": [{"id": 310000, "rewards": [{"energyReward": {"amount": 10}}]},
                           {"id": 310001},
                           {"id": 100001, "rewards": [{"energyReward": {"amount": 10}}]}]}]}}}]})");

  Content content(folder.Path("assets"), folder.Path("made"));
  CheckLists(content);
  // The rewards of a section are checked before its entries, so item 7, which is on neither board,
  // comes first. Then 310001 has no rewards. Last, 100001 does pay, and the main board has it, but
  // the event's own board does not.
  EXPECT_THAT(content.Problems(),
              testing::ElementsAre(HasSubstr(R"("itemId":7)"), HasSubstr("310001 pays nothing"),
                                   HasSubstr("no item 100001")));
}
