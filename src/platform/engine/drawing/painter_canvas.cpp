/*
 * Turns the strokes of a frame into pixels. Begin, Draw and End go in this order: Draw collects,
 * and End compares the strokes with those of the last frame and paints the areas that differ, or
 * has the renderer draw the whole frame when there are no pixels to write to. Settle paints early,
 * and from then on Draw paints at once.
 */
#include "platform/engine/drawing/painter_canvas.h"

#include <SDL.h>

#include <algorithm>
#include <utility>

#include "platform/engine/drawing/painter_pieces.h"
#include "platform/engine/drawing/painter_raster.h"
#include "platform/engine/drawing/painter_texture.h"

namespace {

// Room for scaled pictures: the town's ground is a screen and a half, what stands on it one more.
constexpr long kScaledScreens = 3;
// A 1080 x 1920 screen has 2,073,600 pixels; three of them make 6,220,800, so the limit already
// applies there.
constexpr long kMostScaledPixels = 6'000'000;

}  // namespace

void Canvas::Begin(Vec2Int size, Color backdrop, const PixelView& screen) {
  if (size_ != size || backdrop_ != backdrop) Forget();
  size_ = size;
  backdrop_ = backdrop;
  screen_ = screen;
  scaled_.SetRoom(std::min(kScaledScreens * Everything().Pixels(), kMostScaledPixels));
  now_.strokes.clear();
  now_.reaches.clear();
  now_.textures.clear();
  isCollecting_ = true;
}

void Canvas::Draw(const Stroke& stroke, const std::shared_ptr<Texture>& texture) {
  const PixelArea reach = Overlap(ReachOf(stroke), Everything());
  if (reach.IsEmpty()) return;
  now_.strokes.push_back(stroke);
  now_.reaches.push_back(reach);
  now_.textures.push_back(texture);
  if (isCollecting_) return;

  // Something else may have drawn since Settle, so the strokes no longer tell the whole picture
  // and the next frame must be painted in full.
  Forget();
  if (screen_.IsEmpty()) return PutStroke(life_->renderer, stroke);
  // Lets queued renderer work land first, or it would cover the pixels written next.
  SDL_RenderFlush(life_->renderer);
  PaintStroke(now_.strokes.size() - 1, reach);
}

void Canvas::Settle() {
  if (!isCollecting_) return;
  Forget();
  PaintChanges();
}

void Canvas::End() {
  if (isCollecting_) {
    PaintChanges();
    isLastShown_ = true;
  }
  std::swap(last_, now_);
  scaled_.EndFrame();
  screen_ = {};
}

void Canvas::PaintChanges() {
  isCollecting_ = false;
  changes_.Begin(size_);
  if (isLastShown_) {
    changes_.Compare(last_.strokes, now_.strokes);
  } else {
    changes_.AddEverything();
  }
  if (changes_.Areas().empty()) return;
  if (screen_.IsEmpty()) return RenderAll();
  for (const PixelArea& area : changes_.Areas()) Paint(area);
}

void Canvas::Paint(const PixelArea& area) {
  const auto hidesAllBelow = [&](std::size_t index) {
    return now_.strokes[index].blend == SDL_BLENDMODE_NONE &&
           Overlap(now_.reaches[index], area) == area;
  };
  // Searches from the top for a stroke without blending that covers the area; what lies below it
  // is not painted. If that is stroke 5, `first` stops at 6 and steps back to 5; at 0 the backdrop
  // is laid first.
  std::size_t first = now_.strokes.size();
  while (first > 0 && !hidesAllBelow(first - 1)) --first;
  if (first > 0) {
    --first;
  } else {
    RasterStroke(screen_, area, Backdrop(), {});
  }
  for (std::size_t index = first; index < now_.strokes.size(); ++index) {
    const PixelArea seen = Overlap(now_.reaches[index], area);
    if (!seen.IsEmpty()) PaintStroke(index, seen);
  }
}

void Canvas::PaintStroke(std::size_t index, const PixelArea& area) {
  Stroke stroke = now_.strokes[index];
  const std::shared_ptr<Texture>& texture = now_.textures[index];
  if (!texture) return RasterStroke(screen_, area, stroke, {});
  const PixelView copy = scaled_.Find(stroke, texture);
  if (copy.IsEmpty()) return RasterStroke(screen_, area, stroke, texture->View());
  // The copy is already scaled and mirrored, so it is taken whole and must not be flipped again.
  stroke.source = {0, 0, copy.width, copy.height};
  stroke.flip = SDL_FLIP_NONE;
  RasterStroke(screen_, area, stroke, copy);
}

void Canvas::RenderAll() {
  SDL_Renderer* renderer = life_->renderer;
  const auto [red, green, blue, alpha] = Backdrop().color;
  SDL_SetRenderDrawColor(renderer, red, green, blue, alpha);
  SDL_RenderClear(renderer);
  for (const std::size_t index : batches_.Order(now_.strokes, now_.reaches)) {
    PutStroke(renderer, now_.strokes[index]);
  }
  SDL_RenderSetClipRect(renderer, nullptr);
}

Stroke Canvas::Backdrop() const {
  Stroke backdrop{.area = Everything().AsRect(), .blend = SDL_BLENDMODE_NONE};
  SetColor(backdrop, {backdrop_.r, backdrop_.g, backdrop_.b, 1});
  return backdrop;
}
