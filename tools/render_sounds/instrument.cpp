/*
 * Reads instruments from a text file and turns a single note into mono samples. Play lets AddPart
 * add each part to one shared buffer, which grows to the longest part, and then lays the tremolo
 * over the sum. Parts take their noise seeds from the caller's generator, so the order of calls
 * decides how the noise sounds. Pan is only read here and left to whoever mixes the note.
 */
#include "instrument.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <stdexcept>

#include "../text_files.h"

namespace {

constexpr double kFullTurn = 2 * std::numbers::pi;
constexpr double kFade = 6.9;  // e to the minus this is a thousandth

// Noise around one frequency: white noise through a band-pass filter.
class NoiseBand {
 public:
  // The tangent grows without bound towards half the rate, which AddPart's limit on frequency
  // keeps away. The lower limit on width keeps some damping, without which the filter would ring
  // on.
  NoiseBand(double hertz, double width, int rate, uint32_t seed)
      : seed_(seed),
        step_(std::tan(kFullTurn / 2 * hertz / rate)),
        damping_(std::clamp(width, 0.02, 1.4)) {}

  // Each sum takes half a step before and half after: whole steps make a wide band hiss at the top.
  double Next() {
    seed_ = seed_ * 1664525 + 1013904223;  // good enough for noise, and quick
    const double white = static_cast<int32_t>(seed_) * 0x1p-31;
    // Solves for the middle of the step, where low_ has itself moved on by step_ * band; the
    // square of step_ comes from that.
    const double band = (band_ + step_ * (white - low_)) / (1 + step_ * (step_ + damping_));
    band_ = 2 * band - band_;
    low_ += 2 * step_ * band;
    return band * gain_;
  }

 private:
  uint32_t seed_;
  double step_, damping_;
  double gain_ = 1.5 * std::sqrt(damping_);  // a narrow band lets less through
  double low_ = 0, band_ = 0;
};

double Glide(const Instrument& instrument, double time) {
  if (instrument.glideSeconds <= 0) return 0;
  // Rises evenly and then holds: a glide of 12 over 0.2 seconds stands at 3 semitones after 0.05.
  return instrument.glide * std::min(time / instrument.glideSeconds, 1.0);
}

void AddPart(const Instrument& instrument, const Instrument::Part& part, Tone tone, int rate,
             std::mt19937& random, std::vector<float>& out) {
  const double hertz = tone.hertz * part.ratio;
  // Tones above half the rate would fold back as false lower ones. At 44100 the limit is 19845 Hz,
  // and a part left out draws no seed.
  if (hertz > rate * 0.45) return;
  const bool bends = instrument.glideSeconds > 0 || instrument.vibrato.hertz > 0;
  NoiseBand noise(hertz, part.width, rate, random());
  const double fade = std::exp(-kFade / (part.seconds * rate));
  double level = part.level * tone.loudness;
  double phase = 0;
  // The fade begins only after the attack, so the attack comes on top of the part's seconds.
  const auto length = static_cast<size_t>((instrument.attack + part.seconds) * rate);
  if (out.size() < length) out.resize(length);
  for (size_t i = 0; i < length; ++i) {
    const double time = static_cast<double>(i) / rate;
    double value = 0;
    if (part.isNoise) {
      value = noise.Next();
    } else {
      double speed = hertz;
      if (bends) {
        const auto& [wave, depth] = instrument.vibrato;
        speed *=
            std::exp2((Glide(instrument, time) + depth * std::sin(kFullTurn * wave * time)) / 12);
      }
      // Adding up the phase keeps the wave unbroken while its speed changes; taking it from time *
      // speed would make it jump.
      phase += speed / rate;
      value = std::sin(kFullTurn * phase);
    }
    if (time < instrument.attack) {
      value *= 0.5 - 0.5 * std::cos(kFullTurn / 2 * time / instrument.attack);
    } else {
      level *= fade;
    }
    out[i] += static_cast<float>(value * level);
  }
}

}  // namespace

std::map<std::string, Instrument> ReadInstruments(const std::string& file) {
  std::map<std::string, Instrument> instruments;
  Instrument* current = nullptr;
  for (const std::string& line : ReadLines(file)) {
    const std::vector<std::string> words = SplitWords(line);
    if (words.empty()) continue;
    if (line.front() != ' ') {
      // The pointer stays valid because a map doesn't move its entries. A name that comes twice
      // adds to the same instrument.
      current = &instruments[words.front()];
      continue;
    }
    auto number = [&](size_t i) { return i < words.size() ? std::stod(words[i]) : 0; };
    const std::string& what = words.front();
    if (current == nullptr) throw std::runtime_error(file + ": begins without an instrument");
    if (what == "tone") {
      current->parts.push_back({false, number(1), number(2), number(3), 1});
    } else if (what == "noise") {
      current->parts.push_back({true, number(1), number(2), number(3), number(4)});
    } else if (what == "attack") {
      current->attack = number(1);
    } else if (what == "glide") {
      current->glide = number(1);
      current->glideSeconds = number(2);
    } else if (what == "tremolo") {
      current->tremolo = {number(1), number(2)};
    } else if (what == "vibrato") {
      current->vibrato = {number(1), number(2)};
    } else if (what == "pan") {
      current->pan = number(1);
    } else {
      throw std::runtime_error(file + ": an instrument has no " + what);
    }
  }
  return instruments;
}

std::vector<float> Play(const Instrument& instrument, Tone tone, int rate, std::mt19937& random) {
  std::vector<float> sound;
  for (const Instrument::Part& part : instrument.parts) {
    AddPart(instrument, part, tone, rate, random, sound);
  }
  const auto& [hertz, depth] = instrument.tremolo;
  for (size_t i = 0; depth > 0 && i < sound.size(); ++i) {
    const double wave = 0.5 - 0.5 * std::cos(kFullTurn * hertz * static_cast<double>(i) / rate);
    // Swings between 1 - depth and 1, beginning at the low end: depth 0.4 goes from 0.6 to 1 and
    // back.
    sound[i] *= static_cast<float>(1 - depth + depth * wave);
  }
  return sound;
}
