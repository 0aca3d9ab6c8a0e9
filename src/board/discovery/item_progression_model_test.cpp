/*
 * Opens item pages on a test board, then follows one family through its unlocks. Putting an item
 * on the board is what makes it known, so the tests steer discovery through the cells alone. The
 * first test looks at the contents of a page, the second at the order in which progress and
 * completion are told.
 */
#include "board/discovery/item_progression_model.h"

#include <gmock/gmock.h>

#include "board/discovery/item_discovery_tracker.h"
#include "board/discovery/single_family_progression_model.h"
#include "board/testing/board_item_ids.h"
#include "board/testing/test_board.h"

using namespace BoardItemIds;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {
std::vector<int> KnownOf(const ProgressionItems& items) {
  std::vector<int> known;
  for (const ProgressionItem& item : items) {
    if (item.isKnown) known.push_back(item.id);
  }
  return known;
}
}  // namespace

TEST(ItemProgression, ShowsWhatIsKnownOfAFamilyItsDropsAndItsGenerators) {
  TestBoard board;
  board.Start();
  board.Put({0, 0}, kBolt);
  auto& pages = board.Get<ItemProgressionModel>();
  ItemProgressionSettings page;
  const auto screen = pages.OnOpened.Subscribe([&](const auto& opened) { page = opened; });

  pages.Open(kSaw);
  pages.Open(kWrench);  // browsing on
  EXPECT_EQ(page.itemProgression.size(), 8u);
  // The bolt was laid on the board, the wrench is the page's own item, and the saw was opened
  // first with no Close since.
  EXPECT_THAT(KnownOf(page.itemProgression), ElementsAre(kBolt, kWrench, kSaw));
  EXPECT_EQ(page.generatedBy.front(), (ProgressionItem{kToolbox, true}));
  EXPECT_THAT(page.dropItems, IsEmpty());
  EXPECT_EQ(page.categoryNameTag, "Main/item_category_101");

  pages.Close();
  pages.Open(kWrench);
  EXPECT_THAT(KnownOf(page.itemProgression), ElementsAre(kBolt, kWrench));

  pages.Open(kToolbox);
  // A flag left out is false: of the four drops only the bolt has been on the board.
  EXPECT_EQ(page.dropItems,
            (ProgressionItems{{kBolt, true}, {kScrewdriver}, {kFirefly}, {kCandle}}));
  EXPECT_EQ(page.nextLevelDropItems.size(), 5u);
  pages.Open(100005);
  EXPECT_THAT(page.nextLevelDropItems, IsEmpty());
}

TEST(ItemProgression, FollowsOneFamilyToItsEnd) {
  TestBoard board;
  board.Start();
  board.Put({0, 0}, kCoin);
  SingleFamilyProgressionModel family(board.purse.catalog.provider,
                                      board.Get<IItemDiscoveryTracker>());
  std::vector<int> heard;
  const auto steps = family.OnFamilyProgress.Subscribe([&](int id) { heard.push_back(id); });
  // A zero in the list marks completion.
  const auto end = family.OnFamilyComplete.Subscribe([&] { heard.push_back(0); });
  family.StartTrackingFamily(901);

  for (const int id : {kCoin, kBolt, 901003, 901003, 901001, 901002}) board.Put({0, 0}, id);
  // The coin was unlocked before tracking began, the bolt is of another family, and the second
  // 901003 is no longer new, so none of these is told.
  EXPECT_THAT(heard, ElementsAre(901003, 901001, 901002, 0));
}
