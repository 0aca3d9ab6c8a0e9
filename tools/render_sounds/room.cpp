#include "room.h"

#include <algorithm>

namespace {

// Repeats what it hears after `seconds`, each time softer and duller.
class Echo {
 public:
  Echo(double seconds, float feedback, int rate)
      : line_(static_cast<size_t>(seconds * rate)), feedback_(feedback) {}

  float Next(float in) {
    const float out = line_[at_];
    dull_ += (out - dull_) * 0.55f;
    line_[at_] = in + dull_ * feedback_;
    at_ = (at_ + 1) % line_.size();
    return out;
  }

 private:
  std::vector<float> line_;
  float feedback_;
  float dull_ = 0;
  size_t at_ = 0;
};

}  // namespace

void AddRoom(std::vector<float>& sound, double amount, bool loops, int rate) {
  if (amount <= 0) return;
  // Lengths without common multiples, so that no tone of its own is heard.
  std::vector<Echo> echoes;
  for (const double seconds : {0.0131, 0.0193, 0.0237, 0.0311, 0.0373, 0.0419}) {
    echoes.emplace_back(seconds, 0.74f, rate);
  }
  std::vector<float> echo(sound.size());
  for (int round = loops ? 0 : 1; round < 2; ++round) {
    for (size_t i = 0; i < sound.size(); ++i) {
      float sum = 0;
      for (Echo& single : echoes) sum += single.Next(sound[i]);
      echo[i] = sum * static_cast<float>(amount);
    }
  }
  std::ranges::transform(sound, echo, sound.begin(), std::plus{});
}
