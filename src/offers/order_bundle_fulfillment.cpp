/*
 * Pays out a bought bundle from the items listed in the note of its purchase. Payouts chooses
 * between those items and the product's own payouts, and both CanPay and Pay go through it, so the
 * check and the grant follow the same rule.
 */
#include "offers/order_bundle_fulfillment.h"

#include "hud/item_earned.h"
#include "offers/cyclical_bundle_offer_model.h"
#include "shop/products/reward_payouts.h"
#include "shop/purchases/read_note.h"

// None: the note does not say.
static std::vector<GenericRewardSettings> ItemsIn(const PurchaseNote& note) {
  std::vector<GenericRewardSettings> rewards;
  for (const auto& [id, amount] : ReadNote<OrderedMap<int, int>>(note, kItemsNote)) {
    rewards.push_back(GenericRewardSettings::CreateItemRewardSettings(id, amount));
  }
  return rewards;
}

std::vector<GenericRewardSettings> OrderBundleFulfillment::Payouts(
    const BoughtProduct& bought) const {
  std::vector<GenericRewardSettings> items = ItemsIn(bought.note);
  // The noted items are taken as a whole or not at all: one list that cannot be granted falls back
  // to the product's payouts.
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
  // The cards may be filled after this call, so the lambda keeps copies and refers neither to
  // bought nor to this.
  return [picture = Picture(bought).sprite, payouts](IItemEarnedModel& cards) {
    cards.ShowBundle(picture);
    for (const GenericRewardSettings& payout : payouts) cards.ShowReward(payout);
  };
}
