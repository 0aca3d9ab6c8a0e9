/*
 * Plays hundreds of random actions on a whole game and looks for contradictions after each one.
 * Act picks a cell, fills it if it is empty, and otherwise drags, uses, sells, stores or clears
 * what lies there, or moves the clock, the screen or the board on. After an action the cells are
 * compared with the index and the error list must be empty; after a hundred the boards also go
 * through a save. The counts in done show at the end that the actions had an effect.
 */
#include <gmock/gmock.h>

#include "app/testing/board_screen_moves.h"
#include "app/testing/test_game.h"
#include "board/active_board.h"
#include "board/board.h"
#include "board/flights/board_item_move_instances_manager.h"
#include "board/input/confirmations.h"
#include "board/input/item_drag_model.h"
#include "board/reward_box/reward_inventory_model.h"
#include "board/sale/item_sale_manager_model.h"
#include "board/testing/board_flaws.h"
#include "board_screen/board_view.h"
#include "catalog/board_item_info_manager.h"
#include "catalog/board_item_settings_provider.h"
#include "items/storage/storage_interaction_handler.h"
#include "items/storage/storage_inventory_model.h"
#include "persistence/game_context_data.h"
#include "toolkit/random.h"
#include "ui/closeable_ui_manager.h"
#include "ui/hud_button_model.h"

namespace {

using testing::IsEmpty;

// Every item of the catalog meets every other, on the open board and behind the closed one, with
// orders, hints, bubbles and coins from merges all at work.
class BoardRulesAtRandom : public testing::Test {
 protected:
  static constexpr int kEventBoard = 20;

  // The settings are written before the board starts. The event board is smaller than the main
  // one, so AnyCell has to ask the current grid for its size.
  void Start() {
    for (const char* feature : {"bubble-item", "soft-currency-drop"}) {
      game.WriteAsset(fmt::format("Settings/Remote/{}-unlock-settings.json", feature), "{}");
    }
    game.WriteAsset("Settings/Remote/helper-unlock-settings.json", "{}");  // due at every moment
    board.StartWithEverythingOpen();
    board.AddEventBoard(kEventBoard, {5, 4});
  }

  void Act();
  void ComeToRest();
  std::vector<std::string> Flaws() {
    return FlawsOf(game.Get<BoardGrid>(), game.Get<BoardEntryIndexer>());
  }
  std::string TextOfBoardsLoadedAnew();

  TestGame game;
  BoardScreenMoves board{game};
  std::map<std::string, int> done;  // what has really happened, and how often

 private:
  void PutSomething(Vec2Int cell);
  void Drag(Vec2Int from, Vec2Int to);
  void AnswerQuestions();
  void UseStorage(Vec2Int cell);
  void ToggleScreen();
  void LetTimePass();

  // The results serve as indexes, so they have to stay under end, and end has to be at least 1.
  int Below(size_t end) { return chance_.Range(0, static_cast<int>(end)); }
  Vec2Int AnyCell() {
    const BoardGrid& grid = game.Get<BoardGrid>();
    return {Below(grid.Rows()), Below(grid.Columns())};
  }
  // Needs an item in the cell. The pick can be the cell itself, in which case Drag counts no
  // merge.
  Vec2Int TwinOf(Vec2Int cell) {
    const EntryList& twins = game.Get<BoardEntryIndexer>().EntriesWithId(board.IdAt(cell));
    return twins[Below(twins.size())]->Position();
  }
  bool IsOpen() { return game.Get<IBoardModel>().IsOpen(); }

  RandomProvider chance_{11};
};

// Of 100 choices 20 drag anywhere, 22 drag to an equal item, 20 use and 14 sell: 41 still goes to
// a twin, 42 uses the item. An empty cell ends the action early, so no questions are answered and
// no frames run after it.
void BoardRulesAtRandom::Act() {
  const Vec2Int cell = AnyCell();
  if (!board.At(cell).HasItem()) return PutSomething(cell);

  auto& sale = game.Get<ItemSaleManagerModel>();
  const int choice = Below(100);
  if (choice < 20) {
    Drag(cell, AnyCell());
  } else if (choice < 42) {
    Drag(cell, TwinOf(cell));
  } else if (choice < 62) {
    board.Use(cell);
  } else if (choice < 76) {
    board.Tap(cell);
    // Sell takes no cell: the tap before it chooses what is sold. Its result adds 0 or 1 to the
    // count.
    done["sale"] += sale.Sell();
    if (Below(3) == 0) done["undo"] += sale.UndoSale();
  } else if (choice < 82) {
    UseStorage(cell);
  } else if (choice < 85) {
    done["reward"] += game.Get<RewardInventoryModel>().Remove();
  } else if (choice < 92) {
    board.Clear(cell);
  } else if (choice < 96) {
    LetTimePass();
  } else if (choice < 98) {
    ToggleScreen();
  } else {
    game.Get<IBoardChangeModel>().TryChangeBoard(Below(4) == 0 ? kEventBoard : 0);
  }
  AnswerQuestions();
}

// Half of them have a twin, and there are more helpers than their share of the catalog.
void BoardRulesAtRandom::PutSomething(Vec2Int cell) {
  const bool wantsHelper = Below(3) == 0;
  std::vector<int> ids;
  for (const auto& [id, item] : game.Get<IBoardItemSettingsProvider>().Items()) {
    if (game.Get<BoardItemInfoManager>().IsEventOrLiveOpsItem(id)) continue;  // none is running
    if (!wantsHelper || item->CategoryId() >= 200) ids.push_back(id);
  }
  // An empty cell gives 0, and then the catalog decides. A twin is taken whether or not a helper
  // was wanted.
  const int other = board.IdAt(AnyCell());
  const int id = other != 0 && Below(2) == 0 ? other : ids[Below(ids.size())];

  // Of 16 cases one is locked, one is a bubble, one goes to the reward box and leaves the cell
  // empty, and 13 are plain.
  if (const int form = Below(16); form == 0) {
    board.PutLocked(cell, id);
  } else if (form == 1) {
    board.PutBubble(cell, id, 1);
  } else if (form == 2) {
    game.Get<RewardInventoryModel>().Add(id, true, RewardSource::Quests);
  } else {
    board.Put(cell, id);
  }
}

void BoardRulesAtRandom::Drag(Vec2Int from, Vec2Int to) {
  const int id = board.IdAt(from);
  // Has to be read before the move, which changes both cells. A merge then shows as the next id:
  // 101000 on 101000 leaves 101001.
  const bool areTwins = from != to && board.IdAt(to) == id;
  if (IsOpen()) {
    board.Lift(from);
    board.MoveTo(to, 1);
    board.Release();
  } else {
    board.Drag(from, to);
  }
  done[IsOpen() ? "merge on screen" : "merge unseen"] += areTwins && board.IdAt(to) == id + 1;
}

// One time in four the questions get no yes before the screens over the board are closed. With
// just 0 to 2 frames at the end, the next action can begin in the middle of an animation.
void BoardRulesAtRandom::AnswerQuestions() {
  if (Below(4) > 0) {
    game.Get<MirrorConfirmationModel>().ConfirmMirrorPopup();
    game.Get<HourglassConfirmationModel>().ConfirmHourglassPopup();
  }
  if (game.journey.IsShown("takeRewards")) {
    game.journey.Tap(game.journey.Find("takeRewards").WorldCenter());
  }
  if (IsOpen()) game.Get<ICloseableUIManager>().CloseScreensAbove("board");
  game.journey.Frames(Below(3));
}

void BoardRulesAtRandom::UseStorage(Vec2Int cell) {
  if (game.Get<ActiveBoardChangeNotifier>().IsAlt()) return;
  auto& storage = game.Get<IStorageInteractionHandler>();
  const size_t stored = game.Get<IStorageInventoryModel>().Items().size();
  if (stored > 0 && Below(2) == 0) {
    done["retrieval"] += storage.RetrieveItemFromStorage(Below(stored));
  } else if (board.At(cell).Item()->IsFree()) {
    (void)storage.MoveItemFromBoardToStorage(board.At(cell));
  }
}

void BoardRulesAtRandom::ToggleScreen() {
  IsOpen() ? game.Get<BoardView>().Close() : game.Get<OpenBoardModel>().Open();
}

void BoardRulesAtRandom::LetTimePass() {
  game.clock.Advance(TimeSpan::FromSeconds(Below(4) == 0 ? 3600 : 40));
  game.journey.Wait(0.6);
}

void BoardRulesAtRandom::ComeToRest() {
  board.Settle();
  EXPECT_FALSE(game.Get<ItemDragModel>().IsDraggingItem());
}

// The boards go through the text of a save, and within one frame, so that no clock moves.
std::string BoardRulesAtRandom::TextOfBoardsLoadedAnew() {
  auto& boards = game.Get<IBoardChangeModel>();
  auto& saved = game.Get<GameContextData>().indexedBoardContextDatas;
  // The main board's data is replaced while the event board is active; the change back to 0 then
  // makes the game read the new data.
  boards.TryChangeBoard(kEventBoard);
  *saved.At(0).boardData = FromJson<BoardData>(ToJson(*saved.At(0).boardData));
  boards.TryChangeBoard(0);
  return ToJson(saved);
}

TEST_F(BoardRulesAtRandom, CellsIndexAndSaveAlwaysAgree) {
  constexpr int kActionsBetweenLoads = 100;
  Start();
  for (int action = 1; action <= Rounds(500, 10'000); ++action) {
    SCOPED_TRACE(action);
    Act();
    ASSERT_THAT(Flaws(), IsEmpty());
    ASSERT_THAT(game.Errors(), IsEmpty());
    if (action % kActionsBetweenLoads != 0) continue;

    ComeToRest();
    const std::string text = TextOfBoardsLoadedAnew();
    // The second load starts from what the first one left, so a load that adds, drops or reorders
    // something shows as a different text.
    ASSERT_EQ(TextOfBoardsLoadedAnew(), text);
  }
  // Without these counts a run in which nothing merged or sold would pass as well.
  for (const char* what :
       {"merge on screen", "merge unseen", "sale", "undo", "reward", "retrieval"}) {
    EXPECT_GT(done[what], 0) << what;
    RecordProperty(what, done[what]);
  }
}

}  // namespace
