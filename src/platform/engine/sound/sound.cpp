/*
 * Keeps a list of what the sources play, with an end time worked out from the length of the file,
 * and passes it to an output when there is one. The time is the mixer's own: Update moves it on
 * unless the game is paused, then drops what is over and adjusts the gain of the voices. Sources
 * do their work through the mixer, which must outlive them.
 */
#include "platform/engine/sound/sound.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "base/frame_clock.h"
#include "base/log.h"
#include "platform/engine/sound/sound_file.h"
#include "platform/storage/resources.h"

namespace {

constexpr double kNever = std::numeric_limits<double>::infinity();

// The speakers are a little behind the clock: what is over there sounds out here.
// What is stopped dies away in the same time, without a source.
constexpr double kSpeakerDelay = 0.3;

}  // namespace

SoundMixer::SoundMixer(const Resources& resources, const FrameClock& clock)
    : resources_(resources), clock_(clock) {}

SoundMixer::~SoundMixer() = default;

void SoundMixer::SetOutput(std::unique_ptr<SoundOutput> output) {
  // The voices come from the old output and go before it does. Their sounds stay in the list and
  // run silently to their end.
  for (Playing& playing : playing_) playing.voice.reset();
  output_ = std::move(output);
}

const SoundClip& SoundMixer::Clip(std::string_view sound) const {
  static const SoundClip kNone;
  if (const auto known = clips_.find(sound); known != clips_.end()) return known->second;
  const std::string name = "Sounds/" + std::string(sound);
  const auto shortPath = resources_.Path(name + ".wav");
  const auto path = shortPath ? shortPath : resources_.Path(name + ".ogg");
  const auto file = path ? SoundFile::Open(*path) : nullptr;
  if (!file) {
    // A missing sound is looked up again at the next call, but warned of once.
    if (missing_.emplace(sound).second) LogWarning("There is no sound {}", sound);
    return kNone;
  }
  return clips_[std::string(sound)] = {*path, file->Length(), !shortPath};
}

double SoundMixer::Length(std::string_view sound) const { return Clip(sound).length; }

void SoundMixer::AddParameter(const std::string& name, float value) {
  // A known name keeps its value, so a second source that shares the parameter does not reset it.
  if (!name.empty()) parameters_.emplace(name, value);
}

bool SoundMixer::SetParameter(std::string_view name, float value) {
  const auto found = parameters_.find(name);
  if (found == parameters_.end()) return false;
  found->second = value;
  return true;
}

std::optional<float> SoundMixer::Parameter(std::string_view name) const {
  const auto found = parameters_.find(name);
  return found == parameters_.end() ? std::nullopt : std::optional(found->second);
}

float SoundMixer::GainOf(const Playing& playing) const {
  if (!playing.source) {
    // A stopped sound fades in a straight line from the gain it had: half of it is left after 0.15
    // seconds. Update removes it before this goes below 0.
    return playing.volume * static_cast<float>(1 - (time_ - playing.end) / kSpeakerDelay);
  }
  const float decibels = Parameter(playing.source->volumeParameter_).value_or(0);
  // -20 decibels make a factor of 0.1.
  return playing.source->volume * playing.volume * std::pow(10.f, decibels / 20);
}

void SoundMixer::Play(const SoundSource& source, std::string_view sound, float volume, bool loops,
                      bool isOneShot) {
  const SoundClip& clip = Clip(sound);
  if (clip.path.empty()) return;
  // Read once, at the start: a pitch of 2 makes 3 seconds last 1.5. The floor keeps the division
  // from 0.
  const float pitch = std::max(0.01f, Parameter(source.pitchParameter_).value_or(1));
  const double length = clip.length / pitch;
  Playing playing{&source, isOneShot, loops, volume, time_, length, loops ? kNever : time_ + length,
                  0,       nullptr};
  playing.gain = GainOf(playing);
  if (output_) playing.voice = output_->Play(clip, playing.gain, pitch, loops);
  playing_.push_back(std::move(playing));
}

void SoundMixer::Stop(const SoundSource& source, bool withOneShots) {
  const auto isMeant = [&](const Playing& playing) {
    return playing.source == &source && (withOneShots || !playing.isOneShot);
  };
  for (Playing& playing : playing_) {
    if (!isMeant(playing) || !playing.voice) continue;
    // Cut loose from its source, which may be destroyed meanwhile, and left to fade from its
    // present gain. Without a source it no longer matches below, where what has no voice is
    // erased.
    playing.source = nullptr;
    playing.volume = playing.gain;
    playing.end = time_;
  }
  std::erase_if(playing_, isMeant);
}

void SoundMixer::EndLoop(const SoundSource& source) {
  for (Playing& playing : playing_) {
    if (playing.source != &source || !playing.loops) continue;
    playing.loops = false;
    // A loop of 1 second that is ended after 2.5 plays until 3. At least one round counts, or a
    // loop ended in the frame it began would be over at once.
    const double rounds = std::max(1.0, std::ceil((time_ - playing.start) / playing.length));
    playing.end = playing.start + rounds * playing.length;
    if (playing.voice) playing.voice->SetLooping(false);
  }
}

bool SoundMixer::IsPlaying(const SoundSource& source) const {
  return std::ranges::any_of(playing_, [&](const Playing& playing) {
    return playing.source == &source && playing.end > time_;
  });
}

void SoundMixer::Update() {
  if (isPaused_ != clock_.isPaused) {
    isPaused_ = clock_.isPaused;
    if (output_) output_->SetPaused(isPaused_);
  }
  if (isPaused_) return;
  time_ += clock_.RealDeltaTime();
  std::erase_if(playing_, [this](const Playing& playing) {
    return playing.end + (playing.voice ? kSpeakerDelay : 0) <= time_;
  });
  for (Playing& playing : playing_) {
    if (!playing.voice) continue;
    const float gain = GainOf(playing);
    if (gain != playing.gain) playing.voice->SetGain(playing.gain = gain);
    playing.voice->ReadOn();
  }
}

SoundSource::SoundSource(SoundMixer& mixer, std::string volumeParameter, std::string pitchParameter)
    : mixer_(mixer),
      volumeParameter_(std::move(volumeParameter)),
      pitchParameter_(std::move(pitchParameter)) {
  mixer_.AddParameter(volumeParameter_, 0);
  mixer_.AddParameter(pitchParameter_, 1);
}

// The mixer keeps a pointer to the source and reads its volume in Update, so nothing of it may
// stay in the list.
SoundSource::~SoundSource() { Stop(); }

void SoundSource::Play(std::string_view sound, bool loops) {
  // One-shots of the source play on.
  mixer_.Stop(*this, false);
  mixer_.Play(*this, sound, 1, loops, false);
}

void SoundSource::PlayOneShot(std::string_view sound, float shotVolume) {
  mixer_.Play(*this, sound, shotVolume, false, true);
}

void SoundSource::EndLoop() { mixer_.EndLoop(*this); }

void SoundSource::Stop() { mixer_.Stop(*this, true); }
