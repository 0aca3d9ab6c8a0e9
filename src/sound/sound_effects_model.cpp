/*
 * Starts the short sounds of the game, on a shared source or on one that the caller gives. A call
 * first asks CanPlay, and the one-shot sounds then go through PlayOnce, which lets a name sound
 * once in a frame. Merges and footsteps set a pitch on the mixer before that. When the player
 * switches sounds off, new ones are refused and the mixer is turned down as well.
 */
#include "sound/sound_effects_model.h"

#include <limits>

#include "base/frame_clock.h"
#include "options/game_settings_model.h"
#include "sound/audio_source_provider.h"
#include "sound/pitch_shifter.h"
#include "toolkit/random.h"

SoundEffectsModel::SoundEffectsModel(IGameSettingsModel& gameSettings, AudioSourceProvider& sources,
                                     const FrameClock& clock, IRandomProvider& random)
    : gameSettings_(gameSettings), sources_(sources), clock_(clock), random_(random) {}

void SoundEffectsModel::Initialize() {
  const SoundMixer& mixer = sources_.SoundEffects.Mixer();
  // Read before ApplyVolume overwrites it, for this is the level that switching sounds on goes
  // back to. Without such a parameter it is 0.
  initialVolume_ = mixer.Parameter(MixerParameters::kEffectsVolume).value_or(0);
  ApplyVolume(gameSettings_.IsSoundActive());
  subscriptions_ +=
      gameSettings_.OnSoundChange.Subscribe([this](bool isActive) { ApplyVolume(isActive); });
}

void SoundEffectsModel::ApplyVolume(bool isSoundActive) {
  sources_.SoundEffects.Mixer().SetParameter(
      MixerParameters::kEffectsVolume,
      isSoundActive ? initialVolume_ : std::numeric_limits<float>::lowest());
}

bool SoundEffectsModel::CanPlay() const {
  return isActive_ && database_ && gameSettings_.IsSoundActive();
}

bool SoundEffectsModel::Play(Effect effect, Source on) {
  return CanPlay() && PlayOnce(database_->*effect, on ? *on : sources_.SoundEffects);
}

bool SoundEffectsModel::PlayNamed(const std::string& sound) {
  return CanPlay() && PlayOnce(sound, sources_.SoundEffects);
}

bool SoundEffectsModel::PlayOnce(const std::string& sound, SoundSource& source) {
  // try_emplace leaves an existing entry alone. A name played in frame 10 is refused when asked
  // for again in 10; in 11 it passes and the entry moves on.
  const auto [last, isNew] = lastPlayed_.try_emplace(sound, clock_.Frame());
  if (!isNew && last->second == clock_.Frame()) return false;
  last->second = clock_.Frame();
  source.EndLoop();  // the typing of a dialog is over with the next sound
  source.PlayOneShot(sound);
  return true;
}

bool SoundEffectsModel::PlayMerge(int itemLevel, Source on) {
  constexpr int kFirstLevel = 2;  // the lowest that a merge makes
  constexpr int kLowest = -5;
  if (!CanPlay()) return false;
  SoundSource& source = on ? *on : sources_.MergeSoundEffects;
  // Level 2 gives -5 semitones, a rate of about 0.75. Level 9 is seven steps higher, which gives 7
  // semitones and about 1.5.
  source.Mixer().SetParameter(MixerParameters::kMergePitch,
                              ShiftPitch(itemLevel - kFirstLevel, 0, kLowest));
  return PlayOnce(database_->boardMerge, source);
}

bool SoundEffectsModel::PlayFootstep(Source on) {
  if (!CanPlay()) return false;
  SoundSource& source = on ? *on : sources_.FootstepSoundEffects;
  source.Mixer().SetParameter(MixerParameters::kFootstepPitch, random_.Range(0.9f, 1.1f));
  return PlayOnce(database_->footstep, source);
}

bool SoundEffectsModel::PlayDialogTyping(Source on) {
  // The loop does not go through PlayOnce, so the frame does not matter here. The next one-shot on
  // the same source ends it.
  if (!CanPlay()) return false;
  (on ? *on : sources_.SoundEffects).Play(database_->dialogTyping, true);
  return true;
}

void SoundEffectsModel::Stop() {
  if (CanPlay()) sources_.SoundEffects.Stop();
}
