#include "devtools/save_states/save_facts.h"

#include <fmt/format.h>

#include "economy/level/level_data.h"
#include "economy/wallets/currency_data.h"
#include "persistence/game_session_data.h"
#include "persistence/player_data.h"
#include "values/currency_type.h"

static int AmountOf(const PlayerData& player, MapId map, CurrencyType type) {
  const WalletsData* wallets = player.wallets.Get();
  const auto* ofMap = wallets ? wallets->Find(map) : nullptr;
  const auto* wallet = ofMap ? ofMap->Find(type) : nullptr;
  return wallet ? wallet->current : 0;
}

SaveFacts FactsOf(const GameSaveFile& save) {
  const PlayerData& player = *save.model.playerData;
  const LevelData* level = player.level.Get();
  return {std::string(NameOf(save.model.gameSessionData->activeMapId)),
          AmountOf(player, MapId::Map0, CurrencyType::Soft),
          AmountOf(player, MapId::Invalid, CurrencyType::Hard), level ? level->level : 0,
          save.model.loadedVersion.ToString()};
}

std::string SaveFacts::ToText() const {
  return fmt::format("{}, {} coins, {} gems\nLevel {}, version {}", mapId, softCurrency,
                     hardCurrency, level, version);
}
