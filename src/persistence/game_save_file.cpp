/*
 * Turns save files into JSON text and back, and keeps the note about their cloud copy. Reading
 * goes through a record with an optional model, which is checked and completed before it becomes a
 * GameSaveFile.
 */
#include "persistence/game_save_file.h"

#include "base/error.h"

namespace {
// GameSaveFile holds its model by value, so a missing "model" would look like a default save
// there. The optional keeps the two apart.
struct SaveFileInText {
  std::optional<GameSaveData> model = {};
  std::optional<GameSaveMetadata> metadata = {};

  static constexpr auto fields =
      Fields(Field{"model", &SaveFileInText::model}, Field{"metadata", &SaveFileInText::metadata});
};
}  // namespace

void GameSaveMetadata::Update(const std::string& newName, DateTime creationTime,
                              DateTime updatedTime) {
  name = newName;
  creationTimeMillis = creationTime.ToBinary();
  updatedtimeMillis = updatedTime.ToBinary();
}

GameSaveFile GameSaveFile::New(DateTime utcNow, const IEntropy& entropy) {
  return {GameSaveData::New(utcNow, entropy), {}};
}

GameSaveFile GameSaveFile::FromText(std::string_view json, DateTime utcNow) {
  auto read = FromJson<SaveFileInText>(json);
  if (!read.model) throw InvalidOperationError("the text is no save file: it has no \"model\"");
  read.model->AddMissing(utcNow);
  return {std::move(*read.model), std::move(read.metadata)};
}

std::string GameSaveFile::ToText(JsonForm form) const {
  return form == JsonForm::Indented ? ToIndentedJson(*this) : ToJson(*this, form);
}

void GameSaveFile::UpdateMetadata(const std::string& name, DateTime creationTime,
                                  DateTime updatedTime) {
  if (!metadata) metadata.emplace();
  metadata->Update(name, creationTime, updatedTime);
}

bool GameSaveFile::ConflictsWithCloud(const GameSaveFile* cloud) const {
  // With metadata on this side, a cloud copy without metadata gives false, as does a null pointer.
  return !metadata || (cloud && cloud->metadata);
}
