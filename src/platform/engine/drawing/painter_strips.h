#pragma once

#include <array>
#include <cstddef>

// One axis of a picture on its way to the screen. Borders keep their size, so there are up to three
// strips.
struct Strip {
  int sourceFrom = 0;  // in pixels of the texture
  int sourceTo = 0;
  float from = 0;  // in the measure of the drawn picture
  float to = 0;
};

struct Strips {
  std::array<Strip, 3> all;
  std::size_t count = 0;

  const Strip* begin() const { return all.data(); }
  const Strip* end() const { return all.data() + count; }
};

struct PictureAxis {
  float source = 0;  // where the pixels start and how many there are
  float sourceLength = 0;
  float place = 0;  // and the place they take in the whole picture
  float placeLength = 0;
  float size = 0;   // of the whole picture
  float drawn = 0;  // the size it is drawn at
  float border = 0;
  float shownFrom = 0;  // only what lies between these is drawn
  float shownTo = 0;
};

Strips CutStrips(const PictureAxis& axis);
