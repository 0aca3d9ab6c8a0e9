/*
 * Backs the coin ration with the map's saved record, created when absent, and lets a coin drop
 * only while its feature is unlocked and the limit is not reached.
 */
#include "board/moves/soft_currency_drop_state_manager.h"

#include "economy/unlocks/feature_unlocks.h"
#include "persistence/game_context_data.h"

SoftCurrencyDropStateManager::SoftCurrencyDropStateManager(
    GameContextData& map, const ISettings<SoftCurrencyDropSettings>& settings,
    const IFeatureUnlockModel& unlocks, const IDateTimeProvider& clock, ICoroutineRunner& runner)
    : BaseItemStateManager(map.softCurrencyDropData.OrNew(), settings.OnUpdate, clock, runner),
      settings_(settings),
      unlocks_(unlocks) {}

bool SoftCurrencyDropStateManager::CanSpawnItem() const {
  return unlocks_.IsSoftCurrencyDropEnabled() && !ReachedMaxStacks();
}
