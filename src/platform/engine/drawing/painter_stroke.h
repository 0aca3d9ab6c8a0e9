#pragma once

#include <array>
#include <cstdint>

#include "base/geometry.h"

struct SDL_Renderer;
struct SDL_Texture;

// One thing that is drawn: a part of a texture, or an area of one colour.
struct Stroke {
  SDL_Texture* texture = nullptr;  // null: an area
  std::array<int, 4> source = {};  // x, y, width, height in pixels of the texture
  Rect area = {};                  // in pixels of the target
  Vec2 pivot = {};                 // within the area
  double angle = 0;
  std::uint8_t color[4] = {255, 255, 255, 255};  // of the area; tint and opacity of a texture
  std::uint8_t flip = 0;                         // SDL_RendererFlip
  std::uint8_t blend = 1;                        // SDL_BlendMode: blends
  std::array<int, 4> clip = {};                  // without a width: all of the target
  int version = 0;                               // of a texture that the game draws itself

  bool operator==(const Stroke&) const = default;
};

void PutStroke(SDL_Renderer* renderer, const Stroke& stroke);
