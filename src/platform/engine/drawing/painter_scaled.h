#pragma once

#include <array>
#include <map>
#include <memory>
#include <tuple>
#include <vector>

#include "platform/engine/drawing/painter_stroke.h"

class Texture;
struct RendererLife;

// Pictures in the size in which they are drawn, for the software renderer. It would scale them anew
// in each frame, and a part of one not quite as the whole.
class ScaledPictures {
 public:
  explicit ScaledPictures(std::shared_ptr<RendererLife> life) : life_(std::move(life)) {}

  void Substitute(Stroke& stroke, const std::shared_ptr<Texture>& texture);
  void DropUnused(const std::vector<Stroke>& frame);

 private:
  using Key = std::tuple<SDL_Texture*, std::array<int, 4>, int, int, int>;
  struct Scaled {
    std::shared_ptr<Texture> original;  // kept alive: its address is part of the key
    std::shared_ptr<Texture> copy;
    bool isUsed = false;
  };

  static Key KeyFor(const Stroke& stroke);
  std::shared_ptr<Texture> Scale(const Stroke& stroke) const;

  std::shared_ptr<RendererLife> life_;
  std::map<Key, Scaled> pictures_;
  long newPixels_ = 0;  // since unused ones were last dropped
};
