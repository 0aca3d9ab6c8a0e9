/*
 * Runs the check on a small board that breaks three of its rules, and expects one problem for
 * each, in the order in which the check meets them.
 */
#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "checks.h"

TEST(FirstBoardCheck, NamesALayoutThatDoesNotFitAnUnknownItemAndACobwebForEver) {
  const TemporaryFolder folder;
  folder.Write("made/sprites.txt", "");
  folder.Write("assets/Databases/MainBoardVisualsDatabase.json",
               R"({"structureEntry": {"slotCountWidth": 3, "slotCountHeight": 2}})");
  folder.Write("made/Settings/Remote/board-item-settings.json",
               R"({"items": [{"id": 101000, "mergeable": {}}, {"id": 101001}]})");
  // Five cells for 3 times 2. The locked 101000 passes because it can merge, and 101001 passes
  // while it is not locked. The last cell has no item, so its id is not looked up.
  folder.Write("made/Settings/Remote/first-board-settings.json", R"({"items": [
      {"id": 101000, "hasItem": true, "isLocked": true}, {"id": 101001, "hasItem": true},
      {"id": 101001, "hasItem": true, "isLocked": true}, {"id": 7, "hasItem": true}, {"id": -1}]})");

  Content content(folder.Path("assets"), folder.Path("made"));
  CheckFirstBoard(content);
  using testing::EndsWith;
  EXPECT_THAT(content.Problems(),
              testing::ElementsAre(EndsWith("5 cells for a board of 6"),
                                   EndsWith("max level in FirstBoardSettings. Id: 101001"),
                                   EndsWith("not found on board item settings. Id: 7")));
}
