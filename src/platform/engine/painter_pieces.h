#pragma once

#include <cstdint>

#include "platform/engine/painter_strips.h"
#include "platform/engine/painter_view.h"
#include "platform/engine/pose.h"

struct SDL_Renderer;
struct SDL_Texture;

std::uint8_t ToByte(float part);  // of a colour
Rect OnWholePixels(const Rect& area);

// Where a column and a row of a picture meet.
struct PicturePiece {
  Strip column;
  Strip row;
  float pictureWidth = 0;
  bool mirrored = false;
  bool alwaysWhole = false;  // on whole pixels even while it grows or shrinks
};

void DrawPiece(SDL_Renderer* renderer, const PainterView& view, SDL_Texture* texture,
               const PicturePiece& piece, const Pose& pose);
void FillArea(SDL_Renderer* renderer, const PainterView& view, const Rect& area, const Pose& pose,
              Color color);
