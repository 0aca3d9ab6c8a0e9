/*
 * Draws one stroke through SDL, as a filled area or a copied texture, and sets clip, blend mode
 * and colour anew each time because SDL keeps them from one call to the next.
 */
#include "platform/engine/drawing/painter_stroke.h"

#include <SDL.h>

void PutStroke(SDL_Renderer* renderer, const Stroke& stroke) {
  const SDL_Rect clip{stroke.clip[0], stroke.clip[1], stroke.clip[2], stroke.clip[3]};
  // A null clip lifts the one that an earlier stroke left behind.
  SDL_RenderSetClipRect(renderer, clip.w > 0 ? &clip : nullptr);
  const SDL_FRect area{stroke.area.x, stroke.area.y, stroke.area.width, stroke.area.height};
  const auto [red, green, blue, alpha] = stroke.color;
  const auto blend = static_cast<SDL_BlendMode>(stroke.blend);
  if (!stroke.texture) {
    SDL_SetRenderDrawBlendMode(renderer, blend);
    SDL_SetRenderDrawColor(renderer, red, green, blue, alpha);
    SDL_RenderFillRectF(renderer, &area);
    return;
  }
  SDL_SetTextureBlendMode(stroke.texture, blend);
  SDL_SetTextureAlphaMod(stroke.texture, alpha);
  SDL_SetTextureColorMod(stroke.texture, red, green, blue);
  const auto [x, y, width, height] = stroke.source;
  const SDL_Rect source{x, y, width, height};
  // A turned or mirrored texture needs the longer call below, with its angle in degrees clockwise
  // and its pivot counted from the corner of the area.
  if (stroke.flip == SDL_FLIP_NONE && stroke.angle == 0) {
    SDL_RenderCopyF(renderer, stroke.texture, &source, &area);
    return;
  }
  const SDL_FPoint pivot{stroke.pivot.x, stroke.pivot.y};
  SDL_RenderCopyExF(renderer, stroke.texture, &source, &area, stroke.angle, &pivot,
                    static_cast<SDL_RendererFlip>(stroke.flip));
}
