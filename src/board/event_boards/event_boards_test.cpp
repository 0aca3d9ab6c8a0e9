/*
 * Drives event boards through a TestBoard and checks what the managers report. One test opens two
 * locked regions and follows the current region, the discovered items and the finish events. The
 * other sets up charges, a header and a scroller before the board is loaded and listens to what
 * reaches the managers' events afterwards.
 */
#include <gmock/gmock.h>

#include "board/discovery/item_discovery_tracker.h"
#include "board/event_boards/board_event_region_model.h"
#include "board/event_boards/board_event_visuals_manager_model.h"
#include "board/event_boards/board_scrolling_manager_model.h"
#include "board/event_boards/locked_region_manager_model.h"
#include "board/event_boards/resource_manager_model.h"
#include "board/testing/board_item_ids.h"
#include "board/testing/test_board.h"

using namespace BoardItemIds;
using testing::ElementsAre;

namespace {
struct AtticHeader : IBoardEventVisualInstanceModel {
  std::string BoardName() const override { return "The Attic"; }
  std::string BoardDescription() const override { return {}; }
  TimeSpan TimeToEnd() const override { return {}; }
  void HandleBoardInfoClicked() override {}
};
}  // namespace

TEST(EventBoard, OpensItsRegionsInTurnEachOnce) {
  TestBoard board;
  // Region 5 closes the first cell, yet 3 is expected to open first: the order of the cells
  // doesn't decide.
  board.AddEventBoard(20, {2, 2},
                      {{{.id = kSaw, .hasItem = true, .lockedRegion = 5},
                        {.id = kBolt, .hasItem = true, .lockedRegion = 3},
                        {.id = kCoin, .hasItem = true, .lockedRegion = 3}}});
  board.Start();
  board.Get<IBoardChangeModel>().TryChangeBoard(20);
  auto& locks = board.Get<LockedRegionManagerModel>();
  auto& regions = board.Get<BoardEventRegionModel>();
  std::vector<int> finished;
  const auto event =
      locks.OnRegionUnlockFinished.Subscribe([&](int id) { finished.push_back(id); });
  regions.SetCurrentMilestone(1);
  EXPECT_EQ(regions.CurrentRegionId(), 3);

  locks.UnlockRegion(3);
  // No longer locked, so this call logs the error checked below and raises no second start or
  // unlock.
  locks.UnlockRegion(3);
  EXPECT_EQ(regions.CurrentRegionId(), 5);
  EXPECT_EQ(board.Get<IItemDiscoveryTracker>().UnlockedItemIds(), (OrderedSet<int>{kBolt, kCoin}));
  locks.UnlockRegion(5);
  EXPECT_EQ(regions.CurrentRegionId(), std::nullopt);

  board.Frames();
  EXPECT_THAT(finished, ElementsAre(3, 5));
  EXPECT_THAT(board.errors, ElementsAre("Tried to unlock not available region: 3"));
}

TEST(EventBoard, HasItsChargesHeaderAndScrollerWhileItIsLoaded) {
  TestBoard board;
  board.AddEventBoard(20, {2, 2});
  board.Start();
  auto& resources = board.Get<ResourceManagerModel>();
  auto& headers = board.Get<BoardEventVisualsManagerModel>();
  auto& scrollers = board.Get<LiveOpsBoardScrollingManagerModel>();
  ResourceData saved;
  AtticHeader header;
  resources.CreateInterface(20, saved);
  headers.SubscribeEvent(20, header);
  scrollers.CreateBoardScrolling(20, std::make_unique<ILiveOpsBoardScrollingHelperModel>());
  std::string heard;
  Subscriptions screen;
  screen += headers.OnTimerUpdated.Subscribe([&] { heard += "tick "; });
  screen += scrollers.OnBoardScroll.Subscribe([&](auto&, auto&) { heard += "scroll "; });
  screen += resources.RequestInterface(20)->OnStatusUpdated.Subscribe([&] { heard += "status "; });
  // Not heard: the relay to the manager's event starts only when board 20 is loaded.
  header.OnTimerUpdated.Raise();
  EXPECT_EQ(resources.ActiveInterface(), nullptr);

  board.Get<IBoardChangeModel>().TryChangeBoard(20);
  header.OnTimerUpdated.Raise();
  scrollers.ActiveModel()->OnBoardScroll.Raise({});
  ResourceInterfaceModel& dusters = *resources.ActiveInterface();
  // From 0 to 2 charges raises a status, from 2 to 3 doesn't. Spending 4 is refused without a
  // change, and spending 3 leaves 0, which raises the second status.
  dusters.Earn(2);
  dusters.Earn(1);
  EXPECT_FALSE(dusters.Spend(4));
  EXPECT_EQ(saved.charges, 3);
  EXPECT_TRUE(dusters.Spend(3));
  EXPECT_EQ(heard, "tick scroll status status ");

  // Erasing the board destroys its model, so the active Ref turns null and the dusters reference
  // must not be used any more.
  resources.RemoveInterface(20);
  EXPECT_EQ(resources.ActiveInterface(), nullptr);
}
