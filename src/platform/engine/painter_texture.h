#pragma once

#include <future>
#include <memory>

#include "platform/engine/painter.h"
#include "platform/engine/painter_pixels.h"

struct SDL_Renderer;
struct SDL_Texture;

// Pictures may outlive their painter; they then hold nothing.
struct RendererLife {
  SDL_Renderer* renderer = nullptr;  // null once the painter is gone
};

// Pixels on their way to the graphics card: decoded elsewhere, uploaded when first drawn.
class Texture {
 public:
  explicit Texture(std::shared_future<Pixels> pixels) : pixels_(std::move(pixels)) {}
  Texture(const std::shared_ptr<RendererLife>& life, const Pixels& pixels) { Upload(life, pixels); }
  Texture(std::shared_ptr<RendererLife> life, SDL_Texture* texture, bool opaque)
      : life_(std::move(life)), texture_(texture), opaque_(opaque) {}
  ~Texture();
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  SDL_Texture* Get(const std::shared_ptr<RendererLife>& life);  // null: there is nothing to draw
  bool IsOpaque() const { return opaque_; }

 private:
  void Upload(const std::shared_ptr<RendererLife>& life, const Pixels& pixels);

  std::shared_future<Pixels> pixels_;
  std::shared_ptr<RendererLife> life_;
  SDL_Texture* texture_ = nullptr;
  bool opaque_ = false;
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
