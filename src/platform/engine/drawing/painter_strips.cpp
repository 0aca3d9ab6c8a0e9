/*
 * Cuts one axis of a picture into strips that each pair a range of texture pixels with the place
 * they are drawn at. CutStrips splits the picture into bands: with a border the two ends keep
 * their size and the middle takes up the change, without one a single band is scaled evenly.
 * AddStrip then clips a band to the shown range and to whole texture pixels, and drops it if
 * nothing is left.
 */
#include "platform/engine/drawing/painter_strips.h"

#include <algorithm>

namespace {

struct Band {
  float from, to;            // in the whole picture
  float drawnFrom, drawnTo;  // where it is drawn
};

void AddStrip(Strips& strips, const PictureAxis& axis, const Band& band) {
  const float from = std::max(band.drawnFrom, axis.shownFrom);
  const float to = std::min(band.drawnTo, axis.shownTo);
  // This also keeps `stretch` from dividing by zero, since a band drawn without length ends here.
  if (from >= to || band.from >= band.to) return;

  const float pixels = axis.sourceLength / axis.placeLength;
  const float stretch = (band.to - band.from) / (band.drawnTo - band.drawnFrom);
  const auto pixelAt = [&](float drawn) {
    const float inPicture = band.from + (drawn - band.drawnFrom) * stretch;
    return static_cast<int>(axis.source + (inPicture - axis.place) * pixels + 0.5f);
  };
  // A cut edge moves to the next whole pixel, or the picture would be stretched by a part of one.
  const auto drawnAt = [&](int pixel) {
    const float inPicture = axis.place + (static_cast<float>(pixel) - axis.source) / pixels;
    return band.drawnFrom + (inPicture - band.from) / stretch;
  };
  Strip strip{pixelAt(from), pixelAt(to), from, to};
  if (strip.sourceFrom >= strip.sourceTo) return;
  if (from > band.drawnFrom) strip.from = drawnAt(strip.sourceFrom);
  if (to < band.drawnTo) strip.to = drawnAt(strip.sourceTo);
  strips.all[strips.count++] = strip;
}

}  // namespace

Strips CutStrips(const PictureAxis& axis) {
  Strips strips;
  const float placeEnd = axis.place + axis.placeLength;
  // Halving keeps the two ends from overlapping. A size of 100 with a border of 30, drawn at 40,
  // gets a border of 20; the middle band is then drawn from 20 to 20 and dropped.
  const float border = std::min({axis.border, axis.size / 2, axis.drawn / 2});
  if (border <= 0) {
    const float factor = axis.drawn / axis.size;
    AddStrip(strips, axis, {axis.place, placeEnd, axis.place * factor, placeEnd * factor});
    return strips;
  }
  const float growth = axis.drawn - axis.size;
  const float farBorder = axis.size - border;
  AddStrip(strips, axis, {axis.place, border, axis.place, border});
  AddStrip(strips, axis, {border, farBorder, border, farBorder + growth});
  AddStrip(strips, axis, {farBorder, placeEnd, farBorder + growth, placeEnd + growth});
  return strips;
}
