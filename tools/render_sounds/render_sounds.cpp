// Plays the recipes of assets/Sounds into files: render_sounds RECIPES OUT
// Short sounds become WAV (mono, 44.1 kHz), music and ambience OGG (stereo, 32 kHz).
#include <sndfile.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <functional>
#include <future>
#include <numbers>
#include <stdexcept>

#include "instrument.h"
#include "recipe.h"
#include "room.h"

namespace fs = std::filesystem;

namespace {

using Channels = std::vector<std::vector<float>>;

// Adds up all notes of a recipe, one vector for each channel. The fixed seed makes the noise come
// out the same on every run.
Channels Mix(const Recipe& recipe, const std::map<std::string, Instrument>& instruments, int rate) {
  const auto length = static_cast<size_t>(std::lround(recipe.seconds * rate));
  Channels channels(recipe.stereo ? 2 : 1, std::vector<float>(length));
  std::map<std::pair<std::string, double>, std::vector<float>> played;  // music repeats itself
  std::mt19937 random(1);
  for (const Recipe::Note& note : recipe.notes) {
    const auto instrument = instruments.find(note.instrument);
    if (instrument == instruments.end()) {
      throw std::runtime_error(recipe.name + ": no instrument " + note.instrument);
    }
    // Sounds are kept by instrument and pitch and played at loudness 1, so the note's own loudness
    // and pan may enter only through the gain below. A new entry is empty, which is the sign to
    // play it.
    std::vector<float>& sound = played[{note.instrument, note.hertz}];
    if (sound.empty()) sound = Play(instrument->second, {note.hertz, 1}, rate, random);
    const double pan = std::clamp(instrument->second.pan + note.pan, -1.0, 1.0);
    const auto start = static_cast<size_t>(note.time * rate);
    for (size_t side = 0; side < channels.size(); ++side) {
      // Sines keep the power even across the middle: pan 0 gives both sides 0.707, pan -1 gives
      // the left 1 and the right 0. Mono leaves pan out.
      const double turn = (side == 0 ? 1 - pan : 1 + pan) * std::numbers::pi / 4;
      const auto gain = static_cast<float>(note.loudness * (recipe.stereo ? std::sin(turn) : 1));
      for (size_t i = 0; i < sound.size(); ++i) {
        const size_t at = start + i;
        // In a loop the tail wraps round to the start: with a length of 1000, sample 1030 is added
        // to 30. Otherwise it is cut off.
        if (at >= length && !recipe.loops) break;
        channels[side][at % length] += sound[i] * gain;
      }
    }
  }
  return channels;
}

void FadeOut(std::vector<float>& sound, int rate) {
  // A quarter of the sound, but one second at most: 2 seconds fade over 0.5, 10 seconds over 1.
  // Counting runs backwards from the last sample, which becomes 0.
  const size_t fade = std::min(sound.size() / 4, static_cast<size_t>(rate));
  for (size_t i = 0; i < fade; ++i) {
    const double left = static_cast<double>(i) / static_cast<double>(fade);
    sound[sound.size() - 1 - i] *=
        static_cast<float>(0.5 - 0.5 * std::cos(std::numbers::pi * left));
  }
}

// One factor for all channels, so that the balance between left and right stays.
void SetPeak(Channels& channels, double peak) {
  float loudest = 0;
  for (const std::vector<float>& channel : channels) {
    for (const float value : channel) loudest = std::max(loudest, std::abs(value));
  }
  // Silence has no peak to raise, and dividing by it would fail.
  if (loudest == 0) return;
  for (std::vector<float>& channel : channels) {
    for (float& value : channel) value *= static_cast<float>(peak) / loudest;
  }
}

void Save(const Channels& channels, int rate, bool compressed, const fs::path& file) {
  const size_t count = channels.size();
  std::vector<float> frames(channels.front().size() * count);
  // Samples of one moment stand side by side, left before right, which needs channels of equal
  // length.
  for (size_t i = 0; i < frames.size(); ++i) frames[i] = channels[i % count][i / count];

  SF_INFO info = {};
  info.samplerate = rate;
  info.channels = static_cast<int>(count);
  info.format = compressed ? SF_FORMAT_OGG | SF_FORMAT_VORBIS : SF_FORMAT_WAV | SF_FORMAT_PCM_16;
  const std::unique_ptr<SNDFILE, decltype(&sf_close)> out(sf_open(file.c_str(), SFM_WRITE, &info),
                                                          sf_close);
  if (!out) throw std::runtime_error("cannot write " + file.string());
  // The encoder puts each piece on the stack: small ones only.
  const size_t piece = 4096 * count;
  // Each piece is a multiple of the channel count, as the library demands, so no moment is split
  // between two writes.
  for (size_t i = 0; i < frames.size(); i += piece) {
    const auto size = static_cast<sf_count_t>(std::min(piece, frames.size() - i));
    if (sf_write_float(out.get(), &frames[i], size) != size) {
      throw std::runtime_error("cannot write " + file.string());
    }
  }
}

// The room comes before the fade so that its echo fades too, and the peak is set last because both
// change the loudest sample. A loop isn't faded, as its end runs on into its start.
void Render(const Recipe& recipe, const std::map<std::string, Instrument>& instruments,
            const fs::path& out) {
  if (recipe.seconds <= 0) throw std::runtime_error(recipe.name + " has no length");
  const int rate = recipe.stereo ? 32000 : 44100;
  Channels channels = Mix(recipe, instruments, rate);
  for (std::vector<float>& channel : channels) {
    AddRoom(channel, recipe.room, recipe.loops, rate);
    if (!recipe.loops) FadeOut(channel, rate);
  }
  SetPeak(channels, recipe.peak);
  Save(channels, rate, recipe.stereo, out / (recipe.name + (recipe.stereo ? ".ogg" : ".wav")));
}

void Run(const fs::path& source, const fs::path& out) {
  // Read before the old files are removed, so a mistake in the instruments leaves them in place.
  const auto instruments = ReadInstruments(source / "instruments.txt");
  fs::remove_all(out);  // a renamed sound must not live on under its old name
  fs::create_directories(out);
  std::vector<std::future<void>> sounds;
  for (const char* file : {"music.txt", "ambience.txt", "effects.txt"}) {
    for (const Recipe& recipe : ReadRecipes(source / file)) {
      // Each task gets its own copy of the recipe, which ends with the loop, but shares the
      // instruments. Those outlive the tasks even after an exception, because futures from
      // std::async wait when destroyed and the vector goes first.
      sounds.push_back(std::async(std::launch::async, Render, recipe, std::cref(instruments), out));
    }
  }
  // Passes on the first error in the order of the recipes; without this call a failed sound would
  // go unnoticed.
  for (std::future<void>& sound : sounds) sound.get();
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 3) {
    std::fprintf(stderr, "usage: render_sounds RECIPES OUT\n");
    return 2;
  }
  try {
    Run(arguments[1], arguments[2]);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "render_sounds: %s\n", error.what());
    return 1;
  }
}
