/*
 * Runs CheckItems on a catalog of two items with one fault for most of its rules and expects
 * exactly those reports, in any order.
 */
#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "checks.h"

TEST(ItemsCheck, FindsUnknownItemsGapsWrongChancesAndTooManyFixedDrops) {
  const TemporaryFolder folder;
  // Both items have their picture, but 200000 has a chest and so needs the missing
  // OpenChest-200000 as well.
  folder.Write("made/sprites.txt", "Item-200000 0\nItem-200002 0\n");
  for (const std::string language : {"en", "pt"}) {
    folder.Write("assets/Texts/" + language + "/items.json",
                 R"({"Main/item_200000_name": "a", "Main/item_200002_name": "b",
                     "Main/item_category_200": "c"})");
  }
  // Item 200000 drops the unknown item 7, its chances add up to 0.9, and it has 3 fixed drops for
  // 2 taps. Item 200002 has the right level for its id but lacks 200001 before it.
  folder.Write("made/Settings/Remote/board-item-settings.json", R"({"items": [
    {"id": 200000, "level": 1, "chest": {"forcedDrops": [{"itemId": 200002, "amount": 3}]},
     "manualSource": {"dropsPerRecharge": 2, "droppableItems": [{"dropId": 7, "dropRate": 0.9}]}},
    {"id": 200002, "level": 3}]})");
  folder.Write("assets/Settings/Remote/source-reward-popup-settings.json",
               R"({"newSourcePopup": [{"sourceId": 200000, "exampleItems": [200002, 8]}]})");

  Content content(folder.Path("assets"), folder.Path("made"));
  CheckItems(content);
  using testing::EndsWith;
  EXPECT_THAT(
      content.Problems(),
      testing::UnorderedElementsAre(EndsWith("there is no item 7"), EndsWith("there is no item 8"),
                                    EndsWith("200002 follows a gap in its family"),
                                    EndsWith("200000 has chances that do not add up to 1"),
                                    EndsWith("200000 has more fixed drops than taps"),
                                    EndsWith(R"(no sprite is called "OpenChest-200000")")));
}
