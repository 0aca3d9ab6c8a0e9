/*
 * Picks from a save the few values that tell snapshots apart and formats them as two lines of
 * text. The save must have player and session data, as both are dereferenced unchecked.
 */
#include "devtools/save_states/save_facts.h"

#include <fmt/format.h>

#include "economy/level/level_data.h"
#include "economy/wallets/wallets_provider_model.h"
#include "persistence/game_session_data.h"
#include "persistence/player_data.h"

SaveFacts FactsOf(const GameSaveFile& save) {
  const PlayerData& player = *save.model.playerData;
  // May be null, in which case the level is given as 0.
  const LevelData* level = player.level.Get();
  return {std::string(NameOf(save.model.gameSessionData->activeMapId)),
          SavedAmount(player, MapId::Map0, CurrencyType::Soft),
          SavedAmount(player, MapId::Invalid, CurrencyType::Hard), level ? level->level : 0,
          save.model.loadedVersion.ToString()};
}

std::string SaveFacts::ToText() const {
  return fmt::format("{}, {} coins, {} gems\nLevel {}, version {}", mapId, softCurrency,
                     hardCurrency, level, version);
}
