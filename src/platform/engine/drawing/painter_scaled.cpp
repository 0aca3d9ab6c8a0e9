#include "platform/engine/drawing/painter_scaled.h"

#include <SDL.h>

#include <utility>

#include "platform/engine/drawing/painter_raster.h"
#include "platform/engine/drawing/painter_texture.h"

namespace {

// How many frames a size is remembered that nobody wants any more.
constexpr long kShortMemory = 3;
constexpr long kLongMemory = 300;

Pixels ScaledCopy(const Stroke& stroke, const Texture& texture, Vec2Int size) {
  Pixels copy{size.x, size.y, {}};
  copy.data.resize(static_cast<std::size_t>(size.x) * size.y);
  const PixelArea all{0, 0, size.x, size.y};
  const Stroke plain{.source = stroke.source,
                     .area = all.AsRect(),
                     .flip = stroke.flip,
                     .blend = SDL_BLENDMODE_NONE};
  RasterStroke(copy.View(), all, plain, texture.View());
  return copy;
}

}  // namespace

PixelView ScaledPictures::Find(const Stroke& stroke, const std::shared_ptr<Texture>& texture) {
  if (stroke.angle != 0 || IsPixelForPixel(stroke)) return {};
  if (stroke.area.width * stroke.area.height > static_cast<float>(room_) * 2 / 3) return {};
  const Vec2Int size{static_cast<int>(stroke.area.width), static_cast<int>(stroke.area.height)};
  const Key key{texture.get(), stroke.source, size.x, size.y, stroke.flip};
  Scaled& scaled = pictures_.try_emplace(key, Scaled{texture, frame_}).first->second;
  if (scaled.original.expired()) return {};
  const bool isWantedAgain = std::exchange(scaled.lastWanted, frame_) != frame_;
  if (!scaled.copy.IsEmpty() || !isWantedAgain) return scaled.copy.View();

  const long pixels = static_cast<long>(size.x) * size.y;
  if (kept_ + pixels > room_) {
    isShortOfRoom_ = true;
    return {};
  }
  kept_ += pixels;
  scaled.copy = ScaledCopy(stroke, *texture, size);
  return scaled.copy.View();
}

void ScaledPictures::EndFrame() {
  const bool hasRoom = !std::exchange(isShortOfRoom_, false) && kept_ <= room_;
  std::erase_if(pictures_, [&](const auto& entry) {
    const Scaled& scaled = entry.second;
    const long memory = hasRoom && !scaled.copy.IsEmpty() ? kLongMemory : kShortMemory;
    const bool goes = frame_ - scaled.lastWanted >= memory || scaled.original.expired();
    if (goes) kept_ -= std::ssize(scaled.copy.data);
    return goes;
  });
  ++frame_;
}
