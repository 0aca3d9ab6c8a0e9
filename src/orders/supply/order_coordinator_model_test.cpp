/*
 * Plays the supply of orders on a whole board: what is shown at once, what is staged, how buffers
 * refill by the clock, and what a save brings back. A test opens a save in TestOrders and lets
 * time run with Pass(), or jump while the board is closed with Close(). References from Saved()
 * and Sections() point into the live save, so they follow the play, and what is written there
 * before Start() is what gets restored.
 */
#include "orders/supply/order_coordinator_model.h"

#include <gmock/gmock.h>

#include <map>
#include <memory>

#include "base/testing/rounds.h"
#include "orders/choice/order_item_selector_settings.h"
#include "orders/kinds/order_price_settings.h"
#include "orders/supply/order_config_settings.h"
#include "orders/testing/test_orders.h"
#include "toolkit/random_items.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The script is over, and the player has a toolbox and a basket.
BoardSave AfterTheScript(int quests = 0) {
  TestOrders orders;
  orders.SkipScript();
  orders.CompleteQuests(quests);
  // StartBoard() and not Start(): the items can be put down, but no order is made yet, so the
  // first ones come up in the test that opens this save.
  orders.StartBoard();
  orders.Give(100002);
  orders.Give(103002);
  return orders.Close();
}

OrderRecord BufferedOrder(SectionDifficulty section, std::vector<int> items) {
  OrderData order;
  order.id = items.empty() ? 0 : items[0];
  order.itemObjectives = std::move(items);
  order.sectionDifficulty = section;
  return order;
}

// Counts generated orders wherever they are: on the bar, staged or in a buffer. Moving an order
// from one to the next leaves the sum as it is.
int GeneratedOrdersIn(TestOrders& orders) {
  size_t count = orders.Saved().activeOrders[OrderType::OrderPool].size() +
                 orders.Sections().stagedDelayedOrders.size();
  for (const auto& [difficulty, section] : orders.Sections().difficultySections) {
    count += section.orderBuffer.size();
  }
  return static_cast<int>(count);
}

TEST(OrderSupply, ShowsThreeAtOnceInTurnsAndTwoMoreAfterTheirDelay) {
  using enum SectionDifficulty;
  TestOrders orders(AfterTheScript(8));
  orders.Start();
  std::vector<SectionDifficulty> sections;
  for (const OrderPtr& order : orders.Shown()) sections.push_back(order->Data().Section());
  EXPECT_THAT(sections, ElementsAre(Easy, Medium, Hard));
  EXPECT_EQ(GeneratedOrdersIn(orders), 10);  // slots and buffers of all three

  orders.Pass(1.9);
  EXPECT_EQ(orders.Shown().size(), 3u);
  // The due moment is saved with the order, so the delays also end while the board is closed: a
  // minute later both staged orders are on the bar.
  TestOrders later(orders.Close(TimeSpan::FromMinutes(1)));
  later.Start();
  EXPECT_EQ(later.Shown().size(), 5u);
  EXPECT_EQ(GeneratedOrdersIn(later), 10);
}

TEST(OrderSupply, AnOrderWhosePlaceASpecialOneHasTakenWaitsForTheNext) {
  TestOrders orders(AfterTheScript(24));
  orders.Start();
  const OrderRecords& staged = orders.Sections().stagedDelayedOrders;
  ASSERT_EQ(staged.size(), 2u);
  // The 25th quest brings a special order, which takes the fourth of five places. So just one of
  // the two staged orders gets in, however long both have been due.
  orders.CompleteQuests(25);
  ASSERT_EQ(orders.Saved().activeOrders[OrderType::SpecialOrder].size(), 1u);
  orders.Pass(3600);
  EXPECT_EQ(orders.Shown().size(), 5u);
  ASSERT_EQ(staged.size(), 1u);

  const int waiting = staged.front()->id;
  ASSERT_TRUE(orders.Deliver(*orders.Shown().back()));
  orders.Pass(1);
  EXPECT_THAT(orders.ShownIds(), testing::Contains(waiting));
  EXPECT_THAT(orders.board.errors, IsEmpty());
}

TEST(OrderSupply, RefillsOneOrderAPeriodAlsoAfterTheClockWasSetBack) {
  TestOrders before(AfterTheScript());
  before.Start();
  before.Sections().difficultySections[SectionDifficulty::Easy].orderBuffer.clear();

  // The saved start of the period now lies three days ahead. It has to be drawn back to the
  // present, or the buffer would stay empty for those days.
  TestOrders orders(before.Close(TimeSpan::FromDays(-3)));
  orders.Start();
  const auto& easy = orders.Sections().difficultySections[SectionDifficulty::Easy].orderBuffer;
  orders.Pass(30);
  EXPECT_EQ(orders.Shown().size(), 5u);
  // 30 + 209 = 239 seconds: one short of the period of 240, which the next second completes.
  orders.Pass(209);
  EXPECT_EQ(easy.size(), 0u);
  orders.Pass(1);
  EXPECT_EQ(easy.size(), 1u);
  orders.Pass(24 * 3600);
  EXPECT_EQ(easy.size(), 2u);
}

TEST(OrderSupply, CatchesUpAfterANightOnlyAsFarAsTheShownOrdersLeaveRoom) {
  TestOrders before(AfterTheScript());
  before.Start();
  before.Pass(30);
  before.Sections().difficultySections[SectionDifficulty::Easy].orderBuffer.clear();

  // Ten hours are 150 periods of 240 seconds, but with the section's slots taken there is room for
  // the buffer's two alone.
  TestOrders orders(before.Close(TimeSpan::FromHours(10)));
  orders.Start();
  EXPECT_EQ(orders.Sections().difficultySections[SectionDifficulty::Easy].orderBuffer.size(), 2u);
}

TEST(OrderSupply, DropsRepeatsAndWhatCouldNeverBeDelivered) {
  using enum SectionDifficulty;
  TestOrders orders(AfterTheScript());
  OrderRecords& shown = orders.Saved().activeOrders[OrderType::OrderPool];
  shown.push_back(BufferedOrder(Easy, {101002, 101002, 101001}));
  shown.push_back(BufferedOrder(Easy, {}));
  shown.push_back(BufferedOrder(Easy, {555001}));
  shown.back()->price = 9;
  auto& sections = orders.Sections().difficultySections;
  // The first has the same two items as the shown order, in other amounts, and still counts as a
  // repeat; 104002 behind it gets the place.
  sections[Easy].orderBuffer = {BufferedOrder(Easy, {101002, 101001, 101001}),
                                BufferedOrder(Easy, {104002})};
  sections[Medium].orderBuffer = {BufferedOrder(Medium, {104003})};
  orders.Start();

  EXPECT_THAT(orders.ShownIds(), ElementsAre(101002, 104002, 104003));
  EXPECT_EQ(shown.size(), 3u);
  EXPECT_EQ(shown[0]->price, 47);  // it had none
  EXPECT_THAT(orders.board.errors, IsEmpty());
}

TEST(OrderSupply, GivesUpWhenEveryOrderWouldBeTheSame) {
  TestOrders orders(AfterTheScript());
  // One level, no rules and no complete orders leave the selector a single outcome, so the search
  // for a second order has to end without one.
  orders.Edit<OrderItemSelectorSettings>([](auto& settings) {
    settings.minimumItemLevel = settings.maximumItemLevel = 4;
    settings.completeOrderProbability = 0;
    settings.filterRules = {};
    settings.segmentRules = {};
  });
  orders.Edit<OrderConfigSettings>([](auto& config) { config.reducedMaxSlots = 3; });
  orders.Start();
  ASSERT_EQ(orders.Shown().size(), 1u);
  EXPECT_THAT(orders.Shown()[0]->ItemObjectives(), ElementsAre(101003, 101003, 101003));
}

TEST(OrderSupply, MakesNoOrderWithoutAGeneratorAndCatchesUpWithOne) {
  TestOrders orders;
  orders.SkipScript();
  orders.Start();
  EXPECT_EQ(GeneratedOrdersIn(orders), 0);
  orders.Give(100002);
  orders.Pass(240);
  EXPECT_EQ(orders.Shown().size(), 3u);
}

TEST(OrderSupply, PaysLessToTheRich) {
  TestOrders orders(AfterTheScript(12));
  orders.board.purse.Coins().Earn(20000, {});
  orders.Start();
  const OrderPtr order = orders.Shown()[0];
  int full = 0;
  for (const int id : order->ItemObjectives()) {
    full += orders.Get<ISettings<OrderItemPriceSettings>>()->prices.At(id);
  }
  orders.Deliver(*order);
  // Half of an odd price may be rounded either way: 47 gives 23.5, so 23 and 24 both pass.
  EXPECT_NEAR(orders.Coins() - 20000, full / 2.0, 0.5);
}

// Each pick of an item makes the visitors, for whom nobody has a rod, one step more overdue: so the
// pieces of all orders that were ever made can be counted.
class RandomOrderPlay {
 public:
  RandomOrderPlay() { Start(AfterTheScript(16)); }

  void Step() {
    const int what = chance_.Range(0, 20);
    if (what < 8) return DeliverAny();
    if (what < 12) return holds_.clear();
    if (what < 19) return Pass(chance_.Range(1, 90));
    // The save is taken with holds still out, as when the game is killed while delivered orders
    // stand on the bar.
    BoardSave save = orders_->Close();
    orders_.reset();
    holds_.clear();
    Start(std::move(save));
  }

  void Check() {
    const OrderManagerData& saved = orders_->Saved();
    std::map<SectionDifficulty, int> slots;
    // Pieces picked so far: those delivered, those in refused repeats, and those in orders still
    // in the save. The sum must match the counter of 116001, which grows by one a pick; a lost
    // order would leave it short.
    int pieces = piecesDelivered_ + piecesRepeated_;
    const auto count = [&](const OrderRecords& records, int takesSlot) {
      for (const OrderRecord& order : records) {
        pieces += static_cast<int>(order->itemObjectives.size());
        slots[order->Section()] += takesSlot;
      }
    };
    count(saved.activeOrders.At(OrderType::OrderPool), 1);
    count(orders_->Sections().stagedDelayedOrders, 1);
    for (const auto& [name, section] : orders_->Sections().difficultySections) {
      count(section.orderBuffer, 0);
    }
    ASSERT_EQ(pieces, orders_->board.save.orderItemInfoData->itemAbsenceCounter.At(116001));
    for (const auto& [section, taken] : slots) {
      ASSERT_LE(taken, section < SectionDifficulty::Hard ? 2 : 1);
    }
    const size_t shown = orders_->Shown().size();
    // A delivered order has left the save but keeps its place while it is held, so the holds make
    // up the difference.
    ASSERT_EQ(shown, saved.activeOrders.At(OrderType::OrderPool).size() + holds_.size());
    ASSERT_GE(shown, 3u);
    ASSERT_LE(shown + orders_->Sections().stagedDelayedOrders.size(), 5u);
    ASSERT_EQ(orders_->Coins(), coins_);
    ASSERT_THAT(orders_->board.errors, IsEmpty());
  }

  double Hours() const { return seconds_ / 3600; }

 private:
  void Start(BoardSave save) {
    orders_ = std::make_unique<TestOrders>(std::move(save));
    orders_->board.random = RandomProvider(chance_.Range(0, 1000000));
    orders_->Start();
  }
  void Pass(int seconds) {
    seconds_ += seconds;
    orders_->Pass(seconds);
  }
  void DeliverAny() {
    const OrderPtr order = Random(orders_->Shown(), chance_);
    if (order->IsDelivered()) return;
    // Taken before the delivery, so that the order stays on the bar after it.
    OrderHold hold = orders_->Manager().HoldOrder(*order);
    if (!orders_->Deliver(*order)) return;
    holds_.push_back(std::move(hold));
    piecesDelivered_ += static_cast<int>(order->ItemObjectives().size());
    coins_ += *order->Data().price;
  }
  void CountRepeat(const std::string& line) {
    if (!line.starts_with("Tried to generate a repeated order")) return;
    // Seven characters an item: two items put the brackets 15 apart, and 15 / 7 is 2.
    piecesRepeated_ += static_cast<int>((line.find(']') - line.find('[')) / 7);  // " 101003"
  }

  RandomProvider chance_{7};
  double seconds_ = 0;
  int piecesDelivered_ = 0;
  int piecesRepeated_ = 0;
  int coins_ = 0;
  // Declared after the counter it adds to and before orders_, so it outlives the board whose lines
  // it counts.
  LogListener log_{[this](const LogEntry& entry) { CountRepeat(entry.text); }};
  std::unique_ptr<TestOrders> orders_;
  std::vector<OrderHold> holds_;
};

TEST(OrderSupply, LosesNoOrderAndPaysNoneTwiceInHoursOfRandomPlayWithKills) {
  RandomOrderPlay play;
  while (play.Hours() < Rounds(2, 40)) {
    play.Step();
    ASSERT_NO_FATAL_FAILURE(play.Check());
  }
}

}  // namespace
