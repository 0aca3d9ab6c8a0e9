/*
 * Sends three side cards and measures where the front one stands, first on the board and then on
 * the map beside badges. Report must come before Card, which needs at least one card on screen.
 */
#include <gmock/gmock.h>

#include "app/testing/order_moves.h"
#include "app/testing/test_game.h"
#include "hud/side_notification_model.h"
#include "platform/engine/drawing/image.h"
#include "ui/view/persistent_ui_view.h"

using testing::IsEmpty;

namespace {

struct SideCardsJourney : testing::Test {
  using enum EventType;
  using enum SpecialTaskType;

  // The game can still be asked here, since members are destroyed after the destructor's body has
  // run.
  ~SideCardsJourney() override { EXPECT_THAT(game.Errors(), IsEmpty()); }

  void Report() {
    auto& cards = game.Get<SideNotificationModel>();
    cards.SendInProgressNotification(ZidezadePass, MergeSpecificItems, {3, 3, 8, 101002});
    cards.SendCompleteNotification(ZidezadePass, CompleteOrders, 0);
    cards.SendCompleteNotification(MergeEvent, {}, 4, "sponge");
  }
  Rect Card() {  // the first, which is drawn over the others
    return game.journey.Find("cardSpawn").Children().back()->Find("visual")->WorldRect();
  }

  TestGame game;
  OrderMoves bar{game};
};

TEST_F(SideCardsJourney, StandBetweenOrdersAndCells) {
  game.Start();
  bar.Open();
  game.journey.Wait(1);
  Report();
  game.Film("side-cards-board", 8, 4);
  EXPECT_NEAR(Card().Center().y, 431, 1);
  EXPECT_LE(Card().Left(), 0);
  EXPECT_EQ(Card().height, 50);
  game.journey.Wait(2.9);
  game.Film("side-cards-leaving", 8, 5);
  EXPECT_FALSE(game.journey.IsShown("SideNotificationCardView"));
}

TEST_F(SideCardsJourney, KeepClearOfTheBadgesOnTheMap) {
  game.Start();
  game.journey.Wait(2);
  Object& badges = game.Get<PersistentUIView>().LeftBadgesContainer();
  const auto addBadge = [&]() -> Object& {
    Object& badge = badges.AddChild("badge");
    badge.size = {120, 120};
    badge.Add<Panel>().SetSkin("button-blue");
    return badge;
  };
  addBadge();
  Report();
  game.journey.Wait(0.5);
  // Arrives while the first cards are out, and the second Report must then place its cards below
  // it. Here y grows downwards, so a Top greater than this badge's Bottom means clear of it.
  Object& late = addBadge();
  game.journey.Wait(4);
  Report();
  game.Film("side-cards-map", 8, 4);
  EXPECT_GT(Card().Top(), late.WorldRect().Bottom());

  // These cards were sent on the map, yet must take the height that the board test asks for.
  bar.Open();
  game.journey.Wait(0.5);
  EXPECT_NEAR(Card().Center().y, 431, 1);  // it comes along
}

}  // namespace
