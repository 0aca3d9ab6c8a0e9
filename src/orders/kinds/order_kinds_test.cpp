/*
 * Plays the kinds of orders through TestOrders, from what is shown to what is delivered: the
 * script and its fillers, the pool that follows it, requirements and convenient orders. A restart
 * is played by handing the result of Close to a second TestOrders. Edits to the script are made
 * before Start. The expected ids and sums rest on the settings that the fixture loads, so a change
 * there can break tests here.
 */
#include <gmock/gmock.h>

#include <set>

#include "orders/kinds/rigged_order_settings.h"
#include "orders/requirements/requirement_tracker.h"
#include "orders/testing/test_orders.h"

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::Ge;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Le;
using testing::UnorderedElementsAre;

namespace {

// Each id must be active when its turn comes, so the order of the list matters. A failed ASSERT
// leaves only this helper, and the calling test goes on.
void DeliverScripted(TestOrders& orders, std::initializer_list<int> ids) {
  for (const int id : ids) {
    const OrderPtr order = orders.Manager().GetActiveOrderById(id);
    ASSERT_TRUE(order && orders.Deliver(*order)) << id;
  }
}

// Filters a copy of the list, so the orders themselves stay open and keep their sequence.
std::vector<OrderPtr> ShownOfType(TestOrders& orders, OrderType type) {
  std::vector<OrderPtr> shown = orders.Shown();
  std::erase_if(shown, [&](const OrderPtr& order) { return order->Type() != type; });
  return shown;
}

TEST(ScriptedOrders, ComeInTheirOrderAndThenGiveWayToGeneratedOnes) {
  TestOrders orders;
  orders.Start();
  orders.Give(100002);
  EXPECT_THAT(orders.ShownIds(), ElementsAre(1));
  EXPECT_EQ(orders.Shown()[0]->CharacterId(), "fenn");
  DeliverScripted(orders, {1});
  EXPECT_THAT(orders.ShownIds(), ElementsAre(2));
  DeliverScripted(orders, {2});
  EXPECT_THAT(orders.ShownIds(), UnorderedElementsAre(3, 4));
  // Order 3 is left open while 4, 5 and 6 go, to show that 7 to 9 wait until the whole group
  // before them is done.
  DeliverScripted(orders, {4, 5, 6});
  EXPECT_THAT(orders.ShownIds(), ElementsAre(3));
  DeliverScripted(orders, {3});
  EXPECT_THAT(orders.ShownIds(), UnorderedElementsAre(7, 8, 9));
  DeliverScripted(orders, {9, 8, 7});

  EXPECT_EQ(orders.Coins(), 360);
  EXPECT_EQ(ShownOfType(orders, OrderType::OrderPool).size(), 3u);
  orders.Pass(31);
  std::set<std::string> faces;
  for (const OrderPtr& order : orders.Shown()) faces.insert(order->CharacterId());
  // Five different faces need at least five open orders, two more than the pool orders counted
  // above.
  EXPECT_EQ(faces.size(), 5u);

  const RecordedEvents& reports = orders.board.purse.analytics;
  EXPECT_EQ(reports.Count("orders_group_unlocked_3"), 1);
  EXPECT_EQ(reports.Count("total_orders_completed"), 1);
  EXPECT_THAT(reports.events, Contains(AllOf(HasSubstr(R"(order_activated {"order_id":3,)"),
                                             HasSubstr(R"("order_objectives":"102001 101001 ")"))));
  EXPECT_THAT(orders.board.errors, IsEmpty());
}

// Spoils the script in several ways. Order 1 asks for an item that does not exist and must be left
// out; order 2 merely has such an item as an extra reward and must stay, with one reward left. The
// whole second group asks for nothing, so 7 to 9 have to follow directly after 2.
TEST(ScriptedOrders, WhatNobodyCouldDeliverIsLeftOutAndItsGroupEnds) {
  constexpr int kNoItem = 999000;
  TestOrders orders;
  orders.Edit<RiggedOrderCollectionSettings>([](auto& script) {
    // Guards the two indexes used below.
    ASSERT_EQ(script.groups[0].orders.size(), 2u);
    script.groups[0].orders[0].itemObjectives = {kNoItem};
    script.groups[0].orders[1].rewards.push_back(
        GenericRewardSettings::CreateItemRewardSettings(kNoItem, 1));
    for (OrderSettings& order : script.groups[1].orders) order.itemObjectives.clear();
    for (OrderSettings& filler : script.poolOrders) filler.itemObjectives = {kNoItem};
  });
  // The quest costs far more than the script pays, so fillers are wanted; as theirs is an
  // impossible item too, none may appear.
  orders.OfferQuest(10000);
  orders.Start();
  orders.Give(100002);
  EXPECT_THAT(orders.ShownIds(), ElementsAre(2));
  EXPECT_EQ(orders.Shown()[0]->Rewards().size(), 1u);
  DeliverScripted(orders, {2});
  EXPECT_THAT(orders.ShownIds(), UnorderedElementsAre(7, 8, 9));
  DeliverScripted(orders, {9, 8, 7});
  EXPECT_EQ(ShownOfType(orders, OrderType::OrderPool).size(), 3u);
  EXPECT_THAT(orders.board.errors, Contains(HasSubstr("Order 1 can never be delivered")));
}

// At a cost of 190 the script pays just enough and order 6 stands alone. At 191 it is one coin
// short, and a filler with an id from 101 to 104 joins it.
TEST(ScriptedOrders, AFillerComesOnlyWhenTheScriptWouldNotPayForTheQuest) {
  for (const int cost : {190, 191}) {  // orders 1 to 6 pay 190
    TestOrders orders;
    orders.OfferQuest(cost);
    orders.Start();
    DeliverScripted(orders, {1, 2, 3, 4, 5});
    if (cost == 190) {
      EXPECT_THAT(orders.ShownIds(), ElementsAre(6));
      continue;
    }
    EXPECT_THAT(orders.ShownIds(), ElementsAre(6, AllOf(Ge(101), Le(104))));
    // No quest is offered after this restart, and only order 6 may come back, without the filler.
    TestOrders restarted(orders.Close());
    restarted.Start();
    EXPECT_THAT(restarted.ShownIds(), ElementsAre(6));
    EXPECT_THAT(orders.board.errors, IsEmpty());
  }
}

// One save, with 7 delivered and 8 and 9 still to do, is loaded into two scripts that were changed
// in different ways.
TEST(ScriptedOrders, FollowAScriptThatHasChangedSinceTheSave) {
  TestOrders before;
  before.Start();
  DeliverScripted(before, {1, 2, 3, 4, 5, 6, 7});

  TestOrders repriced(before.Close());
  repriced.Edit<RiggedOrderCollectionSettings>([](auto& script) {
    // Index 1 of this group is order 8, which must come back asking for the new item and not the
    // saved one. Index 2 is order 9, which must vanish.
    script.groups[2].orders[1].itemObjectives = {101000};
    script.groups[2].orders[2].itemObjectives = {555000};  // not in the catalog
  });
  repriced.Start();
  ASSERT_THAT(repriced.ShownIds(), ElementsAre(8));
  EXPECT_THAT(repriced.Shown()[0]->ItemObjectives(), ElementsAre(101000));

  TestOrders shortened(before.Close());
  // Only order 7 is left in the last group, and it is delivered already, so the script is over and
  // the pool takes its place.
  shortened.Edit<RiggedOrderCollectionSettings>(
      [](auto& script) { script.groups[2].orders.resize(1); });
  shortened.StartBoard();
  shortened.Give(100002);
  shortened.Start();
  EXPECT_EQ(ShownOfType(shortened, OrderType::OrderPool).size(), 3u);
}

TEST(OrderRequirements, AreAnnouncedWhenTheyComeTrue) {
  using enum RequirementId;
  // In each case almost stops just short of the requirement and reach completes it. Level 2, for
  // example, is missed with 14 experience and reached with one more. For 7.9, quest 6 is not
  // enough but quest 7 is, so the fraction does not hold it back.
  const struct {
    RequirementSettings requirement;
    std::function<void(TestOrders&)> almost;
    std::function<void(TestOrders&)> reach;
  } kCases[] = {{{Level, 2},
                 [](auto& orders) { orders.board.purse.level.AddExperience(14); },
                 [](auto& orders) { orders.board.purse.level.AddExperience(1); }},
                {{QuestCompleted, 7.9},
                 [](auto& orders) { orders.CompleteQuests(6); },
                 [](auto& orders) { orders.CompleteQuests(7); }},
                {{QuestAmountCompleted, 3},
                 [](auto& orders) { orders.CompleteQuests(2); },
                 [](auto& orders) { orders.CompleteQuests(3); }},
                {{ItemObtained, 104003},
                 [](auto& orders) { orders.Give(104002); },
                 [](auto& orders) { orders.Give(104003); }},
                {{RiggedGroupCompleted, 1},
                 [](auto& orders) { DeliverScripted(orders, {1}); },
                 [](auto& orders) { DeliverScripted(orders, {2}); }},
                {{PreviousGroupCompletedOrders, 2},
                 [](auto& orders) {
                   // Orders 1 and 2 make up the first group and open the second, of which 4 is the
                   // first to be done. Order 3 then makes the two that are required.
                   DeliverScripted(orders, {1, 2, 4});
                 },
                 [](auto& orders) { DeliverScripted(orders, {3}); }}};

  for (const auto& each : kCases) {
    SCOPED_TRACE(NameOf(each.requirement.id));
    TestOrders orders;
    orders.Start();
    const auto tracker = orders.Get<RequirementTrackerFactory>().Create(each.requirement, 2);
    int announcements = 0;
    // Subscribed before tracking starts, so that an announcement made at the start would be
    // counted too.
    const auto listener = tracker->OnRequirementCompleted.Subscribe([&] { ++announcements; });
    tracker->StartTracking();
    each.almost(orders);
    EXPECT_FALSE(tracker->IsComplete());
    each.reach(orders);
    EXPECT_EQ(announcements, 1);
  }
}

TEST(OrderRequirements, OneThatCannotBeCheckedIsLoggedAndDoesNotHold) {
  TestOrders orders;
  EXPECT_FALSE(
      orders.Get<RequirementTrackerFactory>().AreComplete({{RequirementId::DailyQuestCompleted}}));
  EXPECT_THAT(orders.board.errors,
              ElementsAre(HasSubstr("Invalid Requirement Id. Id: DailyQuestCompleted")));
}

TEST(ConvenientOrders, AskForWhatHasLainLongestOnceInAWhileAndKeepTheirFace) {
  TestOrders before;
  before.CompleteQuests(9);
  before.Start();
  before.Give(104003);  // too small
  before.board.Put({8, 0}, 104006, kCobweb);
  before.board.Put({8, 6}, 105004);
  before.board.Put({8, 5}, 104005);
  // Times before zero make an item older than the game's own play time. Of those that qualify,
  // 105004 at -400 has lain longer than 104005 at -301. The two cells set to -5000 are older
  // still, so the test would fail if age alone decided.
  before.board.At({8, 6}).Item()->PersistentData().inGameTimeCreated = -400;
  before.board.At({8, 5}).Item()->PersistentData().inGameTimeCreated = -301;
  for (const Vec2Int older : {Vec2Int{0, 0}, Vec2Int{8, 0}}) {
    before.board.At(older).Item()->PersistentData().inGameTimeCreated = -5000;
  }

  TestOrders asked(before.Close());
  asked.Start();
  const std::vector<OrderPtr> offers = ShownOfType(asked, OrderType::ConvenientOrder);
  ASSERT_EQ(offers.size(), 1u);
  EXPECT_THAT(offers[0]->ItemObjectives(), ElementsAre(105004));

  TestOrders again(asked.Close());
  // Moves the random sequence on by one, so that a face drawn anew could differ from the saved
  // one.
  again.board.random.Value();
  again.Start();
  EXPECT_EQ(again.Shown()[0]->CharacterId(), offers[0]->CharacterId());
  EXPECT_TRUE(again.Manager().CompleteOrder(*again.Shown()[0]));
  EXPECT_EQ(again.Coins(), 104);

  // The interval ends at four hours exactly: 3.9 hours bring no offer, and 4.0 bring one, for the
  // limit itself counts as due.
  for (const double hours : {3.9, 4.0}) {
    TestOrders later(again.Close(TimeSpan::FromHours(hours)));
    later.Start();
    EXPECT_EQ(ShownOfType(later, OrderType::ConvenientOrder).size(), hours < 4 ? 0u : 1u);
  }
}

}  // namespace
