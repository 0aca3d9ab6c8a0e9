/*
 * Turns decoded pixels into an SDL texture on the first Get and hands it out only for the renderer
 * life it was made with.
 */
#include "platform/engine/painter_texture.h"

#include <SDL.h>

#include "base/log.h"

Texture::~Texture() {
  // SDL frees a renderer's textures along with it, so after that there is nothing left to destroy.
  if (texture_ && life_->renderer) SDL_DestroyTexture(texture_);
}

SDL_Texture* Texture::Get(const std::shared_ptr<RendererLife>& life) {
  if (pixels_.valid()) {
    // Waits here if decoding is not over. The future is dropped afterwards, so a failed upload is
    // not tried again.
    Upload(life, pixels_.get());
    pixels_ = {};
  }
  return life_ == life ? texture_ : nullptr;
}

void Texture::Upload(const std::shared_ptr<RendererLife>& life, const Pixels& pixels) {
  life_ = life;
  if (pixels.IsEmpty() || !life->renderer) return;
  texture_ = SDL_CreateTexture(life->renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC,
                               pixels.width, pixels.height);
  if (!texture_) {
    LogError("No room for a picture of {} x {}: {}", pixels.width, pixels.height, SDL_GetError());
    return;
  }
  SDL_UpdateTexture(texture_, nullptr, pixels.data.data(), pixels.width * 4);
  SDL_SetTextureScaleMode(texture_, SDL_ScaleModeLinear);
  SDL_SetTextureBlendMode(texture_, SDL_BLENDMODE_BLEND);
  opaque_ = pixels.IsOpaque();
}
