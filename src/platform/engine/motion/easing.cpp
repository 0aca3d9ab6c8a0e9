/*
 * Computes eased shares and reads timed keys from text. ReadKeys splits the text and hands each
 * key to its caller, FindKeys picks the two keys around a time, and EaseAt shapes the share
 * between them; Curve joins the three. EaseAt and EaseNamed turn an Ease into its family and form,
 * or back, by arithmetic, so the tables must keep the order of the enum, with three forms per
 * family from InSine on.
 */
#include "platform/engine/motion/easing.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "base/error.h"
#include "base/geometry.h"
#include "base/parse.h"

namespace {

constexpr float kPi = std::numbers::pi_v<float>;

// The ways there and back of a flash, as a zigzag between 0 and 1.
float Zigzag(float t, float ways) {
  // Two ways at t 0.75 give 1.5, which folds back to 0.5. An odd number of ways ends at 1, an even
  // one at 0.
  const float way = t * std::max(1.0f, std::round(ways));
  const float rest = std::fmod(way, 2.0f);
  return rest <= 1 ? rest : 2 - rest;
}

float Bounce(float t) {  // off the end
  constexpr float kHeight = 7.5625f;
  constexpr float kStep = 2.75f;
  // Four arcs that each end at 1; the low points of the later ones are 0.75, 0.9375 and 0.984375.
  if (t < 1 / kStep) return kHeight * t * t;
  if (t < 2 / kStep) return kHeight * (t - 1.5f / kStep) * (t - 1.5f / kStep) + 0.75f;
  if (t < 2.5f / kStep) return kHeight * (t - 2.25f / kStep) * (t - 2.25f / kStep) + 0.9375f;
  return kHeight * (t - 2.625f / kStep) * (t - 2.625f / kStep) + 0.984375f;
}

float Elastic(float t, float amplitude, float period) {
  if (period <= 0) period = 0.3f;
  // asin takes at most 1, so the height must not fall below 1. The shift then makes the wave
  // arrive at 1 when t is 1.
  const float height = std::max(1.0f, amplitude);
  const float shift = period / (2 * kPi) * std::asin(1 / height);
  return -height * std::exp2(10 * (t - 1)) * std::sin((t - 1 - shift) * 2 * kPi / period);
}

struct EaseFamily {
  std::string_view name;
  float (*in)(float t, float amplitude, float period);
};

// In the order of the enum.
constexpr std::array kEaseFamilies = {
    EaseFamily{"Sine", [](float t, float, float) { return 1 - std::cos(t * kPi / 2); }},
    EaseFamily{"Quad", [](float t, float, float) { return t * t; }},
    EaseFamily{"Cubic", [](float t, float, float) { return t * t * t; }},
    EaseFamily{"Quart", [](float t, float, float) { return t * t * t * t; }},
    EaseFamily{"Quint", [](float t, float, float) { return t * t * t * t * t; }},
    EaseFamily{"Expo", [](float t, float, float) { return std::exp2(10 * (t - 1)); }},
    EaseFamily{"Circ", [](float t, float, float) { return 1 - std::sqrt(1 - t * t); }},
    EaseFamily{"Elastic", Elastic},
    EaseFamily{"Back", [](float t, float a, float) { return t * t * ((a + 1) * t - a); }},
    EaseFamily{"Bounce", [](float t, float, float) { return 1 - Bounce(1 - t); }},
    EaseFamily{"Flash", nullptr},
};
constexpr std::array<std::string_view, 3> kEaseForms = {"in", "out", "inOut"};
constexpr int kFirstForm = static_cast<int>(Ease::InSine);

float ReadFloat(std::string_view text) {
  const auto number = ParseWhole<float>(text);
  if (!number) throw FormatError("\"" + std::string(text) + "\" is no number");
  return *number;
}

}  // namespace

float EaseAt(Ease ease, float share, float amplitude, float period) {
  const float t = std::clamp(share, 0.0f, 1.0f);
  if (ease == Ease::Linear) return t;
  if (ease == Ease::Flash) return Zigzag(t, amplitude);
  // The inOut form of Cubic has index 8: 8 / 3 is family 2, and the remainder 2 is the form.
  const int index = static_cast<int>(ease) - kFirstForm;
  const int form = index % 3;
  // Has to come before the table is used, where the Flash family has no function.
  if (ease >= Ease::InFlash) {  // may end where it began
    const Ease pace = static_cast<Ease>(static_cast<int>(Ease::InQuad) + form);
    return Zigzag(EaseAt(pace, t), amplitude);
  }
  // Some curves miss their ends, as Expo gives about 0.001 at 0, so both ends are returned as they
  // are.
  if (t == 0 || t == 1) return t;
  const auto in = [&](float part) { return kEaseFamilies[index / 3].in(part, amplitude, period); };
  // The other forms mirror this one: with Quad, out at 0.5 gives 0.75, and inOut at 0.75 gives
  // 0.875.
  if (form == 0) return in(t);
  if (form == 1) return 1 - in(1 - t);
  return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
}

std::optional<Ease> EaseNamed(std::string_view name) {
  if (name == "linear") return Ease::Linear;
  if (name == "flash") return Ease::Flash;
  for (size_t family = 0; family < kEaseFamilies.size(); ++family) {
    if (!name.ends_with(kEaseFamilies[family].name)) continue;
    name.remove_suffix(kEaseFamilies[family].name.size());
    const auto form = std::ranges::find(kEaseForms, name);
    // What is left must be a form: "outBack" leaves "out", while "Back" alone leaves nothing and
    // is no ease.
    if (form == kEaseForms.end()) return std::nullopt;
    return static_cast<Ease>(kFirstForm + family * 3 + (form - kEaseForms.begin()));
  }
  return std::nullopt;
}

BetweenKeys FindKeys(const std::vector<KeyTime>& keys, float time) {
  // Finds the first key later than the time. At its own time a key is already the one to start
  // from, and of several with equal times the last one counts, which makes a jump.
  const auto next = std::ranges::upper_bound(keys, time, {}, &KeyTime::time);
  const size_t to = next - keys.begin();
  if (to == 0) return {};
  if (next == keys.end()) return {to - 1, to - 1, 0};
  const float start = keys[to - 1].time;
  // The ease belongs to the key being approached. That key is strictly later than the one before
  // it, so the divisor is above zero.
  return {to - 1, to, EaseAt(next->ease, (time - start) / (next->time - start))};
}

void ReadKeys(std::string_view text,
              const std::function<void(const KeyTime& key, std::string_view value)>& add) {
  float last = 0;
  while (!Trim(text).empty()) {
    const std::string_view key = text.substr(0, text.find(';'));
    text.remove_prefix(std::min(text.size(), key.size() + 1));
    const size_t colon = key.find(':');
    if (colon == key.npos) throw FormatError("a key needs its time: \"" + std::string(key) + "\"");
    KeyTime time{ReadFloat(Trim(key.substr(0, colon)))};
    // Equal times pass; a time below 0 fails, since the comparison begins at 0.
    if (time.time < last) throw FormatError("keys stand in the order of their times");
    last = time.time;

    std::string_view value = Trim(key.substr(colon + 1));
    const size_t space = value.rfind(' ');
    if (space != value.npos) {
      // Only a known ease is cut off, so the last word of "10 20" stays in the value.
      if (const auto ease = EaseNamed(value.substr(space + 1))) {
        time.ease = *ease;
        value = Trim(value.substr(0, space));
      }
    }
    add(time, value);
  }
}

Curve::Curve(std::string_view keys, Beyond beyond) : beyond_(beyond) {
  ReadKeys(keys, [this](const KeyTime& key, std::string_view value) {
    keys_.push_back(key);
    values_.push_back(ReadFloat(value));
  });
}

float Curve::At(float time) const {
  if (keys_.empty()) return 0;
  const float start = keys_.front().time;
  const float length = keys_.back().time - start;
  if (beyond_ != Beyond::Stay && length > 0) {
    const float rounds = (time - start) / length;
    // Rounding down keeps the share from 0 to 1 even before the first key. With keys from 0 to 2
    // and BackAndForth, time 2.5 is 1.25 rounds: its share 0.25 lies on the way back and becomes
    // 0.75, which is time 1.5.
    float share = rounds - std::floor(rounds);
    const bool isOnWayBack = static_cast<long>(std::floor(rounds)) % 2 != 0;
    if (beyond_ == Beyond::BackAndForth && isOnWayBack) share = 1 - share;
    time = start + share * length;
  }
  const BetweenKeys keys = FindKeys(keys_, time);
  return Lerp(values_[keys.from], values_[keys.to], keys.share);
}
