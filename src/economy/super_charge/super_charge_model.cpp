/*
 * Answers what a tap on a generator costs and how far its drop rises, and passes switching on to
 * the provider. The answers for a tap come from the sums in the buff manager, while the current
 * level and its own cost come from the provider. Forbidden generators are treated as if the super
 * charge were off, and their taps are not counted.
 */
#include "economy/super_charge/super_charge_model.h"

#include <algorithm>

#include "catalog/board_item_settings_provider.h"
#include "economy/super_charge/super_charge_analytics_model.h"

SuperChargeModel::SuperChargeModel(const BuffManagerModel& buffs,
                                   const ISettings<SuperChargeSettings>& settings,
                                   const IBoardItemSettingsProvider& catalog,
                                   SuperChargeBuffProviderModel& provider,
                                   SuperChargeAnalyticsModel& analytics)
    : buffs_(buffs),
      settings_(settings),
      catalog_(catalog),
      provider_(provider),
      analytics_(analytics),
      enabledLevels_(provider.OnLevelEnabled.Subscribe(
          [this](int levelId) { OnLevelEnabled.Raise(levelId); })) {}

void SuperChargeModel::Initialize() {
  // Comes first, since it may take in newly unlocked levels and UpdateModel then reads IsEnabled.
  provider_.Initialize();
  analytics_.UpdateModel(*this);
}

bool SuperChargeModel::IsPopupLevelChoiceAvailable() const {
  return settings_->isPopupLevelChoiceAvailable;
}

bool SuperChargeModel::IsCurrentMaxLevelFirst() const {
  const auto settings = settings_.Value();
  return !settings->statesSettings.empty() &&
         settings->statesSettings.front().levelId == CurrentMaxLevel();
}

void SuperChargeModel::IncrementActiveBuff() {
  provider_.IncrementActiveBuff();
  OnUpdated.Raise();
}

void SuperChargeModel::HandleInfiniteEnergyActivationRequest() {
  // Raises nothing if it was already off.
  if (provider_.TryResetBuffs()) OnUpdated.Raise();
}

bool SuperChargeModel::IsItemForbidden(BoardItemType source) const {
  return std::ranges::count(settings_->forbiddenItems, source) > 0;
}

int SuperChargeModel::GetEnergyBuffForCurrentSource(BoardItemType source) const {
  const int buff = IsItemForbidden(source) ? 0 : buffs_.SuperChargeEnergyBuff();
  // The buff is the whole cost, not an extra: a sum of 4 costs 4, and a sum of 0 costs 1.
  return buff == 0 ? kPlainTapCost : buff;
}

// The levels of a family have ids in a row, so the drop rises as far as its family goes.
int SuperChargeModel::GetDropBuffForCurrentSource(int dropItemId, BoardItemType source) const {
  if (IsItemForbidden(source)) return 0;
  // Tries the largest rise first: with a buff of 2 and a drop one below the top of its family, id
  // + 2 is not found and id + 1 is, so it returns 1. This relies on the id after a family's last
  // one being free.
  for (int levels = buffs_.SuperChargeDropBuff(); levels > 0; --levels) {
    if (catalog_.Find(dropItemId + levels)) return levels;
  }
  return 0;
}

void SuperChargeModel::HandleSuccessfulSourceTap(BoardItemType source) {
  if (IsCounted(source)) analytics_.HandleSuccessfulSourceTap(CurrentEnergyCost());
}

void SuperChargeModel::HandleNoEnergySourceTap(BoardItemType source) {
  if (IsCounted(source)) analytics_.HandleNoEnergySourceTap(CurrentEnergyCost());
}

bool SuperChargeModel::IsLastLevel(int levelId) const {
  const auto settings = settings_.Value();
  // Last in the order of the settings, not by the size of the id.
  return !settings->statesSettings.empty() && settings->statesSettings.back().levelId == levelId;
}
