/*
 * Checks that two listeners which each unsubscribe themselves while a popped bubble is being
 * announced are both still heard.
 */
#include "items/extra_points.h"

#include <gmock/gmock.h>

#include "items/bubbles/bubble_item_manager_model.h"
#include "items/testing/test_items.h"

TEST(ExtraPoints, AnEventThatEndsWithABubbleLetsTheOthersHearOfIt) {
  TestItems game;
  game.Start();
  auto& hub = game.Get<ExtraPointCallbackProvider>();
  std::vector<int> heard;
  int changes = 0;
  const Subscription watch = hub.OnExtraPointBubblePopChanged.Subscribe([&] { ++changes; });
  // The second 2 is refused, as the first listener of an id stays, so it raises no change either.
  for (const int event : {1, 2, 2}) {
    hub.SubscribeBubblePop(event, {.itemBadgeSetup = [event](auto&) { return BadgeSetup{event}; },
                                   .onBubblePop =
                                       [&, event](auto&, auto&) {
                                         // The listener leaves before it notes its number, so its
                                         // captures must outlive its own removal from the hub.
                                         hub.Unsubscribe(event);
                                         heard.push_back(event);
                                       }});
  }
  BoardItemModel& bubble = game.PutBubble({0, 0}, Items::kHammer);
  EXPECT_EQ(hub.GetExtraPointBadgesDataBubbleItem(bubble).size(), 2u);
  EXPECT_EQ(hub.GetExtraPointBadgesDataBubbleInfo(bubble).size(), 1u);  // two empty answers

  EXPECT_TRUE(game.Get<IBubbleItemManagerModel>().PurchaseByCurrency(bubble));
  EXPECT_THAT(heard, testing::ElementsAre(2, 1));
  // Two accepted subscriptions and two removals.
  EXPECT_EQ(changes, 4);
  EXPECT_TRUE(hub.GetExtraPointBadgesDataBubbleItem(bubble).empty());
}
