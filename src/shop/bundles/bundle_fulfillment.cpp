/*
 * Pays out a bought bundle and finds the picture to show with it. Pay grants the rewards at once
 * and returns a function that shows the cards later; only then is the picture looked up.
 */
#include "shop/bundles/bundle_fulfillment.h"

#include <algorithm>

#include "hud/item_earned.h"
#include "shop/bundles/bundle_products.h"
#include "shop/bundles/daily_bundle_settings.h"
#include "shop/products/reward_payouts.h"

ProductPicture BundleFulfillment::Picture(const BoughtProduct& bought) const {
  using enum ProductPicture::Kind;
  // A picture noted with the purchase wins, and the settings are not searched.
  if (bought.note.Contains(kPictureNote)) return {Bundle, bought.note.At(kPictureNote)};

  const auto products = products_.Value();
  const auto dailyBundles = dailyBundles_.Value();
  const DailyBundleVisualSettings* look = nullptr;
  for (const DailyBundleSettings& bundle : dailyBundles->dailyBundleSettings) {
    const auto isSoldAs = [&](const BundleProductSettings& product) {
      return product.bundleId == bundle.bundleId && product.productId == bought.settings.id;
    };
    // The search goes on after a match, so if several daily bundles fit, the last one gives the
    // look. Without a match the look stays null.
    if (std::ranges::any_of(products->bundleProducts, isSoldAs)) look = &bundle.visualSettings;
  }
  const DailyBundleVisualDatabaseEntry* pictures = pictures_.GetBundleVisual(look);
  return {Bundle, pictures ? pictures->fulfillmentIllustration : ""};
}

bool BundleFulfillment::CanPay(const BoughtProduct& bought) const {
  return rewards_.CanGrant(bought.settings.payouts, bought.settings.id);
}

ProductCards BundleFulfillment::Pay(const BoughtProduct& bought) {
  rewards_.Grant(bought.settings.payouts, RewardType::IAP, RewardSource::IAP);
  // The purchase is copied into the function, because the caller's reference may be gone when the
  // cards are shown. The function also uses this object, which must still exist then. Calling it
  // grants nothing.
  return [this, bought](IItemEarnedModel& cards) {
    cards.ShowBundle(Picture(bought).sprite);
    for (const GenericRewardSettings& payout : bought.settings.payouts) cards.ShowReward(payout);
  };
}
