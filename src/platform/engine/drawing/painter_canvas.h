#pragma once

#include <memory>
#include <vector>

#include "base/geometry.h"
#include "platform/engine/drawing/painter_batches.h"
#include "platform/engine/drawing/painter_changes.h"
#include "platform/engine/drawing/painter_pixels.h"
#include "platform/engine/drawing/painter_scaled.h"
#include "platform/engine/drawing/painter_stroke.h"

class Texture;
struct RendererLife;

// The frame on its way to the screen. Most of a screen stands still: the canvas keeps the strokes
// of the last frame, and paints only the areas in which this one differs. Nobody has to say what
// moves, and what is seen is the same. A graphics card keeps no picture: it draws the whole frame,
// or nothing when it is like the last.
class Canvas {
 public:
  explicit Canvas(std::shared_ptr<RendererLife> life) : life_(std::move(life)) {}

  // `screen` is good until End. Empty: its pixels are out of reach, the renderer draws.
  void Begin(Vec2Int size, Color backdrop, const PixelView& screen);
  void Draw(const Stroke& stroke, const std::shared_ptr<Texture>& texture);
  void Settle();  // all that was drawn is on the screen: for who draws there without strokes
  void End();
  void Forget() { isLastShown_ = false; }  // the screen has lost its picture

  const std::vector<PixelArea>& Painted() const { return changes_.Areas(); }  // by the last frame
  const std::vector<Stroke>& Strokes() const { return last_.strokes; }

 private:
  struct Frame {
    std::vector<Stroke> strokes;
    std::vector<PixelArea> reaches;
    // Kept alive: another one could take the address by which a stroke knows it.
    std::vector<std::shared_ptr<Texture>> textures;
  };

  void PaintChanges();
  void Paint(const PixelArea& area);
  void PaintStroke(std::size_t index, const PixelArea& area);
  void RenderAll();
  Stroke Backdrop() const;
  PixelArea Everything() const { return {0, 0, size_.x, size_.y}; }

  std::shared_ptr<RendererLife> life_;
  Vec2Int size_;
  Color backdrop_;
  PixelView screen_;
  bool isCollecting_ = false;  // the strokes of this frame are not painted yet
  bool isLastShown_ = false;   // the picture is what `last_` says, and nothing else

  Frame now_;
  Frame last_;
  ChangedAreas changes_;
  ScaledPictures scaled_;
  StrokeBatches batches_;
};
