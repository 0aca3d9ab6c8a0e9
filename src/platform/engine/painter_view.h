#pragma once

#include <memory>

#include "base/geometry.h"

class Painter;
struct RendererLife;

// Where the screen of 1080 x 1920 lies on what is drawn to.
struct PainterView {
  float scale = 1;
  Vec2 offset = {};
  Vec2 size = {};  // in pixels of the window or kept picture

  Vec2 FromScreen(Vec2 point) const { return offset + point * scale; }
  Vec2 ToScreen(Vec2 pixel) const { return (pixel - offset) / scale; }
};

// For what draws beside the painter.
PainterView ViewOf(const Painter& painter);
const std::shared_ptr<RendererLife>& LifeOf(const Painter& painter);
