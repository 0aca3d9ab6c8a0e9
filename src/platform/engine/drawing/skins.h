#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "platform/engine/drawing/painter_pixels.h"

// How a panel or button looks. assets/Styles/skins.xml explains its short description.
struct SkinLook {
  struct Line {
    Color color = {};
    float width = 0;
    float bottomWidth = 0;
  };
  struct Shadow {
    Color color = {};
    float drop = 0;
    float blur = 0;
  };

  bool isTail = false;  // the tip of a speech bubble instead of a box
  float topRadius = 0;
  float bottomRadius = 0;
  std::vector<Color> fill;  // from top to bottom; none: a hole
  std::vector<Line> lines;  // from the outside inwards, within the panel's size
  float gloss = 0;          // how bright the upper third shines
  Shadow shadow;            // beyond the panel's size
};

class Skins {
 public:
  explicit Skins(const std::vector<std::string>& assetFolders);

  const SkinLook* Find(std::string_view name) const;

  struct Painted {
    Pixels pixels;
    Rect place;  // shadows reach beyond the panel
  };
  // `scale` is the number of pixels for one unit of `size`.
  static Painted Paint(const SkinLook& look, Vec2 size, float scale);

 private:
  std::map<std::string, SkinLook, std::less<>> looks_;
};
