/*
 * Plays board events from start to end inside a running TestGame: orders that pay for the visit,
 * merges, sweeps, moving rows, locked regions and the closing message. One fixture sets the clock
 * and lets each test start the game through the town helper, so settings can still be rewritten
 * first; the other adds a region event, starts the game in its constructor and hands the test a
 * board already at rest. Tests act through the move helpers, wait for the animations to end, then
 * compare models with what the views show. Both fixtures also fail a test when the game has
 * collected errors by the time it is torn down.
 */
#include <gmock/gmock.h>

#include <set>

#include "app/testing/hud_moves.h"
#include "app/testing/live_event_moves.h"
#include "app/testing/order_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "board/active_board.h"
#include "board/board.h"
#include "board/board_context_data_provider.h"
#include "board/event_boards/board_scrolling_manager_model.h"
#include "board/event_boards/locked_region_manager_model.h"
#include "board/event_boards/resource_manager_model.h"
#include "board/flights/screen_flights.h"
#include "board/reward_box/reward_inventory_model.h"
#include "board/tracks/simple_rewarded_track_model.h"
#include "board_screen/cells/board_entry_view.h"
#include "board_screen/cells/cell_effect_view.h"
#include "board_screen/event_boards/board_event_widgets.h"
#include "catalog/testing/test_catalog.h"
#include "economy/energy/energy.h"
#include "events/almanac/almanac_model.h"
#include "items/event_boards/alternative_source.h"
#include "items/obstacles/obstacle_item_model.h"
#include "liveops/kinds/board_event/board_event_visuals.h"
#include "liveops/kinds/board_event/view/board_event_view.h"
#include "liveops/kinds/new_board/event_board_relays.h"
#include "liveops/kinds/new_board/new_board_settings.h"
#include "liveops/live_ops_manager_model.h"
#include "liveops/settings/live_ops_settings.h"
#include "options/game_settings_model.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/scene/templates.h"
#include "ui/view/persistent_ui_view.h"

namespace {

using testing::IsEmpty;

// The event's own board. Board 0 is the main one, which is what the tests expect after leaving
// here.
constexpr int kAttic = 20;
constexpr int kDie = 310000, kYoYo = 310001, kFootball = 310002;
constexpr int kPhoto = 311002, kOldKey = 312000;
constexpr int kBoxes = 313000, kWardrobe = 313002;

// Saturday of an odd week: Tully has been up there since yesterday evening.
struct Attic : testing::Test {
  Attic() {
    game.clock.Advance(TimeSpan::FromDays(11));
    // Written before the game starts. With empty schedules these templates bring no events of
    // their own to compete for the badge that GoUp presses.
    for (const int other : {1300, 1400, 1500, 1600, 1700, 1800, 1900}) {  // they stay at home
      game.WriteAsset(
          fmt::format("Settings/Remote/live-ops-schedule-catalog-settings-{}.json", other),
          R"({"entries": []})");
    }
  }
  ~Attic() override { EXPECT_THAT(game.Errors(), IsEmpty()); }

  // Null when no event of template 2000 is listed. An ended event stays listed until its closing
  // message is acknowledged, so a non-null result does not mean that it can still be played.
  LiveOpsModel* Event() {
    for (LiveOpsModel* event : game.Get<LiveOpsManagerModel>().RunningLiveOps()) {
      if (event->TemplateId() == 2000) return event;
    }
    return nullptr;
  }
  // Needs a listed event, which is why the tests assert Event() before they count points.
  int Points() { return Event()->CurrentPoints(); }
  // Charges are asked for by board id, not from the active board, so dusters and trips can be
  // counted while the player still stands on the main board.
  int Dusters() { return game.Get<ResourceManagerModel>().RequestInterface(kAttic)->Charges(); }
  int Trips() {
    return game.Get<AlternativeSourceManagerModel>().RequestAlternativeSource(kAttic)->Charges();
  }
  int ActiveBoard() { return game.Get<ActiveBoardChangeNotifier>().ActiveBoard(); }
  int Waiting() { return game.Get<RewardInventoryModel>().CountOnBoard(kAttic); }
  // A null context means that nothing is kept for this board, which is the state expected once the
  // event is over.
  bool IsBoardSaved() {
    return game.Get<BoardContextDataProvider>().GetBoardContextData(kAttic) != nullptr;
  }

  // Before the start.
  void Change(const std::function<void(LiveOpsNewBoardParticipationSettings&)>& change) {
    // Takes the built-in balance settings, lets the test edit the participation part of each
    // entry, and writes the whole catalog back as an asset. As all entries get the same change, it
    // does not matter which of them the game picks.
    const std::string balance = "Remote/live-ops-balance-catalog-settings-2000";
    auto settings = BuiltInSettings<LiveOpsTemplateBalanceCatalogSettings>(balance);
    for (LiveOpsBalanceSettings& each : *settings.entries) {
      change(*each.participationSettings.As<LiveOpsNewBoardParticipationSettings>());
    }
    game.WriteAsset("Settings/" + balance + ".json", ToJson(settings));
  }

  // The assertion ends this helper but not the calling test, so after a failed climb the test goes
  // on from whichever board is active.
  void GoUp() {
    game.journey.Press("leftBadgesContainer/button");
    game.journey.Wait(1);
    board.Rest();
    ASSERT_EQ(ActiveBoard(), kAttic);
  }
  void Merge(Vec2Int from, Vec2Int to) {
    board.Drag(from, to);
    board.Rest();
  }
  void Keep(int itemId) {
    board.Use(board.FreeCellsWith(itemId).front());
    board.Rest();
  }
  // With whatever it takes.
  void SweepAway(Vec2Int cell) {
    // Ends when the cell is empty, when the obstacle has turned into an ordinary item, or when the
    // dusters run out. The last case passes silently, so a test that needs a cell cleared has to
    // earn enough beforehand.
    while (board.At(cell).HasItem() && board.At(cell).Item()->IsObstacle() && Dusters() > 0) {
      board.Tap(cell);
      game.journey.Wait(0.5);
    }
    board.Rest();
  }

  // Stands first because members are built in this order and both helpers are given the game.
  TestGame game;
  TownMoves town{game};
  OrderMoves board{game};
};

}  // namespace

// All five sprites get the same name, then each place is looked up as its ground plus
// "Background", for example "headerBackground". A panel variation that lacks one of the places, or
// leaves it unpainted, fails with its letter and ground in the message.
TEST(EventBoardPanels, HaveAPlaceForEachGroundThatALookNames) {
  TestGame game;
  game.Start();
  for (const char variation : {'A', 'B', 'C'}) {
    auto& panel = game.Get<Templates>().Create<BoardEventView>(
        fmt::format("LiveOps/BoardEventVariation{}PopupUIState", variation),
        game.Get<PersistentUIView>().PopupsContainer(), false);
    LiveOpsBoardSpriteEntry look;
    look.fullscreenBG = look.headerBG = look.progressBarBG = look.bottomBG = look.boardBG = "gem";
    panel.SetupSprites(look);
    for (const char* ground : {"fullscreen", "header", "progressBar", "bottom", "board"}) {
      const Object& place = panel.FindPart(std::string(ground) + "Background");
      EXPECT_EQ(place.Get<Image>()->Sprite(), "gem") << variation << " " << ground;
    }
  }
}

// One long session: the stages build on each other, and values such as paid, energy and points are
// read just before the step that changes them.
TEST_F(Attic, IsPlayedFromItsBadgeToItsEnd) {
  town.StartAfter(18);
  ASSERT_TRUE(Event());
  EXPECT_EQ(Event()->Status(), LiveOpsInstanceStatus::InProgress);
  game.Shot("attic-1-map");

  // An order pays dusters.
  board.Open();
  board.Rest();
  game.Shot("attic-2-orders");
  const OrderPtr order = board.Orders().front();
  ASSERT_TRUE(order->Extras().boardEventReward);
  board.Deliver(*order);
  // The order pays as many trips as dusters, so this one number is the starting point for both
  // counts further down.
  const int paid = Dusters();
  EXPECT_GT(paid, 0);
  EXPECT_EQ(Trips(), paid);
  board.Close();
  game.Shot("attic-3-marked");

  GoUp();
  game.Shot("attic-4-first-look");
  // Five merges, and the first step is reached without a duster.
  Merge({0, 0}, {0, 3});
  // Each merge leaves its result in the target cell, where the next drag picks it up. The first
  // chain runs {0, 0}, {0, 3}, {0, 2}, {0, 4}; the second runs {0, 1}, {0, 5}, {0, 6} and ends in
  // the photo that is used below.
  Merge({0, 3}, {0, 2});
  Merge({0, 2}, {0, 4});
  Merge({0, 1}, {0, 5});
  Merge({0, 5}, {0, 6});
  EXPECT_EQ(board.FreeCellsWith(kPhoto).size(), 1u);
  // Read after the merges and right before the photo is used, so that the difference is the 15
  // energy of the first step. The photo's 8 points are enough to reach it.
  const int energy = game.Get<IEnergyModel>().CurrentEnergy();
  board.Use({0, 6});
  EXPECT_TRUE(game.Get<BoardEventWidgets>().rewardTrackRect);
  game.Film("attic-5-photo", 12, 5);
  EXPECT_EQ(Points(), 8);
  EXPECT_EQ(game.Get<IEnergyModel>().CurrentEnergy(), energy + 15);
  game.journey.Tap({540, 1000});  // takes it
  game.Film("attic-5-taken", 10, 6);
  board.Rest();
  game.Shot("attic-6-step");

  // A trip up the ladder, and a sweep.
  const auto dice = board.FreeCellsWith(kDie).size();
  game.journey.Press("alternativeSourceView/button");
  game.Film("attic-7-ladder", 10, 4);
  board.Rest();
  EXPECT_EQ(board.FreeCellsWith(kDie).size(), dice + 1);
  EXPECT_EQ(Trips(), paid - 1);
  board.Tap({3, 0});
  game.Film("attic-8-sweep", 10, 4);
  board.Rest();
  EXPECT_NE(board.IdAt({3, 0}), kBoxes);
  EXPECT_EQ(Dusters(), paid - 1);

  // A key raises the ladder.
  board.Put({1, 1}, kOldKey);
  board.Use({1, 1});
  game.Film("attic-9-key", 12, 6);
  board.Rest();
  EXPECT_EQ(game.Get<AlternativeSourceManagerModel>().ActiveSource()->Level(), 2);

  game.journey.Press("rewardTrackView/infoButton");
  game.journey.Wait(1);
  game.Shot("attic-10-steps");
  // While a window is open, back closes that window and the player stays on this board. The same
  // signal leads down to the main board further below, when no window is left to close.
  game.Engine().input.OnBack.Raise();
  game.journey.Wait(0.5);
  EXPECT_EQ(ActiveBoard(), kAttic);
  game.journey.Press("infoButton");
  game.journey.Wait(1);
  game.Shot("attic-11-how");
  game.Engine().input.OnBack.Raise();
  game.journey.Wait(0.5);

  // Escape is the way down.
  game.Engine().input.OnBack.Raise();
  game.journey.Wait(1);
  EXPECT_EQ(ActiveBoard(), 0);
  EXPECT_TRUE(game.journey.IsShown("orders"));
  board.Close();

  // The time is up while the player is there: he stands on the main board, and reads why.
  GoUp();
  // Leaves a single photo as the whole content of the board, so that the sum at the end is known:
  // its 8 points are credited although nobody uses it.
  for (const BoardEntryModel& cell : game.Get<BoardGrid>()) board.Clear(cell.Position());
  board.Put({1, 1}, kPhoto);
  const int points = Points();
  // The clock jumps past the end with the game still running, so the event has to close the board
  // under the player instead of finding it expired at the next start.
  game.clock.Advance(TimeSpan::FromDays(4));
  game.journey.Wait(2);
  game.Film("attic-12-over", 8, 10);
  EXPECT_EQ(ActiveBoard(), 0);
  EXPECT_FALSE(IsBoardSaved());
  // The event is over, but it stays listed to show its message; pressing the button is what
  // removes it.
  ASSERT_TRUE(Event());
  EXPECT_EQ(Points(), points + 8);
  EXPECT_EQ(game.journey.Label("acknowledgementText"), "That was that.");
  game.journey.Press("genericButton");
  game.journey.Wait(1);
  EXPECT_FALSE(Event());
}

// What he could make of the things up there is no task for the Almanac.
TEST_F(Attic, ADayThatBeginsThereHasItsTasksOnTheMainBoard) {
  town.StartAfter(18);
  auto& almanac = game.Get<ZidezadePassEventModel>();
  almanac.Start();
  constexpr int kToolbox = 100002, kGarden = 103002;
  // Things for the tasks to refer to, laid out on the main board before the player leaves it.
  board.Put({0, 0}, kToolbox);
  board.Put({0, 1}, kGarden);
  game.Get<IBoardChangeModel>().TryChangeBoard(kAttic);
  game.clock.Advance(TimeSpan::FromDays(1));
  game.journey.Wait(2);
  // The day has changed while the attic is active, and the missions are left unset for now. Going
  // back to board 0 fills them, so the list may be read only after that change.
  EXPECT_FALSE(almanac.GetEventData()->totalDailyMissions);
  game.Get<IBoardChangeModel>().TryChangeBoard(0);
  // Equal sprite ids fall together in a set: four tasks with a thing of their own give four ids,
  // and those without one share a fifth.
  std::set<int> things;
  for (const auto& task : *almanac.GetEventData()->totalDailyMissions) things.insert(task.spriteId);
  EXPECT_EQ(things.size(), 5u);  // four, and none for orders and coins
}

TEST_F(Attic, ItsRowsMoveUpWithWhatHasHappenedToThem) {
  town.StartAfter(18);
  // Plenty for two rows of obstacles, since SweepAway gives up without a word when there are none
  // left.
  game.Get<ResourceManagerModel>().RequestInterface(kAttic)->Earn(200);
  GoUp();
  for (int column = 0; column < 7; ++column) board.Clear({0, column});
  // Cells are given as row and column. The yo-yo lies in a row that will leave the board, while
  // the football lies two rows down, just far enough to stay on it.
  board.Put({0, 3}, kYoYo);
  board.Put({2, 2}, kFootball);
  // The first sweep at the wardrobe down there stays.
  game.Shot("attic-sweep-0");
  board.Tap({6, 0});
  game.journey.Wait(0.5);
  game.Shot("attic-sweep-1");
  // The stage counter is at 1 after one sweep. It is compared again after the move, which shows
  // that the obstacle keeps its progress and is not created anew.
  ASSERT_EQ(board.At({6, 0}).Item()->Part<ObstacleItemModel>()->CurrentStageIndex(), 1);
  for (const int row : {3, 4}) {
    for (int column = 0; column < 7; ++column) {
      SweepAway({row, column});
      // The wardrobe began in row 6, so finding it in row 4 means that the rows have moved by two.
      // Going on along this row would sweep cells that have just changed their content.
      if (board.IdAt({4, 0}) == kWardrobe) break;
      // Empties the two top rows after each sweep, all but the yo-yo. That keeps room on the board
      // and leaves something that has to be carried off when these rows go.
      for (int each = 0; each < 7; ++each) {
        for (const int full : {0, 1}) {
          if (board.IdAt({full, each}) != kYoYo) board.Clear({full, each});
        }
      }
    }
  }
  game.Film("attic-move", 12, 6);
  board.Rest();
  EXPECT_EQ(board.IdAt({4, 0}), kWardrobe);
  EXPECT_EQ(board.At({4, 0}).Item()->Part<ObstacleItemModel>()->CurrentStageIndex(), 1);
  // Two rows up from {2, 2}. The yo-yo in row 0 has no row to move to, so it must turn up among
  // the waiting rewards.
  EXPECT_EQ(board.IdAt({0, 2}), kFootball);
  EXPECT_GT(Waiting(), 0);
  EXPECT_EQ(board.IdAt({6, 1}), kBoxes);
  game.Shot("attic-moved");
  EXPECT_EQ(game.journey.Label("progressLineView/amountText"), "9m");
}

TEST_F(Attic, ItsRowsMoveAwayFromUnderAFinger) {
  town.StartAfter(18);
  GoUp();
  board.Put({2, 2}, kFootball);
  board.Put({4, 2}, kYoYo);  // it comes to where the football lay
  board.Lift({2, 2});
  // Starts the move directly, without any sweeping, while the finger still holds the football. The
  // yo-yo travels from {4, 2} to {2, 2}, the cell where the drag began. Letting go over {0, 5}
  // must not carry it along, and no selection may stay behind.
  game.Get<LiveOpsDebuggerHelperModel>().OnBoardEventScrolling.Raise();
  game.journey.Wait(2);
  board.MoveTo(Vec2Int{0, 5});
  board.Release();
  board.Rest();
  EXPECT_EQ(board.IdAt({2, 2}), kYoYo);
  EXPECT_FALSE(game.journey.IsShown("cells/selection"));
}

TEST_F(Attic, AFullFilmSaysSoAndIsStillLookedThrough) {
  town.StartAfter(18);
  GoUp();
  SimpleRewardedTrackModel& film = *game.Get<SimpleRewardedTrackManagerModel>().CurrentTrack();
  // Tells the track that no rewards remain, which spares the test earning its way through the
  // steps. The present rewards and title are passed back in, so that the window still has steps to
  // list.
  film.HandleTrackUpdated({.hasRemainingRewards = false,
                           .rewards = film.Rewards(),
                           .rewardTrackTitle = film.RewardTrackTitle(),
                           .isPopupEnabled = true});
  board.Rest();
  game.Shot("attic-full-film");
  EXPECT_TRUE(game.journey.IsShown("rewardTrackView/completed"));
  game.journey.Press("rewardTrackView/infoButton");
  game.journey.Wait(1);
  game.Shot("attic-full-film-steps");
  EXPECT_THAT(HudMoves(game).OpenScreens(), testing::HasSubstr("reward_track_popup_ui_view"));
}

TEST_F(Attic, AMoveOfMoreRowsThanThereAreLosesNothing) {
  Change([](LiveOpsNewBoardParticipationSettings& upstairs) {
    for (auto& move : upstairs.scrollingCatalogSettings->scrollingConfiguration) {
      // More than the board has, so no cell keeps what lies in it.
      move.scrollingRowAmount = 99;
    }
  });
  town.StartAfter(18);
  GoUp();
  // Counts occupied cells, obstacles included, before the move. All of it has to join what was
  // waiting: with 2 waiting and 30 lying there, 32 must wait afterwards.
  int lying = 0;
  for (const BoardEntryModel& cell : game.Get<BoardGrid>()) lying += cell.HasItem();
  const int waiting = Waiting();
  game.Get<LiveOpsDebuggerHelperModel>().OnBoardEventScrolling.Raise();
  game.journey.Wait(4);
  EXPECT_EQ(Waiting(), waiting + lying);
}

TEST_F(Attic, AnOrderShowsWhereItIsTheThingThatItPays) {
  Change([](LiveOpsNewBoardParticipationSettings& upstairs) {
    // Parses a whole settings object from a fragment but takes over this one member, so that the
    // rest of the event keeps its built-in values.
    upstairs.orderInjectionSettings =
        FromJson<LiveOpsNewBoardParticipationSettings>(R"({"orderInjectionSettings": {
          "subType": "ItemReward", "rewardedFamilyId": 310, "thresholdSettings": {"type": "Price"},
          "orderCompleteSettings": [{"itemLevel": 2, "amount": 3}]}})")
            .orderInjectionSettings;
  });
  town.StartAfter(18);
  board.Open();
  board.Rest();
  // Held by pointer because the order is asked for its last position after it has been completed.
  const OrderPtr order = board.Orders().back();
  board.GiveWhatIsMissing(*order);
  board.TapComplete(*order);
  game.Film("attic-order-pays", 10, 10);
  // The three items wait for the attic although the player has not left the main board.
  EXPECT_EQ(Waiting(), 3);
  const Object& toast = game.journey.Find("LiveOpsBoardEventItemToastUIView");
  EXPECT_EQ(toast.WorldCenter(), order->lastCompletedOrderPosition);
}

TEST_F(Attic, ShowsNoWidgetForWhatItsEventLacks) {
  Change([](LiveOpsNewBoardParticipationSettings& upstairs) {
    // Both parts are optional, and without them the event has neither ladder nor moving rows. The
    // resource widget is the counter-check: it must be there, or the two missing ones would prove
    // nothing.
    upstairs.alternativeSourceSettings.reset();
    upstairs.scrollingCatalogSettings.reset();
  });
  town.StartAfter(18);
  GoUp();
  game.Shot("attic-bare");
  EXPECT_TRUE(game.journey.IsShown("resourceView"));
  EXPECT_FALSE(game.journey.IsShown("alternativeSourceView"));
  EXPECT_FALSE(game.journey.IsShown("progressLineView"));
}

namespace {

struct ClosedRegions : testing::Test {
  // The extra text is pasted into the event's JSON, so it has to begin with a comma, as the
  // derived fixtures do. The subscription comes after the board has settled; regions that finish
  // opening before that are not recorded.
  explicit ClosedRegions(const std::string& more = "") {
    AddRegionEvent(game, more);
    BringDaily(game, kRegionEvent, 6, 20);
    game.Start();
    game.journey.Wait(3);
    game.Get<IBoardChangeModel>().TryChangeBoard(kRegionBoard);
    board.Rest();
    opened_ = game.Get<LockedRegionManagerModel>().OnRegionUnlockFinished.Subscribe(
        [this](int region) { opened.push_back(region); });
  }
  ~ClosedRegions() override { EXPECT_THAT(game.Errors(), IsEmpty()); }

  // Asks the item in the cell for its lock, so the cell must hold one.
  bool IsOpen(Vec2Int cell) { return !board.At(cell).Item()->IsRegionLocked(); }

  TestGame game;
  OrderMoves board{game};
  std::vector<int> opened;

 private:
  // Declared after the list that its callback writes to, and therefore destroyed before it.
  Subscription opened_;
};

// At once the first two rows leave it, and with them the region that would open next.
struct MovedRegions : ClosedRegions {
  MovedRegions()
      : ClosedRegions(R"(, "scrollingCatalogSettings": {"scrollingConfiguration": [
            {"scrollingRowAmount": 2, "trigger": {"type": "LastRowsWithObstacle"}}]})") {}
};

}  // namespace

TEST_F(MovedRegions, ShowWhichOpensNextNow) {
  game.journey.Wait(4);
  game.Shot("region-moved");
  // Gives the lock object for a region number. Region 1 has left with its rows, so its lock is
  // hidden, and the one for region 2 must sit over {0, 1}, where that region lies after the move.
  const auto& lockOf = game.Get<BoardEventWidgets>().regionLock;
  EXPECT_FALSE(lockOf(1)->IsActive());
  EXPECT_TRUE(lockOf(2)->IsActive());
  EXPECT_EQ(lockOf(2)->WorldCenter(), board.ViewAt({0, 1}).ScreenPosition());
  EXPECT_TRUE(board.ViewAt({0, 1}).Effect(CellEffect::RegionCover).FindPart("locked").IsActive());
}

TEST_F(ClosedRegions, OpenWithAKeyForANewToy) {
  game.Shot("region-0");
  EXPECT_EQ(game.journey.Find("headerBackground").Get<Image>()->Sprite(), "attic-plank");
  EXPECT_FALSE(IsOpen({1, 0}));
  // The merge makes the toy that serves as key. The model opens region 1 at once, before any
  // animation; the finished signal comes later, after the player has tapped away what he has
  // found.
  board.Drag({0, 0}, {0, 1});
  EXPECT_TRUE(IsOpen({1, 0}));
  game.Film("region-1", 24, 5);
  game.journey.Tap({540, 1000});  // he has seen what he has found
  board.Rest();
  game.journey.Wait(2);
  game.Shot("region-2");
  // Exactly one signal, for region 1. The next region stays locked, as one new toy opens one
  // region.
  EXPECT_THAT(opened, testing::ElementsAre(1));
  EXPECT_FALSE(IsOpen({2, 0}));
  EXPECT_THAT(board.WrongCells(), IsEmpty());
}

// When the first one is open a row comes in, with a toy that opens the second.
struct RegionsOpenedByRows : ClosedRegions {
  RegionsOpenedByRows()
      : ClosedRegions(R"(, "scrollingCatalogSettings": {
            "scrollingItemSettings": {"items": [{"id": 310002}]},
            "scrollingConfiguration": [{"scrollingRowAmount": 1, "scrollDirection": "Up",
                "trigger": {"type": "RegionUnlocked", "amount": 1}}]})") {}
};

TEST_F(RegionsOpenedByRows, AreOpenedBeforeTheRowsMove) {
  // The merge opens region 1, and that triggers a single new row holding item 310002, the
  // football. Region 2 must then be unlocked, so a toy that arrives with a row counts as a key
  // just like one made by merging.
  board.Drag({0, 0}, {0, 1});
  game.journey.Wait(2);
  game.journey.Tap({540, 1000});  // he has seen what he has found
  board.Rest();
  game.journey.Wait(3);
  EXPECT_EQ(board.IdAt({0, 0}), kFootball);
  EXPECT_FALSE(game.Get<LockedRegionManagerModel>().IsRegionLocked(2));
}

TEST_F(ClosedRegions, TheSlotForTradesShowsWhetherItHoldsSomething) {
  // Full comes first, so that the second round has a visible mark to take away.
  for (const bool isEmpty : {false, true}) {
    game.Get<BoardEventWidgets>().trading->SyncState(isEmpty);
    game.journey.Wait(0.5);
    game.Shot(isEmpty ? "trade-empty" : "trade-full");
    EXPECT_EQ(game.journey.IsShown("tradingView/full"), !isEmpty);
  }
}

TEST_F(ClosedRegions, UncoverAtOnceWhenTheirKeyArrivesWithoutBoardEffects) {
  game.Get<IGameSettingsModel>().ToggleBoardEffectsEnabled(false);
  bool hasArrived = false;
  const Subscription key =
      game.Get<BoardEventItemMoveModel>().OnRegionKeyAnimationFinished.Subscribe(
          [&](int) { hasArrived = true; });
  // Looks at the view and not at the model, which has the region open as soon as the merge is
  // done.
  const auto isCovered = [&] {
    return board.ViewAt({1, 0}).IsEffectShown(CellEffect::RegionCover);
  };
  board.Drag({0, 0}, {0, 1});
  EXPECT_TRUE(isCovered());
  ASSERT_TRUE(game.journey.WaitUntil([&] { return hasArrived; }, 5));
  // A moment for the view to follow the signal, too short for an uncovering animation to pass as
  // an immediate one.
  game.journey.Frames(2);
  EXPECT_FALSE(isCovered());
  EXPECT_THAT(opened, IsEmpty()) << "he has yet to see what he has found";
}

TEST_F(ClosedRegions, AreOpenAlsoWhenTheBoardClosesMeanwhile) {
  board.Drag({0, 0}, {0, 1});
  // Leaves in the middle of the animation, before anything could be tapped. Closing the board has
  // to finish the opening by itself, with one signal and not two, and the region must still be
  // open on return.
  game.journey.Frames(3);
  game.Get<IBoardChangeModel>().TryChangeBoard(0);
  game.journey.Wait(1);
  EXPECT_THAT(opened, testing::ElementsAre(1));
  game.Get<IBoardChangeModel>().TryChangeBoard(kRegionBoard);
  board.Rest();
  EXPECT_TRUE(IsOpen({1, 0}));
  EXPECT_THAT(board.WrongCells(), IsEmpty());
}
