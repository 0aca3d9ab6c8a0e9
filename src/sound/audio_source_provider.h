#pragma once

#include "platform/engine/sound/sound.h"

// The names by which the mixer knows what the rules turn up, down, higher and lower.
struct MixerParameters {
  static constexpr const char* kEffectsVolume = "AudioEffectsVolume";
  static constexpr const char* kAmbientVolume = "AmbientVolume";
  static constexpr const char* kMergePitch = "MergePitch";
  static constexpr const char* kFootstepPitch = "FootstepPitch";
};

// Where the sounds of the game come from. They play on while maps and scenes change.
class AudioSourceProvider {
 public:
  explicit AudioSourceProvider(SoundMixer& mixer)
      : Music(mixer),
        SoundEffects(mixer, MixerParameters::kEffectsVolume),
        MergeSoundEffects(mixer, MixerParameters::kEffectsVolume, MixerParameters::kMergePitch),
        FootstepSoundEffects(mixer, MixerParameters::kEffectsVolume,
                             MixerParameters::kFootstepPitch),
        AmbientSoundEffects(mixer, MixerParameters::kAmbientVolume),
        PositionalSoundEffects(mixer, MixerParameters::kEffectsVolume) {
    // The mixer outlives it, and is still mute when a start with the sound off has failed.
    mixer.SetParameter(MixerParameters::kEffectsVolume, 0);
    mixer.SetParameter(MixerParameters::kAmbientVolume, 0);
  }

  SoundSource Music;
  SoundSource SoundEffects;
  SoundSource MergeSoundEffects;
  SoundSource FootstepSoundEffects;  // of its own: its pitch must not change the other effects
  SoundSource AmbientSoundEffects;
  SoundSource PositionalSoundEffects;
};
