#pragma once

#include <functional>
#include <optional>
#include <string_view>
#include <vector>

// How a motion gains and loses speed: each family is slow at its start (In), its end (Out) or both.
enum class Ease {
  Linear,
  Flash,  // there and back, `amplitude` ways in all
  // clang-format off
  InSine, OutSine, InOutSine,
  InQuad, OutQuad, InOutQuad,
  InCubic, OutCubic, InOutCubic,
  InQuart, OutQuart, InOutQuart,
  InQuint, OutQuint, InOutQuint,
  InExpo, OutExpo, InOutExpo,
  InCirc, OutCirc, InOutCirc,
  InElastic, OutElastic, InOutElastic,
  InBack, OutBack, InOutBack,
  InBounce, OutBounce, InOutBounce,
  InFlash, OutFlash, InOutFlash,
  // clang-format on
};

inline constexpr float kEaseAmplitude = 1.70158f;

// From 0 to 1 while `share` does. The amplitude is the overshoot of Back and the height of Elastic.
float EaseAt(Ease ease, float share, float amplitude = kEaseAmplitude, float period = 0);
std::optional<Ease> EaseNamed(std::string_view name);  // "outBack"

// A key of a curve or a clip; the ease shapes the way to it.
struct KeyTime {
  float time = 0;
  Ease ease = Ease::Linear;
};

// Where a time stands: between two keys, or on the first or last.
struct BetweenKeys {
  size_t from = 0;
  size_t to = 0;
  float share = 0;
};
BetweenKeys FindKeys(const std::vector<KeyTime>& keys, float time);

// Reads "0: 1; 0.2: 1.3 0.8 outBack; 0.5: 1" key by key. Throws FormatError.
void ReadKeys(std::string_view text,
              const std::function<void(const KeyTime& key, std::string_view value)>& add);

// A value over time, drawn through keys.
class Curve {
 public:
  enum class Beyond { Stay, Repeat, BackAndForth };

  Curve() = default;  // 0 everywhere
  explicit Curve(std::string_view keys, Beyond beyond = Beyond::Stay);

  float At(float time) const;

 private:
  std::vector<KeyTime> keys_;
  std::vector<float> values_;
  Beyond beyond_ = Beyond::Stay;
};
