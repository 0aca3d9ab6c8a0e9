#pragma once

#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "base/geometry.h"

class Texture;
struct RendererLife;
struct Stroke;

// Darkens everything but some holes with round corners, without painting a mask.
class ShadeWithHoles {
 public:
  ShadeWithHoles();
  ~ShadeWithHoles();

  using Put = std::function<void(Stroke stroke, const std::shared_ptr<Texture>& texture)>;
  // All in pixels of the target; holes lie on whole pixels.
  void Draw(const std::shared_ptr<RendererLife>& life, Vec2 size, Color color,
            const std::vector<Rect>& holes, float radius, const Put& put);

 private:
  std::shared_ptr<Texture> Ring(const std::shared_ptr<RendererLife>& life, int radius);

  std::map<int, std::shared_ptr<Texture>> rings_;  // by radius
};
