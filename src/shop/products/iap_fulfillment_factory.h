#pragma once

#include <optional>
#include <string>

#include "base/ref.h"
#include "config/settings.h"
#include "shop/products/product_rows.h"

class IAPFulfillmentModel;
class IBoardItemSettingsProvider;

// Finds out how a product is paid on this map.
class IAPFulfillmentFactory : public Referable {
 public:
  IAPFulfillmentFactory(Scope& map, const ProductRows& rows,
                        const ISettings<ProductCatalogSettings>& catalog,
                        const IBoardItemSettingsProvider& items, IAPFulfillmentModel& payments);

  void Initialize();  // from now on purchases are paid here

  // What was bought under this id. None: nobody knows it, which is logged.
  std::optional<BoughtProduct> Find(const std::string& productId, const PurchaseNote& note) const;
  IProductPayout& Create(const BoughtProduct& bought) const;  // of one that was found

  ProductPicture PictureOf(const std::string& productId, const PurchaseNote& note) const;

 private:
  Scope& map_;
  const ProductRows& rows_;
  const ISettings<ProductCatalogSettings>& catalog_;
  const IBoardItemSettingsProvider& items_;
  IAPFulfillmentModel& payments_;
};
