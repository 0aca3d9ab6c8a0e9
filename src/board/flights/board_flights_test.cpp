/*
 * Runs flights on a test board with a fake screen that records and starts them. The expected
 * numbers fit 60 frames a second, with the first step taken at the start: n frames later a flight
 * has moved for (n + 1) / 60 s. The tests cover detours, the two legs of a new item, early ends,
 * loads and collected things.
 */
#include "board/flights/board_flights.h"

#include <gmock/gmock.h>

#include "board/flights/board_item_move_instances_manager.h"
#include "board/flights/collectible_item_move_model.h"
#include "board/flights/screen_flights.h"
#include "board/testing/board_item_ids.h"
#include "board/testing/fake_board_screen.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
struct Flights : testing::Test {
  Flights() { board.Start(); }

  Flight Fly(BoardFlightKind kind, Vec2Int from, Vec2Int to) {
    board.Get<BoardFlights>().Fly(kind, board.At(from), board.At(to));
    // The newest flight the screen has seen; if Fly makes none, this is an older one, so at least
    // one must exist.
    return screen.flights.back().instance;
  }
  float ShareOfWay(const Flight& flight, Vec2Int from, Vec2Int to) {
    const Vec2 origin = board.At(from).WorldPosition();
    return Length(flight->MovePosition() - origin) / Length(board.At(to).WorldPosition() - origin);
  }
  int FramesUntilOver(const Flight& flight) {
    int frames = 0;
    // The limit of 100 lets a flight that never ends fail the test instead of hanging it.
    for (; !flight->IsDisposed() && frames < 100; ++frames) board.Frames();
    return frames;
  }

  TestBoard board;
  FakeBoardScreen screen{board};
  BoardItemMoveInstancesManager& registry = board.Get<BoardItemMoveInstancesManager>();
};
}  // namespace

TEST_F(Flights, ADetourInTheTimeLeftTakesNoLonger) {
  // The first step uses the time of the frame before, so one has to pass first.
  board.Frames();
  EXPECT_EQ(FramesUntilOver(Fly(BoardFlightKind::Push, {0, 0}, {0, 6})), 15);

  const Flight flight = Fly(BoardFlightKind::Push, {0, 0}, {0, 6});
  board.Frames(5);
  EXPECT_NEAR(ShareOfWay(flight, {0, 0}, {0, 6}), 0.4f, 0.001f);  // 0.1 of 0.25 s
  flight->ChangeRoute(board.At({8, 0}), ItemMoveInstanceModel::kTimeLeft);
  // 0.15 s of the 0.25 s are left, about 9 frames, so the total stays near 15.
  EXPECT_NEAR(5 + FramesUntilOver(flight), 15, 1);
  EXPECT_EQ(flight->MovePosition(), board.At({8, 0}).WorldPosition());
}

TEST_F(Flights, ANewItemJumpsMostOfItsWayAndSlidesTheRest) {
  board.Frames();
  const Flight near = Fly(BoardFlightKind::SourceGeneration, {0, 0}, {0, 1});
  const Flight far = Fly(BoardFlightKind::SourceGeneration, {0, 0}, {8, 6});
  board.Frames(29);
  // After 30 steps, or 0.5 s, both jumps are over. A neighbour gets the smallest jumped share, a
  // flight across the board the largest.
  EXPECT_NEAR(ShareOfWay(near, {0, 0}, {0, 1}), 0.85f, 0.001f);
  EXPECT_NEAR(ShareOfWay(far, {0, 0}, {8, 6}), 0.95f, 0.001f);
  EXPECT_TRUE(registry.IsAnyItemGoingToEntry(board.At({8, 6})));

  EXPECT_NEAR(FramesUntilOver(far), 19, 1);
  EXPECT_NEAR(ShareOfWay(far, {0, 0}, {8, 6}), 1, 0.001f);
  EXPECT_FALSE(registry.HasAnyBoardMoveInstance());
}

TEST_F(Flights, OneThatIsCutShortEndsInTheNextFrameWhereItIs) {
  const Flight flight = Fly(BoardFlightKind::MergeReward, {0, 0}, {4, 4});
  board.Frames(10);
  const Vec2 place = flight->MovePosition();
  // Only sets a flag, which the path reads after its next frame; the position isn't moved again.
  registry.FinishInstanceMove(board.At({4, 4}));
  EXPECT_EQ(FramesUntilOver(flight), 1);
  EXPECT_EQ(flight->MovePosition(), place);
  EXPECT_TRUE(flight->IsMoveStopped());
}

TEST_F(Flights, ALoadEndsAllNewestFirstAndAClosedBoardMakesNone) {
  const Flight mirror = Fly(BoardFlightKind::Mirror, {0, 0}, {0, 0});
  const Flight swap = Fly(BoardFlightKind::Swap, {0, 0}, {0, 1});
  std::vector<Flight> ended;
  const auto ends = board.Get<BoardFlights>().OnModelDisposed.Subscribe(
      [&](const Flight& flight) { ended.push_back(flight); });
  board.Get<IBoardChangeModel>().TryChangeBoard(0);
  EXPECT_THAT(ended, ElementsAre(swap, mirror));

  board.Get<IBoardModel>().Close();
  Fly(BoardFlightKind::SourceGeneration, {0, 0}, {0, 1});
  EXPECT_FALSE(registry.HasAnyBoardMoveInstance());
}

TEST_F(Flights, ACollectedThingSwellsOnAnArcAndOutlivesItsTarget) {
  Flight flight;
  std::optional<Vec2> target = Vec2{4, 0};
  const auto screenOfCounters =
      board.Get<CollectibleItemMoveModel>().OnInstanceModelCreated.Subscribe(
          [&](const CollectedItem&, const Flight& created) {
            flight = created;
            flight->SetPoints({}, {3, 0});
            flight->StartMove(
                {}, [&] { return target; }, 0.5f);
          });
  board.Frames();
  board.Get<CollectAnnouncer>().Collect({}, BoardItemIds::kCoin, true, {});
  board.Frames(14);
  // 15 steps are 0.25 s, half the time: x is half of 4, y half the arc height and the size at its
  // largest.
  EXPECT_NEAR(flight->MovePosition().x, 2, 0.001f);
  EXPECT_NEAR(flight->MovePosition().y, -0.83f, 0.001f);
  EXPECT_NEAR(flight->SizeMultiplier(), 1.85f, 0.001f);

  // Without a place from the anchor, the flight heads for the point given to SetPoints.
  target.reset();
  FramesUntilOver(flight);
  EXPECT_EQ(flight->MovePosition(), (Vec2{3, 0}));
  EXPECT_EQ(flight->SizeMultiplier(), 1);
}

TEST_F(Flights, WhoeverWaitsForOneThatNobodyShowsHearsOfItInTheNextFrame) {
  std::vector<std::string> heard;
  Subscriptions waits;
  auto& collectibles = board.Get<CollectibleItemMoveModel>();
  board.Get<CollectAnnouncer>().CollectReward({}, BoardItemIds::kBolt);
  board.Get<QuestDetailsItemMoveModel>().MovePayment(1, CurrencyType::Soft, 20);
  // Subscribed after the announcements and still in time, since the news is put off by a frame.
  waits += collectibles.OnMovementStopped.Subscribe([&] { heard.push_back("collected"); });
  waits += board.Get<QuestDetailsItemMoveModel>().OnAnimationFinished.Subscribe(
      [&] { heard.push_back("paid"); });
  board.Frames();
  EXPECT_THAT(heard, ElementsAre("collected", "paid"));
}
