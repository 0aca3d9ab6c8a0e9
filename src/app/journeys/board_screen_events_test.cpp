/*
 * Checks how the open screen behaves when it shows an event board in place of the main one. The
 * fixture starts on the main board and adds a second, smaller one. Tests hang fake widgets into
 * BoardEventWidgets, switch boards, and then change a model or raise a widget's event to see what
 * arrives on the other side; the fakes keep the last values they were given. Other tests follow
 * items in flight to a place on the screen, or count what remains after switching back and forth.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/testing/board_screen_moves.h"
#include "app/testing/test_game.h"
#include "board/active_board.h"
#include "board/board.h"
#include "board/cells/board_item_model.h"
#include "board/event_boards/board_event_visuals_manager_model.h"
#include "board/event_boards/board_scrolling_manager_model.h"
#include "board/event_boards/resource_manager_model.h"
#include "board/flights/screen_flights.h"
#include "board/reward_box/reward_inventory_model.h"
#include "board/tracks/rewarded_track_model.h"
#include "board/tracks/simple_rewarded_track_model.h"
#include "board_screen/board_view.h"
#include "board_screen/cells/board_cells.h"
#include "board_screen/cells/board_entry_view.h"
#include "board_screen/event_boards/board_event_widgets.h"
#include "board_screen/event_boards/family_progression_rewarded_track_view.h"
#include "economy/collect_announcer.h"
#include "economy/rewards/claimable_reward.h"
#include "hud/view/feedback/multiple_earned_item.h"
#include "hud/view/reward_inventory_view.h"
#include "items/event_boards/alternative_source.h"
#include "items/event_boards/trading.h"
#include "items/obstacles/obstacle_item_model.h"
#include "platform/engine/input/input.h"
#include "platform/engine/scene/templates.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct FakeHeaderWidget : IBoardEventHeaderView {
  void SetTexts(std::string_view shown, std::string_view) override { title = shown; }
  void SetTimer(std::string_view shown) override { timer = shown; }

  std::string title;
  std::string timer;
};

// Both texts are the same key, so a title of "Free" shows that the key was translated. A test sets
// left and raises OnTimerUpdated by hand; it begins at 61 seconds so that the first text needs
// minutes as well.
struct FakeBoardEvent : IBoardEventVisualInstanceModel {
  std::string BoardName() const override { return "Main/infobox_free"; }
  std::string BoardDescription() const override { return "Main/infobox_free"; }
  TimeSpan TimeToEnd() const override { return left; }
  void HandleBoardInfoClicked() override { ++questions; }

  TimeSpan left = TimeSpan::FromSeconds(61);
  int questions = 0;
};

struct FakeSourceWidget : IAlternativeSourceView {
  void SetAmountText(std::string_view text) override { amount = text; }
  void SetLevel(int shown) override { level = shown; }
  void PlayLevelUpgrade() override { ++upgrades; }
  std::string amount;
  int level = 0;
  int upgrades = 0;
};

struct FakeResourceWidget : IResourceView {
  void SetAmountText(std::string_view text) override { amount = text; }
  void SetIcon(std::string_view) override {}
  std::string amount;
};

struct FakeDepthWidget : IProgressLineView {
  void SetAmountText(std::string_view text) override { depth = text; }
  std::string depth;
};

// SyncState's argument is kept as isEmpty, since it arrives true before there is a charge and
// false once one is added.
struct FakeTradingWidget : ITradingView {
  void SyncState(bool shown) override { isEmpty = shown; }
  void SetItemIcon(std::string_view sprite) override { icon = sprite; }
  bool isEmpty = false;
  std::string icon;
};

// One object stands for both the track's line and its popup, so a test can see that a click on the
// first opens the second.
struct FakeTrackWidget : IRewardTrackView, IRewardTrackPopupView {
  void SetAsCompleted() override { points = "done"; }
  void SetAsInProgress(int current, int goal,
                       const std::optional<GenericRewardSettings>&) override {
    points = fmt::format("{} of {}", current, goal);
  }
  void SetLevelText(std::string_view) override {}
  void SetInfoButtonActive(bool) override {}
  void SetContent(std::string_view, const RewardTrackPopupVisuals&,
                  const std::vector<RewardTrackRow>& shown) override {
    rows = shown;
  }
  void Open() override { isOpen = true; }
  bool IsOpen() const override { return isOpen; }
  std::string points;
  std::vector<RewardTrackRow> rows;
  bool isOpen = false;
};

// A won step counts as unlocked and claimed alike, so no step here waits to be claimed.
struct FakeTrackStep : IClaimableRewardModel {
  FakeTrackStep(int id, bool isWon) : id(id), isWon(isWon) {}
  int RewardId() const override { return id; }
  int PointsGoal() const override { return 20; }
  const std::vector<GenericRewardSettings>& Rewards() const override { return rewards; }
  bool Unlocked() const override { return isWon; }
  bool Claimed() const override { return isWon; }
  void UnlockReward() override {}
  void ClaimReward(bool) override {}
  int id;
  bool isWon;
  std::vector<GenericRewardSettings> rewards;
};

// Three rows scrolled at 10 a row: together with the 8 rows of the board that fits the 110 of the
// depth line.
struct ScrolledByThree : ILiveOpsBoardScrollingHelperModel {
  int RowsScrolled() const override { return 3; }
  int DisplayMultiplier() const override { return 10; }
};

class BoardScreenEvents : public testing::Test {
 protected:
  static constexpr int kAttic = 29;  // without a panel of its own
  // A family's items are numbered from the family times 1000, so the first toy is 310000 and the
  // second 310001.
  static constexpr int kToys = 310;
  static constexpr int kBoxes = 313000;

  // The event board has 8 rows of 6 against the main board's 9 of 7, so some cells have to go
  // unused when it is shown.
  void SetUp() override {
    board.StartOnAnEmptyBoard();
    board.AddEventBoard(kAttic, {8, 6});
  }
  void TearDown() override { EXPECT_THAT(game.Errors(), IsEmpty()); }

  void SwitchTo(int boardId) { game.Get<IBoardChangeModel>().TryChangeBoard(boardId); }
  BoardEventWidgets& Widgets() { return game.Get<BoardEventWidgets>(); }

  Object& AddPlace(Vec2 pixel) {
    Object& place = game.Get<BoardView>().EventContainer().AddChild("place");
    place.SetWorldCenter(pixel);
    return place;
  }
  // Where the only item in the air is last seen.
  Vec2 EndOfFlight() {
    // The place is read before a frame is run, so when the flight is over last still holds the
    // final spot in the air. If no item flies, or more than one, the loop ends at once with a
    // default Vec2. The limit of 120 frames keeps a flight that does not land from hanging the
    // test.
    Vec2 last;
    for (int frame = 0; frame < 120 && board.ItemsInTheAir() == 1; ++frame) {
      last = game.journey.Find("ItemMoveViewPool/ItemMoveView").WorldCenter();
      game.journey.Frames();
    }
    return last;
  }

  // Declared before game and so destroyed after it. It starts at 5, which is why earning 2 shows
  // 7.
  ResourceData dusters = {5};
  TestGame game;
  BoardScreenMoves board{game};
};

TEST_F(BoardScreenEvents, ASmallerBoardHidesItsSpareCellsAndSwitchesLeaveNothingBehind) {
  board.Put({4, 3}, 100002);
  board.Rest();
  SwitchTo(kAttic);
  board.Put({2, 2}, kToys * 1000);
  board.Put({7, 5}, kBoxes);
  board.Rest();
  game.Shot("board-event");
  EXPECT_EQ(std::ranges::distance(game.Get<BoardCells>()), 48);
  EXPECT_TRUE(game.journey.IsShown("cell-7-5"));
  // Column 6 and row 8 exist on the main board alone.
  EXPECT_FALSE(game.journey.IsShown("cell-7-6") || game.journey.IsShown("cell-8-0"));
  EXPECT_FALSE(game.journey.IsShown("itemInfo"));
  board.Drag({2, 2}, {0, 5});
  board.Rest();
  EXPECT_EQ(board.SpriteAt({0, 5}), "Item-310000");

  const auto components = [&] {
    return game.Get<BoardView>().GetObject().Collect<Component>().size();
  };
  // Five round trips: one component left behind per trip would already raise the count by five.
  // Both counts are taken with the event board shown.
  const size_t before = components();
  for (int round = 0; round < 5; ++round) {
    SwitchTo(0);
    SwitchTo(kAttic);
  }
  game.journey.Frames();
  EXPECT_LE(components(), before);
  SwitchTo(0);
  EXPECT_THAT(board.WrongCells(), IsEmpty());
  // Listeners stacked up by the switches would answer one tap several times and could open the
  // screen again.
  board.Close();  // one tap is still one toggle
  EXPECT_FALSE(game.Get<BoardView>().IsOpen());
}

TEST_F(BoardScreenEvents, WidgetsFollowTheModelsOfTheBoardThatIsShown) {
  FakeSourceWidget source;
  FakeResourceWidget resource;
  FakeDepthWidget line;
  FakeTradingWidget trade;
  Widgets().alternativeSource = source;
  Widgets().resource = resource;
  Widgets().progressLine = line;
  Widgets().trading = trade;
  auto& sources = game.Get<AlternativeSourceManagerModel>();
  sources.CreateAlternativeSource(kAttic, 12, 3);
  game.Get<ResourceManagerModel>().CreateInterface(kAttic, dusters);
  game.Get<TradingManagerModel>().CreateInterface(kAttic, 0, 310001);
  game.Get<LiveOpsBoardScrollingManagerModel>().CreateBoardScrolling(
      kAttic, std::make_unique<ScrolledByThree>());
  AlternativeSourceModel& ladder = *sources.RequestAlternativeSource(kAttic);
  int trips = 0;
  const Subscription used = ladder.OnSourceInteracted.Subscribe([&](const auto&) { ++trips; });

  SwitchTo(kAttic);
  // This switch goes to the board already shown. If it subscribed the widgets again, the single
  // upgrade and the single trip below would count double.
  SwitchTo(kAttic);
  EXPECT_EQ(line.depth, "110m");
  EXPECT_EQ(trade.icon, "Item-310001");
  EXPECT_TRUE(trade.isEmpty);
  game.Get<TradingManagerModel>().ActiveInterface()->AddCharges(1);
  EXPECT_FALSE(trade.isEmpty);
  game.Get<ResourceManagerModel>().ActiveInterface()->Earn(2);
  EXPECT_EQ(resource.amount, "7");
  ladder.SetLevel(4);
  ladder.FinishLevelUpgrade();
  source.OnClick.Raise();
  // The 12 charges from the creation show as x12, the level went from 3 to 4 with one upgrade
  // played, and the click reached the model once.
  EXPECT_EQ(std::tie(source.amount, source.level, source.upgrades, trips),
            std::make_tuple("x12", 4, 1, 1));

  SwitchTo(0);
  // Both directions have to be cut after the switch: a new charge must not reach the widget's
  // text, and a click must not reach the model.
  ladder.AddCharges(1);
  source.OnClick.Raise();
  EXPECT_EQ(source.amount, "x12");
  EXPECT_EQ(trips, 1);
}

TEST_F(BoardScreenEvents, TheHeaderFollowsItsEventAndLeadsBackToTheMainBoard) {
  FakeHeaderWidget header;
  FakeBoardEvent event;
  Widgets().header = header;
  game.Get<BoardEventVisualsManagerModel>().SubscribeEvent(kAttic, event);
  SwitchTo(kAttic);
  EXPECT_EQ(header.title, "Free");
  EXPECT_THAT(header.timer, HasSubstr("1m 01s"));
  event.left = TimeSpan::FromSeconds(59);
  event.OnTimerUpdated.Raise();
  EXPECT_THAT(header.timer, HasSubstr("59s"));
  event.left = TimeSpan::FromSeconds(-1);  // for a moment after its end
  event.OnTimerUpdated.Raise();
  EXPECT_THAT(header.timer, testing::Not(HasSubstr("-")));

  header.OnBoardInfoButtonClicked.Raise();
  EXPECT_EQ(event.questions, 1);
  // Closing the header leads to board 0, and the item panel, hidden on an event board, has to come
  // back.
  header.OnEventBoardClose.Raise();
  EXPECT_EQ(game.Get<ActiveBoardChangeNotifier>().ActiveBoard(), 0);
  EXPECT_TRUE(game.journey.IsShown("itemInfo") && game.journey.IsShown("openBoard"));
}

TEST_F(BoardScreenEvents, AnEventsOwnRewardBoxTakesThePlaceOfTheShelf) {
  game.WriteAsset("Board/TestRewardBox.xml", R"(
    <RewardInventoryView id="atticBox" at="900 250" size="132 132" animation="UI/HudButton">
      <Button id="body" stretch="both"><Image id="icon"/><NotificationIcon/></Button>
    </RewardInventoryView>)");
  auto& box = game.Engine().templates.Create<RewardInventoryView>(
      "Board/TestRewardBox", game.Get<BoardView>().EventContainer());
  const Vec2 home = box.GetObject().WorldCenter();
  // The box is hung in before the switch, so the screen knows on arrival that the shelf has to
  // give way.
  Widgets().rewardInventory = box;
  SwitchTo(kAttic);
  EXPECT_FALSE(game.journey.IsShown("rewardShelf"));

  // The model gets the item first; the announcer then starts the flight that is followed to the
  // box.
  game.Get<RewardInventoryModel>().Add(kToys * 1000, false, RewardSource::Event);
  game.Get<CollectAnnouncer>().CollectReward({}, kToys * 1000);
  EXPECT_LT(Length(EndOfFlight() - home), 1);
  game.journey.Tap(home);
  ASSERT_EQ(board.FreeCellsWith(kToys * 1000).size(), 1);
  // Read right after the tap, while the item is still near its start: it has to come out of the
  // box and not from elsewhere.
  EXPECT_LT(Length(game.journey.Find("ItemMoveViewPool/ItemMoveView").WorldCenter() - home), 200);

  SwitchTo(0);
  EXPECT_TRUE(game.journey.IsShown("rewardShelf"));
}

TEST_F(BoardScreenEvents, WhatAnEventCollectsFliesToItsWidget) {
  constexpr int kTrackPoints = 311000;
  constexpr int kLadderUpgrade = 312000;
  constexpr int kDashPoints = 300000;
  SwitchTo(kAttic);
  Widgets().rewardTrackRect = AddPlace({200, 250});
  Widgets().alternativeSourceRect = AddPlace({800, 1800});
  Widgets().dashOrder = AddPlace({700, 200});
  // The dash points are collected for board 0 while the event board is shown, and still have to
  // reach their place.
  for (const auto& [itemId, boardId, widget] :
       {std::tuple(kTrackPoints, kAttic, Widgets().rewardTrackRect),
        std::tuple(kLadderUpgrade, kAttic, Widgets().alternativeSourceRect),
        std::tuple(kDashPoints, 0, Widgets().dashOrder)}) {
    game.Get<CollectAnnouncer>().Collect({}, itemId, false, {}, boardId);
    EXPECT_LT(Length(EndOfFlight() - widget->WorldCenter()), 1) << itemId;
  }
}

TEST_F(BoardScreenEvents, WhatATrackPaysIsShownOnceAndOnlyOnItsBoard) {
  const auto track = game.Get<SimpleRewardedTrackManagerModel>().RequestTrack(kAttic);
  const GenericRewardSettings coins = {CurrencyRewardSettings{CurrencyType::Soft, 5}};
  int shows = 0;
  const Subscription earned =
      game.Get<MultipleEarnedItemController>().OnRewardsEarned.Subscribe([&] { ++shows; });
  // Twice on the track's own board and once on the main one: the first two are shown, the third is
  // not, which makes 2. The two equal coins in one payment count as one show.
  for (const int boardId : {kAttic, kAttic, 0}) {
    SwitchTo(boardId);
    track->HandleRewardsCollected({coins, coins}, RewardType::Other);
    game.journey.Wait(1.5);
    if (boardId == kAttic) game.Shot("board-event-earned");
    game.journey.Tap({540, 1000});
    game.journey.Wait(1.5);
  }
  EXPECT_EQ(shows, 2);
}

TEST_F(BoardScreenEvents, RowsSlideWhileTheInputWaitsAndAnObstacleBreaksAfterItsDust) {
  auto& scrolling = game.Get<LiveOpsBoardScrollingManagerModel>();
  scrolling.CreateBoardScrolling(kAttic, std::make_unique<ScrolledByThree>());
  SwitchTo(kAttic);
  const Vec2 home = board.PixelOf({3, 3});
  const auto isTouchable = [&] {
    // Asks what a touch at that pixel would hit. While the rows slide it is something other than a
    // cell.
    return game.Engine().input.ObjectAt(home)->Get<BoardEntryView>() != nullptr;
  };
  scrolling.ActiveModel()->OnBoardScroll.Raise({2, 0.2f, 0.5f, BoardScrollDirection::Up});
  // Scrolled by 2 rows of 142 pixels, the cell jumps by 284 at once and then slides back home.
  EXPECT_NEAR(board.PixelOf({3, 3}).y, home.y - 2 * 142, 0.1);
  EXPECT_FALSE(isTouchable());
  game.journey.Wait(1);
  EXPECT_NEAR(board.PixelOf({3, 3}).y, home.y, 0.1);
  EXPECT_TRUE(isTouchable());

  // The broken boxes stay in the cell until the dust is over. The first round waits for that; the
  // second closes the screen, which has to finish the break at once.
  for (const bool isCutShort : {false, true}) {
    auto& boxes = *board.Put({3, 3}, kBoxes).Part<ObstacleItemModel>();
    EXPECT_TRUE(boxes.TryDamage(boxes.TotalStages()));
    EXPECT_EQ(board.IdAt({3, 3}), kBoxes);
    isCutShort ? game.Get<BoardView>().Close() : game.journey.Wait(0.5);
    EXPECT_NE(board.IdAt({3, 3}), kBoxes);
  }
}

TEST_F(BoardScreenEvents, ARewardTrackListsItsLastRewardFirst) {
  FakeTrackWidget widget;
  Widgets().rewardTrack = static_cast<IRewardTrackView&>(widget);
  Widgets().rewardTrackPopup = static_cast<IRewardTrackPopupView&>(widget);
  FakeTrackStep won(1, true), next(2, false), last(3, false);
  const auto track = game.Get<SimpleRewardedTrackManagerModel>().RequestTrack(kAttic);
  SwitchTo(kAttic);
  track->HandleTrackUpdated({.currentPoints = 5,
                             .goalPoints = 20,
                             .rewards = {won, next, last},
                             .nextClaimableReward = next,
                             .rewardTrackTitle = "Main/item_category_310"});
  EXPECT_EQ(widget.points, "5 of 20");

  widget.OnInfoButtonClicked.Raise();
  EXPECT_TRUE(widget.isOpen);
  // Listed from the last step to the first. The next one shows 5/20 and a fill of 0.25 in place of
  // its number, the won one is full, and the last has just its number and lock.
  EXPECT_THAT(widget.rows,
              ElementsAre(RewardTrackRow{.number = "3", .isLocked = true},
                          RewardTrackRow{.label = "5/20", .fill = 0.25f, .isLocked = true},
                          RewardTrackRow{.number = "1", .fill = 1, .isClaimed = true}));
  // The fake has no closing of its own, so the test plays it.
  widget.isOpen = false;
  track->HandleTrackUpdated({.hasRemainingRewards = false});
  EXPECT_EQ(widget.points, "done");
  EXPECT_EQ(widget.rows.size(), 3);  // a closed popup is not written anew
}

TEST_F(BoardScreenEvents, TheNextItemOfAFamilyIsCelebratedAndKeysAreToldOnce) {
  auto& row = game.Engine().templates.Create<FamilyProgressionRewardedTrackView>(
      "Board/FamilyProgressionRewardedTrackView", game.Get<BoardView>().EventContainer());
  row.GetObject().at = {540, 300};
  Widgets().familyTrack = row;
  const auto track = game.Get<RewardedTrackManagerModel>().RequestTrack(kAttic, {kToys});
  int completed = 0;
  const Subscription feedback =
      track->ProgressionModel().OnFeedbackComplete.Subscribe([&] { ++completed; });
  SwitchTo(kAttic);

  // The family's first item passes without a celebration, the second gets one.
  board.Put({0, 0}, kToys * 1000);
  game.journey.Wait(2);
  EXPECT_FALSE(game.journey.IsShown("discoveredItem"));
  board.Put({0, 1}, kToys * 1000 + 1);
  game.journey.Wait(2.5);
  game.Shot("board-event-discovery");
  EXPECT_TRUE(row.Entry(1).FindPart("unlockedIcon").IsActive());
  EXPECT_TRUE(row.Entry(2).FindPart("lockedIcon").IsActive());
  game.journey.Tap({540, 1000});
  game.journey.Tap({540, 1000});
  game.journey.Wait(1);
  game.Shot("board-event-row");
  EXPECT_EQ(completed, 1);

  // Twelve steps have to be squeezed into the row's own width.
  row.Show(std::vector<FamilyTrackStep>(12));
  game.journey.Frames(2);
  EXPECT_LE(row.FindPart("container").WorldRect().width, row.GetObject().WorldRect().width);

  // Whatever region is asked for, the cell at {5, 5} stands for its lock.
  Widgets().regionLock = [&](int) { return &board.ViewAt({5, 5}).GetObject(); };
  auto& flights = game.Get<BoardEventItemMoveModel>();
  std::vector<int> regions;
  const Subscription keys = flights.OnRegionKeyAnimationFinished.Subscribe(
      [&](int region) { regions.push_back(region); });
  Widgets().tradeRect = row.GetObject();
  // Two keys set out one after the other and an item follows. After 0.65 seconds in all, region 5
  // has been told once, and neither region 3 nor the trade has added an entry.
  flights.MoveKeyToRegion(3, 1);
  flights.MoveKeyToRegion(5, 2);
  game.journey.Wait(0.3);
  flights.MoveItemToTrade(board.At({0, 0}), kToys * 1000);
  game.journey.Wait(0.35);
  EXPECT_THAT(regions, ElementsAre(5));
}

}  // namespace
