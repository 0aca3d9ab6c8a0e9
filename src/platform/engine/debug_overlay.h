#pragma once

#include <memory>

class Painter;
struct WindowEvent;

// Dear ImGui over the game. Between BeginFrame and Draw, code that includes imgui.h adds windows;
// their places are in pixels of the 1080 x 1920 screen.
class DebugOverlay {
 public:
  virtual ~DebugOverlay() = default;

  // True: a window of the overlay is under the pointer or has the keyboard, the game is not meant.
  virtual bool Feed(const WindowEvent& event) = 0;
  virtual void BeginFrame(float seconds) = 0;  // real time since the last one
  virtual void Draw() = 0;                     // last, before the painter's EndFrame
};

// Destroy it before the painter.
std::unique_ptr<DebugOverlay> CreateDebugOverlay(Painter& painter);
