#pragma once

#include <memory>
#include <set>
#include <vector>

#include "offers/cyclical_bundle_offer_model.h"
#include "ui/priority_trigger.h"

class BundleInfoManager;
class IAnalyticsManager;
class IPriorityTriggerManager;
class IShopModel;

// All offers that are on, and those that wait to be shown. Each is shown once, when the popup queue
// has time for it; several that wait follow each other in one turn.
class BundleOfferManagerModel : public Referable {
 public:
  using Offer = CyclicalBundleOfferModel;

  BundleOfferManagerModel(BundleIapManagerData& data, const BundleInfoManager& bundles,
                          BundleLooks& looks, const StoreCounter& counter,
                          const IDateTimeProvider& clock, ICoroutineRunner& runner,
                          IPriorityTriggerManager& queue, IShopModel& shop,
                          IAnalyticsManager& analytics);

  void Initialize();

  std::vector<Offer*> ActiveOffers() const;  // as they began
  std::vector<Offer*> ActiveOffers(BundleType type) const;
  Offer* GetLastOfferActive(BundleType type) const;  // null: there is none

  // What waits counts, too.
  bool CanRegisterBundleByType(BundleType type, int maxAllowed) const;
  bool CanRegisterBundleById(int bundleId) const;
  void RegisterBundle(BundleInfo bundle);  // asks nothing: the chooser has

  void ClearOfferModel(Offer& offer);
  void TryClearOffers(const std::set<int>& bundleIds);  // and what waits

  void HandleClose();  // the popup has closed: in a turn, the next one comes

  Event<Offer&> OnOfferStarted;             // a new one
  Event<Offer&> OnBundleOfferStateChanged;  // also one of an earlier start; or it is over
  Event<Offer&, bool&> OnOfferTriggered;    // to be shown now; true: it is, or soon will be
  Event<> OnOffersUpdated;                  // the save has changed

 private:
  Offer* MakeOffer(BundleOfferIAPData& data);  // null: nothing sells it
  void HandleAvailable();
  void EnableOffers();
  bool IsStoreOpen() const;  // and has something
  bool IsMissingInStore(const Offer& offer) const;
  bool IsForSale(int bundleId) const;
  void TryToShow();
  void ShowNext();
  bool TryShowNext();
  Offer* StartNext();
  void TellNews(BundleType type) const;  // unless none of it is on
  std::vector<BundleInfo> SelectedBundles() const;

  BundleIapManagerData& data_;  // of the save
  const BundleInfoManager& bundles_;
  BundleLooks& looks_;
  const StoreCounter counter_;
  const IDateTimeProvider& clock_;
  ICoroutineRunner& runner_;
  IPriorityTriggerManager& queue_;
  IShopModel& shop_;
  IAnalyticsManager& analytics_;

  struct Entry {
    std::unique_ptr<Offer> offer;
    Subscriptions subscriptions;
  };
  std::vector<std::unique_ptr<Entry>>
      offers_;                              // those of earlier starts wait until the store opens
  std::vector<Ref<Offer>> startingOffers_;  // are shown again
  bool areOffersEnabled_ = false;
  bool isRegistered_ = false;  // in the popup queue, or has the screen
  PriorityTrigger trigger_{PriorityTriggerType::Bundle};
  PriorityTurn turn_;
  Subscriptions subscriptions_;
};
