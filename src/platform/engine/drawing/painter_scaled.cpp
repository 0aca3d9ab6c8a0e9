/*
 * Decides for each stroke whether a ready copy of its picture in another size can be painted
 * instead, and makes, counts and drops these copies. A copy to keep is made when its size is
 * wanted in a second frame, as long as the pixels kept stay within the room. EndFrame has to be
 * called once a frame, since age is counted by it.
 */
#include "platform/engine/drawing/painter_scaled.h"

#include <SDL.h>

#include <numbers>
#include <utility>

#include "platform/engine/drawing/painter_raster.h"
#include "platform/engine/drawing/painter_texture.h"

namespace {

// How many frames a size is remembered that nobody wants any more.
constexpr long kShortMemory = 3;
constexpr long kLongMemory = 300;

// In halves, so that one copy serves a picture while it grows.
int HalvedTowards(int pixels, float drawn) {
  // 1000 pixels drawn at 200 become 500, then 250, which is under 283 and stays. The same 250
  // serves widths from 177 to 353.
  while (pixels > 1 && static_cast<float>(pixels) > drawn * std::numbers::sqrt2_v<float>) {
    pixels = (pixels + 1) / 2;
  }
  return pixels;
}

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
  if (IsPixelForPixel(stroke)) return {};
  const Vec2 drawn = stroke.area.Size();
  if (stroke.angle == 0) {
    if (drawn.x * drawn.y > static_cast<float>(room_) * 2 / 3) return {};
    return Keep(stroke, texture, {static_cast<int>(drawn.x), static_cast<int>(drawn.y)});
  }
  const Vec2Int own{stroke.source[2], stroke.source[3]};
  const Vec2Int shrunk{HalvedTowards(own.x, drawn.x), HalvedTowards(own.y, drawn.y)};
  if (shrunk == own) return {};
  if (const PixelView kept = Keep(stroke, texture, shrunk); !kept.IsEmpty()) return kept;
  // Reached in the first frame of this size or when room is short. The copy is for this stroke
  // alone, and the next such stroke overwrites it.
  passing_ = ScaledCopy(stroke, *texture, shrunk);
  return passing_.View();
}

PixelView ScaledPictures::Keep(const Stroke& stroke, const std::shared_ptr<Texture>& texture,
                               Vec2Int size) {
  const Key key{texture.get(), stroke.version, stroke.source, size.x, size.y, stroke.flip};
  Scaled& scaled = pictures_.try_emplace(key, Scaled{texture, frame_}).first->second;
  // Another texture has got the address of one that is gone. The entry is not refreshed, and
  // EndFrame removes it.
  if (scaled.original.expired()) return {};
  const bool isWantedAgain = std::exchange(scaled.lastWanted, frame_) != frame_;
  if (!scaled.copy.IsEmpty() || !isWantedAgain) return scaled.copy.View();

  const long pixels = static_cast<long>(size.x) * size.y;
  if (kept_ + pixels > room_) {
    // Makes EndFrame drop copies after 3 unused frames instead of 300, so that a later frame may
    // find room.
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
  passing_ = {};
  ++frame_;
}
