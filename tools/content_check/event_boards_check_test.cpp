/*
 * Builds one event with a board of two by two cells and varies its first layout, its later rows
 * and its ladder. A faultless event must give no report, and then each case breaks one thing and
 * expects exactly one report.
 */
#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "checks.h"

TEST(EventBoardsCheck, FindsRowsThingsAndLevelsThatAreMissing) {
  const TemporaryFolder folder;
  folder.Write("made/sprites.txt", "");
  // The number 20 belongs to the balance file 2000 below, since the check divides by 100.
  folder.Write("assets/Databases/LiveOpsVisualsDatabase/20.json",
               R"({"structureEntry": {"slotCountWidth": 2, "slotCountHeight": 2}})");
  const auto problemsOf = [&](const std::string& first, const std::string& later,
                              const std::string& levels) {
    // Each call overwrites the same file and reads it with a new Content, so no reports carry over
    // from the case before.
    folder.Write("assets/Settings/Remote/live-ops-balance-catalog-settings-2000.json",
                 R"({"entries": [{"participationSettings": {"type": "NewBoard",
                      "boardItemsSettings": {"items": [{"id": 5}]},
                      "firstBoardSettings": {"items": [)" +
                     first + R"(]}, "scrollingCatalogSettings": {"scrollingItemSettings":
                      {"items": [)" +
                     later + R"(]}}, "alternativeSourceSettings": {"levels": [)" + levels +
                     "]}}}]}");
    Content content(folder.Path("assets"), folder.Path("made"));
    CheckEventBoards(content);
    return content.Problems();
  };
  const std::string row = R"({"id": 5}, {"id": 0})";
  const std::string first = R"({"level": 1, "itemId": 5})";
  using testing::ElementsAre;
  using testing::HasSubstr;
  EXPECT_THAT(problemsOf(row + "," + row, row, first), testing::IsEmpty());
  EXPECT_THAT(problemsOf(row, row, first), ElementsAre(HasSubstr("layout has 2 cells")));
  EXPECT_THAT(problemsOf(row + "," + row, R"({"id": 5})", first),
              ElementsAre(HasSubstr("last row")));
  // Item 7 lies on two cells but must be named once.
  EXPECT_THAT(problemsOf(row + "," + row, R"({"id": 7}, {"id": 7})", first),
              ElementsAre(HasSubstr("lacks the item 7")));
  // Levels 1 and 3 leave out 2; both give the known item 5, so the gap is the only fault.
  EXPECT_THAT(problemsOf(row + "," + row, row, first + R"(, {"level": 3, "itemId": 5})"),
              ElementsAre(HasSubstr("gap")));
}
