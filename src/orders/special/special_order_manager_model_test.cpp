/*
 * Plays special orders through whole games: quests are completed, the button is tapped, items are
 * given, the order is delivered and the acts are ended through the notifier. A restart is a second
 * TestOrders built from what Close() of the first returns, so state seen after it has come through
 * the save. Edit changes the settings of one game and comes before Start, so that Initialize
 * already sees the change; a restarted game needs the same edit again.
 */
#include "orders/special/special_order_manager_model.h"

#include <gmock/gmock.h>

#include "items/storage/storage_inventory_model.h"
#include "orders/special/special_order_settings.h"
#include "orders/special/special_orders_badge_model.h"
#include "orders/special/special_orders_notifier_model.h"
#include "orders/testing/test_orders.h"

namespace {

constexpr int kBirthday = 201;
constexpr int kPinata = 117000;
constexpr int kBalloon = 118001;
constexpr int kCake = 118004;

TEST(SpecialOrders, ToastsBirthdayFromTheButtonToTheVanishedPinata) {
  TestOrders before;
  before.Start();
  before.CompleteQuests(24);
  // One quest short: 24 leaves the button off, 25 brings it.
  EXPECT_FALSE(before.Get<SpecialOrdersBadgeModel>().IsActive());
  before.CompleteQuests(25);

  // The tap has not happened yet, so the pending id must survive the restart and light the badge
  // again.
  TestOrders orders(before.Close());
  orders.Start();
  auto& notifier = orders.Get<SpecialOrdersNotifierModel>();
  auto& badge = orders.Get<SpecialOrdersBadgeModel>();
  EXPECT_TRUE(badge.IsActive());
  notifier.NotifyButtonClick(kBirthday);
  // Even when set active the badge stays off, because the tap has cleared the pending id and
  // nothing waits any more.
  badge.SetActive(true);
  EXPECT_FALSE(badge.IsActive());
  // False reports the end of the start act, upon which the manager lends the source.
  notifier.NotifyActEnd(false);
  EXPECT_THAT(
      orders.board.purse.rewardBox.entries,
      testing::ElementsAre(RecordedRewardQueues::Entry{0, kPinata, RewardSource::SpecialOrders}));

  for (const int itemId : {kPinata, kBalloon, kCake, kCake}) orders.Give(itemId);
  // One balloon lies in storage as well, to show that the clean-up reaches beyond the board.
  orders.Get<IStorageInventoryModel>().AddItem({.id = kBalloon});
  int notices = 0;
  const auto story = notifier.OnSpecialOrderCompleted.Subscribe([&](int) { ++notices; });
  const OrderPtr order = orders.Shown().front();
  EXPECT_TRUE(orders.Manager().CompleteOrder(*order));
  // The order stays on the bar until its last act is over, so it can be asked for again. The
  // second try must fail, give no second notice and leave the error checked at the end.
  EXPECT_FALSE(orders.Manager().CompleteOrder(*order));
  EXPECT_EQ(notices, 1);
  const RecordedEvents& reports = orders.board.purse.analytics;
  EXPECT_THAT(reports.events.back(), testing::HasSubstr(R"("total_orders_completed":1,)"));
  EXPECT_EQ(reports.Count("total_orders_completed"), 0);  // as the fifth would be told
  EXPECT_EQ(orders.Coins(), 300);
  EXPECT_EQ(orders.board.purse.Gems().Current(), 55);
  EXPECT_THAT(orders.ShownIds(), testing::Contains(kBirthday));

  // True reports the end of the last act, which runs Finish: the lent items go, the order is
  // booked and leaves the bar.
  notifier.NotifyActEnd(true);
  EXPECT_THAT(orders.ShownIds(), testing::ElementsAre(1));
  EXPECT_THAT(orders.board.Ids(), testing::Each(0));
  EXPECT_TRUE(orders.Get<IStorageInventoryModel>().Items().empty());
  orders.CompleteQuests(26);
  EXPECT_FALSE(badge.IsActive());
  EXPECT_THAT(orders.board.errors,
              testing::ElementsAre("Trying to complete Special Order already notified 201."));
}

TEST(SpecialOrders, OneThatNobodyCouldDeliverMakesWayForTheNext) {
  TestOrders orders;
  orders.Edit<SpecialOrderCollectionSettings>([](auto& all) {
    all.orders.resize(2, all.orders[0]);
    // Without objectives 201 cannot be delivered. The requirement of 205 names 201 as completed,
    // and 205 must come up all the same.
    all.orders[0].itemObjectives.clear();
    all.orders[1].id = 205;
    all.orders[1].requirements = {{RequirementId::SpecialOrderCompleted, kBirthday}};
  });
  orders.Start();
  orders.CompleteQuests(25);
  EXPECT_EQ(orders.Get<SpecialOrderManagerModel>().PendingSpecialOrderId(), 205);
}

TEST(SpecialOrders, OneThatIsWithdrawnOrCanNoLongerBeDeliveredTakesBackWhatItHasLent) {
  constexpr int kUnknown = 118099;
  // Once the order is gone from the settings, once it asks for an item that does not exist. Either
  // way it cannot be restored, and Initialize has to clear the board.
  for (const bool isWithdrawn : {true, false}) {
    TestOrders before;
    before.Start();
    before.CompleteQuests(25);
    before.Get<SpecialOrdersNotifierModel>().NotifyButtonClick(kBirthday);
    for (const int itemId : {kPinata, kBalloon}) before.Give(itemId);

    TestOrders orders(before.Close());
    orders.Edit<SpecialOrderCollectionSettings>([&](auto& all) {
      isWithdrawn ? all.orders.clear() : all.orders[0].itemObjectives.push_back(kUnknown);
    });
    orders.Start();
    EXPECT_THAT(orders.board.Ids(), testing::Each(0)) << isWithdrawn;
  }
}

TEST(SpecialOrders, TheSecondOfOneKindKeepsWhatItHasLentWhenTheGameStarts) {
  constexpr int kSecond = 205;
  const auto addSecond = [](auto& all) {
    all.orders.resize(2, all.orders[0]);
    // The copy differs from the first in its id alone, so both lend the same source and family.
    all.orders[1].id = kSecond;
  };
  TestOrders before;
  before.Edit<SpecialOrderCollectionSettings>(addSecond);
  before.Start();
  before.CompleteQuests(25);
  const auto& special = before.Get<SpecialOrderManagerModel>();
  EXPECT_TRUE(before.Deliver(*special.GetActiveSpecialOrder()));
  before.Get<SpecialOrdersNotifierModel>().NotifyActEnd(true);
  // Finish looks for the next order itself, so 205 waits without another quest being completed.
  ASSERT_EQ(special.PendingSpecialOrderId(), kSecond);
  before.Get<SpecialOrdersNotifierModel>().NotifyButtonClick(kSecond);
  for (const int itemId : {kPinata, kBalloon}) before.Give(itemId);

  TestOrders orders(before.Close());
  orders.Edit<SpecialOrderCollectionSettings>(addSecond);
  orders.Start();
  // The completed 201 would have its families taken back at the start, but 205 is active and still
  // lends them.
  EXPECT_THAT(orders.board.Ids(), testing::IsSupersetOf({kPinata, kBalloon}));
}

TEST(SpecialOrders, OneThatIsWithdrawnAfterItWasPaidDoesNotComeBack) {
  TestOrders before;
  before.Start();
  before.CompleteQuests(25);
  // Delivered but not finished: the save now holds the completion flag together with a still
  // active order.
  EXPECT_TRUE(before.Deliver(*before.Get<SpecialOrderManagerModel>().GetActiveSpecialOrder()));

  TestOrders without(before.Close());  // its last act was not over
  without.Edit<SpecialOrderCollectionSettings>([](auto& all) { all.orders.clear(); });
  without.Start();

  TestOrders after(without.Close());
  // The order is back in the settings of this third game. It stays away because the second game
  // booked it as completed when it could not restore it.
  after.Start();
  after.CompleteQuests(26);
  EXPECT_EQ(after.Get<SpecialOrderManagerModel>().GetActiveSpecialOrder(), nullptr);
}

TEST(SpecialOrders, NoneComesBeforeTheFirstButLaterOnesMayOvertake) {
  TestOrders orders;
  orders.Edit<SpecialOrderCollectionSettings>([](auto& all) {
    all.orders.resize(3, all.orders[0]);
    all.orders[1].id = 205;
    all.orders[1].requirements = {{RequirementId::Level, 30}};
    all.orders[2].id = 207;
    // 207 requires nothing, yet it must not come at 24 quests, since 201 has not been met.
    all.orders[2].requirements = {};
  });
  orders.Start();
  const auto& special = orders.Get<SpecialOrderManagerModel>();
  orders.CompleteQuests(24);
  EXPECT_EQ(special.PendingSpecialOrderId(), std::nullopt);

  orders.CompleteQuests(25);
  // After 201 comes 207, which overtakes 205 while that waits for level 30. When 207 is done
  // nothing is left to offer.
  for (const int id : {kBirthday, 207}) {
    ASSERT_EQ(special.PendingSpecialOrderId(), id);
    orders.Get<SpecialOrdersNotifierModel>().NotifyButtonClick(id);
    EXPECT_TRUE(orders.Deliver(*special.GetActiveSpecialOrder()));
    orders.Get<SpecialOrdersNotifierModel>().NotifyActEnd(true);
  }
  EXPECT_EQ(special.GetActiveSpecialOrder(), nullptr);
}

}  // namespace
