/*
 * Tests the switch between the main board and an event board: that each keeps its items, that the
 * steps run in the set order, and that an event may end in the midst of a merge. Each test builds
 * a TestBoard of its own and drives the models through it.
 */
#include "board/board_change_model.h"

#include <gmock/gmock.h>

#include "board/active_board.h"
#include "board/board_context_data_provider.h"
#include "board/board_steps.h"
#include "board/discovery/item_discovery_tracker.h"
#include "board/flights/board_item_move_instances_manager.h"
#include "board/input/item_selection_model.h"
#include "board/testing/board_item_ids.h"
#include "board/testing/fake_board_screen.h"

using namespace BoardItemIds;
using testing::ElementsAre;
using testing::IsEmpty;

TEST(BoardSwitch, KeepsEachBoardAsItWasLeft) {
  TestBoard board;
  board.UseFirstLayout();
  board.AddEventBoard(20, {3, 2}, {{{.id = kSaw, .hasItem = true}}});
  board.Start();
  auto& boards = board.Get<IBoardChangeModel>();
  const auto& discovery = board.Get<IItemDiscoveryTracker>();
  board.Drop({4, 2}, {4, 3});
  // Taken after the drop, so the comparison below shows that the move, too, outlasts the visit to
  // the other board.
  const std::vector<int> main = board.Ids();

  boards.TryChangeBoard(20);
  EXPECT_THAT(board.Ids(), ElementsAre(kSaw, 0, 0, 0, 0, 0));
  EXPECT_EQ(board.Get<ItemSelectionModel>().SelectedEntry(), nullptr);
  EXPECT_FALSE(board.purse.unlocks.IsBoardFeatureEnabled(BoardFeature::StorageInventory));
  EXPECT_TRUE(discovery.HasItemBeenUnlocked(kSaw));
  // Discoveries are asked of the loaded board: kFirefly does not count here, nor does kSaw after
  // the return.
  EXPECT_FALSE(discovery.HasItemBeenDiscovered(kFirefly));
  board.Drop({0, 0}, {2, 1});

  // Board 21 is not the loaded one, so this must change nothing.
  boards.TryExitEventBoard(21);
  EXPECT_TRUE(board.Get<ActiveBoardChangeNotifier>().IsAlt());
  boards.TryExitEventBoard(20);
  EXPECT_EQ(board.Ids(), main);
  EXPECT_TRUE(board.purse.unlocks.IsBoardFeatureEnabled(BoardFeature::StorageInventory));
  EXPECT_FALSE(discovery.HasItemBeenDiscovered(kSaw));

  boards.TryChangeBoard(20);
  // In 3 rows of 2 cells the place {2, 1} has the index 2 * 2 + 1 = 5, the last of the six.
  EXPECT_THAT(board.Ids(), ElementsAre(0, 0, 0, 0, 0, kSaw));
  EXPECT_THAT(board.errors, IsEmpty());
}

TEST(BoardSwitch, RunsStepsInTheirOrderAndTellsOfEverySwitchButTheFirst) {
  TestBoard board;
  std::vector<std::string> heard;
  const auto note = [&](std::string who) {
    // `who` is copied, as the parameter is gone by the time the step runs.
    return [&, who](auto&, const BoardVisit& visit) {
      heard.push_back(who + (visit.isFirstLoad ? " first" : ""));
    };
  };
  auto& steps = board.Get<BoardSteps>();
  steps.Add<BoardGrid>(BoardStage::Enter, note("grid"));
  steps.Add<ItemKinds>(BoardStage::Enter, note("kinds"));
  // The order names kinds, which was added second, but not the grid, and it names a nobody that
  // has no step. The first two show in the order heard, the last two as errors.
  steps.SetOrder(BoardStage::Enter,
                 {{KeyOf<ItemKinds>(), "kinds"}, {KeyOf<struct Nobody>(), "nobody"}});
  const auto changes =
      board.Get<ActiveBoardChangeNotifier>().OnChange.Subscribe([&] { heard.push_back("change"); });

  board.Start();
  board.Get<IBoardChangeModel>().TryChangeBoard(0);
  // The second load is of the same board 0 and is still told as a change, after the Enter steps.
  EXPECT_THAT(heard, ElementsAre("kinds first", "grid first", "kinds", "grid", "change"));
  EXPECT_THAT(board.errors, testing::Contains(testing::HasSubstr("BoardGrid has no row")));
  EXPECT_THAT(board.errors, testing::Contains(testing::StartsWith("nobody has a row")));
  EXPECT_THAT(board.errors, testing::Each(testing::Not(testing::HasSubstr("ItemKinds"))));
}

TEST(BoardSwitch, SurvivesAnEventThatEndsWithTheItemBeingMergedOrDropped) {
  // The event ends once as the merged item unlocks, and once as kSparkle does.
  for (const int lastItem : {kSaw + 1, kSparkle}) {
    TestBoard board;
    board.AddEventBoard(20, {3, 3},
                        {{{.id = kSaw, .hasItem = true}, {.id = kSaw, .hasItem = true}}});
    board.Start();
    FakeBoardScreen screen(board);
    board.Put({0, 0}, kBolt);
    auto& boards = board.Get<IBoardChangeModel>();
    boards.TryChangeBoard(20);
    const auto ending = board.Get<IItemDiscoveryTracker>().OnItemUnlocked.Subscribe([&](int id) {
      if (id != lastItem) return;
      boards.TryExitEventBoard(20);
      // Only after the exit, as the data of a loaded board must stay.
      board.Get<BoardContextDataProvider>().RemoveBoardContextData(20);
    });

    board.Pointer().Drag({0, 0}, {0, 1});
    board.Wait(1);
    // The main board has 63 cells: the bolt and 62 empty ones. Anything the broken-off merge had
    // put here would lower the count.
    EXPECT_EQ(board.IdAt({0, 0}), kBolt);
    EXPECT_EQ(board.Count(0), 62);
    EXPECT_FALSE(board.Get<BoardItemMoveInstancesManager>().HasAnyBoardMoveInstance());
    EXPECT_THAT(board.errors, IsEmpty());
  }
}
