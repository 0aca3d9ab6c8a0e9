/*
 * Checks timed orders on a real order bar: how they are created, count down across restarts,
 * leave, get paid and mix their rewards with those of other events. The fixture starts the game
 * with an empty save and describes an order that asks for one item, pays 400 coins and lasts an
 * hour. Tests change these settings before they create an order from them.
 */
#include <gmock/gmock.h>

#include "base/json.h"
#include "economy/smart_rewards/smart_connector_model.h"
#include "orders/order_event_manager_model.h"
#include "orders/testing/test_orders.h"
#include "orders/timed/timed_order_manager_model.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr int kId = 18001;
constexpr int kSaw = 101004;

GenericRewardSettings Coins(int amount) {
  return {.currencyReward = {{CurrencyType::Soft, amount}}};
}
GenericRewardSettings Energy(int amount) { return {.energyReward = {{amount}}}; }

struct TimedOrders : testing::Test {
  TimedOrders() {
    settings.id = kId;
    settings.overrideCharacterId = "fenn";
    settings.itemObjectives = {kSaw};
    settings.rewards = {Coins(400)};
    settings.duration = 3600;
    Start();
  }

  void Start(BoardSave save = {}) {
    orders = std::make_unique<TestOrders>(std::move(save));
    orders->Start();
  }
  // The save is taken from the old game before Start replaces it. What was fetched from the old
  // game, such as managers and orders, has to be fetched again afterwards.
  void Restart(TimeSpan away) { Start(orders->Close(away)); }
  TimedOrderManagerModel& Timed() { return orders->Get<TimedOrderManagerModel>(); }
  TimedOrderPtr Open() { return Timed().TryGetTimedOrder(kId); }

  TimedOrderSettings settings;
  std::unique_ptr<TestOrders> orders;
};

}  // namespace

TEST_F(TimedOrders, CountDownAcrossRestartsAndLeaveUnpaid) {
  EXPECT_TRUE(Timed().TryCreateTimedOrder(settings));
  EXPECT_FALSE(Timed().TryCreateTimedOrder(settings));
  EXPECT_THAT(orders->ShownIds(), ElementsAre(kId, 1));  // before those of the script
  EXPECT_EQ(Open()->CharacterId(), "fenn");
  EXPECT_EQ(Open()->Data().price, 400);
  EXPECT_EQ(Open()->TimeToEnd(), TimeSpan::FromHours(1));

  Restart(TimeSpan::FromMinutes(20));
  // Sixty minutes less the twenty away.
  EXPECT_EQ(Open()->TimeToEnd(), TimeSpan::FromMinutes(40));
  int ticks = 0;
  int removals = 0;
  const auto clock = Open()->OnTimerUpdated.Subscribe([&] { ++ticks; });
  const auto removed = Open()->OnRemoved.Subscribe([&] { ++removals; });
  // Ten steps of one second and not one of ten, for a step brings a single tick however long it
  // is.
  for (int second = 0; second < 10; ++second) orders->Pass(1);
  EXPECT_EQ(ticks, 10);  // one in each of these long frames
  EXPECT_EQ(removals, 0);

  // Held here because Open gives null once the order has left.
  const TimedOrderPtr order = Open();
  // Of the 2400 seconds left after the restart ten are gone, so this goes past the end.
  orders->Pass(2400);
  EXPECT_EQ(removals, 1);
  EXPECT_EQ(order->TimeToEnd(), TimeSpan());
  EXPECT_FALSE(Open());
  EXPECT_THAT(orders->ShownIds(), ElementsAre(1));
  // An order that has timed out can't be completed through an old pointer: nothing is paid, and
  // the attempt is logged.
  EXPECT_FALSE(orders->Manager().CompleteOrder(*order));
  EXPECT_EQ(orders->Coins(), 0);
  EXPECT_THAT(orders->board.errors, ElementsAre("Cannot complete non active order. Id: 18001"));
}

TEST_F(TimedOrders, AreGoneWhenTheirTimeWasUpInTheNight) {
  Timed().TryCreateTimedOrder(settings);
  // Away for exactly the duration, which is the edge case: an end that equals now is over, so
  // Restore gives nothing.
  Restart(TimeSpan::FromHours(1));
  EXPECT_FALSE(Open());
  EXPECT_THAT(orders->Saved().activeOrders[OrderType::TimedOrder], IsEmpty());
  EXPECT_EQ(orders->Coins(), 0);
}

TEST_F(TimedOrders, ArePaidOnceAndDontRunOutWhileTheyLeave) {
  Timed().TryCreateTimedOrder(settings);
  const TimedOrderPtr order = Open();
  // The hold keeps the card on the bar after the delivery, so the order is paid and still shown.
  const OrderHold card = orders->Manager().HoldOrder(*order);
  ASSERT_TRUE(orders->Deliver(*order));
  EXPECT_FALSE(Open());
  // Twice the duration. The countdown passes over delivered orders, so this one is not taken off
  // as timed out.
  orders->Pass(7200);
  EXPECT_THAT(orders->ShownIds(), testing::Contains(kId));  // until its card lets go
  EXPECT_EQ(orders->Coins(), 400);
  // The paid order does not come back, though its card was still held.
  Restart({});
  EXPECT_THAT(orders->ShownIds(), ElementsAre(1));
}

TEST_F(TimedOrders, HaveNoMoreTimeThanTheyLastWhereverTheClockStood) {
  // The order begins with the calendar 3000 days ahead. Once that is set back, its saved end lies
  // 3000 days and one hour away, and KeepTime cuts this to one hour when the order is made again.
  orders->board.purse.clock.Advance(TimeSpan::FromDays(3000));
  Timed().TryCreateTimedOrder(settings);
  orders->board.purse.clock.Advance(TimeSpan::FromDays(-3000));
  Restart({});
  EXPECT_EQ(Open()->TimeToEnd(), TimeSpan::FromHours(1));
  orders->Pass(3600);
  EXPECT_FALSE(Open());
}

TEST_F(TimedOrders, TakeWhatTheirSettingsAllowAndAddTheirOwn) {
  auto& events = orders->Get<OrderEventManagerModel>();
  // Each source gives a different amount of energy, so the lists below show where a reward came
  // from: 1 is the order's own bonus, 3 that of another event, 4 an envelope and 7 the smart
  // reward.
  const auto bonus = events.SubscribeEventBonusRewardConnector(
      5, [](const OrderData&) { return std::optional(Energy(3)); });
  const auto envelopes = events.SubscribeCollectionEventRewardConnector(
      5, [](const OrderData&) { return std::optional(Energy(4)); });
  // Gives as much energy as it is asked for in points, so the placeholder of 7 becomes Energy(7).
  // The consumer below names this connector by its 2100.
  const auto smart =
      orders->Get<LiveOpsRewardTrackSmartConnectorModel>().SubscribeConnector(2100, [](int points) {
        return SmartRewardsResolution{points, true, {Energy(points)}};
      });
  GenericRewardSettings placeholder;
  placeholder.genericLiveOpsReward.emplace().smartReward = {7};
  settings.rewards.push_back(placeholder);
  settings.bonusRewards = {Energy(1)};
  const LiveOpsSmartRewardConsumerSettings consumer = {.maxSimultaneous = 1,
                                                       .templateIdPriority = {2100}};

  // The first order refuses both offers: the bonus because isBonusRewardOverwritable is still
  // false, the envelopes because of this switch.
  settings.ignoreNonSmartPacks = true;
  Timed().TryCreateTimedOrder(settings, consumer);
  EXPECT_EQ(Open()->Data().price, 400);
  EXPECT_THAT(Open()->Extras().bonusRewards, ElementsAre(Energy(1), Energy(7)));
  EXPECT_THAT(Open()->Extras().collectionEventRewards, IsEmpty());

  // A new id is needed, for the first order is still open and would go on with its old settings.
  settings.id = kId + 1;
  settings.ignoreNonSmartPacks = false;
  settings.isBonusRewardOverwritable = true;
  Timed().TryCreateTimedOrder(settings, consumer);
  const OrderExtras& extras = Timed().TryGetTimedOrder(kId + 1)->Extras();
  // The sequence is that of Accept: its own bonus, then what others offer, then the smart rewards.
  EXPECT_THAT(extras.bonusRewards, ElementsAre(Energy(1), Energy(3), Energy(7)));
  EXPECT_THAT(extras.collectionEventRewards, ElementsAre(Energy(4)));
}

TEST_F(TimedOrders, LeaveOutRewardsThatTheGameDoesNotHave) {
  const auto unknown = GenericRewardSettings::CreateItemRewardSettings(555001, 1);
  settings.rewards.push_back(unknown);
  settings.bonusRewards = {unknown, Energy(1)};
  Timed().TryCreateTimedOrder(settings);
  // The unknown item is dropped from the rewards and from the bonus alike.
  EXPECT_THAT(Open()->Payout(), ElementsAre(Coins(400), Energy(1)));
  Restart({});
  // The record still names the unknown item in its bonus, so CreateInstance has to sort it out
  // again after a restart.
  EXPECT_THAT(Open()->Payout(), ElementsAre(Coins(400), Energy(1)));
}

TEST_F(TimedOrders, WithoutAnIdGoByTheirItems) {
  const auto read = FromJson<TimedOrderSettings>(R"({"itemObjectives":[101004],"duration":5})");
  // The text has no id, so OnDeserialized makes one from the items.
  EXPECT_NE(read.id, 0);
  // The id is written out with the rest, and reading it again leaves it alone because it is not 0.
  EXPECT_EQ(read.id, FromJson<TimedOrderSettings>(ToJson(read)).id);
  settings.itemObjectives = {555001};  // there is no such thing
  // The coordinator makes no order here, so the bar keeps only the one of the script.
  EXPECT_FALSE(Timed().TryCreateTimedOrder(settings));
  EXPECT_THAT(orders->ShownIds(), ElementsAre(1));
}
