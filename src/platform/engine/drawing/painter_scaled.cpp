#include "platform/engine/drawing/painter_scaled.h"

#include <SDL.h>

#include "platform/engine/drawing/painter_texture.h"

static constexpr long kPixelsBetweenSweeps = 500'000;

ScaledPictures::Key ScaledPictures::KeyFor(const Stroke& stroke) {
  return {stroke.texture, stroke.source, static_cast<int>(stroke.area.width),
          static_cast<int>(stroke.area.height), stroke.flip};
}

void ScaledPictures::Substitute(Stroke& stroke, const std::shared_ptr<Texture>& texture) {
  if (!stroke.texture || stroke.angle != 0) return;
  const auto width = static_cast<int>(stroke.area.width);
  const auto height = static_cast<int>(stroke.area.height);
  if (width == stroke.source[2] && height == stroke.source[3] && stroke.flip == 0) return;

  Scaled& scaled = pictures_[KeyFor(stroke)];
  if (!scaled.copy) {
    scaled = {texture, Scale(stroke)};
    newPixels_ += static_cast<long>(width) * height;
  }
  if (!scaled.copy) return;
  stroke.texture = scaled.copy->Get(life_);
  stroke.source = {0, 0, width, height};
  stroke.flip = SDL_FLIP_NONE;
}

std::shared_ptr<Texture> ScaledPictures::Scale(const Stroke& stroke) const {
  const auto [texture, source, width, height, flip] = KeyFor(stroke);
  SDL_Renderer* renderer = life_->renderer;
  SDL_Texture* copy = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888,
                                        SDL_TEXTUREACCESS_TARGET, width, height);
  if (!copy) return nullptr;
  SDL_SetRenderTarget(renderer, copy);
  PutStroke(renderer, {.texture = texture,
                       .source = source,
                       .area = {0, 0, static_cast<float>(width), static_cast<float>(height)},
                       .flip = stroke.flip,
                       .blend = SDL_BLENDMODE_NONE});
  SDL_SetRenderTarget(renderer, nullptr);
  return std::make_shared<Texture>(life_, copy, false);
}

void ScaledPictures::DropUnused(const std::vector<Stroke>& frame) {
  if (newPixels_ < kPixelsBetweenSweeps) return;
  newPixels_ = 0;
  for (auto& [key, scaled] : pictures_) scaled.isUsed = false;
  for (const Stroke& stroke : frame) {
    const auto scaled = pictures_.find(KeyFor(stroke));
    if (scaled != pictures_.end()) scaled->second.isUsed = true;
  }
  std::erase_if(pictures_, [](const auto& entry) { return !entry.second.isUsed; });
}
