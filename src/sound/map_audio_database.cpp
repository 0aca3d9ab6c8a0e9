/*
 * Reads the JSON files of one folder into a list of records; a file that yields no record is left
 * out.
 */
#include "sound/map_audio_database.h"

#include "toolkit/resources_database.h"

std::vector<MapAudioDatabase> LoadMapAudioDatabases(const Resources& resources) {
  const std::string folder = "Databases/MapAudioDatabases";
  std::vector<MapAudioDatabase> all;
  for (const std::string& name : resources.List(folder, ".json")) {
    if (auto database = LoadRecord<MapAudioDatabase>(resources, folder + "/" + name)) {
      all.push_back(std::move(*database));
    }
  }
  return all;
}
