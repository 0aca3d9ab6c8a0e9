/*
 * Builds new save records and completes those that were read from a text. A new save gets its id
 * and time first, then its sections; a loaded one runs through the OnDeserialized methods, and
 * AddMissing fills the gaps afterwards. The provider at the end finds or creates the context of a
 * map directly inside the save.
 */
#include "persistence/game_save_data.h"

#include <algorithm>

BaseSaveData BaseSaveData::New(DateTime utcNow, const IEntropy& entropy) {
  BaseSaveData save;
  // The 16 counts bytes: two hexadecimal digits for each make the 32 of the id.
  save.id = entropy.Digits(16);
  save.createdAt = utcNow.ToBinary();
  return save;
}

void BaseSaveData::UpdateVersion(const SemanticVersion& newVersion) {
  version = newVersion;
  // Going from 1.0.0 to 1.1.0 and back to 1.0.0 leaves the history at 1.0.0, 1.1.0, while version
  // is 1.0.0 again.
  if (std::ranges::find(versionHistory, version) == versionHistory.end()) {
    versionHistory.push_back(version);
  }
}

GameSaveData GameSaveData::New(DateTime utcNow, const IEntropy& entropy) {
  GameSaveData save = {BaseSaveData::New(utcNow, entropy)};
  // AddMissing does not cover this section, so it is made here.
  save.userPropertiesData.MakeNew();
  save.AddMissing(utcNow);
  return save;
}

void GameSaveData::AddMissing(DateTime utcNow) {
  if (!playerData) playerData = PlayerData::New();
  if (!analyticsData) analyticsData = AnalyticsData::New(utcNow);
  if (!gameSessionData) gameSessionData = GameSessionData::New();
}

void GameSaveData::OnDeserialized() {
  // Not virtual, and hidden by this method, so it must be called by name. It notes loadedVersion
  // before UpdateVersion can change version.
  BaseSaveData::OnDeserialized();
  FinishReading(*this);
}

PlayerData PlayerData::New() {
  PlayerData player;
  MakeAllNew(player);
  return player;
}
void PlayerData::OnDeserialized() { FinishReading(*this); }

GameSessionData GameSessionData::New() {
  GameSessionData session;
  MakeAllNew(session);
  return session;
}
void GameSessionData::OnDeserialized() { FinishReading(*this); }

AnalyticsData AnalyticsData::New(DateTime utcNow) {
  AnalyticsData analytics;
  MakeAllNew(analytics);
  analytics.firstPlayTimeUtcBinary = utcNow.ToBinary();
  return analytics;
}
void AnalyticsData::OnDeserialized() { FinishReading(*this); }

BoardContextData BoardContextData::New() {
  BoardContextData board;
  MakeAllNew(board);
  return board;
}
void BoardContextData::OnDeserialized() { FinishReading(*this); }

GameContextData GameContextData::New(MapId id) {
  GameContextData context;
  context.id = id;
  MakeAllNew(context);
  context.MoveMainBoard();
  return context;
}

void GameContextData::OnDeserialized() {
  FinishReading(*this);
  if (indexedBoardContextDatas.empty()) MoveMainBoard();
}

void GameContextData::MoveMainBoard() {
  // std::exchange empties each old member as it hands over its value, so the board is not kept
  // twice.
  indexedBoardContextDatas[0] = {
      std::exchange(boardData, {}), std::exchange(rewardInventoryData, {}),
      std::exchange(itemDiscoveryData, {}), std::exchange(encyclopediaData, {})};
}

GameContextData& GameContextDataProvider::CreateGameContextData(MapId id) {
  // A context that was already there is overwritten, and references into its old content must not
  // be used any more.
  return gameContexts_[id] = GameContextData::New(id);
}

GameContextData* GameContextDataProvider::GetGameContextData(MapId id) {
  return gameContexts_.Find(id);
}

GameContextData& GameContextDataProvider::GetOrCreateGameContextData(MapId id) {
  GameContextData* context = GetGameContextData(id);
  return context ? *context : CreateGameContextData(id);
}
