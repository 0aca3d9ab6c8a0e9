/*
 * Checks on a whole test board what listeners hear of a change and what the index holds at that
 * moment. The fixture writes a batch as one line of text and a board update as "updated", so a
 * single list shows contents and order together. Lay puts an item on a cell without telling the
 * notifier, which lets a test choose how, or whether, the change is told.
 */
#include "board/changes/board_change_notifier_model.h"

#include <gmock/gmock.h>

#include "board/changes/board_entry_indexer.h"
#include "board/testing/board_item_ids.h"
#include "board/testing/test_board.h"

using namespace BoardItemIds;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {
struct BoardChanges : testing::Test {
  BoardChanges() { board.Start(); }

  void Listen() {
    subscriptions += changes.OnEntriesChanged.Subscribe([this](const EntryChanges& batch) {
      std::string line;
      for (const auto& [entry, type] : batch) {
        line += fmt::format("{} {},{};", NameOf(type), entry->Position().x, entry->Position().y);
      }
      heard.push_back(line);
    });
    subscriptions += changes.OnBoardUpdated.Subscribe([this] { heard.push_back("updated"); });
  }
  BoardEntryModel* Lay(Vec2Int cell) {
    board.At(cell).SetItem(board.Get<BoardItemGenerator>().GenerateItem(kFirefly));
    return &board.At(cell);
  }

  TestBoard board;
  BoardActions& actions = board.Get<BoardActions>();
  IBoardChangeNotifierModel& changes = board.Get<IBoardChangeNotifierModel>();
  BoardEntryIndexer& index = board.Get<BoardEntryIndexer>();
  std::vector<std::string> heard;
  Subscriptions subscriptions;
};
}  // namespace

TEST_F(BoardChanges, AnItemLaidInTheMidstOfAChangeIsToldOnceAndRightAfterIt) {
  board.Put({0, 0}, kBolt);
  size_t indexedAtOnce = 0;
  subscriptions += changes.OnEntriesChanged.Subscribe([&](auto&) {
    // The batch for the laid item comes back to this listener; 0,0 is full by then, so nothing is
    // laid twice.
    if (board.At({0, 0}).HasItem()) return;
    actions.EntriesGenerated({}, {Lay({0, 0})});
    indexedAtOnce = index.EntriesWithId(kFirefly).size();
  });
  Listen();

  board.Drop({0, 0}, {1, 1});
  EXPECT_EQ(indexedAtOnce, 1u);
  EXPECT_THAT(heard,
              ElementsAre("Move 0,0;Move 1,1;", "updated", "SourceGenerated 0,0;", "updated"));
}

TEST_F(BoardChanges, ExtraCellsAloneWaitForTheNextBatchOfTheSameBoard) {
  Listen();
  actions.EntriesGenerated({}, {Lay({2, 2})});
  EXPECT_THAT(heard, IsEmpty());
  actions.EntriesGenerated({Lay({3, 3})});
  EXPECT_THAT(std::exchange(heard, {}),
              ElementsAre("SourceGenerated 3,3;", "SourceGenerated 2,2;", "updated"));

  actions.EntriesGenerated({}, {Lay({4, 4})});
  board.Get<IBoardChangeModel>().TryChangeBoard(0);
  actions.EntriesGenerated({Lay({5, 5})});
  // Cell 4,4 belonged to the board that was left, so neither a line nor an index error may come
  // from it.
  EXPECT_THAT(heard, ElementsAre("SourceGenerated 5,5;", "updated"));
  EXPECT_THAT(board.errors, IsEmpty());
}

TEST_F(BoardChanges, AChangeThatNobodyToldIsLoggedWithTheLastMovesAndTheIndexHeals) {
  for (int column = 0; column < 20; ++column) board.Put({column / 7, column % 7}, kBolt);
  Lay({0, 0});
  board.Clear({2, 5});

  // Clearing 2,5 makes the indexer compare its lists with the cells: 0,0 is still filed under the
  // bolt but holds a firefly. The 15 remembered changes are this removal and the 14 puts before
  // it, columns 6 to 19, so the log begins at 0,6.
  ASSERT_EQ(board.errors.size(), 1u);
  EXPECT_THAT(board.errors[0], HasSubstr("the last 15 moves made by the player:\n\nChangeType: "
                                         "Other\nPosition: (0, 6)\nItem Id: 101000\nTime: "));
  EXPECT_THAT(board.errors[0], HasSubstr("ChangeType: Remove\nPosition: (2, 5)\nItem Id: -1"));
  EXPECT_THAT(index.EntriesWithId(kFirefly), ElementsAre(&board.At({0, 0})));
  // Twenty bolts, less the one replaced at 0,0 and the one cleared at 2,5.
  EXPECT_EQ(index.EntriesWithId(kBolt).size(), 18u);
}
