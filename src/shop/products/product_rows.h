#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "base/scope.h"
#include "shop/products/iap_product_model.h"
#include "shop/purchases/purchase_note.h"

class IItemEarnedModel;

// One purchase that is to be paid out, or has failed.
struct BoughtProduct {
  ProductSettings settings;
  PurchaseNote note;
};

struct ProductPicture {
  enum class Kind { Item, Currency, Bundle };

  Kind kind = {};
  std::string sprite;          // empty: there is none
  std::string titleTerm = {};  // as on its card; empty for packs and bundles, which have names
};

// Asks for the cards of what was just paid.
using ProductCards = std::function<void(IItemEarnedModel&)>;

// How one kind of product is paid, on the map that is played.
class IProductPayout {
 public:
  virtual ~IProductPayout() = default;

  virtual ProductPicture Picture(const BoughtProduct& bought) const = 0;
  // Looks at everything that it pays. False: the log says why, and the purchase stays open.
  virtual bool CanPay(const BoughtProduct& bought) const = 0;
  // Only after CanPay, in the same frame. Pays all of it; nothing that is shown may stop it.
  virtual ProductCards Pay(const BoughtProduct& bought) = 0;
};

struct ProductRow {
  using Model = std::unique_ptr<IAPProductModel>;

  std::string prefix;  // of its ids, without that of the game
  Model (*makeModel)(StoreProduct product, const ProductSettings& settings) = nullptr;
  IProductPayout& (*payout)(Scope& map) = nullptr;
};

// The kinds of products. A room adds its own in the session's part of its install.cpp, and the
// payout, with whatever it needs, to the models of the map:
//
//   session.Get<ProductRows>().Add<BundleIAPModel, BundleFulfillment>(".bundle");
//   map.Add<BundleFulfillment>();
class ProductRows {
 public:
  template <class Model, class Payout>
  void Add(std::string prefix) {
    rows_.push_back(
        {std::move(prefix),
         [](StoreProduct product, const ProductSettings& settings) -> ProductRow::Model {
           return std::make_unique<Model>(std::move(product), settings);
         },
         [](Scope& map) -> IProductPayout& { return map.Get<Payout>(); }});
  }

  // The row with the longest prefix that fits. Null: nobody knows this kind.
  const ProductRow* Find(const std::string& productId) const;

 private:
  std::vector<ProductRow> rows_;
};

// The id of a product begins with that of the game, and then with this.
bool HasProductPrefix(const std::string& productId, const std::string& prefix);
