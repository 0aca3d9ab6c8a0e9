/*
 * Keeps the daily bundles of the shop: it makes an offer for each configured bundle that has a
 * product, counts purchases in the save and clears the counts at a reset. A change in either of
 * the two settings runs Update, which makes the offers anew and raises OnBundleUpdated. A purchase
 * goes out through the model of its offer but is counted on the store's own event. There are no
 * offers before Initialize.
 */
#include "shop/bundles/daily_bundle_manager_model.h"

#include <algorithm>

#include "analytics/offer_events.h"
#include "base/log.h"
#include "shop/products/iap_state_provider.h"
#include "shop/purchases/store_listener.h"

DailyBundleManagerModel::DailyBundleManagerModel(
    DailyBundleData& data, const ISettings<DailyBundleCatalogSettings>& settings,
    const ISettings<BundlePropertySettings>& products, const StoreCounter& counter,
    IAnalyticsManager& analytics, ICoroutineRunner& runner, const IDateTimeProvider& clock)
    : data_(data),
      settings_(settings),
      products_(products),
      counter_(counter),
      analytics_(analytics),
      reset_(runner, clock, data.resetTypeData) {
  subscriptions_ += reset_.OnResetTimeReached.Subscribe([this] {
    // Cleared first, so that CountOffered can enter a 0 for each current offer before the
    // listeners ask for the new stock.
    data_.purchasedBundles.clear();
    CountOffered();
    OnBundleUpdated.Raise();
  });
  subscriptions_ += reset_.OnTimeValueChanged.Subscribe(
      [this](TimeSpan left) { OnRefreshTimeLeftChanged.Raise(left); });
}

void DailyBundleManagerModel::Initialize() {
  subscriptions_ += settings_.OnUpdate.Subscribe([this] { Update(); });
  subscriptions_ += products_.OnUpdate.Subscribe([this] { Update(); });
  // Not through the offers: they are made anew while one of them may be on its way.
  subscriptions_ += counter_.store.OnPurchaseComplete.Subscribe(
      [this](const CompletePurchaseData& purchase) { HandlePurchaseComplete(purchase); });
  subscriptions_ +=
      counter_.store.OnInitializationFinished.Subscribe([this] { OnBundleUpdated.Raise(); });
  Update();
}

void DailyBundleManagerModel::Update() {
  const auto settings = settings_.Value();
  const auto products = products_.Value();
  reset_.UpdateResetTypes(settings->resetSettings);
  // This destroys the old models, so a pointer into the offers that was kept from before is no
  // longer valid.
  offers_.clear();
  for (const DailyBundleSettings& bundle : settings->dailyBundleSettings) {
    const BundleProductSettings* product = products->TryGetBundleProduct(bundle.bundleId);
    if (!product) {
      LogError("Bundle Product Settings not found for Permanent Bundle id {}.", bundle.bundleId);
      // A bundle without a product is left out, and the rest are still offered.
      continue;
    }
    // The model is on the heap, so its address holds while offers_ grows. Its subscriptions
    // capture that address.
    offers_.push_back({bundle, std::make_unique<ShopBundlePurchaseModel>(counter_, *product)});
    offers_.back().model->Initialize();
  }
  CountOffered();
  OnBundleUpdated.Raise();
}

// Each one that is offered has a count in the save, if only a 0.
void DailyBundleManagerModel::CountOffered() {
  for (const Offer& offer : offers_) data_.purchasedBundles.Add(offer.settings.bundleId, 0);
}

int DailyBundleManagerModel::GetAvailableAmount(int bundleId) const {
  const int* purchased = data_.purchasedBundles.Find(bundleId);
  // A bundle without an entry counts as 0 purchased. With a maximum of 3 and 1 purchased, 2 are
  // left. If the settings then lower the maximum to 1 after 3 purchases, the result is -2.
  return settings_->maxBundleAmount - (purchased ? *purchased : 0);
}

void DailyBundleManagerModel::InitiatePurchase(const std::string& productId) {
  const Offer* offer = Find(productId);
  // An unknown id is an error of the caller here, while HandlePurchaseComplete passes over it,
  // since the store also reports other products.
  if (!offer) {
    throw InvalidOperationError("Couldn't find product ID " + productId +
                                " in bundle purchase models!");
  }
  offer->model->InitiatePurchase();
}

// One that was begun before the last reset, maybe in another game, leaves today's stock alone.
void DailyBundleManagerModel::HandlePurchaseComplete(const CompletePurchaseData& purchase) {
  const Offer* offer = Find(purchase.productId);
  if (!offer) return;
  const int id = offer->settings.bundleId;
  // If the last reset was at 8:00, a purchase begun at 7:55 and completed at 8:02 is not counted,
  // but it still reaches the analytics and the listeners.
  const bool isOfToday = purchase.dateStarted.ToLocalTime() >= reset_.LastResetTime();
  // The second test keeps the count from passing the maximum: at 3 of 3 it stays 3.
  if (isOfToday && IsBundleActive(id)) ++data_.purchasedBundles[id];
  OfferEvents::BundleBuyButtonClicked(analytics_, purchase.productId, "Permanent");
  OnBundleUpdated.Raise();
}

auto DailyBundleManagerModel::Find(const std::string& productId) const -> const Offer* {
  const auto offer = std::ranges::find(offers_, productId,
                                       [](const Offer& each) { return each.model->BundleId(); });
  return offer == offers_.end() ? nullptr : &*offer;
}
