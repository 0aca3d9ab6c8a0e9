/*
 * Turns recipe text into lists of single notes with times in seconds and pitches in hertz.
 * ReadRecipes gives each line to the reader of the current [name] and takes the finished recipe at
 * the next name or the end of the file. Lines work in order on the reader's state: length and
 * stereo must stand above scatter, music, swing and chords above the bars that use them. The
 * random variations are seeded from the name, so a recipe doesn't change when others are added
 * around it.
 */
#include "recipe.h"

#include <algorithm>
#include <cmath>
#include <random>
#include <ranges>
#include <stdexcept>

#include "../text_files.h"

namespace {

constexpr int kMajorScale[] = {0, 2, 4, 5, 7, 9, 11};
constexpr int kBeatsPerBar = 4;

using Words = std::vector<std::string>;

int ToInt(const std::string& word) { return std::stoi(word); }
double ToNumber(const std::string& word) { return std::stod(word); }

// Semitones above C of a name like "F", "Bb" or "C#m"; the rest of the name doesn't matter.
int ToneOf(const std::string& name) {
  // The place of the letter in this string is its number of semitones: C 0, E 4, F 5, B 11. A
  // blank would be found too, so it is refused.
  const size_t letter = std::string_view("C D EF G A B").find(name.at(0));
  if (letter == std::string::npos || name[0] == ' ') throw std::runtime_error("no tone " + name);
  if (name.size() > 1 && name[1] == 'b') return static_cast<int>(letter) - 1;
  if (name.size() > 1 && name[1] == '#') return static_cast<int>(letter) + 1;
  return static_cast<int>(letter);
}

// Tone 9 in octave 4 is A at 440 Hz. Tones may pass 11 and run on into the next octave: 12 in
// octave 4 equals 0 in octave 5.
double Hertz(int tone, int octave) { return 440 * std::exp2((tone - 9) / 12.0 + octave - 4); }

// The last character is the octave, so it has one digit: "Bb3" is tone 10 in octave 3, about 233
// Hz.
double HertzOf(const std::string& note) { return Hertz(ToneOf(note), note.back() - '0'); }

class RecipeReader {
 public:
  explicit RecipeReader(const std::string& name) : random_(std::hash<std::string>{}(name)) {
    recipe_.name = name;
  }

  void Read(const Words& words, const std::vector<Recipe>& earlier) {
    const std::string& what = words.front();
    if (what == "length") {
      recipe_.seconds = ToNumber(words.at(1));
    } else if (what == "peak") {
      recipe_.peak = ToNumber(words.at(1));
    } else if (what == "room") {
      recipe_.room = ToNumber(words.at(1));
    } else if (what == "loop") {
      recipe_.loops = true;
    } else if (what == "stereo") {
      recipe_.stereo = true;
    } else if (what == "like") {
      AddAllOf(words.at(1), earlier);
    } else if (what == "music") {
      StartMusic(words);
    } else if (what == "swing") {
      swing_ = ToNumber(words.at(1));
    } else if (what == "chords") {
      chords_.assign(words.begin() + 1, words.end());
    } else if (what == "chord" || what == "melody") {
      AddBars(words, what == "chord");
    } else if (what == "scatter") {
      AddScattered(words);
    } else {
      // Any other first word is taken as the time of a note; one that is no number makes stod
      // throw, and ReadRecipes adds the line to the error.
      AddNotes(words);
    }
  }

  Recipe Take() { return std::move(recipe_); }

 private:
  double Random(double from, double to) {
    return std::uniform_real_distribution(from, to)(random_);
  }

  void AddAllOf(const std::string& name, const std::vector<Recipe>& earlier) {
    const auto model = std::ranges::find(earlier, name, &Recipe::name);
    if (model == earlier.end()) throw std::runtime_error("no sound " + name + " above this one");
    // Copies the notes only; length, peak, room and stereo must be given anew.
    std::ranges::copy(model->notes, std::back_inserter(recipe_.notes));
  }

  // TIME INSTRUMENT NOTE LOUDNESS [COUNT EVERY]
  void AddNotes(const Words& words) {
    const int count = words.size() > 4 ? ToInt(words[4]) : 1;
    const double every = count > 1 ? ToNumber(words.at(5)) : 0;
    // "0.5 wood C5 0.4 3 0.2" gives notes at 0.5, 0.7 and 0.9 seconds, the first at 0.4 and the
    // others between 0.28 and 0.4.
    for (int i = 0; i < count; ++i) {
      recipe_.notes.push_back({ToNumber(words[0]) + i * every, words.at(1), HertzOf(words.at(2)),
                               ToNumber(words.at(3)) * (i == 0 ? 1 : Random(0.7, 1)), 0});
    }
  }

  // scatter COUNT INSTRUMENT NOTE SPREAD LOUDNESS [TIMES EVERY]
  void AddScattered(const Words& words) {
    const int count = ToInt(words.at(1));
    const double spread = ToNumber(words.at(4));
    const int times = words.size() > 6 ? ToInt(words[6]) : 1;
    const double every = times > 1 ? ToNumber(words.at(7)) : 0;
    // With 4 in 8 seconds, the second starts somewhere between 2 and 4. A spread of 12 semitones
    // reaches from half the pitch to double.
    for (int i = 0; i < count; ++i) {
      // One in each stretch of the sound, so that no hole opens.
      const double start = (i + Random(0, 1)) * recipe_.seconds / count;
      const double pan = recipe_.stereo ? Random(-0.8, 0.8) : 0;
      const double loudness = ToNumber(words.at(5)) * Random(0.4, 1);
      const double hertz = HertzOf(words.at(3)) * std::exp2(Random(-spread, spread) / 12);
      // The repeats share pitch, loudness and place, so they are heard as one source.
      for (int j = 0; j < times; ++j) {
        recipe_.notes.push_back({start + j * every, words.at(2), hertz, loudness, pan});
      }
    }
  }

  // music BEATS_A_MINUTE KEY BARS
  void StartMusic(const Words& words) {
    // 120 beats a minute make bars of 60 / 120 * 4 = 2 seconds.
    barSeconds_ = 60 / ToNumber(words.at(1)) * kBeatsPerBar;
    key_ = ToneOf(words.at(2));
    recipe_.seconds = barSeconds_ * ToInt(words.at(3));
    recipe_.stereo = true;
  }

  // chord|melody INSTRUMENT OCTAVE LOUDNESS FROM TO NOTE NOTE ... | NOTE ...
  void AddBars(const Words& words, bool followsChord) {
    std::vector<Words> bars(1);
    for (const std::string& word : words | std::views::drop(6)) {
      if (word == "|") {
        bars.emplace_back();
      } else {
        bars.back().push_back(word);
      }
    }
    const int octave = ToInt(words.at(2));
    // FROM and TO count from 1 and include both ends: 5 and 8 give the bars 4 to 7 counted from 0.
    const int first = ToInt(words.at(4)) - 1, last = ToInt(words.at(5));
    for (int bar = first; bar < last; ++bar) {
      // The pattern starts over at FROM, whereas the chords are counted from the first bar of the
      // music.
      const Words& notes = bars[(bar - first) % bars.size()];
      const int start = followsChord ? ScaleStep(chords_.at(bar % chords_.size())) : 0;
      for (size_t i = 0; i < notes.size(); ++i) {
        if (notes[i] == ".") continue;
        const double beat = static_cast<double>(i) / static_cast<double>(notes.size());
        // Every second note comes late; swing 1 delays it by an eighth of a bar, 0.25 seconds in a
        // bar of 2.
        const double late = i % 2 == 1 ? swing_ * barSeconds_ / 8 : 0;
        // Notes count from 1 on the chord's root. In C, note 5 on a G chord is step 4 + 5 - 1 = 8,
        // which is D one octave up.
        const int step = start + ToInt(notes[i]) - 1;
        // Nobody plays like a clock.
        recipe_.notes.push_back({(bar + beat) * barSeconds_ + late + Random(0, 0.012), words[1],
                                 Hertz(key_ + kMajorScale[step % 7], octave + step / 7),
                                 ToNumber(words[3]) * Random(0.8, 1) * (i == 0 ? 1.1 : 1), 0});
      }
    }
  }

  int ScaleStep(const std::string& chord) const {
    // Adding 12 keeps the remainder from going negative when the chord lies below the key: C# in B
    // is 1 - 11 + 12 = 2.
    const int above = (ToneOf(chord) - key_ + 12) % 12;
    const auto* step = std::ranges::find(kMajorScale, above);
    if (step == std::end(kMajorScale)) throw std::runtime_error(chord + " is not in the key");
    return static_cast<int>(step - kMajorScale);
  }

  Recipe recipe_;
  std::mt19937 random_;
  double barSeconds_ = 0;
  double swing_ = 0;
  int key_ = 0;
  Words chords_;
};

}  // namespace

std::vector<Recipe> ReadRecipes(const std::string& file) {
  std::vector<Recipe> recipes;
  std::vector<RecipeReader> current;
  auto finish = [&] {
    if (!current.empty()) recipes.push_back(current.front().Take());
    current.clear();
  };
  for (const std::string& line : ReadLines(file)) {
    const Words words = SplitWords(line);
    if (words.empty()) continue;
    if (line.front() == '[') {
      finish();
      current.emplace_back(line.substr(1, line.find(']') - 1));
      continue;
    }
    try {
      if (current.empty()) throw std::runtime_error("a [name] must come first");
      current.front().Read(words, recipes);
    } catch (const std::exception& error) {
      throw std::runtime_error(file + ": \"" + line + "\": " + error.what());
    }
  }
  // No further name follows the last recipe, so it is taken here.
  finish();
  return recipes;
}
