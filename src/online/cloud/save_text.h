#pragma once

#include <string>

#include "persistence/persistence.h"
#include "platform/services/storage_service.h"

// Files in the cloud hold only the save itself, the `model`, as JSON. What the storage says of them
// becomes the save's metadata.

inline GameSaveMetadata MetadataOf(const StorageMetadata& file) {
  GameSaveMetadata metadata;
  metadata.Update(file.name, file.creationTime, file.updateTime);
  return metadata;
}

// Reads such a text and brings it up to date.
inline Task<GameSaveLoadResult> ReadSaveAsync(IPersistence& persistence, const std::string& model,
                                              bool skipMigration = false) {
  return persistence.DeserializeSaveFile("{\"model\":" + model + "}", skipMigration,
                                         persistence.Version());
}
