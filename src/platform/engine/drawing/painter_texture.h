#pragma once

#include <cstddef>
#include <cstdint>
#include <future>
#include <memory>
#include <string>

#include "platform/engine/drawing/painter.h"
#include "platform/engine/drawing/painter_pixels.h"

struct SDL_Renderer;
struct SDL_Texture;

// Pictures may outlive their painter; they then hold nothing.
struct RendererLife {
  SDL_Renderer* renderer = nullptr;  // null once the painter is gone
  bool isSoftware = false;
  long frame = 0;  // how many have been shown
};

// Pixels on their way to the screen: decoded by a thread, and ready when first drawn.
class Texture {
 public:
  Texture(std::shared_ptr<RendererLife> life, std::string file)
      : life_(std::move(life)), file_(std::move(file)) {}
  Texture(const std::shared_ptr<RendererLife>& life, const Pixels& pixels);
  Texture(const std::shared_ptr<RendererLife>& life, Vec2Int size);  // to be drawn into
  ~Texture();
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  void Prepare();     // somebody is going to draw it: starts to decode
  void Wait() const;  // the thread has ended: the renderer may go
  SDL_Texture* Get(const std::shared_ptr<RendererLife>& life);  // null: there is nothing to draw
  bool IsOpaque() const { return opaque_; }
  const PixelView& View() const { return view_; }  // after Get; empty on a graphics card
  std::size_t Bytes() const { return bytes_; }     // of a file, once its decoding has begun
  long LastUsed() const { return lastUsed_; }      // the frame of the last Prepare or Get

  int version = 0;  // of its pixels: who has drawn into it counts on

 private:
  enum class Decoded { Broken, Opaque, Transparent };

  bool Create(Vec2Int size, bool isDrawnInto = false);
  void Finish(Decoded decoded);

  std::shared_ptr<RendererLife> life_;
  std::string file_;  // until its decoding has begun
  std::future<Decoded> decoding_;
  std::unique_ptr<std::uint32_t[]> buffer_;  // on its way to the graphics card
  SDL_Texture* texture_ = nullptr;
  PixelView view_;
  bool opaque_ = false;
  std::size_t bytes_ = 0;
  long lastUsed_ = 0;
};

// A part of a texture, and the place that it takes in the whole picture: sprites are stored without
// their empty edges, shadows reach beyond their panel.
class TexturePicture : public Picture {
 public:
  TexturePicture(std::shared_ptr<Texture> texture, Rect source, Rect place, Vec2 size)
      : texture(std::move(texture)), source(source), place(place), size(size) {}
  Vec2 Size() const override { return size; }

  std::shared_ptr<Texture> texture;
  Rect source;  // in pixels of the texture
  Rect place;
  Vec2 size;
};
