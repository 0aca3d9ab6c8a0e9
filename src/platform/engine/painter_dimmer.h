#pragma once

#include <map>
#include <memory>
#include <vector>

#include "base/geometry.h"

class Texture;
struct RendererLife;

// Darkens everything but some holes with round corners, without painting a mask.
class Dimmer {
 public:
  Dimmer();
  ~Dimmer();

  // All in pixels of the target; holes lie on whole pixels.
  void Draw(const std::shared_ptr<RendererLife>& life, Vec2 size, Color color,
            const std::vector<Rect>& holes, float radius);

 private:
  std::shared_ptr<Texture> Ring(const std::shared_ptr<RendererLife>& life, int radius);

  std::map<int, std::shared_ptr<Texture>> rings_;  // by radius
};
