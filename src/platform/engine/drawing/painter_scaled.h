#pragma once

#include <array>
#include <map>
#include <memory>
#include <tuple>

#include "platform/engine/drawing/painter_pixels.h"
#include "platform/engine/drawing/painter_stroke.h"

class Texture;

// Upright pictures in the size in which they are painted again and again. A copy only saves time:
// what gets none, because it grows or there is no room, is scaled while it is painted and looks the
// same. A picture that is turned and made much smaller is always shrunk first, or its edges fray.
class ScaledPictures {
 public:
  void SetRoom(long pixels) { room_ = pixels; }
  long PixelsKept() const { return kept_; }

  // Empty: there is no copy. It is good until the next call.
  PixelView Find(const Stroke& stroke, const std::shared_ptr<Texture>& texture);
  void EndFrame();

 private:
  using Key = std::tuple<const Texture*, int, std::array<int, 4>, int, int, int>;
  struct Scaled {
    std::weak_ptr<Texture> original;  // once it is gone, its address may be another's
    long lastWanted = 0;              // a frame
    Pixels copy;                      // empty until it is wanted in a second frame
  };

  PixelView Keep(const Stroke& stroke, const std::shared_ptr<Texture>& texture, Vec2Int size);

  long room_ = 0;
  long kept_ = 0;
  long frame_ = 0;
  bool isShortOfRoom_ = false;
  std::map<Key, Scaled> pictures_;
  Pixels passing_;  // shrunk for one stroke, and not kept
};
