#pragma once

#include <optional>
#include <vector>

#include "base/event.h"
#include "base/ordered_map.h"
#include "base/ref.h"
#include "economy/shop/shop_section.h"
#include "values/feature_unlock_settings.h"

// What opens as quests are done.
enum class FeatureSwitch {
  EnergyBuy,
  Sale,
  InventoryTutorial,
  InventoryForceUnlock,
  BubbleItem,
  CobwebUnlock,
  RestorationCustomization,
  SoftCurrencyDrop,
  DailyRewards,
  PriceReduce,
  ConvenientOrders,
  // These three bring their conditions themselves.
  ZidezadePassEvent,
  DashEvent,
  FindingsEvent
};

enum class BoardFeature { StorageInventory, EnergyRecovery, Shop, BubbleGeneration };

// What a board offers at all, whatever has been unlocked.
struct BoardFeaturesCatalog {
  bool storageInventory = {};
  bool energyRecovery = {};
  bool shop = {};
  bool bubbleGeneration = {};
};
inline constexpr BoardFeaturesCatalog kMainBoardFeatures = {true, true, true, true};
inline constexpr BoardFeaturesCatalog kAlternateBoardFeatures = {};

// One switch, for those who wait for just that one.
class ILiveOpsFeatureUnlockNotifier {
 public:
  virtual ~ILiveOpsFeatureUnlockNotifier() = default;
  virtual bool IsEnabled() const = 0;
  Event<> OnFeatureUnlockChanged;
};

// The switches of a map. Each goes on once its condition holds, and never off.
class IFeatureUnlockModel : public Referable {
 public:
  virtual ~IFeatureUnlockModel() = default;

  virtual bool IsEnabled(FeatureSwitch feature) const = 0;
  bool IsEnergyBuyEnabled() const { return IsEnabled(FeatureSwitch::EnergyBuy); }
  bool IsSaleEnabled() const { return IsEnabled(FeatureSwitch::Sale); }
  bool IsInventoryTutorialEnabled() const { return IsEnabled(FeatureSwitch::InventoryTutorial); }
  bool IsInventoryForceUnlockEnabled() const {
    return IsEnabled(FeatureSwitch::InventoryForceUnlock);
  }
  bool IsBubbleItemEnabled() const { return IsEnabled(FeatureSwitch::BubbleItem); }
  bool IsCobwebUnlockEnabled() const { return IsEnabled(FeatureSwitch::CobwebUnlock); }
  bool IsRestorationCustomizationEnabled() const {
    return IsEnabled(FeatureSwitch::RestorationCustomization);
  }
  bool IsSoftCurrencyDropEnabled() const { return IsEnabled(FeatureSwitch::SoftCurrencyDrop); }
  bool IsDailyRewardsEnabled() const { return IsEnabled(FeatureSwitch::DailyRewards); }
  bool IsPriceReduceEnabled() const { return IsEnabled(FeatureSwitch::PriceReduce); }
  bool IsConvenientOrdersEnabled() const { return IsEnabled(FeatureSwitch::ConvenientOrders); }
  bool IsZidezadePassEventEnabled() const { return IsEnabled(FeatureSwitch::ZidezadePassEvent); }
  bool IsDashEventEnabled() const { return IsEnabled(FeatureSwitch::DashEvent); }
  bool IsFindingsEventEnabled() const { return IsEnabled(FeatureSwitch::FindingsEvent); }

  // In the order of their settings.
  virtual OrderedMap<ShopSection, bool> ShopSectionsEnabled() const = 0;
  bool IsShopSectionEnabled(ShopSection section) const {
    const auto sections = ShopSectionsEnabled();
    const bool* isEnabled = sections.Find(section);
    return isEnabled && *isEnabled;
  }
  virtual OrderedMap<int, bool> SuperChargeLevelsEnabled() const = 0;  // by id of the level

  // Without a condition an event stays as it is.
  virtual void UpdateEventSettings(FeatureSwitch event,
                                   std::optional<FeatureUnlockSettings> condition) = 0;
  // The first condition that a template brings holds for the rest of the map.
  virtual const ILiveOpsFeatureUnlockNotifier& GetNotifier(
      int templateId, std::optional<FeatureUnlockSettings> condition) = 0;
  virtual void ClearAbsentLiveOpsTemplates(const std::vector<int>& templateIds) = 0;

  virtual void UpdateBoardConfig(const BoardFeaturesCatalog& shownBoard) = 0;
  virtual bool IsBoardFeatureEnabled(BoardFeature feature) const = 0;  // false before any board

  Event<> OnFeatureUnlockChanged;  // once for each switch that goes on
};
