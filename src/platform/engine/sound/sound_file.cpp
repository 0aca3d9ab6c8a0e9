/*
 * Opens a sound file with libsndfile and reads it piece by piece as 16-bit samples; Open gives
 * null for what cannot be read or has more than two channels.
 */
#include "platform/engine/sound/sound_file.h"

#include <sndfile.h>

#include <algorithm>
#include <cmath>

#include "base/log.h"

namespace {

class OpenSoundFile : public SoundFile {
 public:
  explicit OpenSoundFile(const std::string& path)
      : file_(sf_open(path.c_str(), SFM_READ, &info_)) {}
  ~OpenSoundFile() override {
    if (file_) sf_close(file_);
  }

  bool IsUsable() const {
    return file_ && info_.channels >= 1 && info_.channels <= 2 && info_.frames > 0 &&
           info_.samplerate > 0;
  }
  int Channels() const override { return info_.channels; }
  int Rate() const override { return info_.samplerate; }
  double Length() const override { return static_cast<double>(info_.frames) / info_.samplerate; }

  std::vector<short> Read(double seconds, bool loops) override {
    const auto wanted = static_cast<sf_count_t>(std::ceil(seconds * info_.samplerate));
    std::vector<float> read(wanted * info_.channels);
    sf_count_t count = 0;
    bool isRewound = false;
    while (count < wanted) {
      const sf_count_t more =
          sf_readf_float(file_, read.data() + count * info_.channels, wanted - count);
      // A read that gives nothing right after a rewind ends the loop, which would otherwise go on
      // without end for a file that yields no samples.
      if (more <= 0 && (!loops || isRewound)) break;
      if (more <= 0) sf_seek(file_, 0, SEEK_SET);
      isRewound = more <= 0;
      count += more;
    }
    std::vector<short> samples(count * info_.channels);
    std::transform(read.begin(), read.begin() + samples.size(), samples.begin(), [](float sample) {
      // Decoded samples may lie beyond 1, and 1.2 would become 39320, which does not fit a short.
      return static_cast<short>(std::lrint(std::clamp(sample, -1.f, 1.f) * 32767));
    });
    return samples;
  }

 private:
  // Must stay above file_: members are initialised in this order, and sf_open fills this one while
  // file_ is initialised.
  SF_INFO info_ = {};
  SNDFILE* file_;
};

}  // namespace

std::shared_ptr<SoundFile> SoundFile::Open(const std::string& path) {
  auto file = std::make_shared<OpenSoundFile>(path);
  if (file->IsUsable()) return file;
  LogWarning("No sound can be read from {}", path);
  return nullptr;
}
