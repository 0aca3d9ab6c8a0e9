#pragma once

#include "persistence/game_save_data.h"

// Describes the copy of a save in the cloud.
struct GameSaveMetadata {
  std::string name = {};
  long long creationTimeMillis = {};  // both are DateTime::ToBinary, whatever their names say
  long long updatedtimeMillis = {};

  DateTime CreationTimeUtc() const { return DateTime::FromBinary(creationTimeMillis); }
  DateTime UpdatedTimeUtc() const { return DateTime::FromBinary(updatedtimeMillis); }
  void Update(const std::string& name, DateTime creationTime, DateTime updatedTime);

  bool operator==(const GameSaveMetadata&) const = default;
  static constexpr auto fields =
      Fields(Field{"name", &GameSaveMetadata::name},
             Field{"creationTimeMillis", &GameSaveMetadata::creationTimeMillis},
             Field{"updatedtimeMillis", &GameSaveMetadata::updatedtimeMillis});
};

// What a save file holds: the save and, once it came from the cloud or went there, where it lies.
struct GameSaveFile {
  GameSaveData model = {};
  std::optional<GameSaveMetadata> metadata = {};

  static GameSaveFile New(DateTime utcNow, const IEntropy& entropy = SystemEntropy());
  // Throws a JsonError, or an InvalidOperationError for a text without "model".
  static GameSaveFile FromText(std::string_view json, DateTime utcNow);
  std::string ToText(JsonForm form = JsonForm::Compact) const;

  void UpdateMetadata(const std::string& name, DateTime creationTime, DateTime updatedTime);
  // A save that never was in the cloud conflicts with everything, even with no copy; any other one
  // with every copy whose place is known. Times play no part.
  bool ConflictsWithCloud(const GameSaveFile* cloud) const;

  static constexpr auto fields =
      Fields(Field{"model", &GameSaveFile::model}, Field{"metadata", &GameSaveFile::metadata});
};
