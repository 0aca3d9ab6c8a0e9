#pragma once

#include <optional>

struct ItemPurchaseData;

// What things are worth in gems, as far as events pay points for it.
class ILiveOpsGemPrices {
 public:
  virtual ~ILiveOpsGemPrices() = default;
  virtual std::optional<int> PriceOfItem(int itemId) const = 0;
  virtual std::optional<int> PriceOfSale(const ItemPurchaseData& purchase) const = 0;  // in gems
};
