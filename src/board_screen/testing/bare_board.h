#pragma once

#include <string>
#include <vector>

#include "platform/engine/drawing/painter_canvas.h"

// A screen as a plain SDL program draws it, picture by picture: what the engine is compared with.
class BareBoard {
 public:
  BareBoard(SDL_Renderer* renderer, std::vector<Stroke> pictures)
      : renderer_(renderer), pictures_(std::move(pictures)) {}

  void Draw() const;

 private:
  SDL_Renderer* renderer_;
  std::vector<Stroke> pictures_;
};

// For a process of its own, which loads the pictures from files and shows them once.
void SaveBareBoard(SDL_Renderer* renderer, const std::vector<Stroke>& pictures,
                   const std::string& folder);
void ShowSavedBareBoard(const std::string& folder);
