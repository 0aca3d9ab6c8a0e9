/*
 * Plays at random on two event boards, day after day, and checks that the events leave no trace
 * once they are over. The test first writes down the rest of the game as text. Each day it starts
 * both events, acts 20 to 149 times with a look at the board and the error log after each action,
 * ends the events in one of four ways and compares the text again. The choices are drawn from one
 * generator with a fixed seed, so adding or removing a draw changes all that follows.
 */
#include <gmock/gmock.h>

#include <boost/json.hpp>
#include <regex>

#include "app/testing/hud_moves.h"
#include "app/testing/live_event_moves.h"
#include "app/testing/order_moves.h"
#include "board/active_board.h"
#include "board/board.h"
#include "board/event_boards/board_scrolling_manager_model.h"
#include "board/event_boards/resource_manager_model.h"
#include "board/testing/board_flaws.h"
#include "items/event_boards/alternative_source.h"
#include "items/event_boards/trading.h"
#include "liveops/kinds/new_board/event_board_relays.h"
#include "orders/order_event_manager_model.h"
#include "persistence/game_context_data.h"
#include "toolkit/random.h"

namespace {

using testing::IsEmpty;

constexpr int kAttic = 20;

// Two events with boards of their own begin each day at noon, and last until the morning. Somebody
// restless is on one of them or the other, and his game dies now and then.
class RestlessUpstairs : public testing::Test {
 protected:
  RestlessUpstairs() {
    OpenToEverybody(game, 2000);
    AddRegionEvent(game);
    for (const int event : {2000, kRegionEvent}) BringDaily(game, event, 12, 20);
  }

  void Act();
  void GoUp();
  void BeginDay();
  void EndDay();
  std::vector<std::string> Flaws() {
    return FlawsOf(game.Get<BoardGrid>(), game.Get<BoardEntryIndexer>());
  }
  std::string Outside();  // all that events with boards may not change
  void ExpectNothingLeft();

  LiveOpsManagerModel& Events() { return game.Get<LiveOpsManagerModel>(); }
  int ActiveBoard() { return game.Get<ActiveBoardChangeNotifier>().ActiveBoard(); }
  // From 0 to end - 1, so that it can serve as an index. The range must not be empty: callers
  // check that a list has something in it before they draw from it.
  int Below(size_t end) { return chance_.Range(0, static_cast<int>(end)); }

  TestGame game;
  OrderMoves board{game};
  std::map<std::string, int> done;  // what has really happened, and how often

 private:
  Vec2Int AnyCell() {
    const BoardGrid& grid = game.Get<BoardGrid>();
    return {Below(grid.Rows()), Below(grid.Columns())};
  }
  void DragSomething();
  void PressSomething();
  void EarnSomething();
  bool AnswerWindow();
  void Restart();

  RandomProvider chance_{5};
};

// An open window takes the whole turn, and so does the way up from the main board. Otherwise, of a
// hundred turns about 40 drag, 30 tap, 16 press a button, 8 earn something, 3 change boards, 1
// restarts and 2 just wait.
void RestlessUpstairs::Act() {
  if (AnswerWindow()) return;
  if (ActiveBoard() == 0) return GoUp();
  const int choice = Below(100);
  if (choice < 40) {
    DragSomething();
  } else if (choice < 70) {
    const Vec2Int cell = AnyCell();
    // The board is looked at before each tap, as one tap may lead back to the main board. A
    // further tap would then change what Outside() compares.
    for (int taps = 1 + Below(3); taps > 0 && ActiveBoard() != 0; --taps) board.Tap(cell);
  } else if (choice < 86) {
    PressSomething();
  } else if (choice < 94) {
    EarnSomething();
  } else if (choice < 97) {
    game.Get<IBoardChangeModel>().TryChangeBoard(Below(2) == 0 ? kAttic : kRegionBoard);
  } else if (choice < 98) {
    Restart();
  } else {
    game.journey.Wait(1 + Below(3));
  }
  game.journey.Frames(Below(5));
}

void RestlessUpstairs::GoUp() {
  // Each board has an even chance, one after the other. In one case of four neither is tried, and
  // he stays on the main board for this turn.
  for (const int uid : {kAttic, kRegionBoard}) {
    if (Below(2) == 0) game.Get<IBoardChangeModel>().TryChangeBoard(uid);
  }
  game.journey.Frames(1 + Below(30));
}

void RestlessUpstairs::DragSomething() {
  const Vec2Int from = AnyCell();
  const int id = board.IdAt(from);
  const std::vector<Vec2Int> twins = board.FreeCellsWith(id);
  // Two random cells would seldom merge, so four times in five he aims at a cell with the same
  // item, if there is one. The test for an empty list has to come first, since Below(0) has no
  // value to give.
  const Vec2Int to = twins.empty() || Below(5) == 0 ? AnyCell() : twins[Below(twins.size())];
  board.Lift(from);
  board.MoveTo(to, 1 + Below(3));
  board.Release();
  // Counts a merge when the target now holds the next id, as when 310000 dropped on 310000 gives
  // 310001. The twins may include the cell he started from, hence the check that the two differ.
  done["merge"] += id != 0 && from != to && board.IdAt(to) == id + 1;
}

void RestlessUpstairs::PressSomething() {
  static constexpr const char* kButtons[] = {
      "alternativeSourceView/button", "tradingView/button", "rewardInventoryView/body",
      "rewardTrackView/infoButton",   "infoButton",         "resourceView/button",
      "encyclopediaBadge/button",     "closeButton"};
  const char* button = kButtons[Below(std::size(kButtons))];
  if (!game.journey.IsShown(button)) return;
  game.journey.Tap(game.journey.Find(button).WorldCenter());
  ++done[button];
}

void RestlessUpstairs::EarnSomething() {
  auto& relay = game.Get<LiveOpsDebuggerHelperModel>();
  // Two times in three he gets resource points and charges, one in nine progression points, and
  // one in eighteen the rows scroll. In the remaining sixth nothing happens.
  if (Below(3) > 0) {
    relay.OnBoardEventResourcePointsEarned.Raise(1 + Below(15));
    relay.OnBoardEventAlternativeSourceChargesEarned.Raise(1 + Below(8));
  } else if (Below(3) == 0) {
    relay.OnBoardEventProgressionRewardPointsEarned.Raise(1 + Below(60));
  } else if (Below(4) == 0) {
    relay.OnBoardEventScrolling.Raise();
  }
}

bool RestlessUpstairs::AnswerWindow() {
  // The first name that is shown gets the tap, so the order is a ranking: earned items and windows
  // come before the badges that open more of them. One call gives one tap at most.
  for (const char* name : {"MultipleEarnedItemView/overlay", "EarnedItemView/tapCatcher",
                           "LiveOpsInstructionsUIView/closeButton", "LiveOpsUIView/genericButton",
                           "LiveOpsUIView/acceptButton", "LiveOpsUIView/closeButton",
                           "scroll/badges/button", "leftBadgesContainer/button"}) {
    if (!game.journey.IsShown(name)) continue;
    game.journey.Tap(game.journey.Find(name).WorldCenter());
    game.journey.Frames(1 + Below(30));
    return true;
  }
  return false;
}

void RestlessUpstairs::Restart() {
  Below(2) == 0 ? game.Kill() : game.Close();
  game.Start();
  ++done["restart"];
}

void RestlessUpstairs::BeginDay() {
  // Goes to six minutes past the next noon. At 08:00 on the day of the reference, hours is -4, the
  // remainder of 20 by 24 is 20, and the clock moves 4.1 hours. The added 24 keeps the remainder
  // from being negative while the clock is less than a day before the reference.
  const double hours = (game.clock.UtcNow() - DateTime(2025, 6, 10, 12)).TotalHours();
  game.clock.Advance(TimeSpan::FromHours(24 - std::fmod(hours + 24, 24) + 0.1));
  ASSERT_TRUE(game.WaitUntil([this] { return Events().RunningLiveOps().size() == 2; }, 5));
}

// In one of the ways in which an event can end, whatever he is doing.
void RestlessUpstairs::EndDay() {
  // Way 0 closes the events directly, 1 lets them run out while the game is off, 2 forces their
  // end dates one by one with up to 39 frames between, and 3 moves the clock under the running
  // game.
  const int way = Below(4);
  if (way == 0) {
    for (LiveOpsModel* event : Events().RunningLiveOps()) event->CloseDown();
  } else if (way == 1) {
    Below(2) == 0 ? game.Kill() : game.Close();
    // The day began at about 12:06, so 20 hours lead to about 08:06: just past the end of the
    // events and well before they begin again at noon.
    game.clock.Advance(TimeSpan::FromHours(20));
    game.Start();
  } else if (way == 2) {
    for (LiveOpsModel* event : Events().RunningLiveOps()) {
      Events().ForceDateReached(event->Uid(), LiveOpsSchedulingDateType::End);
      game.journey.Frames(Below(40));
    }
  } else {
    game.clock.Advance(TimeSpan::FromHours(20));
  }
  ++done[fmt::format("end {}", way)];
  const bool isOver = game.WaitUntil(
      [this] {
        // Windows are answered while it waits, so that an end which is held up by one can go on.
        AnswerWindow();
        return Events().RunningLiveOps().empty();
      },
      60);
  if (!isOver) game.Shot("upstairs");
  ASSERT_TRUE(isOver) << HudMoves(game).OpenScreens();
  board.Rest();
}

std::string RestlessUpstairs::Outside() {
  // The time stamps are cut out, so that an item made at another moment of play doesn't count as a
  // difference.
  static const std::regex kTimePlayed(",\"inGameTimeCreated\":[0-9]+");
  const auto& map = game.Get<GameContextData>();
  std::string told =
      std::regex_replace(ToJson(map.indexedBoardContextDatas.At(0).boardData), kTimePlayed, "");
  for (const OrderPtr& order : board.Orders()) {
    told += fmt::format("\n{}: {}", order->Id(), ToJson(order->Extras().bonusRewards));
  }
  const auto& items = game.Get<IBoardItemSettingsProvider>();
  return told + fmt::format("\n{} items of board {}", items.Items().size(), items.ActiveBoardId());
}

void RestlessUpstairs::ExpectNothingLeft() {
  EXPECT_EQ(ActiveBoard(), 0);
  EXPECT_FALSE(game.Get<OrderEventManagerModel>().IsAnyEventActive());
  EXPECT_FALSE(game.Get<AlternativeSourceManagerModel>().OnSourceInteracted.HasListeners());
  EXPECT_FALSE(game.Get<TradingManagerModel>().OnInterfaceInteracted.HasListeners());
  EXPECT_FALSE(game.Get<LiveOpsDebuggerHelperModel>().OnBoardEventScrolling.HasListeners());
  for (const int id : {kAttic, kRegionBoard}) {
    EXPECT_FALSE(game.Get<AlternativeSourceManagerModel>().RequestAlternativeSource(id));
    EXPECT_FALSE(game.Get<TradingManagerModel>().RequestInterface(id));
    EXPECT_FALSE(game.Get<ResourceManagerModel>().RequestInterface(id));
    EXPECT_FALSE(game.Get<LiveOpsBoardScrollingManagerModel>().RequestBoardScrolling(id));
    auto& items = game.Get<IBoardItemSettingsProvider>();
    // A probe: the small catalog is taken in only if nothing is registered under this id, so the
    // count shows whether the event's own settings are gone. It is removed again, or the next day
    // would find it.
    items.SubscribeBoardSettings(id, TestCatalog::KiteDay());  // one that is there would stay
    EXPECT_EQ(items.GetItemsFromBoardId(id).size(), TestCatalog::KiteDay().items.size());
    items.UnsubscribeBoardSettings(id);
  }
  // Looks at the save file too, where the main board's data must be the only board data left.
  const boost::json::value save = boost::json::parse(game.Save().SaveFile()->ToText());
  EXPECT_EQ(
      save.at_pointer("/model/gameContextsData/map0/indexedBoardContextDatas").as_object().size(),
      1u);
}

TEST_F(RestlessUpstairs, LeavesTheRestOfTheGameAsItWas) {
  game.Start();
  board.Open();
  board.Rest();
  const std::string before = Outside();
  const int all = Rounds(150, 10'000);
  // The inner loop does the counting, and a day once begun is played to its end. The total can
  // therefore go past the number asked for.
  for (int action = 0; action < all;) {
    SCOPED_TRACE(action);
    ASSERT_NO_FATAL_FAILURE(BeginDay());
    for (int left = 20 + Below(130); left > 0; --left, ++action) {
      ASSERT_NO_THROW(Act());
      ASSERT_THAT(Flaws(), IsEmpty());
      ASSERT_THAT(game.Errors(), IsEmpty());
    }
    ASSERT_NO_FATAL_FAILURE(EndDay());
    ExpectNothingLeft();
    ASSERT_EQ(Outside(), before);
    // ExpectNothingLeft only records failures, so this stops the test before another day starts on
    // top of them.
    ASSERT_FALSE(HasFailure());
  }
  for (const auto& [what, times] : done) fmt::print("{}: {}\n", what, times);
  // Without a single merge or restart, the clean result would prove little.
  EXPECT_GT(done["merge"], 0);
  EXPECT_GT(done["restart"], 0);
}

}  // namespace
