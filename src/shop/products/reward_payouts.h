#pragma once

#include "shop/products/product_rows.h"
#include "values/reward_source.h"

class IBoardItemSettingsProvider;
class IRewardManagerModel;
struct CurrencySpriteDatabase;
class BoardItemDatabase;

// Whether the player can have it when he has paid for it.
bool CanGrant(const GenericRewardSettings& reward, const IBoardItemSettingsProvider& items);

// Grants what was paid for.
class PurchasedRewards {
 public:
  PurchasedRewards(IRewardManagerModel& rewards, const IBoardItemSettingsProvider& items)
      : rewards_(rewards), items_(items) {}

  // Whether the player can have all of it. What is wrong is logged under the product's name.
  bool CanGrant(const std::vector<GenericRewardSettings>& rewards,
                const std::string& productId) const;
  // The next one comes also when one fails.
  void Grant(const std::vector<GenericRewardSettings>& rewards, RewardType type,
             RewardSource source);

 private:
  IRewardManagerModel& rewards_;
  const IBoardItemSettingsProvider& items_;  // of the main board, whichever is shown
};

// Packs of gems and coins.
class CurrencyFulfillment : public IProductPayout {
 public:
  CurrencyFulfillment(PurchasedRewards& rewards, const CurrencySpriteDatabase& pictures)
      : rewards_(rewards), pictures_(pictures) {}

  ProductPicture Picture(const BoughtProduct& bought) const override;
  bool CanPay(const BoughtProduct& bought) const override;
  ProductCards Pay(const BoughtProduct& bought) override;

 private:
  PurchasedRewards& rewards_;
  const CurrencySpriteDatabase& pictures_;
};

// A single item of the board.
class ItemFulfillment : public IProductPayout {
 public:
  ItemFulfillment(PurchasedRewards& rewards, const BoardItemDatabase& pictures)
      : rewards_(rewards), pictures_(pictures) {}

  ProductPicture Picture(const BoughtProduct& bought) const override;
  bool CanPay(const BoughtProduct& bought) const override;
  ProductCards Pay(const BoughtProduct& bought) override;

 private:
  PurchasedRewards& rewards_;
  const BoardItemDatabase& pictures_;
};
