#pragma once

#include <string>
#include <vector>

#include "platform/engine/drawing/painter_stroke.h"

// A screen for a plain SDL program in a process of its own, which loads the pictures from files and
// shows them once.
void SaveBareBoard(SDL_Renderer* renderer, const std::vector<Stroke>& pictures,
                   const std::string& folder);
void ShowSavedBareBoard(const std::string& folder);
