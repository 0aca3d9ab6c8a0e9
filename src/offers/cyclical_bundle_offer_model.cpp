/*
 * Runs one timed or unlimited offer on top of a saved record, from Enable to Clear, and decides
 * which purchase results belong to it. A countdown raises events while time is left and once more
 * when it is over. Purchases carry a note with the offer's name, and results are matched against
 * it, so two offers of the same product can be told apart.
 */
#include "offers/cyclical_bundle_offer_model.h"

#include <fmt/format.h>

#include "analytics/complete_purchase_data.h"
#include "shop/purchases/store_listener.h"
#include "toolkit/clocks.h"
#include "toolkit/saved_moments.h"

CyclicalBundleOfferModel::CyclicalBundleOfferModel(BundleOfferIAPData& data, Content content,
                                                   const StoreCounter& counter,
                                                   const IDateTimeProvider& clock,
                                                   ICoroutineRunner& runner)
    : BundlePurchaseModel(counter),
      data_(data),
      content_(std::move(content)),
      clock_(clock),
      countdown_(runner) {}

TimeSpan CyclicalBundleOfferModel::FinishTimer() const {
  return data_.finishTime - clock_.UtcNow();
}

void CyclicalBundleOfferModel::Enable() {
  if (isActive_) return;
  isActive_ = true;
  if (IsOneTimeOffer()) {
    // Without a duration there is no end to store and no countdown to start.
    data_.finishTime = {};
    return;
  }
  const DateTime now = clock_.UtcNow();
  const TimeSpan length = TimeSpan::FromSeconds(*Info().duration);
  // A default end time marks an offer that was never enabled; any other is a saved end that goes
  // on. With 3600 seconds, a first start at 12:00 ends at 13:00.
  const bool isNew = data_.finishTime == DateTime();
  data_.finishTime = isNew ? now + length : TrustedEnd(data_.finishTime, now, length);
  countdown_.Start(Count(this));
}

void CyclicalBundleOfferModel::Clear() {
  // The saved end time is kept, so enabling the offer again resumes it rather than giving it a
  // full new duration.
  isActive_ = false;
  countdown_.Stop();
}

// Whoever hears that the time is over may end the offer.
Routine CyclicalBundleOfferModel::Count(Ref<CyclicalBundleOfferModel> self) {
  // The offer may be gone after an event or a wait, so the reference is tested before each use.
  // With 2.5 seconds left, updates come at 2.5, 1.5 and 0.5, and then the finish.
  while (self && self->FinishTimer() >= TimeSpan()) {
    self->OnTimerUpdated.Raise(self->FinishTimer());
    co_await Seconds(1);
  }
  if (self) self->OnTimerFinished.Raise();
}

std::vector<GenericRewardSettings> CyclicalBundleOfferModel::Payouts() const {
  // Items chosen for this offer replace the contents of the product.
  if (!Info().offeredItems) return BundlePurchaseModel::Payouts();
  std::vector<GenericRewardSettings> payouts;
  for (const auto& [id, amount] : *Info().offeredItems) {
    payouts.push_back(GenericRewardSettings::CreateItemRewardSettings(id, amount));
  }
  return payouts;
}

void CyclicalBundleOfferModel::InitiatePurchase() {
  if (!isActive_) return;
  // Set before the base call, so a result that arrives during the call can still clear it.
  data_.hasPendingIAPPurchase = true;
  BundlePurchaseModel::InitiatePurchase();
}

std::string CyclicalBundleOfferModel::Name() const {
  // The start time separates repeats of one bundle: bundle 12 started at tick 500 is "12 of 500".
  return fmt::format("{} of {}", Info().bundleId, data_.startTime.Ticks());
}

PurchaseNote CyclicalBundleOfferModel::Note() const {
  PurchaseNote note = {{kOfferNote, Name()}};
  if (Look()) note[kPictureNote] = Look()->fulfillmentIllustration;
  if (Info().offeredItems) note[kItemsNote] = ToJson(*Info().offeredItems);
  return note;
}

// A purchase without a note was begun elsewhere, or its record is lost.
bool CyclicalBundleOfferModel::IsMeant(const std::string& productId,
                                       const PurchaseNote& note) const {
  const std::string* name = note.Find(kOfferNote);
  return name ? *name == Name() : productId == ProductId();
}

void CyclicalBundleOfferModel::HandlePurchaseComplete(const CompletePurchaseData& purchase) {
  const PurchaseNote note = purchase.additionalData.value_or(PurchaseNote());
  // Without a note only the product id could match, so a purchase begun before this offer is ruled
  // out by its date.
  const bool isOlder = !note.Contains(kOfferNote) && purchase.dateStarted < data_.startTime;
  if (isOlder || !IsMeant(purchase.productId, note)) return;
  data_.hasPendingIAPPurchase = false;
  // The base handler may lead to the end of this offer, so the saved flag is cleared before it and
  // the reference is tested after it.
  const Ref self(*this);
  BundlePurchaseModel::HandlePurchaseComplete(purchase);
  if (self) OnBought.Raise();
}

void CyclicalBundleOfferModel::HandlePurchaseError(const PurchaseFailure& failure) {
  if (!IsMeant(failure.productId, failure.note)) return;
  data_.hasPendingIAPPurchase = false;
  BundlePurchaseModel::HandlePurchaseError(failure);
}
