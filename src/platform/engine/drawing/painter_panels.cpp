/*
 * Hands out painted skins as pictures. Find looks for the same look, size and scale among those it
 * remembers and calls Paint only when there is none; Paint also limits the memory, so old panels
 * are dropped only when a new one is made.
 */
#include "platform/engine/drawing/painter_panels.h"

#include "platform/engine/drawing/painter_texture.h"

namespace {

constexpr std::size_t kRememberedPixels = 2u << 20;  // 8 MB
constexpr float kLargestPanel = 8192;

}  // namespace

std::shared_ptr<const Picture> Panels::Find(std::string_view name, Vec2 size, float scale) {
  const SkinLook* look = skins_.Find(name);
  // A size that is NaN fails these comparisons too, which keeps it out of the key, where it would
  // upset the order of the map.
  const bool hasSize =
      size.x >= 1 && size.y >= 1 && size.x <= kLargestPanel && size.y <= kLargestPanel;
  if (!look || !hasSize) return nullptr;
  const std::tuple key{look, size.x, size.y, scale};
  if (const auto known = painted_.find(key); known != painted_.end()) return known->second;
  auto panel = Paint(*look, size, scale);
  painted_.emplace(key, panel);
  return panel;
}

std::shared_ptr<const Picture> Panels::Paint(const SkinLook& look, Vec2 size, float scale) {
  const Skins::Painted painted = Skins::Paint(look, size, scale);
  pixels_ += painted.pixels.data.size();
  if (pixels_ > kRememberedPixels) {
    // A count of 1 means that only the map still holds the panel; those in use elsewhere stay. The
    // sum then starts again with the new panel alone.
    std::erase_if(painted_, [](const auto& entry) { return entry.second.use_count() == 1; });
    pixels_ = painted.pixels.data.size();
  }
  const Rect source{0, 0, static_cast<float>(painted.pixels.width),
                    static_cast<float>(painted.pixels.height)};
  return std::make_shared<TexturePicture>(std::make_shared<Texture>(life_, painted.pixels), source,
                                          painted.place, size);
}
