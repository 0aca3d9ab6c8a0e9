// Looks at what the build has made of the pictures and sounds.
#include <gtest/gtest.h>
#include <sndfile.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <map>
#include <numeric>
#include <span>

#include "pack_atlas/picture.h"
#include "text_files.h"

namespace fs = std::filesystem;

// The folder with the built assets, a path that the build passes in as a macro.
const fs::path kMade = MADE_ASSETS;

// Marks the pixels of each sprite, and a border of one around them, in a grid as large as its
// page. A pixel that another place has marked already ends the test. Of the ten words in a line
// only the page, x, y, width and height are used here.
TEST(Atlas, SpritesLieApartAndInsideTheirPage) {
  std::map<int, PixelPicture> pages;
  std::map<int, std::vector<std::vector<int>>> owners;  // per page and pixel: the sprite's place
  int checked = 0;
  for (const std::string& line : ReadLines(kMade / "sprites.txt")) {
    const std::vector<std::string> words = SplitWords(line);
    ASSERT_EQ(words.size(), 10u) << line;
    const int page = std::stoi(words[1]), x = std::stoi(words[2]), y = std::stoi(words[3]);
    const int width = std::stoi(words[4]), height = std::stoi(words[5]);
    if (!pages.contains(page)) {
      pages[page] = LoadWebp(kMade / ("atlas" + words[1] + ".webp"));
      ASSERT_LE(std::max(pages[page].width, pages[page].height), 2048);
      owners[page].assign(pages[page].height, std::vector<int>(pages[page].width, -1));
    }
    // Two pixels stay free on each side: a sprite 10 wide on a page of 2048 starts at x 2 to 2036.
    // This also keeps the loops below inside the grid.
    ASSERT_TRUE(x >= 2 && y >= 2 && x + width + 2 <= pages[page].width &&
                y + height + 2 <= pages[page].height)
        << line;
    // The index of the top left pixel: at x 5 and y 3 on a page 100 wide it is 305.
    const int place = y * pages[page].width + x;  // several names may share one
    // Borders may not overlap, so neighbours lie two pixels apart: a sprite at x 2, 10 wide, marks
    // columns 1 to 12, and the next one in that row starts at 14 or later.
    for (int row = y - 1; row <= y + height; ++row) {
      for (int column = x - 1; column <= x + width; ++column) {
        int& owner = owners[page][row][column];
        ASSERT_TRUE(owner == -1 || owner == place) << line;
        owner = place;
      }
    }
    ++checked;
  }
  EXPECT_GT(checked, 100);
}

struct Sound {
  SF_INFO info = {};
  std::vector<float> samples;
  float loudest = 0;

  explicit Sound(const fs::path& file) {
    SNDFILE* in = sf_open(file.c_str(), SFM_READ, &info);
    if (in == nullptr) return;
    samples.resize(static_cast<size_t>(info.frames * info.channels));
    sf_readf_float(in, samples.data(), info.frames);
    sf_close(in);
    for (const float sample : samples) loudest = std::max(loudest, std::abs(sample));
  }

  // Channels lie interleaved, so a frame starts at its number times the channels. Only the first
  // channel is compared.
  float Jump(sf_count_t from, sf_count_t to) const {
    return std::abs(samples[from * info.channels] - samples[to * info.channels]);
  }
};

// The root mean square: 0.3 and -0.4 give about 0.35. An empty span would divide by zero.
float Loudness(std::span<const float> samples) {
  return std::sqrt(std::inner_product(samples.begin(), samples.end(), samples.begin(), 0.0f) /
                   static_cast<float>(samples.size()));
}

TEST(Atlas, ASmallerCopyLeavesTheLargePictureAlone) {
  PixelPicture picture(4, 4);
  std::ranges::fill(picture.pixels, 0x40FF8000u);  // half clear: its edges would turn dark
  const std::vector<uint32_t> before = picture.pixels;
  Shrink(picture, 2, 2);
  EXPECT_EQ(picture.pixels, before);
}

TEST(Sounds, AreHeardAndNeverClip) {
  // The merge is the yardstick: no other sound may peak more than 0.01 above it.
  const float merge = Sound(kMade / "Sounds/board-merge.wav").loudest;
  for (const auto& entry : fs::directory_iterator(kMade / "Sounds")) {
    const Sound sound(entry.path());
    EXPECT_GT(sound.loudest, 0.05f) << entry.path();
    EXPECT_LE(sound.loudest, merge + 0.01f) << entry.path();
    // Ends quietly: no click when it stops.
    const bool loops = entry.path().stem().string().starts_with("ambient");
    if (!loops) EXPECT_LT(std::abs(sound.samples.back()), 0.01f) << entry.path();
  }
}

TEST(Sounds, LoopWithoutASeam) {
  for (const char* name : {"ambient-night.ogg", "ambient-day.ogg", "dialog-typing.wav",
                           "tuesday.ogg", "two-sugars.ogg", "lamps.ogg", "lamps-everybody.ogg"}) {
    const Sound sound(kMade / "Sounds" / name);
    ASSERT_GT(sound.info.frames, 1000) << name;
    // The largest step between neighbouring frames. If it is 0.2, the step from the last frame
    // back to the first must stay below 0.1.
    float usual = 0;
    for (sf_count_t i = 1; i < sound.info.frames; ++i) {
      usual = std::max(usual, sound.Jump(i - 1, i));
    }
    EXPECT_LT(sound.Jump(sound.info.frames - 1, 0), usual / 2) << name;
  }
  // Wind and water go on as loud as they were.
  for (const char* name : {"ambient-night.ogg", "ambient-day.ogg"}) {
    const Sound sound(kMade / "Sounds" / name);
    const std::span<const float> samples(sound.samples);
    const size_t moment = sound.info.samplerate / 4;
    const float change = Loudness(samples.first(moment)) / Loudness(samples.last(moment));
    EXPECT_GT(change, 0.5f) << name;
    EXPECT_LT(change, 2.0f) << name;
  }
}
