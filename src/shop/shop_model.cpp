/*
 * Runs the shop of one map: passes on the opening and closing of the shop, starts purchases and
 * keeps the mark that tells whether the player has seen the latest sale. The constructor copies
 * the order of the sections from the layout, and Initialize() then connects the model to the daily
 * sale, the availability and the unlocks. From there on events drive it: renewed daily stock ends
 * in TellNews(), and a changed unlock ends in newly enabled sections. The seen mark lives in the
 * ShopData handed in, not in the model.
 */
#include "shop/shop_model.h"

#include <algorithm>

#include "ads/ad_event_tracker.h"
#include "economy/shop/shop_layout_settings.h"
#include "economy/shop/shop_state_provider.h"
#include "economy/unlocks/feature_unlocks.h"
#include "options/game_global_settings.h"
#include "shop/bundles/daily_bundle_manager_model.h"
#include "shop/products/iap_state_provider.h"
#include "shop/purchases/pending_iap_manager.h"
#include "shop/purchases/store_listener.h"
#include "shop/sales/daily_sale_model.h"
#include "shop/shop_data.h"

ShopModel::ShopModel(ShopData& data, ShopStateProvider& state,
                     const ISettings<ShopLayoutCatalogSettings>& layout,
                     const IFeatureUnlockModel& unlocks, const IIAPStateProvider& availability,
                     IVantorelStoreListener& store, IPendingIAPManagerModel& pending,
                     DailySaleModel& dailySale, DailyBundleManagerModel& dailyBundles,
                     IAdEventTracker& tracker)
    : data_(data),
      state_(state),
      unlocks_(unlocks),
      availability_(availability),
      store_(store),
      pending_(pending),
      dailySale_(dailySale),
      dailyBundles_(dailyBundles),
      tracker_(tracker) {
  const auto settings = layout.Value();
  for (const ShopLayoutSettings& entry : settings->shopLayoutSettings) {
    sections_.push_back(entry.section);
  }
}

void ShopModel::Initialize() {
  // Subscribed before dailySale_ is initialized below, so that stock renewed during that call is
  // heard too. While the section is not enabled, new stock sets no mark and raises nothing.
  subscriptions_ += dailySale_.OnDailySaleItemsUpdate.Subscribe([this] {
    if (IsSectionEnabled(ShopSection::DailySale)) TellNews();
  });
  subscriptions_ +=
      availability_.OnAvailabilityChanged.Subscribe([this] { OnAvailabilityChanged.Raise(); });
  subscriptions_ +=
      unlocks_.OnFeatureUnlockChanged.Subscribe([this] { HandleFeatureUnlockChanged(); });
  // Takes in what is unlocked already, as no change event need come for it. It must precede
  // dailySale_.Initialize(), or the handler above would find DailySale disabled and drop its news.
  HandleFeatureUnlockChanged();
  dailySale_.Initialize();
  dailyBundles_.Initialize();
}

bool ShopModel::IsOpen() const { return state_.IsOpen(); }

bool ShopModel::IsSectionEnabled(ShopSection section) const {
  return std::ranges::count(enabledSections_, section) > 0;
}

bool ShopModel::IsAvailable() const { return availability_.IsAvailable(); }

void ShopModel::Open(std::optional<ShopSection> section) {
  if (!unlocks_.IsBoardFeatureEnabled(BoardFeature::Shop)) return;
  tracker_.TrackEvent(GameGlobalSettings::ApplovinEventsSettings::EVENT_GAME_SHOP_ENTER);
  state_.SetAsOpen(section);
}

void ShopModel::Close() { state_.SetAsClosed(); }

void ShopModel::InitiatePurchase(const std::string& productId) {
  OnPurchaseStarted.Raise();
  // Noted as pending before the store is asked, so the product is on the list even if the answer
  // comes within the call below.
  pending_.AddIAP(productId);
  store_.InitiatePurchase(productId);
}

// What comes while he looks at the shelves is no news.
void ShopModel::TellNews() {
  // With the shop closed this clears the mark; with it open it sets it. The event is raised in
  // both cases, so listeners must read ViewedSaleItems() to tell them apart.
  data_.viewedItems = IsOpen();
  SaleItemsUpdated.Raise();
}

bool ShopModel::ViewedSaleItems() const { return data_.viewedItems; }

void ShopModel::SetNewItemsViewed() { data_.viewedItems = true; }

// All are enabled before anybody hears of one.
void ShopModel::HandleFeatureUnlockChanged() {
  std::vector<ShopSection> opened;
  for (const auto& [section, isEnabled] : unlocks_.ShopSectionsEnabled()) {
    // Only sections not enabled before are collected. With A enabled and the unlocks giving A and
    // B true and C false, just B is added and announced. A section that turns false later stays
    // enabled.
    if (isEnabled && !IsSectionEnabled(section)) opened.push_back(section);
  }
  enabledSections_.insert(enabledSections_.end(), opened.begin(), opened.end());
  // Walks the local list, so a handler that leads back into this method cannot disturb the loop,
  // and the sections it finds enabled are not announced twice.
  for (const ShopSection section : opened) OnShopSectionEnabled.Raise(section);
}
