#include "platform/engine/drawing/painter_texture.h"

#include <SDL.h>

#include <utility>

#include "base/log.h"

Texture::Texture(const std::shared_ptr<RendererLife>& life, const Pixels& pixels) : life_(life) {
  if (pixels.IsEmpty() || !Create({pixels.width, pixels.height}, SDL_TEXTUREACCESS_STATIC)) return;
  SDL_UpdateTexture(texture_, nullptr, pixels.data.data(), pixels.width * 4);
  opaque_ = pixels.IsOpaque();
}

Texture::~Texture() {
  Wait();
  if (texture_ && life_->renderer) SDL_DestroyTexture(texture_);
}

bool Texture::Create(Vec2Int size, int access) {
  if (!life_->renderer) return false;
  texture_ = SDL_CreateTexture(life_->renderer, SDL_PIXELFORMAT_ARGB8888, access, size.x, size.y);
  if (!texture_) {
    LogError("No room for a picture of {} x {}: {}", size.x, size.y, SDL_GetError());
    return false;
  }
  SDL_SetTextureScaleMode(texture_, SDL_ScaleModeLinear);
  SDL_SetTextureBlendMode(texture_, SDL_BLENDMODE_BLEND);
  return true;
}

// Fresh memory is dear. The software renderer draws from where the picture is decoded to; for a
// graphics card the memory is given back once it has the picture.
void Texture::Prepare() {
  if (file_.empty()) return;
  const std::string file = std::exchange(file_, "");
  const Vec2Int size = ReadWebpSize(file);
  const bool isDirect = life_->isSoftware;
  if (size == Vec2Int{}) return LogError("Broken picture: {}", file);
  if (!Create(size, isDirect ? SDL_TEXTUREACCESS_STREAMING : SDL_TEXTUREACCESS_STATIC)) return;

  void* memory = nullptr;
  int pitch = size.x * 4;
  if (isDirect) {
    SDL_LockTexture(texture_, nullptr, &memory, &pitch);
  } else {
    buffer_ =
        std::make_unique_for_overwrite<std::uint32_t[]>(static_cast<std::size_t>(size.x) * size.y);
    memory = buffer_.get();
  }
  decoding_ = std::async(std::launch::async, [=] {
    auto* pixels = static_cast<std::uint32_t*>(memory);
    if (!ReadWebpInto(file, size, pixels, pitch)) {
      LogError("Broken picture: {}", file);
      return Decoded::Broken;
    }
    return IsOpaqueIn(pixels, size, pitch) ? Decoded::Opaque : Decoded::Transparent;
  });
}

void Texture::Wait() const {
  if (decoding_.valid()) decoding_.wait();
}

SDL_Texture* Texture::Get(const std::shared_ptr<RendererLife>& life) {
  if (life_ != life) return nullptr;
  Prepare();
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
  } else {
    SDL_UnlockTexture(texture_);
  }
  opaque_ = decoded == Decoded::Opaque;
  if (decoded != Decoded::Broken) return;
  SDL_DestroyTexture(std::exchange(texture_, nullptr));
}
