#pragma once

#include <memory>
#include <vector>

#include "base/geometry.h"

class Painter;
struct RendererLife;
struct Stroke;

// Where the screen of 1080 x 1920 lies on what is drawn to.
struct PainterView {
  float scale = 1;
  Vec2 offset = {};
  Vec2 size = {};  // in pixels of the window

  Vec2 FromScreen(Vec2 point) const { return offset + point * scale; }
  Vec2 ToScreen(Vec2 pixel) const { return (pixel - offset) / scale; }
};

// For what draws beside the painter.
PainterView ViewOf(const Painter& painter);
const std::vector<Stroke>& StrokesOf(const Painter& painter);  // of the last frame, for comparisons
void SettleFrameOf(Painter& painter);  // call it first: what was drawn before lies below
const std::shared_ptr<RendererLife>& LifeOf(const Painter& painter);
