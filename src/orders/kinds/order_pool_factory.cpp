/*
 * Makes the records of pool orders. The selector picks items for a range of difficulty, and these
 * are then sorted, priced and hashed into an id before the base factory fills in the rest.
 * Initialize prepares the selector and begins to pass on the news that the pool's requirement is
 * met.
 */
#include "orders/kinds/order_pool_factory.h"

#include <algorithm>

#include "options/game_global_settings.h"
#include "orders/choice/order_item_selector.h"
#include "orders/kinds/order_prices.h"
#include "orders/supply/order_config_settings.h"

OrderPoolFactory::OrderPoolFactory(const BaseOrderFactory& base, OrderItemSelector& selector,
                                   const OrderPrices& prices,
                                   const ISettings<OrderConfigSettings>& config,
                                   const RequirementTrackerFactory& requirements)
    : base_(base),
      selector_(selector),
      prices_(prices),
      requirement_(requirements.Create(config->PoolEnableRequirement())) {}

void OrderPoolFactory::Initialize() {
  selector_.Initialize();
  requirement_->StartTracking();
  // The callback holds this object's address, so the object must not move while subscribed.
  subscriptions_ += requirement_->OnRequirementCompleted.Subscribe(
      [this] { OnCanGenerateOrdersChanged.Raise(); });
}

OrderRecord OrderPoolFactory::GenerateRandomOrderData(SectionDifficulty section,
                                                      float minDifficulty, float maxDifficulty) {
  using Items = GameGlobalSettings::ItemSettings;
  std::vector<int> items = selector_.SelectOrderItems(minDifficulty, maxDifficulty);
  // Levels 2, 5, 2 become 5, 2, 2, with equal ones left as the selector had them.
  std::stable_sort(items.begin(), items.end(),
                   [](int a, int b) { return Items::GetItemLevel(a) > Items::GetItemLevel(b); });
  const std::optional<int> price = prices_.GetReducedPrice(items);
  // An empty record tells the caller that no order came of it.
  if (items.empty() || !price) return {};

  // The id comes from the sorted items and must be worked out before they are moved.
  const int id = GameGlobalSettings::Orders::GenerateOrderHash(items);
  OrderData data = base_.NewOrderData(OrderType::OrderPool, id, std::move(items), *price);
  data.sectionDifficulty = section;
  return data;
}
