#pragma once

#include <map>
#include <vector>

#include "sound/ambient_sounds_model.h"
#include "sound/map_audio_database.h"
#include "sound/music_model.h"
#include "sound/sound_effects_model.h"

class Input;

// Everything that is heard. It lives as long as the program and follows the active map.
class IAudioModel {
 public:
  virtual ~IAudioModel() = default;
  virtual IMusicModel& Music() = 0;
  virtual ISoundEffectsModel& SFX() = 0;
  virtual IAmbientSoundsModel& AmbientSounds() = 0;
  // Nothing plays before the first call. A map without sounds of its own has those of Map0.
  virtual void HandleGameContextChange(MapId mapId) = 0;
};

class AudioModel : public IAudioModel {
 public:
  AudioModel(IGameSettingsModel& gameSettings, const std::vector<MapAudioDatabase>& databases,
             AudioSourceProvider& sources, ICoroutineRunner& runner, const FrameClock& clock,
             IRandomProvider& random, Input& input);

  void Initialize();

  IMusicModel& Music() override { return music_; }
  SoundEffectsModel& SFX() override { return soundEffects_; }
  IAmbientSoundsModel& AmbientSounds() override { return ambientSounds_; }
  void HandleGameContextChange(MapId mapId) override;

 private:
  std::map<MapId, MapAudioDatabase> databases_;
  MusicModel music_;
  SoundEffectsModel soundEffects_;
  AmbientSoundsModel ambientSounds_;
  Subscriptions subscriptions_;
};
