/*
 * Finds the store product for one thing on sale, decides whether it may be shown, and turns store
 * events into events of the model. UpdateProduct fills product_ and fakeProduct_ once the store is
 * initialized, and Product() then checks anew at each call whether the game can pay the contents.
 * InitiatePurchase sends the id to the store, and the result comes back through the handlers that
 * Initialize subscribes.
 */
#include "shop/bundles/bundle_purchase_model.h"

#include <algorithm>

#include "base/json.h"
#include "base/log.h"
#include "shop/bundles/bundle_iap_model.h"
#include "shop/products/iap_state_provider.h"
#include "shop/products/reward_payouts.h"
#include "shop/purchases/pending_iap_manager.h"
#include "shop/purchases/store_listener.h"
#include "values/reward_kind.h"

// What the products of an event pay is theirs to know. No bundle can pay it.
bool StoreCounter::CanPay(const std::string& productId,
                          const std::vector<GenericRewardSettings>& payouts) const {
  const bool isBundle = BundleIAPModel::IsBundleItem(productId);
  // all_of is true for an empty list, so without this line a bundle with no contents would count
  // as payable.
  if (isBundle && payouts.empty()) return false;
  return std::ranges::all_of(payouts, [&](const GenericRewardSettings& payout) {
    return (!isBundle && KindOf(payout) == RewardKind::IAP) || CanGrant(payout, catalog);
  });
}

void BundlePurchaseModel::Initialize() {
  const auto& store = counter_.store;
  subscriptions_ +=
      counter_.state.OnAvailabilityChanged.Subscribe([this] { OnAvailabilityChanged.Raise(); });
  subscriptions_ += store.OnPurchaseComplete.Subscribe(
      [this](const CompletePurchaseData& purchase) { HandlePurchaseComplete(purchase); });
  subscriptions_ += store.OnPurchaseError.Subscribe(
      [this](const PurchaseFailure& failure) { HandlePurchaseError(failure); });
  // Needed when the store opens later: until then the direct call below returns without looking
  // anything up.
  subscriptions_ += store.OnInitializationFinished.Subscribe([this] { UpdateProduct(); });
  UpdateProduct();
}

const IAPProductModel* BundlePurchaseModel::Product() const {
  const bool isForSale =
      product_ && counter_.CanPay(product_->Id(), Payouts()) && IsOwnProduct(Payouts());
  return isForSale ? product_.Get() : nullptr;
}

bool BundlePurchaseModel::IsAvailable() const { return counter_.state.IsAvailable(); }

std::vector<GenericRewardSettings> BundlePurchaseModel::Payouts() const {
  return product_ ? product_->Payouts() : std::vector<GenericRewardSettings>();
}

void BundlePurchaseModel::UpdateProduct() {
  if (!counter_.store.Initialized()) return;
  const std::string id = BundleId();
  product_ = counter_.products.Find(id);
  fakeProduct_ = counter_.products.Find(FakeBundleId());
  // An empty id means that nothing is for sale yet, so it is not logged as an error.
  if (!product_ && !id.empty()) LogError("Bundle with id {} was not found on iapmodels!", id);
  // product_ stays set even if Product() turns it down, so Payouts() can still name the contents
  // here.
  if (product_ && !Product()) LogError("{} cannot pay {}", id, ToJson(Payouts()));
  OnProductUpdated.Raise();
}

void BundlePurchaseModel::InitiatePurchase() {
  const std::string id = BundleId();
  // Added before the store is asked, so the id is already pending should the store answer during
  // the next call.
  counter_.pending.AddIAP(id);
  counter_.store.InitiatePurchase(id, Note());
  OnPurchaseStarted.Raise();
}

void BundlePurchaseModel::HandlePurchaseComplete(const CompletePurchaseData&) {
  OnPurchaseCompleted.Raise();
}

void BundlePurchaseModel::HandlePurchaseError(const PurchaseFailure& failure) {
  OnPurchaseError.Raise(failure.reason);
}
