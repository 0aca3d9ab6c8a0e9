#pragma once

#include <optional>
#include <string>
#include <vector>

#include "persistence/analytics_data.h"
#include "persistence/game_context_data.h"
#include "persistence/game_session_data.h"
#include "persistence/player_data.h"
#include "platform/services/secrets.h"
#include "toolkit/semantic_version.h"

struct UserPropertiesData;

// Which save this is and who has written it.
struct BaseSaveData {
  std::string id = {};                               // 32 hexadecimal digits
  long long createdAt = {};                          // DateTime::ToBinary, UTC
  SemanticVersion version = {};                      // of the game that wrote it last
  std::vector<SemanticVersion> versionHistory = {};  // each once, the first one first
  SemanticVersion loadedVersion = {};                // what `version` was in the text; not stored

  static BaseSaveData New(DateTime utcNow, const IEntropy& entropy = SystemEntropy());
  void UpdateVersion(const SemanticVersion& version);
  void OnDeserialized() { loadedVersion = version; }

  static constexpr auto fields =
      Fields(Field{"id", &BaseSaveData::id}, Field{"createdAt", &BaseSaveData::createdAt},
             Field{"version", &BaseSaveData::version},
             Field{"versionHistory", &BaseSaveData::versionHistory});
};

// Everything that the game keeps between two runs. The models hold references into it and change
// it in place; the next flush writes it.
struct GameSaveData : BaseSaveData {
  // Absent only until a new or a loaded save is complete.
  std::optional<PlayerData> playerData = {};
  std::optional<AnalyticsData> analyticsData = {};
  Saved<UserPropertiesData> userPropertiesData = {};
  std::optional<GameSessionData> gameSessionData = {};
  OrderedMap<MapId, GameContextData> gameContextsData = {};

  static GameSaveData New(DateTime utcNow, const IEntropy& entropy = SystemEntropy());
  void AddMissing(DateTime utcNow);
  void OnDeserialized();

  static constexpr auto fields =
      Fields(BaseSaveData::fields, Field{"playerData", &GameSaveData::playerData},
             Field{"analyticsData", &GameSaveData::analyticsData},
             Field{"userPropertiesData", &GameSaveData::userPropertiesData},
             Field{"gameSessionData", &GameSaveData::gameSessionData},
             Field{"gameContextsData", &GameSaveData::gameContextsData});
};

// Every map has its context from the first visit on.
class IGameContextDataProvider {
 public:
  virtual ~IGameContextDataProvider() = default;
  virtual GameContextData& CreateGameContextData(MapId id) = 0;  // replaces the one that was there
  virtual GameContextData* GetGameContextData(MapId id) = 0;     // null: there is none
  virtual GameContextData& GetOrCreateGameContextData(MapId id) = 0;
};

class GameContextDataProvider : public IGameContextDataProvider {
 public:
  explicit GameContextDataProvider(GameSaveData& save) : gameContexts_(save.gameContextsData) {}
  GameContextData& CreateGameContextData(MapId id) override;
  GameContextData* GetGameContextData(MapId id) override;
  GameContextData& GetOrCreateGameContextData(MapId id) override;

 private:
  OrderedMap<MapId, GameContextData>& gameContexts_;
};
