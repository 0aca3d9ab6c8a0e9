/*
 * Declares the shop model that the rest of the game sees as IShopModel, with references to the
 * services it works with and two lists of sections of its own. Constructing it only reads the
 * layout; it listens to nothing until Initialize() is called.
 */
#pragma once

#include <optional>

#include "config/settings.h"
#include "shop/shop.h"

class DailyBundleManagerModel;
class DailySaleModel;
class IAdEventTracker;
class IFeatureUnlockModel;
class IIAPStateProvider;
class IPendingIAPManagerModel;
class IVantorelStoreListener;
class ShopStateProvider;
struct ShopData;
struct ShopLayoutCatalogSettings;

class ShopModel final : public IShopModel {
 public:
  // The layout is read here and not kept. The other arguments are held by reference and must
  // outlive the model.
  ShopModel(ShopData& data, ShopStateProvider& state,
            const ISettings<ShopLayoutCatalogSettings>& layout, const IFeatureUnlockModel& unlocks,
            const IIAPStateProvider& availability, IVantorelStoreListener& store,
            IPendingIAPManagerModel& pending, DailySaleModel& dailySale,
            DailyBundleManagerModel& dailyBundles, IAdEventTracker& tracker);

  // To be called once: a second call would subscribe every handler again. Sections already
  // unlocked are announced during the call, so whoever wants to hear of them must subscribe to
  // OnShopSectionEnabled first.
  void Initialize();

  bool IsOpen() const override;
  bool IsSectionEnabled(ShopSection section) const override;
  void Open(ShopSection section) override { Open(std::optional(section)); }
  void RaiseNotEnoughCurrencyOfferRejected() override { OnNotEnoughCurrencyOfferRejected.Raise(); }

  const std::vector<ShopSection>& ShopSections() const override { return sections_; }
  bool IsAvailable() const override;
  void Open() override { Open(std::optional<ShopSection>()); }
  void Close() override;
  void InitiatePurchase(const std::string& productId) override;

  void TellNews() override;
  bool ViewedSaleItems() const override;
  void SetNewItemsViewed() override;

 private:
  // Both public forms end here, and an empty section means that none was asked for. They wrap
  // their argument in std::optional to pick this overload; a plain Open(section) would call itself
  // without end.
  void Open(std::optional<ShopSection> section);
  void HandleFeatureUnlockChanged();

  ShopData& data_;  // of the save
  ShopStateProvider& state_;
  const IFeatureUnlockModel& unlocks_;
  const IIAPStateProvider& availability_;
  IVantorelStoreListener& store_;
  IPendingIAPManagerModel& pending_;
  DailySaleModel& dailySale_;
  DailyBundleManagerModel& dailyBundles_;
  IAdEventTracker& tracker_;
  std::vector<ShopSection> sections_;         // of the layout with which the map began
  std::vector<ShopSection> enabledSections_;  // that were told of; none ever leaves
  // Declared last and so destroyed first, before the lists that its handlers use.
  Subscriptions subscriptions_;
};
