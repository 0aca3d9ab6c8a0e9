#include "shop/bundles/bundle_purchase_model.h"

#include "base/log.h"
#include "economy/rewards/existing_rewards.h"
#include "shop/products/iap_state_provider.h"
#include "shop/purchases/pending_iap_manager.h"
#include "shop/purchases/store_listener.h"

bool StoreCounter::CanPay(const std::vector<GenericRewardSettings>& payouts) const {
  return ExistingRewards(payouts, catalog).size() == payouts.size();
}

void BundlePurchaseModel::Initialize() {
  const auto& store = counter_.store;
  subscriptions_ +=
      counter_.state.OnAvailabilityChanged.Subscribe([this] { OnAvailabilityChanged.Raise(); });
  subscriptions_ += store.OnPurchaseComplete.Subscribe(
      [this](const CompletePurchaseData& purchase) { HandlePurchaseComplete(purchase); });
  subscriptions_ += store.OnPurchaseError.Subscribe(
      [this](const PurchaseFailure& failure) { HandlePurchaseError(failure); });
  subscriptions_ += store.OnInitializationFinished.Subscribe([this] { UpdateProduct(); });
  UpdateProduct();
}

const IAPProductModel* BundlePurchaseModel::Product() const {
  return counter_.CanPay(Payouts()) ? product_.Get() : nullptr;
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
  if (!product_ && !id.empty()) LogError("Bundle with id {} was not found on iapmodels!", id);
  OnProductUpdated.Raise();
}

void BundlePurchaseModel::InitiatePurchase() {
  const std::string id = BundleId();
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
