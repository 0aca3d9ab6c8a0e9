/*
 * Brings pixels into an SDL texture, at once from memory or through a thread that decodes a file.
 * Prepare creates the texture and starts the thread; Get waits for its result and lets Finish
 * upload the buffer or drop a broken picture. The shared RendererLife tells whether the renderer
 * still exists, and its frame number dates the last use.
 */
#include "platform/engine/drawing/painter_texture.h"

#include <SDL.h>

#include <utility>

#include "base/log.h"

// The software renderer lends the very memory that it draws from, and never moves it.
static PixelView MemoryOf(SDL_Texture* texture, Vec2Int size) {
  void* memory = nullptr;
  int pitch = 0;
  SDL_LockTexture(texture, nullptr, &memory, &pitch);
  SDL_UnlockTexture(texture);
  // SDL counts the pitch in bytes, the view counts its stride in pixels of four bytes.
  return {static_cast<std::uint32_t*>(memory), size.x, size.y, pitch / 4};
}

Texture::Texture(const std::shared_ptr<RendererLife>& life, const Pixels& pixels) : life_(life) {
  if (pixels.IsEmpty() || !Create({pixels.width, pixels.height})) return;
  SDL_UpdateTexture(texture_, nullptr, pixels.data.data(), pixels.width * 4);
  opaque_ = pixels.IsOpaque();
}

Texture::Texture(const std::shared_ptr<RendererLife>& life, Vec2Int size)
    : life_(life), opaque_(true) {
  Create(size, true);
}

Texture::~Texture() {
  // The thread may still write into the texture or the buffer, so it has to end before they go. A
  // renderer takes its textures with it, hence the check for one below.
  Wait();
  if (texture_ && life_->renderer) SDL_DestroyTexture(texture_);
}

bool Texture::Create(Vec2Int size, bool isDrawnInto) {
  if (!life_->renderer) return false;
  const int onCard = isDrawnInto ? SDL_TEXTUREACCESS_TARGET : SDL_TEXTUREACCESS_STATIC;
  const int access = life_->isSoftware ? SDL_TEXTUREACCESS_STREAMING : onCard;
  texture_ = SDL_CreateTexture(life_->renderer, SDL_PIXELFORMAT_ARGB8888, access, size.x, size.y);
  if (!texture_) {
    LogError("No room for a picture of {} x {}: {}", size.x, size.y, SDL_GetError());
    return false;
  }
  SDL_SetTextureScaleMode(texture_, SDL_ScaleModeLinear);
  SDL_SetTextureBlendMode(texture_, SDL_BLENDMODE_BLEND);
  if (life_->isSoftware) view_ = MemoryOf(texture_, size);
  return true;
}

// Fresh memory is dear. The software renderer draws from where the picture is decoded to; for a
// graphics card the memory is given back once it has the picture.
void Texture::Prepare() {
  lastUsed_ = life_->frame;
  if (file_.empty()) return;
  // Emptying `file_` makes this happen once: later calls just renew `lastUsed_`, and a broken file
  // is not tried again.
  const std::string file = std::exchange(file_, "");
  const Vec2Int size = ReadWebpSize(file);
  if (size == Vec2Int{}) return LogError("Broken picture: {}", file);
  if (!Create(size)) return;

  bytes_ = static_cast<std::size_t>(size.x) * size.y * sizeof(std::uint32_t);
  PixelView memory = view_;
  if (memory.IsEmpty()) {
    buffer_ =
        std::make_unique_for_overwrite<std::uint32_t[]>(static_cast<std::size_t>(size.x) * size.y);
    memory = {buffer_.get(), size.x, size.y, size.x};
  }
  // The thread gets copies of the name, the size and the view and touches no member, so the pixels
  // are all it shares with this object.
  decoding_ = std::async(std::launch::async, [=] {
    const int pitch = memory.stride * 4;
    if (!ReadWebpInto(file, size, memory.data, pitch)) {
      LogError("Broken picture: {}", file);
      return Decoded::Broken;
    }
    return IsOpaqueIn(memory.data, size, pitch) ? Decoded::Opaque : Decoded::Transparent;
  });
}

void Texture::Wait() const {
  if (decoding_.valid()) decoding_.wait();
}

SDL_Texture* Texture::Get(const std::shared_ptr<RendererLife>& life) {
  if (life_ != life) return nullptr;
  Prepare();
  // Taking the result leaves the future invalid, so Finish runs once for a decoding.
  if (decoding_.valid()) Finish(decoding_.get());
  return texture_;
}

void Texture::Finish(Decoded decoded) {
  if (!life_->renderer) return;
  if (buffer_) {
    int width = 0;
    SDL_QueryTexture(texture_, nullptr, nullptr, &width, nullptr);
    SDL_UpdateTexture(texture_, nullptr, buffer_.get(), width * 4);
    buffer_ = nullptr;
  }
  opaque_ = decoded == Decoded::Opaque;
  if (decoded != Decoded::Broken) return;
  // With a null texture Get reports that there is nothing to draw. The view has to go too, as its
  // memory belonged to the texture.
  SDL_DestroyTexture(std::exchange(texture_, nullptr));
  view_ = {};
}
