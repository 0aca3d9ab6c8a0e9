#pragma once

#include <memory>
#include <string>

class Painter;
struct WindowEvent;

// Dear ImGui over the game. Between BeginFrame and Draw, code that includes imgui.h adds windows.
// Their places are in pixels of the game's window; the letters, and with them everything else, have
// a size that can be read there.
class DebugOverlay {
 public:
  virtual ~DebugOverlay() = default;

  // True: a window of the overlay is under the pointer or has the keyboard, the game is not meant.
  virtual bool Feed(const WindowEvent& event) = 0;
  virtual void BeginFrame(float seconds) = 0;  // real time since the last one
  virtual void Draw() = 0;                     // last, before the painter's EndFrame
};

// Destroy it before the painter. The font is the content of a TrueType file; empty: a small plain
// one.
std::unique_ptr<DebugOverlay> CreateDebugOverlay(Painter& painter, std::string font = {});
