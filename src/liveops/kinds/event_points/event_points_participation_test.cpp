/*
 * Plays orders, bubbles, sales and taps through the real callback hub and checks the points that
 * reach the wallet. Begin writes a look, registers the fixed prices and starts a participation
 * from JSON; each test then acts on the hub or the board and reads the difference with Earned. The
 * expected numbers follow from the source settings, times 1.5, with the fraction dropped.
 */
#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "items/extra_points.h"
#include "items/testing/test_items.h"
#include "liveops/kinds/event_points/event_points_participation.h"
#include "liveops/kinds/event_points/gem_prices.h"
#include "liveops/testing/priced_order.h"
#include "liveops/testing/test_participation.h"
#include "platform/storage/resources.h"
#include "shop/sales/item_purchase_data.h"

namespace {

// Just the hammer and purchases in hard currency have a price, so anything else exercises the path
// without one.
struct TestPrices : ILiveOpsGemPrices {
  std::optional<int> PriceOfItem(int itemId) const override {
    return itemId == Items::kHammer ? std::optional(6) : std::nullopt;
  }
  std::optional<int> PriceOfSale(const ItemPurchaseData& purchase) const override {
    return purchase.currencyType == CurrencyType::Hard ? std::optional(9) : std::nullopt;
  }
};

// The percent sign is replaced by the drop rate in Begin. The threshold of 50 stands after that of
// 100 to show that the list's order decides, not the highest threshold.
constexpr char kPoints[] = R"({"type": "EventPointsSource", "pointsMultiplier": 1.5,
  "pointsSettings": [
    {"subType": "ItemGeneration", "pointsPerItemGenerated": 3, "dropRatePerTap": %},
    {"subType": "FlashSale", "pointsMultiplier": 2},
    {"subType": "BubbleAcquisition", "pointsMultiplier": 1,
     "bubbleLevels": [{"bubbleItemLevel": 3}]},
    {"subType": "OrdersCompletion", "pointSettings": [{"scThreshold": 0, "points": 5},
      {"scThreshold": 100, "points": 10}, {"scThreshold": 50, "points": 7}]}]})";

class EventPoints : public testing::Test {
 protected:
  void Begin(const std::string& dropRate = "0") {
    // Written before the database is registered over this folder. The look has a badge for orders
    // alone, so the other sources must manage without a picture.
    folder.Write("Databases/LiveOpsVisualsDatabase/14.json",
                 R"({"type": "MergeEvent", "orderBadge": {"view": "V", "icon": "sponge"}})");
    items.Start();
    items.map.Add<LiveOpsVisualsDatabase>().WithExisting(resources);
    items.map.AddExisting<ILiveOpsGemPrices>(prices);
    std::string json = kPoints;
    json.replace(json.find('%'), 1, dropRate);
    event.emplace(items.map, json);
    event->participation->Start();
  }
  int Earned() {
    // Gives the points since the last call and remembers the new total: totals of 7 and then 17
    // give 7 and then 10.
    return event->points.TotalEarned() - std::exchange(known, event->points.TotalEarned());
  }
  ExtraPointCallbackProvider& Hub() { return items.Get<ExtraPointCallbackProvider>(); }

  // The order of these members counts: the resources need the folder's path, and the
  // participation, destroyed before the items, uses their map.
  const TemporaryFolder folder;
  const Resources resources{{folder.Path()}};
  TestPrices prices;
  TestItems items;
  std::optional<TestParticipation> event;
  int known = 0;
};

}  // namespace

TEST_F(EventPoints, ComeFromOrdersBubblesAndSales) {
  Begin();
  const struct {
    std::optional<int> price;
    int points;  // of the last threshold that fits, times 1.5
  } orders[] = {{20, 7}, {120, 10}, {60, 10}, {{}, 0}};
  // A price of 20 fits only the first threshold: 5 times 1.5 is 7.5, paid as 7. Both 120 and 60
  // end at the last entry: 7 times 1.5 is 10.5, paid as 10.
  for (const auto& [price, points] : orders) {
    const PricedOrder order(price);
    Hub().ProcessOrderCompletion(order);
    EXPECT_EQ(Earned(), points);
    const BadgeSetup badge = Hub().GetExtraPointBadgesDataOrderInfo(order).At(14);
    EXPECT_EQ(badge.text, "+" + std::to_string(points));
    EXPECT_EQ(badge.activeState, points > 0);
    EXPECT_EQ(badge.badge->icon, "sponge");
  }

  BoardItemModel& hammer = items.PutBubble({0, 0}, Items::kHammer);
  const BadgeSetup onBubble = Hub().GetExtraPointBadgesDataBubbleInfo(hammer).At(14);
  // The hammer's price of 6, times 1, times 1.5.
  EXPECT_EQ(onBubble.text, "9");
  EXPECT_FALSE(onBubble.badge) << "this look has none for bubbles";
  Hub().ProcessBubblePop(items.At({0, 0}), hammer);
  EXPECT_EQ(Earned(), 9);
  Hub().ProcessBubblePop(items.At({0, 1}), items.PutBubble({0, 1}, Items::kBolt));
  EXPECT_EQ(Earned(), 0);  // nobody knows what it is worth

  for (const CurrencyType currency : {CurrencyType::Hard, CurrencyType::Soft}) {
    const ItemPurchaseData purchase = {.currencyType = currency};
    for (const auto& [key, sale] : Hub().GetAllSaleModifier()) {
      ExtraPointCallbackProvider::ProcessSale(sale, purchase, {});
    }
    // A price of 9, times 2, times 1.5 makes 27; soft currency has no price here.
    EXPECT_EQ(Earned(), currency == CurrencyType::Hard ? 27 : 0);
  }

  event->participation->Stop();
  Hub().ProcessOrderCompletion(PricedOrder(120));
  EXPECT_EQ(Earned(), 0);
  // The order total is 7 + 10 + 10 + 0, and the order completed after Stop is missing from it.
  EXPECT_EQ(ToJson(JsonValue(event->participation->GetLiveOpsEndedAnalyticsParams())),
            R"({"total_item_generation_points":0,"total_order_completed_points":27,)"
            R"("total_bubble_purchase_points":9,"total_item_purchase_points":27})");
}

TEST_F(EventPoints, ComeFromTapsThatCostEnergy) {
  // A rate above any draw between 0 and 1 makes the tap certain to pay.
  Begin("2");
  items.Put({0, 0}, Items::kToolbox);
  items.Use({0, 0});
  // An item of level 1 gives 4.5, paid as 4; a higher level gives more, hence a lower bound.
  EXPECT_GE(Earned(), 4);  // three for each level of what came, times 1.5
}

TEST_F(EventPoints, NeverComeWithoutAChance) {
  Begin("0");
  items.Put({0, 0}, Items::kToolbox);
  items.Use({0, 0});
  EXPECT_EQ(Earned(), 0);
}
