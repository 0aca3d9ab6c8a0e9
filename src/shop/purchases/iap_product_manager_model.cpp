/*
 * Builds the product models once the store has opened, in the order of the store's catalog.
 */
#include "shop/purchases/iap_product_manager_model.h"

#include <algorithm>

#include "shop/products/product_rows.h"
#include "shop/purchases/store_listener_model.h"

IAPProductManagerModel::IAPProductManagerModel(const StoreListener& store, const ProductRows& rows)
    : store_(store),
      rows_(rows),
      opening_(store.OnInitializationFinished.Subscribe([this] { MakeModels(); })) {}

void IAPProductManagerModel::MakeModels() {
  for (const ProductSettings& settings : store_.Catalog().iaps) {
    const auto product = std::ranges::find(store_.Products(), settings.id, &StoreProduct::id);
    const ProductRow* row = rows_.Find(settings.id);
    // A model needs both a row that can build it and a product that the store knows; otherwise the
    // setting is skipped.
    if (!row || product == store_.Products().end()) continue;
    models_.push_back(row->makeModel(*product, settings));
  }
}
