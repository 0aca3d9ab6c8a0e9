/*
 * Plays one ambient loop from the map's table and follows the sound setting. Choose remembers the
 * name even while sound is off, and SetActive starts it when sound returns. A database must be set
 * before a sound is chosen, as its pointer begins as null.
 */
#include "sound/ambient_sounds_model.h"

#include <limits>

#include "options/game_settings_model.h"
#include "sound/audio_source_provider.h"
#include "sound/map_audio_database.h"

AmbientSoundsModel::AmbientSoundsModel(IGameSettingsModel& gameSettings,
                                       AudioSourceProvider& sources)
    : gameSettings_(gameSettings), sources_(sources) {}

void AmbientSoundsModel::Initialize() {
  const SoundMixer& mixer = sources_.AmbientSoundEffects.Mixer();
  // Read before the SetActive below, which may lower this same parameter to the mute value.
  initialVolume_ = mixer.Parameter(MixerParameters::kAmbientVolume).value_or(0);
  subscriptions_ +=
      gameSettings_.OnSoundChange.Subscribe([this](bool isActive) { SetActive(isActive); });
  SetActive(gameSettings_.IsSoundActive());
}

void AmbientSoundsModel::PlayDefaultAmbientSounds() { Choose(database_->defaultAmbient); }

void AmbientSoundsModel::PlayTutorialAmbientSounds() { Choose(database_->tutorialAmbient); }

void AmbientSoundsModel::Choose(const std::string& sound) {
  if (lastPlayed_ == sound) return;
  lastPlayed_ = sound;
  Play();
}

void AmbientSoundsModel::Play() {
  // An empty name starts nothing, but does not stop the loop that plays.
  if (lastPlayed_.empty() || !gameSettings_.IsSoundActive()) return;
  sources_.AmbientSoundEffects.Play(lastPlayed_, true);
}

void AmbientSoundsModel::SetActive(bool isActive) {
  SoundSource& source = sources_.AmbientSoundEffects;
  source.Mixer().SetParameter(MixerParameters::kAmbientVolume,
                              isActive ? initialVolume_ : std::numeric_limits<float>::lowest());
  isActive ? Play() : source.Stop();
}
