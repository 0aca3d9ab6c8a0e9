#pragma once

#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "platform/engine/sound/sound_output.h"

class FrameClock;
class Resources;
class SoundSource;

// Mixes what all sources of a game play. Sounds have the names of their files in assets/Sounds,
// without ending: short ones are WAV, long ones OGG. How long something plays is counted here, so
// rules that wait for its end go on alike on a machine without sound.
class SoundMixer {
 public:
  SoundMixer(const Resources& resources, const FrameClock& clock);
  ~SoundMixer();

  void SetOutput(std::unique_ptr<SoundOutput> output);  // null: silence
  SoundOutput* Output() const { return output_.get(); }

  double Length(std::string_view sound) const;  // in seconds; 0 when there is none

  // Volumes are decibels, 0 as recorded, the lowest float silence; a pitch of 2 is an octave up.
  // Parameters exist with the sources that name them.
  bool SetParameter(std::string_view name, float value);
  std::optional<float> Parameter(std::string_view name) const;

  void Update();  // once a frame, paused or not

 private:
  friend class SoundSource;

  struct Playing {
    const SoundSource* source;
    bool isOneShot;
    bool loops;
    float volume;
    double start;
    double length;  // at its pitch
    double end;
    float gain;
    std::unique_ptr<SoundVoice> voice;  // none: silence
  };

  void AddParameter(const std::string& name, float value);
  void Play(const SoundSource& source, std::string_view sound, float volume, bool loops,
            bool isOneShot);
  void Stop(const SoundSource& source, bool withOneShots);
  void EndLoop(const SoundSource& source);
  bool IsPlaying(const SoundSource& source) const;
  float GainOf(const Playing& playing) const;
  const SoundClip& Clip(std::string_view sound) const;

  const Resources& resources_;
  const FrameClock& clock_;
  std::unique_ptr<SoundOutput> output_;
  std::vector<Playing> playing_;
  std::map<std::string, float, std::less<>> parameters_;
  mutable std::map<std::string, SoundClip, std::less<>> clips_;
  mutable std::set<std::string, std::less<>> missing_;  // told once
  double time_ = 0;                                     // stands while the game is paused
  bool isPaused_ = false;
};

// Plays one sound, and others once over it. Its parameters of the mixer are its own or shared.
class SoundSource {
 public:
  explicit SoundSource(SoundMixer& mixer, std::string volumeParameter = "",
                       std::string pitchParameter = "");
  ~SoundSource();
  SoundSource(const SoundSource&) = delete;

  float volume = 1;  // of everything it plays, also of what has begun

  void Play(std::string_view sound, bool loops = false);  // from its start, replaces the last one
  void PlayOneShot(std::string_view sound, float shotVolume = 1);  // over all that plays
  void EndLoop();                                                  // plays this round to its end
  void Stop();                                                     // one-shots too
  bool IsPlaying() const { return mixer_.IsPlaying(*this); }

  SoundMixer& Mixer() const { return mixer_; }

 private:
  friend class SoundMixer;
  SoundMixer& mixer_;
  const std::string volumeParameter_;
  const std::string pitchParameter_;
};
