#pragma once

#include <memory>
#include <string>
#include <vector>

class ITaskRunner;

// A sound of the assets. Short ones are kept in memory, long ones are read while they play.
struct SoundClip {
  std::string path;  // empty: there is none, it lasts no time
  double length = 0;
  bool isLong = false;
};

// One sound that is being heard; silent when this object dies.
class SoundVoice {
 public:
  virtual ~SoundVoice() = default;
  virtual void SetGain(float gain) = 0;
  virtual void SetLooping(bool loops) = 0;
  virtual void ReadOn() = 0;  // once a frame
};

// What the player hears. Voices die before it.
class SoundOutput {
 public:
  virtual ~SoundOutput() = default;
  // Null when it cannot be played.
  virtual std::unique_ptr<SoundVoice> Play(const SoundClip& clip, float gain, float pitch,
                                           bool loops) = 0;
  virtual void SetPaused(bool isPaused) = 0;

  // What would be heard next, one value for each of 44100 moments a second. Only for the output
  // that nobody hears.
  virtual std::vector<float> Render(double seconds) = 0;
};

// Null when the machine has no sound.
std::unique_ptr<SoundOutput> OpenSoundOutput(ITaskRunner& workers);
std::unique_ptr<SoundOutput> OpenUnheardSoundOutput(ITaskRunner& workers);
