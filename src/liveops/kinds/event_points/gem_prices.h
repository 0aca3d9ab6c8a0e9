#pragma once

#include <optional>

#include "config/settings.h"

class FlashSaleModel;
struct EconomyChartSettings;
struct ItemPurchaseData;

// What things are worth in gems, as far as events pay points for it.
class ILiveOpsGemPrices {
 public:
  virtual ~ILiveOpsGemPrices() = default;
  virtual std::optional<int> PriceOfItem(int itemId) const = 0;
  virtual std::optional<int> PriceOfSale(const ItemPurchaseData& purchase) const = 0;  // in gems
};

class LiveOpsGemPrices : public ILiveOpsGemPrices {
 public:
  LiveOpsGemPrices(const ISettings<EconomyChartSettings>& chart, const FlashSaleModel& flashSale)
      : chart_(chart), flashSale_(flashSale) {}

  std::optional<int> PriceOfItem(int itemId) const override;
  // None for what costs coins or an ad.
  std::optional<int> PriceOfSale(const ItemPurchaseData& purchase) const override;

 private:
  const ISettings<EconomyChartSettings>& chart_;
  const FlashSaleModel& flashSale_;
};
