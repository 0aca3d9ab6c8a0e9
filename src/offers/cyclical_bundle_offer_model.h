#pragma once

#include <string>

#include "base/coroutine_runner.h"
#include "offers/bundle_looks.h"
#include "offers/offer_data.h"
#include "shop/bundles/bundle_products.h"
#include "shop/bundles/bundle_purchase_model.h"

class IDateTimeProvider;

// In the note of a purchase.
inline constexpr const char* kOfferNote = "offer";  // which one it was
inline constexpr const char* kItemsNote = "items";  // what was in it, where it was chosen for him

// Something that Toast has put aside for a while. Popup, card and badge show and sell the offer
// itself, so what is bought is what was seen.
class CyclicalBundleOfferModel : public BundlePurchaseModel {
 public:
  struct Content {
    BundleProductSettings product;
    std::optional<CyclicalBundleVisualSettings> visuals;
    const CyclicalBundleVisualDatabaseEntry* look = nullptr;  // null: there is none at all
  };

  CyclicalBundleOfferModel(BundleOfferIAPData& data, Content content, const StoreCounter& counter,
                           const IDateTimeProvider& clock, ICoroutineRunner& runner);

  const BundleOfferIAPData& Data() const { return data_; }
  const BundleInfo& Info() const { return data_.bundleInfo; }
  BundleType Type() const { return Info().bundleType; }
  const std::string& ProductId() const { return content_.product.productId; }
  const std::string& Localization() const { return content_.product.localization; }
  const std::optional<CyclicalBundleVisualSettings>& VisualSettings() const {
    return content_.visuals;
  }
  const CyclicalBundleVisualDatabaseEntry* Look() const { return content_.look; }
  bool UseNewLayout() const { return content_.visuals && content_.visuals->useNewLayout; }

  bool IsActive() const { return isActive_; }
  bool IsOneTimeOffer() const { return !Info().duration; }
  TimeSpan FinishTimer() const;  // the time left; below zero when it is over or has none

  std::vector<GenericRewardSettings> Payouts() const override;
  void InitiatePurchase() override;  // does nothing when it is over

  void Enable();  // its time begins, or goes on
  void Clear();   // it is over

  Event<TimeSpan> OnTimerUpdated;  // each second
  Event<> OnTimerFinished;
  Event<> OnBought;  // this very offer

 protected:
  std::string BundleId() const override { return ProductId(); }
  std::string FakeBundleId() const override { return content_.product.fakeProductId; }
  PurchaseNote Note() const override;
  void HandlePurchaseComplete(const CompletePurchaseData& purchase) override;
  void HandlePurchaseError(const PurchaseFailure& failure) override;

 private:
  static Routine Count(Ref<CyclicalBundleOfferModel> self);
  std::string Name() const;
  bool IsMeant(const std::string& productId, const PurchaseNote& note) const;

  BundleOfferIAPData& data_;  // of the save
  const Content content_;
  const IDateTimeProvider& clock_;
  UniqueCoroutine countdown_;
  bool isActive_ = false;
};
