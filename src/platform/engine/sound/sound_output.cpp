/*
 * Plays clips through OpenAL, either on the machine's default device or on a loopback device whose
 * sound is fetched by the caller. Play gives a short clip a source over a buffer that is kept for
 * its path, and a long clip a source with a queue that is refilled piece by piece. The refilling
 * goes through ReadOn: it takes back the buffers that were heard, queues the piece a worker has
 * read and asks for the next one. Voices use the context of their output, so they must be
 * destroyed before it.
 */
#include "platform/engine/sound/sound_output.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <array>
#include <map>

#include "base/log.h"
#include "base/task_runner.h"
#include "platform/engine/sound/sound_file.h"
#include "platform/engine/sound/standard_error.h"

namespace {

// The rate that the loopback device is opened with, and so the number of values that Render gives
// for a second.
constexpr int kRenderedRate = 44100;

ALenum FormatOf(const SoundFile& file) {
  return file.Channels() == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16;
}

// OpenAL copies the samples, so the vector may go afterwards. The size is in bytes: 11025 mono
// samples are 22050.
void Fill(ALuint buffer, const SoundFile& file, const std::vector<short>& samples) {
  alBufferData(buffer, FormatOf(file), samples.data(),
               static_cast<ALsizei>(samples.size() * sizeof(short)), file.Rate());
}

// Two games may sound in one process, so each call says whose device it means.
class VoiceBase : public SoundVoice {
 public:
  // An old error is cleared first, so that the check tells of this source alone. Without a source
  // the voice stays unusable, and Play throws it away.
  VoiceBase(ALCcontext* context, float gain, float pitch) : context_(context) {
    Enter();
    alGetError();
    alGenSources(1, &source_);
    if (alGetError() != AL_NO_ERROR) source_ = 0;
    alSourcef(source_, AL_GAIN, gain);
    alSourcef(source_, AL_PITCH, pitch);
  }
  ~VoiceBase() override {
    Enter();
    if (source_) alDeleteSources(1, &source_);
  }
  bool IsUsable() const { return source_ != 0; }

  void SetGain(float gain) override {
    Enter();
    alSourcef(source_, AL_GAIN, gain);
  }

 protected:
  // Must come before the OpenAL calls of a method: the context is set per thread, and another
  // output may have set its own since.
  void Enter() const { alcSetThreadContext(context_); }
  ALuint source_ = 0;

 private:
  ALCcontext* context_;
};

// Plays one buffer that belongs to the output and may be shared by several voices. OpenAL repeats
// it by itself, so nothing has to be read on.
class ShortVoice : public VoiceBase {
 public:
  ShortVoice(ALCcontext* context, ALuint buffer, float gain, float pitch, bool loops)
      : VoiceBase(context, gain, pitch) {
    alSourcei(source_, AL_BUFFER, static_cast<ALint>(buffer));
    alSourcei(source_, AL_LOOPING, loops);
    alSourcePlay(source_);
  }
  void SetLooping(bool loops) override {
    Enter();
    alSourcei(source_, AL_LOOPING, loops);
  }
  void ReadOn() override {}
};

// Two seconds lie ready, so that it goes on while the main thread is busy.
class LongVoice : public VoiceBase {
 public:
  LongVoice(ALCcontext* context, std::shared_ptr<SoundFile> file, ITaskRunner& workers, float gain,
            float pitch, bool loops)
      : VoiceBase(context, gain, pitch), file_(std::move(file)), workers_(workers), loops_(loops) {
    alGenBuffers(kBuffers, buffers_.data());
    free_.assign(buffers_.begin(), buffers_.end());
    // This read happens on the calling thread, before a worker gets the file.
    Queue(file_->Read(kPiece, loops_));  // the first at once, or it would begin late
    ReadOn();
  }
  // OpenAL refuses to delete buffers that a source still holds, so the source is stopped and
  // emptied first. The base class deletes the source after this.
  ~LongVoice() override {
    Enter();
    alSourceStop(source_);
    alSourcei(source_, AL_BUFFER, 0);
    alDeleteBuffers(kBuffers, buffers_.data());
  }

  // Counts from the next piece that is asked for; what is already queued or being read stays as it
  // is. The source itself is not set to loop, as it would then repeat its queue and give no buffer
  // back.
  void SetLooping(bool loops) override { loops_ = loops; }

  void ReadOn() override {
    Enter();
    ALint heard = 0;
    alGetSourcei(source_, AL_BUFFERS_PROCESSED, &heard);
    // Heard buffers must leave the queue before Queue may start the source again: a stopped source
    // starts at the front of its queue and would repeat them.
    for (; heard > 0; --heard) {
      ALuint buffer = 0;
      alSourceUnqueueBuffers(source_, 1, &buffer);
      free_.push_back(buffer);
    }
    if (reading_.IsDone()) {
      Queue(reading_.Get());
      reading_ = {};
    }
    // One read at a time, so that the pieces stay in order and two workers do not share the file.
    // It also needs a free buffer, which is then still there when the piece arrives, since nothing
    // else takes one meanwhile.
    if (reading_.IsSet() || free_.empty() || isAtEnd_) return;
    // The task holds the file and a copy of the flag but not the voice, which may die before the
    // read is over.
    reading_ = workers_.Run([file = file_, loops = loops_] { return file->Read(kPiece, loops); });
  }

 private:
  // Eight pieces of a quarter of a second make the two seconds.
  static constexpr int kBuffers = 8;
  static constexpr double kPiece = 0.25;

  // An empty piece marks the end, after which ReadOn asks for no more and the source runs out.
  // Needs a free buffer for a piece that is not empty.
  void Queue(const std::vector<short>& samples) {
    isAtEnd_ = samples.empty();
    if (isAtEnd_) return;
    const ALuint buffer = free_.back();
    free_.pop_back();
    Fill(buffer, *file_, samples);
    alSourceQueueBuffers(source_, 1, &buffer);
    ALint state = 0;
    alGetSourcei(source_, AL_SOURCE_STATE, &state);
    // True for the first piece, and again when the queue ran dry because a read came too late.
    if (state != AL_PLAYING) alSourcePlay(source_);
  }

  std::shared_ptr<SoundFile> file_;  // a worker may still be reading it
  ITaskRunner& workers_;
  bool loops_;
  bool isAtEnd_ = false;
  std::array<ALuint, kBuffers> buffers_ = {};
  std::vector<ALuint> free_;
  Task<std::vector<short>> reading_;
};

class OpenAlOutput : public SoundOutput {
 public:
  OpenAlOutput(ALCdevice* device, ALCcontext* context, ITaskRunner& workers)
      : device_(device), context_(context), workers_(workers) {}
  // The order matters: the buffers need the context, the context must not be current when it is
  // destroyed, and the device can be closed once its context is gone.
  ~OpenAlOutput() override {
    alcSetThreadContext(context_);
    for (const auto& [path, buffer] : buffers_) alDeleteBuffers(1, &buffer);
    alcSetThreadContext(nullptr);
    alcDestroyContext(context_);
    alcCloseDevice(device_);
  }

  std::unique_ptr<SoundVoice> Play(const SoundClip& clip, float gain, float pitch,
                                   bool loops) override {
    std::unique_ptr<VoiceBase> voice;
    if (clip.isLong) {
      if (auto file = SoundFile::Open(clip.path)) {
        voice = std::make_unique<LongVoice>(context_, file, workers_, gain, pitch, loops);
      }
    } else if (const ALuint buffer = BufferOf(clip)) {
      voice = std::make_unique<ShortVoice>(context_, buffer, gain, pitch, loops);
    }
    if (voice && !voice->IsUsable()) voice.reset();
    return voice;
  }

  // Stops the mixing of the whole device, so the voices keep their places and need not be told.
  void SetPaused(bool isPaused) override {
    if (isPaused) {
      alcDevicePauseSOFT(device_);
    } else {
      alcDeviceResumeSOFT(device_);
    }
  }

  std::vector<float> Render(double seconds) override {
    std::vector<float> samples(static_cast<size_t>(seconds * kRenderedRate));
    // The count is in frames, which equals the number of floats because the loopback context is
    // mono: 0.1 seconds are 4410 of both.
    alcRenderSamplesSOFT(device_, samples.data(), static_cast<ALCsizei>(samples.size()));
    return samples;
  }

 private:
  // Reads the whole clip at its first use and keeps it until the output ends. Gives 0 for an
  // unreadable file and does not remember it, so the next call tries again.
  ALuint BufferOf(const SoundClip& clip) {
    if (const auto known = buffers_.find(clip.path); known != buffers_.end()) return known->second;
    const auto file = SoundFile::Open(clip.path);
    if (!file) return 0;
    alcSetThreadContext(context_);
    ALuint buffer = 0;
    alGenBuffers(1, &buffer);
    Fill(buffer, *file, file->Read(file->Length(), false));
    return buffers_[clip.path] = buffer;
  }

  ALCdevice* device_;
  ALCcontext* context_;
  ITaskRunner& workers_;
  std::map<std::string, ALuint> buffers_;
};

// Takes over the device: it goes to the output, or is closed here when it gets no context. A null
// device ends in the same message.
std::unique_ptr<SoundOutput> OpenWith(ALCdevice* device, const ALCint* attributes,
                                      ITaskRunner& workers) {
  ALCcontext* context = device ? alcCreateContext(device, attributes) : nullptr;
  if (context) return std::make_unique<OpenAlOutput>(device, context, workers);
  if (device) alcCloseDevice(device);
  LogInfo("This machine has no sound, the game plays on in silence");
  return nullptr;
}

}  // namespace

std::unique_ptr<SoundOutput> OpenSoundOutput(ITaskRunner& workers) {
  ALCdevice* device = nullptr;
  // The sound systems that are tried in turn complain on the terminal, each in its own way.
  const std::string complaints = CaptureStandardError([&] { device = alcOpenDevice(nullptr); });
  if (!complaints.empty()) LogInfo("{}", complaints);
  return OpenWith(device, nullptr, workers);
}

std::unique_ptr<SoundOutput> OpenUnheardSoundOutput(ITaskRunner& workers) {
  // Pairs of name and value, ended by 0. A loopback device has no format of its own, so channels,
  // type and rate must all be given.
  const ALCint attributes[] = {ALC_FORMAT_CHANNELS_SOFT,
                               ALC_MONO_SOFT,
                               ALC_FORMAT_TYPE_SOFT,
                               ALC_FLOAT_SOFT,
                               ALC_FREQUENCY,
                               kRenderedRate,
                               0};
  return OpenWith(alcLoopbackOpenDeviceSOFT(nullptr), attributes, workers);
}
