#pragma once

#include <string>
#include <vector>

#include "economy/shop/shop_section.h"
#include "hud/shop_entrance.h"

// The shop of one map: which sections it has, which of them are open to the player, and whether he
// has seen what is new. What a section sells, its own model knows: ask the scope for it.
class IShopModel : public IShopEntrance {
 public:
  virtual const std::vector<ShopSection>& ShopSections() const = 0;  // from the top
  virtual bool IsAvailable() const = 0;                              // sells for real money now

  // Both do nothing where the shown board allows no shop.
  using IShopEntrance::Open;
  virtual void Open() = 0;
  virtual void Close() = 0;

  virtual void InitiatePurchase(const std::string& productId) = 0;

  // News marks the shop's button until the player opens the shop.
  virtual void TellNews() = 0;
  virtual bool ViewedSaleItems() const = 0;
  virtual void SetNewItemsViewed() = 0;

  Event<> SaleItemsUpdated;  // there is news
  Event<> OnAvailabilityChanged;
  Event<> OnPurchaseStarted;
  Event<> OnNotEnoughCurrencyOfferRejected;  // he lacked gems and wanted none
};
