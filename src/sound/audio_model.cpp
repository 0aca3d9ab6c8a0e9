/*
 * Joins music, effects and ambient sounds, and hands them the table of the active map. The
 * constructor keeps the tables by map id and passes the sounds that the input reports to the
 * effects. Initialize readies the effects and ambient sounds, and HandleGameContextChange switches
 * all three to another table.
 */
#include "sound/audio_model.h"

#include <fmt/core.h>

#include "base/error.h"
#include "platform/engine/input/input.h"

// In templates. What it sounds like is said by the table of the map.
static constexpr std::string_view kButtonClick = "button";

AudioModel::AudioModel(IGameSettingsModel& gameSettings,
                       const std::vector<MapAudioDatabase>& databases, AudioSourceProvider& sources,
                       ICoroutineRunner& runner, const FrameClock& clock, IRandomProvider& random,
                       Input& input)
    : music_(gameSettings, sources, runner),
      soundEffects_(gameSettings, sources, clock, random),
      ambientSounds_(gameSettings, sources) {
  for (const MapAudioDatabase& database : databases) {
    // emplace keeps the first table and tells of a second one for the same map, which is an error.
    if (databases_.emplace(database.mapId, database).second) continue;
    throw InvalidOperationError(
        fmt::format("MapID {} already registered in dictionary", static_cast<int>(database.mapId)));
  }
  subscriptions_ += input.OnSound.Subscribe([this](const std::string& sound) {
    if (sound == kButtonClick) {
      soundEffects_.PlayButtonClick();
    } else {
      soundEffects_.PlayNamed(sound);
    }
  });
}

void AudioModel::Initialize() {
  soundEffects_.Initialize();
  ambientSounds_.Initialize();
}

void AudioModel::HandleGameContextChange(MapId mapId) {
  auto found = databases_.find(mapId);
  if (found == databases_.end()) found = databases_.find(MapId::Map0);
  if (found == databases_.end()) throw InvalidOperationError("there are no sounds for Map0");
  // The ambient sounds keep the address of this table, so its entry in databases_ must stay in
  // place afterwards.
  music_.ChangeAudioDatabase(found->second);
  soundEffects_.ChangeAudioDatabase(found->second);
  ambientSounds_.ChangeAudioDatabase(found->second);
}
