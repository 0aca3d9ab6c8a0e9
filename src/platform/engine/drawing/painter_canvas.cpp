#include "platform/engine/drawing/painter_canvas.h"

#include <SDL.h>

#include <algorithm>
#include <utility>

#include "platform/engine/drawing/painter_pieces.h"

namespace {

constexpr int kSteadyFrames = 6;
// Painting a ground costs a frame's drawing: fewer strokes than these don't pay for it.
constexpr std::size_t kLeastGain = 8;

}  // namespace

void PutStroke(SDL_Renderer* renderer, const Stroke& stroke) {
  const SDL_Rect clip{stroke.clip[0], stroke.clip[1], stroke.clip[2], stroke.clip[3]};
  SDL_RenderSetClipRect(renderer, clip.w > 0 ? &clip : nullptr);
  const SDL_FRect area{stroke.area.x, stroke.area.y, stroke.area.width, stroke.area.height};
  const auto [red, green, blue, alpha] = stroke.color;
  const auto blend = static_cast<SDL_BlendMode>(stroke.blend);
  if (!stroke.texture) {
    SDL_SetRenderDrawBlendMode(renderer, blend);
    SDL_SetRenderDrawColor(renderer, red, green, blue, alpha);
    SDL_RenderFillRectF(renderer, &area);
    return;
  }
  SDL_SetTextureBlendMode(stroke.texture, blend);
  SDL_SetTextureAlphaMod(stroke.texture, alpha);
  SDL_SetTextureColorMod(stroke.texture, red, green, blue);
  const auto [x, y, width, height] = stroke.source;
  const SDL_Rect source{x, y, width, height};
  if (stroke.flip == SDL_FLIP_NONE && stroke.angle == 0) {
    SDL_RenderCopyF(renderer, stroke.texture, &source, &area);
    return;
  }
  const SDL_FPoint pivot{stroke.pivot.x, stroke.pivot.y};
  SDL_RenderCopyExF(renderer, stroke.texture, &source, &area, stroke.angle, &pivot,
                    static_cast<SDL_RendererFlip>(stroke.flip));
}

void Canvas::Begin(SDL_Renderer* renderer, Vec2Int size, Color backdrop) {
  if (renderer_ != renderer || size_ != size || backdrop_ != backdrop) {
    Forget();
    if (picture_) SDL_DestroyTexture(picture_);
    picture_ = nullptr;
  }
  renderer_ = renderer;
  size_ = size;
  backdrop_ = backdrop;
  now_.clear();
  same_ = matched_ = 0;
  if (planned_ > 0 && BeginGround()) {
    state_ = State::Painting;
  } else if (!ground_.empty()) {
    state_ = State::Matching;
  } else {
    state_ = State::Drawing;
    Clear();
  }
}

void Canvas::Draw(const Stroke& stroke, const std::shared_ptr<Texture>& texture) {
  if (state_ == State::Matching) {
    if (stroke == ground_[matched_].stroke) {
      if (++matched_ == ground_.size()) ShowGround();
      return;
    }
    LeaveGround();
  }
  PutStroke(renderer_, stroke);
  if (state_ == State::Painting) {
    ground_.push_back({stroke, texture});
    if (ground_.size() == planned_) ShowGround();
  } else {
    Compare(stroke);
  }
}

void Canvas::Settle() {
  if (state_ == State::Idle) return;
  if (state_ == State::Matching) LeaveGround();
  if (state_ == State::Painting) ShowGround();
  Stroke unknown;
  unknown.angle = std::nan("");  // equals nothing: no ground reaches beyond this
  Compare(unknown);
}

void Canvas::End() {
  if (state_ == State::Matching) LeaveGround();
  if (state_ == State::Painting) ShowGround();
  PlanGround();
  state_ = State::Idle;
}

std::vector<Stroke> Canvas::Strokes() const {
  std::vector<Stroke> strokes;
  for (const GroundStroke& stroke : ground_) strokes.push_back(stroke.stroke);
  strokes.insert(strokes.end(), last_.begin(), last_.end());
  return strokes;
}

void Canvas::Clear() {
  SDL_SetRenderDrawColor(renderer_, ToByte(backdrop_.r), ToByte(backdrop_.g), ToByte(backdrop_.b),
                         255);
  SDL_RenderClear(renderer_);
}

bool Canvas::BeginGround() {
  const std::size_t planned = planned_;
  if (!picture_) {
    picture_ = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET,
                                 size_.x, size_.y);
    if (picture_) SDL_SetTextureBlendMode(picture_, SDL_BLENDMODE_NONE);
  }
  Forget();
  if (!picture_ || SDL_SetRenderTarget(renderer_, picture_) != 0) return false;
  planned_ = planned;
  Clear();
  return true;
}

void Canvas::ShowGround() {
  if (state_ == State::Painting) SDL_SetRenderTarget(renderer_, nullptr);
  planned_ = 0;
  state_ = State::Drawing;
  SDL_RenderSetClipRect(renderer_, nullptr);
  SDL_RenderCopy(renderer_, picture_, nullptr, nullptr);
}

// This frame is another: what was passed over so far is drawn after all.
void Canvas::LeaveGround() {
  Clear();
  for (std::size_t i = 0; i < matched_; ++i) PutStroke(renderer_, ground_[i].stroke);
  Forget();
  state_ = State::Drawing;
}

void Canvas::Compare(const Stroke& stroke) {
  if (same_ == now_.size() && same_ < last_.size() && last_[same_] == stroke) ++same_;
  now_.push_back(stroke);
}

void Canvas::PlanGround() {
  std::swap(last_, now_);
  // The first frame has none before it, and begins in the middle when it has left its ground.
  if (frames_++ <= 2) {
    steady_ = same_;
    return;
  }
  steady_ = std::min(steady_, same_);
  if (frames_ < kSteadyFrames) return;
  frames_ = 2;
  if (steady_ >= kLeastGain) planned_ = ground_.size() + steady_;
}

void Canvas::Forget() {
  ground_.clear();
  last_.clear();
  frames_ = planned_ = 0;
}
