/*
 * Sells the pass editions with one class for both: each instance holds a pointer to the month's
 * method that names its product. The id is asked for anew each time, and the product is refreshed
 * when the month or its unlocking changes. The purchase note carries the month's id to
 * EventPremiumPassFulfillment, which reads it back when paying.
 */
#include "events/almanac/editions.h"

#include <algorithm>

#include "analytics/complete_purchase_data.h"
#include "events/almanac/almanac_model.h"
#include "events/almanac/event_premium_pass_fulfillment.h"
#include "values/reward_kind.h"

EventPremiumPassPurchaseModel::EventPremiumPassPurchaseModel(const StoreCounter& store,
                                                             ZidezadePassEventModel& month,
                                                             ProductId productId)
    : BundlePurchaseModel(store), month_(month), productId_(productId) {
  const auto update = [this] { UpdateProduct(); };
  subscriptions_ += month.OnEventInstanceUpdated.Subscribe(update);
  subscriptions_ += month.OnFeatureUnlockChanged.Subscribe(update);
  // Has to come after the members are set, because BundleId reads both month_ and productId_.
  Initialize();
}

PurchaseNote EventPremiumPassPurchaseModel::Note() const {
  PurchaseNote note;
  note[kMonthNote] = std::to_string(month_.EventId());
  return note;
}

// One pass among the payouts is enough, whatever else comes with it; an empty list is refused.
bool EventPremiumPassPurchaseModel::IsOwnProduct(
    const std::vector<GenericRewardSettings>& payouts) const {
  return std::ranges::any_of(payouts, EventPremiumPassFulfillment::IsPass);
}

void EventPremiumPassPurchaseModel::HandlePurchaseComplete(const CompletePurchaseData& purchase) {
  // Purchases of other products, such as the other edition, stop here.
  if (purchase.productId == BundleId()) BundlePurchaseModel::HandlePurchaseComplete(purchase);
}

ZidezadePassEditions::ZidezadePassEditions(ZidezadePassEventModel& month, const StoreCounter& store)
    : standard(store, month, &ZidezadePassEventModel::StandardPremiumPassProductId),
      variant(store, month, &ZidezadePassEventModel::VariantPremiumPassProductId) {}

std::vector<GenericRewardSettings> ZidezadePassEditions::Gifts(
    const IBundlePurchaseModel& edition) {
  std::vector<GenericRewardSettings> gifts = edition.Payouts();
  std::erase_if(gifts, [](const GenericRewardSettings& gift) {
    return !gift.CanSetupItemProduct() && !IsCardPack(gift);
  });
  return gifts;
}
