#pragma once

#include <string>
#include <vector>

#include "base/event.h"
#include "platform/services/store_service.h"
#include "shop/products/iap_product_model.h"
#include "shop/purchases/purchase_note.h"

class IBoardItemSettingsProvider;
class IIAPStateProvider;
class IPendingIAPManagerModel;
class IVantorelStoreListener;
struct CompletePurchaseData;
struct PurchaseFailure;

// One thing that a screen sells for real money: a bundle, an offer, the pass of an event.
class IBundlePurchaseModel : public Referable {
 public:
  virtual ~IBundlePurchaseModel() = default;

  // Null: it is not for sale. The store lacks it or is closed, or the game lacks what it pays.
  virtual const IAPProductModel* Product() const = 0;
  virtual const IAPProductModel* FakeProduct() const = 0;  // for a price to strike out, or null
  virtual bool IsAvailable() const = 0;
  virtual std::vector<GenericRewardSettings> Payouts() const = 0;
  virtual void InitiatePurchase() = 0;

  Event<> OnPurchaseStarted;
  Event<> OnAvailabilityChanged;
  Event<> OnPurchaseCompleted;
  Event<> OnProductUpdated;
  Event<PurchaseFailureReason> OnPurchaseError;
};

// Who sells needs these; all are found in the scope of the map.
struct StoreCounter {
  StoreCounter(IVantorelStoreListener& store, const IIAPProductManagerModel& products,
               const IIAPStateProvider& state, IPendingIAPManagerModel& pending,
               const IBoardItemSettingsProvider& catalog)
      : store(store), products(products), state(state), pending(pending), catalog(catalog) {}

  // Else the product is not for sale. Whoever shows it may ask each second.
  bool CanPay(const std::string& productId,
              const std::vector<GenericRewardSettings>& payouts) const;

  IVantorelStoreListener& store;
  const IIAPProductManagerModel& products;
  const IIAPStateProvider& state;
  IPendingIAPManagerModel& pending;
  const IBoardItemSettingsProvider& catalog;
};

// The common part. The derived class says which product it sells, and may choose whose ends it
// hears of: this one hears of all.
class BundlePurchaseModel : public IBundlePurchaseModel {
 public:
  explicit BundlePurchaseModel(const StoreCounter& counter) : counter_(counter) {}

  void Initialize();  // finds its product now, or when the store opens

  const IAPProductModel* Product() const override;
  const IAPProductModel* FakeProduct() const override { return fakeProduct_.Get(); }
  bool IsAvailable() const override;
  std::vector<GenericRewardSettings> Payouts() const override;
  void InitiatePurchase() override;

 protected:
  virtual std::string BundleId() const = 0;  // of the product; empty: nothing is for sale yet
  virtual std::string FakeBundleId() const { return ""; }
  virtual PurchaseNote Note() const { return {}; }  // of what exactly is bought with this tap
  // An event gives only what is its own: a product that pays something else would stay unpaid.
  virtual bool IsOwnProduct(const std::vector<GenericRewardSettings>&) const { return true; }

  virtual void HandlePurchaseComplete(const CompletePurchaseData& purchase);
  virtual void HandlePurchaseError(const PurchaseFailure& failure);
  void UpdateProduct();  // whenever the id changes

 private:
  const StoreCounter counter_;
  Ref<const IAPProductModel> product_;
  Ref<const IAPProductModel> fakeProduct_;
  Subscriptions subscriptions_;
};
