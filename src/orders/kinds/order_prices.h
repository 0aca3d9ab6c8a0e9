#pragma once

#include <optional>
#include <vector>

#include "config/settings.h"

class IFeatureUnlockModel;
class IWalletsProvider;
struct OrderItemPriceReduceSettings;
struct OrderItemPriceSettings;

// What an order for some items pays; less to a player who has many coins. An item without a price
// is logged, and its order has none.
class OrderPrices {
 public:
  OrderPrices(const ISettings<OrderItemPriceSettings>& prices,
              const ISettings<OrderItemPriceReduceSettings>& reductions,
              const IFeatureUnlockModel& unlocks, IWalletsProvider& wallets)
      : prices_(prices), reductions_(reductions), unlocks_(unlocks), wallets_(wallets) {}

  std::optional<int> GetFullPrice(const std::vector<int>& itemIds) const;
  std::optional<int> GetReducedPrice(const std::vector<int>& itemIds) const;

 private:
  const ISettings<OrderItemPriceSettings>& prices_;
  const ISettings<OrderItemPriceReduceSettings>& reductions_;
  const IFeatureUnlockModel& unlocks_;
  IWalletsProvider& wallets_;
};
