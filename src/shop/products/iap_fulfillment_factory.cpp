/*
 * Turns a product id and the note of its purchase into what was bought, and picks the payout that
 * handles it. Find tries the payouts in the note, then the catalog, then an id that is merely the
 * number of an item. Create goes by the prefix of the id and leaves ids that fit no row to
 * ItemFulfillment.
 */
#include "shop/products/iap_fulfillment_factory.h"

#include <algorithm>

#include "base/log.h"
#include "base/parse.h"
#include "catalog/board_item_settings_provider.h"
#include "shop/products/reward_payouts.h"
#include "shop/purchases/iap_fulfillment_model.h"
#include "shop/purchases/read_note.h"

IAPFulfillmentFactory::IAPFulfillmentFactory(Scope& map, const ProductRows& rows,
                                             const ISettings<ProductCatalogSettings>& catalog,
                                             const IBoardItemSettingsProvider& items,
                                             IAPFulfillmentModel& payments)
    : map_(map), rows_(rows), catalog_(catalog), items_(items), payments_(payments) {}

void IAPFulfillmentFactory::Initialize() { payments_.StartPaying(*this); }

// What its card has shown, also if the product has left the settings. Where that can no longer be
// given, it is what the product pays today.
std::optional<BoughtProduct> IAPFulfillmentFactory::Find(const std::string& productId,
                                                         const PurchaseNote& note) const {
  const auto shown = ReadNote<std::vector<GenericRewardSettings>>(note, kPayoutsNote);
  if (!shown.empty() && rows_.Find(productId)) {
    // Only the id and the payouts are known here; price, discount and the flags keep their
    // defaults.
    const BoughtProduct bought = {{.id = productId, .payouts = shown}, note};
    if (Create(bought).CanPay(bought)) return bought;
  }
  const auto catalog = catalog_.Value();
  const auto entry = std::ranges::find(catalog->iaps, productId, &ProductSettings::id);
  if (entry != catalog->iaps.end()) {
    // Without a row, Create would hand this product to ItemFulfillment, so an entry of an unknown
    // kind is refused here.
    if (rows_.Find(productId)) return BoughtProduct{*entry, note};
    LogError("Invalid product Id. Id: {}", productId);
    return {};
  }
  // An item by its number alone.
  const auto itemId = ParseWhole<int>(productId);
  // The id "42" pays one piece of item 42, provided that board 0 has such an item.
  if (itemId && items_.GetItemsFromBoardId(0).Contains(*itemId)) {
    return BoughtProduct{
        {.id = productId, .payouts = {GenericRewardSettings::CreateItemRewardSettings(*itemId, 1)}},
        note};
  }
  LogError("The game has no product {}", productId);
  return {};
}

IProductPayout& IAPFulfillmentFactory::Create(const BoughtProduct& bought) const {
  if (const ProductRow* row = rows_.Find(bought.settings.id)) return row->payout(map_);
  return map_.Get<ItemFulfillment>();
}

ProductPicture IAPFulfillmentFactory::PictureOf(const std::string& productId,
                                                const PurchaseNote& note) const {
  const std::optional<BoughtProduct> bought = Find(productId, note);
  // The default picture has the kind Item but an empty sprite, so look at the sprite to tell that
  // nothing was found.
  return bought ? Create(*bought).Picture(*bought) : ProductPicture();
}
