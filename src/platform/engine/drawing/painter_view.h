#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "base/geometry.h"

class Painter;
struct RendererLife;
struct Stroke;

// All that is made for the screen's edges reaches so far beyond the upper and the lower one.
inline constexpr float kMostBeyondScreen = 240;

// Where the screen of 1080 x 1920 lies on what is drawn to.
struct PainterView {
  float scale = 1;
  Vec2 offset = {};
  Vec2 size = {};  // in pixels of the window

  Vec2 FromScreen(Vec2 point) const { return offset + point * scale; }
  Vec2 ToScreen(Vec2 pixel) const { return (pixel - offset) / scale; }
  float SeenBeyond() const { return std::min(offset.y / scale, kMostBeyondScreen); }
};

// For what draws beside the painter.
PainterView ViewOf(const Painter& painter);
const std::vector<Stroke>& StrokesOf(const Painter& painter);  // of the last frame, for comparisons
void SettleFrameOf(Painter& painter);  // call it first: what was drawn before lies below
const std::shared_ptr<RendererLife>& LifeOf(const Painter& painter);
