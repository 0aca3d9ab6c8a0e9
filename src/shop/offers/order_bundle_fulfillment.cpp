/*
 * Pays a bundle whose contents were written into the note of its purchase. Without usable items in
 * the note, the payouts of the product's settings are paid instead. CanPay and Pay both ask
 * Payouts, so what is checked and what is granted are chosen by the same rule.
 */
#include "shop/offers/order_bundle_fulfillment.h"

#include "base/log.h"
#include "hud/item_earned.h"
#include "shop/offers/cyclical_bundle_offer_model.h"
#include "shop/products/reward_payouts.h"

// None: the note does not say.
static std::vector<GenericRewardSettings> ItemsIn(const PurchaseNote& note) {
  const std::string* items = note.Find(kItemsNote);
  if (!items) return {};
  std::vector<GenericRewardSettings> rewards;
  try {
    for (const auto& [id, amount] : FromJson<OrderedMap<int, int>>(*items)) {
      rewards.push_back(GenericRewardSettings::CreateItemRewardSettings(id, amount));
    }
  } catch (const FormatError& error) {
    LogError("The note of a purchase cannot be read: {}", error.what());
    // An unreadable note counts as one without items, so Payouts falls back to the settings.
    return {};
  }
  return rewards;
}

std::vector<GenericRewardSettings> OrderBundleFulfillment::Payouts(
    const BoughtProduct& bought) const {
  std::vector<GenericRewardSettings> items = ItemsIn(bought.note);
  // All or nothing: one item that cannot be granted discards the whole list. The test for empty
  // comes first because CanGrant would log that the product pays nothing.
  if (!items.empty() && rewards_.CanGrant(items, bought.settings.id)) return items;
  return bought.settings.payouts;
}

ProductPicture OrderBundleFulfillment::Picture(const BoughtProduct& bought) const {
  const std::string* picture = bought.note.Find(kPictureNote);
  return {ProductPicture::Kind::Bundle, picture ? *picture : "offer-order"};
}

bool OrderBundleFulfillment::CanPay(const BoughtProduct& bought) const {
  return rewards_.CanGrant(Payouts(bought), bought.settings.id);
}

ProductCards OrderBundleFulfillment::Pay(const BoughtProduct& bought) {
  const std::vector<GenericRewardSettings> payouts = Payouts(bought);
  rewards_.Grant(payouts, RewardType::IAP, RewardSource::IAP);
  // The function holds copies, because it may be called when the purchase is gone.
  return [picture = Picture(bought).sprite, payouts](IItemEarnedModel& cards) {
    cards.ShowBundle(picture);
    for (const GenericRewardSettings& payout : payouts) cards.ShowReward(payout);
  };
}
