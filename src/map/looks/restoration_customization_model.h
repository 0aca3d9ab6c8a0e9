#pragma once

#include <optional>

#include "config/settings.h"
#include "economy/wallets/absolute_currency.h"
#include "map/looks/restoration_catalog_settings.h"

class IActRecords;
class IActState;
class IAnalyticsManager;
class ICurrencySpentAnalytics;
class RestorationItemMoveModel;
struct RestorationCustomizationData;

// The player chooses the look of one place: he selects options, by their uids, and saves or buys
// one. What is bought stays his for that place.
class RestorationCustomizationModel {
 public:
  RestorationCustomizationModel(const ISettings<RestorationCatalogSettings>& catalog,
                                RestorationCustomizationData& data, IActRecords& records,
                                const IActState& acts, IWalletsProvider& wallets,
                                RestorationItemMoveModel& flights, IAnalyticsManager& analytics,
                                ICurrencySpentAnalytics& spending);

  void Initialize();

  void StartRestorationCustomization(ActId act, int preselect);  // 0: nothing was chosen before
  void SetRestorationOption(int option);
  void SaveRestorationOption();       // refuses a look that has yet to be bought
  void PurchasePremiumRestoration();  // pays only for what he does not have

  // Of the place.
  ActId SelectedAct() const { return settings_.act; }
  bool IsEditingRestoration() const;  // on the map, and not in its act
  bool HasCustomization() const { return settings_.hasCustomization; }
  bool HasPremiumSettings() const { return settings_.premiumOptions.has_value(); }
  bool IsPremiumCustomization(int option) const { return PremiumEntry(option) != nullptr; }
  bool IsUnlockedOption(int option) const;
  bool CostsGems(int option) const;  // and is not his yet
  int RestorationOptionToSave() const { return savedOption_; }

  // Of the selected option.
  int SelectedRestorationOption() const { return selectedOption_; }
  bool NeedsPurchase() const;
  bool IsFreeOption() const { return !Price() || Price()->Value() == 0; }
  bool CanPurchasePremium() const { return Price() && Price()->CanSpend(); }
  CurrencyInfo SelectedOptionPrice() const;                // 0 once it is his
  bool IsSaving() const { return flightEnd_.IsActive(); }  // paid, and the gems still fly

  Event<> OnRestorationSave;
  Event<> OnPremiumPurchaseFail;

 private:
  const RestorationCustomizationOptionSettings* PremiumEntry(int option) const;
  std::optional<AbsoluteCurrency> Price() const;
  void Unlock();
  void Register();
  void FlyPayment(CurrencyType currency);

  const ISettings<RestorationCatalogSettings>& catalog_;
  RestorationCustomizationData& data_;
  IActRecords& records_;
  const IActState& acts_;
  IWalletsProvider& wallets_;
  RestorationItemMoveModel& flights_;
  IAnalyticsManager& analytics_;
  ICurrencySpentAnalytics& spending_;

  RestorationSettings settings_;  // as they were when the choice began
  int selectedOption_ = -1;
  int savedOption_ = -1;
  Subscription flightEnd_;
};
