#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/geometry.h"

struct SDL_Window;

// The keys that the game, its text fields and the debug panel listen to.
enum class Key {
  Other,
  Escape,
  Enter,
  Tab,
  Backspace,
  Delete,
  Space,
  Left,
  Right,
  Up,
  Down,
  Home,
  End,
  PageUp,
  PageDown,
  A,
  C,
  V,
  X,
  Z,
  F1,
  F2,
  F3,
  F4,
  F5,
  F6,
  F7,
  F8,
  F9,
  F10,
  F11,
  F12,
};

struct WindowEvent {
  enum class Kind {
    PointerDown,
    PointerMove,
    PointerUp,
    Wheel,
    KeyDown,
    KeyUp,
    Text,
    FocusGained,
    FocusLost,
    Minimised,
    Restored,
    Resized,
    CloseAsked,  // nothing closes by itself: the game saves first and then destroys the window
  };

  Kind kind = {};
  int finger = 0;   // pointers: the mouse is finger 0
  Vec2 at = {};     // pointers and wheel: window pixels
  float wheel = 0;  // steps, above 0 away from the player
  Key key = Key::Other;
  bool control = false;  // keys: held meanwhile
  bool shift = false;
  bool repeated = false;  // keys: sent again because the key is held
  std::string text;       // UTF-8 that was typed
};

struct WindowSettings {
  std::string title = "Duskward";
  Vec2Int size = {540, 960};  // cut to what the display has room for
};

// The window of the system and what happens to it. Destroy its painter first.
class SdlWindow {
 public:
  virtual ~SdlWindow() = default;

  virtual std::vector<WindowEvent> PollEvents() = 0;  // all since the last call, in order
  virtual Vec2Int Size() const = 0;
  virtual int RefreshRate() const = 0;  // of its display; 0: unknown
  virtual void KeepDisplayAwake(bool isAwake) = 0;
  virtual void ComeToFront() = 0;
  virtual std::string ClipboardText() const = 0;
  virtual void SetClipboardText(const std::string& text) = 0;
  virtual void Minimise() = 0;
  virtual SDL_Window* Native() const = 0;
};

// Throws Error when there is no display. SDL_VIDEODRIVER=dummy gives a window that nobody sees.
std::unique_ptr<SdlWindow> CreateSdlWindow(const WindowSettings& settings);

// For when there is no game to say it. Does nothing without a display.
void ShowMessageBox(const std::string& title, const std::string& text);
