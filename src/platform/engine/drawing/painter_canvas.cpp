#include "platform/engine/drawing/painter_canvas.h"

#include <SDL.h>

#include <utility>

#include "platform/engine/drawing/painter_pieces.h"
#include "platform/engine/drawing/painter_texture.h"

static bool Hides(const Stroke& stroke, const PixelArea& area) {
  if (stroke.blend != SDL_BLENDMODE_NONE || stroke.angle != 0) return false;
  const Rect& own = stroke.area;
  return own.x <= area.left && own.y <= area.top && own.Right() >= area.right &&
         own.Bottom() >= area.bottom && Overlap(ReachOf(stroke), area) == area;
}

void Canvas::Begin(Vec2Int size, Color backdrop) {
  if (size_ != size && picture_) SDL_DestroyTexture(std::exchange(picture_, nullptr));
  if (size_ != size || backdrop_ != backdrop) Forget();
  size_ = size;
  backdrop_ = backdrop;
  now_.strokes.clear();
  now_.textures.clear();
  isCollecting_ = true;
}

void Canvas::Draw(const Stroke& stroke, const std::shared_ptr<Texture>& texture) {
  now_.strokes.push_back(stroke);
  now_.textures.push_back(texture);
  if (!isCollecting_) Put(now_.strokes.size() - 1, {0, 0, size_.x, size_.y});
}

void Canvas::Settle() {
  if (!isCollecting_) return;
  Forget();
  PaintChanges();
}

void Canvas::End() {
  if (isCollecting_) {
    PaintChanges();
    isLastShown_ = life_->isSoftware || picture_;
  }
  std::swap(last_, now_);
  scaled_.DropUnused(last_.strokes);
}

void Canvas::PaintChanges() {
  isCollecting_ = false;
  const bool isKept = UseKeptPicture();
  changes_.Begin(size_);
  if (isLastShown_) {
    changes_.Compare(last_.strokes, now_.strokes);
  } else {
    changes_.AddEverything();
  }
  for (const PixelArea& area : changes_.Areas()) Paint(area);
  SDL_RenderSetClipRect(life_->renderer, nullptr);
  if (!isKept) return;
  SDL_SetRenderTarget(life_->renderer, nullptr);
  SDL_RenderCopy(life_->renderer, picture_, nullptr, nullptr);
}

bool Canvas::UseKeptPicture() {
  if (life_->isSoftware) return false;
  if (!picture_) {
    picture_ = SDL_CreateTexture(life_->renderer, SDL_PIXELFORMAT_ARGB8888,
                                 SDL_TEXTUREACCESS_TARGET, size_.x, size_.y);
    if (picture_) SDL_SetTextureBlendMode(picture_, SDL_BLENDMODE_NONE);
  }
  return picture_ && SDL_SetRenderTarget(life_->renderer, picture_) == 0;
}

void Canvas::Paint(const PixelArea& area) {
  const std::vector<Stroke>& strokes = now_.strokes;
  std::size_t first = strokes.size();
  while (first > 0 && !Hides(strokes[first - 1], area)) --first;
  if (first > 0) {
    --first;
  } else {
    Stroke backdrop{.area = area.AsRect(), .blend = SDL_BLENDMODE_NONE};
    SetColor(backdrop, {backdrop_.r, backdrop_.g, backdrop_.b, 1});
    PutStroke(life_->renderer, backdrop);
  }
  for (std::size_t i = first; i < strokes.size(); ++i) Put(i, area);
}

void Canvas::Put(std::size_t index, const PixelArea& area) {
  const PixelArea seen = Overlap(ReachOf(now_.strokes[index]), area);
  if (seen.IsEmpty()) return;
  Stroke stroke = now_.strokes[index];
  if (life_->isSoftware) scaled_.Substitute(stroke, now_.textures[index]);
  stroke.clip = {seen.left, seen.top, seen.right - seen.left, seen.bottom - seen.top};
  PutStroke(life_->renderer, stroke);
}
