/*
 * Joins the level provider, the buff manager, the settings and the tap counts behind
 * ISuperChargeModel. It stores no level of its own: questions about the current or highest level
 * ask the provider afresh, and small static helpers turn a missing level into -1, a cost of 1 or a
 * rise of 0. Initialize has to follow the provider's UpdateFeatureUnlock.
 */
#pragma once

#include "economy/super_charge/super_charge.h"
#include "economy/super_charge/super_charge_buff_provider_model.h"

class IBoardItemSettingsProvider;

class SuperChargeModel : public ISuperChargeModel {
 public:
  SuperChargeModel(const BuffManagerModel& buffs, const ISettings<SuperChargeSettings>& settings,
                   const IBoardItemSettingsProvider& catalog,
                   SuperChargeBuffProviderModel& provider, SuperChargeAnalyticsModel& analytics);

  void Initialize();

  bool IsEnabled() const override { return provider_.IsEnabled(); }
  bool IsActive() const override { return provider_.IsActive(); }
  int CurrentLevelId() const override { return IdOf(provider_.CurrentLevel()); }
  /* The cost of the provider's level alone, whereas GetEnergyBuffForCurrentSource uses the sum
     over all providers. */
  int CurrentEnergyCost() const override { return CostOf(provider_.CurrentLevel()); }
  int CurrentDropLevels() const override { return DropLevelsOf(provider_.CurrentLevel()); }
  /* The last level in the provider's list, which need not have the highest id. */
  int CurrentMaxLevel() const override { return IdOf(provider_.CurrentMaxLevel()); }
  int CurrentMaxEnergyCost() const override { return CostOf(provider_.CurrentMaxLevel()); }
  int CurrentMaxDropLevels() const override { return DropLevelsOf(provider_.CurrentMaxLevel()); }
  bool IsCurrentMaxLevelFirst() const override;
  bool IsCurrentLevelAtMaxAvailable() const override { return IsLastLevel(CurrentLevelId()); }
  bool IsCurrentMaxLevelAtMaxAvailable() const override { return IsLastLevel(CurrentMaxLevel()); }
  bool IsPopupLevelChoiceAvailable() const override;

  void IncrementActiveBuff() override;
  void HandleInfiniteEnergyActivationRequest() override;

  bool IsItemForbidden(BoardItemType source) const override;
  int GetEnergyBuffForCurrentSource(BoardItemType source) const override;
  int GetDropBuffForCurrentSource(int dropItemId, BoardItemType source) const override;
  void HandleSuccessfulSourceTap(BoardItemType source) override;
  void HandleNoEnergySourceTap(BoardItemType source) override;

 private:
  using Level = SuperChargeBuffProviderModel::Level;
  static constexpr int kPlainTapCost = 1;

  /* The level is empty when it is off, when the saved place has no unlocked level, and when the
     settings lack its id. */
  static int IdOf(const Level& level) { return level ? level->levelId : kNoLevel; }
  static int CostOf(const Level& level) { return level ? level->energyConsumed : kPlainTapCost; }
  static int DropLevelsOf(const Level& level) { return level ? level->levelsAddedToDrop : 0; }
  bool IsLastLevel(int levelId) const;
  /* Taps made while it is off count too, at a cost of 1, once a level is unlocked. */
  bool IsCounted(BoardItemType source) const { return IsEnabled() && !IsItemForbidden(source); }

  const BuffManagerModel& buffs_;
  const ISettings<SuperChargeSettings>& settings_;
  const IBoardItemSettingsProvider& catalog_;
  SuperChargeBuffProviderModel& provider_;
  SuperChargeAnalyticsModel& analytics_;
  /* Its handler uses this object, so the subscription has to end with it. */
  Subscription enabledLevels_;
};
