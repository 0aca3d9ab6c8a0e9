#pragma once

#include <memory>
#include <vector>

#include "platform/engine/drawing/painter_pixels.h"
#include "platform/engine/text/text_setter.h"

class Picture;

// What the painter needs of a set text.
class PaintableText : public SetText {
 public:
  struct Painted {
    Pixels pixels;
    Rect place;  // in the text's own measure; outlines and shadows reach beyond its size
  };
  // `scale` is the number of pixels for one unit: letters are sharp in a window of any size.
  virtual Painted Paint(float scale) const = 0;
  // The places of the first `glyphs` glyphs, those that touch each other joined.
  virtual std::vector<Rect> PlacesOf(int glyphs) const = 0;

  // The painter keeps the painted text here, so that both are forgotten together.
  struct Kept {
    std::shared_ptr<const Picture> picture;
    const void* painter = nullptr;
    float scale = 0;
  };
  mutable Kept kept;
};
