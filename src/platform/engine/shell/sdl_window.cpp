/*
 * Opens the game's window through SDL and turns SDL's events into WindowEvents that know nothing
 * of SDL. PollEvents empties the queue, Translate picks what the game can use, and small helpers
 * fill in the fields for each kind. Mouse and touch both become pointer events in pixels of the
 * window, with the mouse as finger 0. Touch is the one translation that keeps state between
 * events, the list of fingers that are down.
 */
#include "platform/engine/shell/sdl_window.h"

#include <SDL.h>
#include <fmt/core.h>

#include <algorithm>
#include <array>
#include <optional>
#include <utility>

#include "base/error.h"

namespace {

using Kind = WindowEvent::Kind;

// Several codes may lead to one Key, as both Enter keys do. The length must match the entries: a
// larger one would add empty pairs, and code 0, SDL's unknown key, would then be found in them.
constexpr std::array<std::pair<SDL_Keycode, Key>, 34> kKeys{{
    {SDLK_ESCAPE, Key::Escape}, {SDLK_AC_BACK, Key::Escape},
    {SDLK_RETURN, Key::Enter},  {SDLK_KP_ENTER, Key::Enter},
    {SDLK_TAB, Key::Tab},       {SDLK_BACKSPACE, Key::Backspace},
    {SDLK_DELETE, Key::Delete}, {SDLK_SPACE, Key::Space},
    {SDLK_LEFT, Key::Left},     {SDLK_RIGHT, Key::Right},
    {SDLK_UP, Key::Up},         {SDLK_DOWN, Key::Down},
    {SDLK_HOME, Key::Home},     {SDLK_END, Key::End},
    {SDLK_PAGEUP, Key::PageUp}, {SDLK_PAGEDOWN, Key::PageDown},
    {SDLK_a, Key::A},           {SDLK_c, Key::C},
    {SDLK_v, Key::V},           {SDLK_x, Key::X},
    {SDLK_z, Key::Z},           {SDLK_F1, Key::F1},
    {SDLK_F2, Key::F2},         {SDLK_F3, Key::F3},
    {SDLK_F4, Key::F4},         {SDLK_F5, Key::F5},
    {SDLK_F6, Key::F6},         {SDLK_F7, Key::F7},
    {SDLK_F8, Key::F8},         {SDLK_F9, Key::F9},
    {SDLK_F10, Key::F10},       {SDLK_F11, Key::F11},
    {SDLK_F12, Key::F12},       {SDLK_KP_SPACE, Key::Space},
}};

// A key outside the table still gives an event, with Key::Other.
Key KeyOf(SDL_Keycode code) {
  const auto found = std::find_if(kKeys.begin(), kKeys.end(),
                                  [code](const auto& entry) { return entry.first == code; });
  return found == kKeys.end() ? Key::Other : found->second;
}

class SystemWindow : public SdlWindow {
 public:
  explicit SystemWindow(const WindowSettings& settings) {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // a finger is a finger, not also a mouse
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    // SDL keeps the display awake by default. Here it may sleep until KeepDisplayAwake asks
    // otherwise.
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    // Else each frame of the software renderer travels through OpenGL.
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    // SDL counts the starts of each part, so every success here needs one SDL_QuitSubSystem. The
    // destructor does it, or the branch below if no window opens.
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
      throw Error(fmt::format("No display: {}", SDL_GetError()));
    }
    const Vec2Int size = Fitted(settings.size);
    window_ = SDL_CreateWindow(settings.title.c_str(), SDL_WINDOWPOS_CENTERED,
                               SDL_WINDOWPOS_CENTERED, size.x, size.y, SDL_WINDOW_RESIZABLE);
    if (!window_) {
      // Copied before the video part ends, since later SDL calls may change the message. The end
      // must be called here because no destructor runs after a constructor that throws.
      const std::string reason = SDL_GetError();
      SDL_QuitSubSystem(SDL_INIT_VIDEO);
      throw Error(fmt::format("No window: {}", reason));
    }
  }

  ~SystemWindow() override {
    SDL_DestroyWindow(window_);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }

  std::vector<WindowEvent> PollEvents() override {
    std::vector<WindowEvent> events;
    SDL_Event native;
    while (SDL_PollEvent(&native)) {
      // Events without a meaning for the game come back empty and are dropped.
      if (auto event = Translate(native)) events.push_back(std::move(*event));
    }
    return events;
  }

  Vec2Int Size() const override {
    Vec2Int size;
    SDL_GetWindowSize(window_, &size.x, &size.y);
    return size;
  }

  int RefreshRate() const override {
    // Zeroed, so a display that cannot be asked gives 0; SDL also uses 0 for a rate it does not
    // know.
    SDL_DisplayMode mode{};
    SDL_GetDesktopDisplayMode(SDL_GetWindowDisplayIndex(window_), &mode);
    return mode.refresh_rate;
  }

  void KeepDisplayAwake(bool isAwake) override {
    isAwake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
  }

  void ComeToFront() override {
    // Raising changes the order and the focus of windows; one that is minimised has to be restored
    // first.
    if (SDL_GetWindowFlags(window_) & SDL_WINDOW_MINIMIZED) SDL_RestoreWindow(window_);
    SDL_RaiseWindow(window_);
  }

  std::string ClipboardText() const override {
    char* text = SDL_GetClipboardText();
    // The text belongs to the caller and must be freed with SDL_free, hence the copy. Null becomes
    // an empty text.
    std::string result = text ? text : "";
    SDL_free(text);
    return result;
  }

  void SetClipboardText(const std::string& text) override { SDL_SetClipboardText(text.c_str()); }
  void Minimise() override { SDL_MinimizeWindow(window_); }
  SDL_Window* Native() const override { return window_; }

 private:
  // The whole screen must be seen at first, whatever the display is.
  static Vec2Int Fitted(Vec2Int wanted) {
    SDL_Rect room;
    // The usable part leaves out bars and docks of the desktop. If it is unknown, the wanted size
    // stands.
    if (SDL_GetDisplayUsableBounds(0, &room) != 0 || room.w <= 0 || room.h <= 0) return wanted;
    // The smaller ratio wins, and 1 keeps a small window from growing. 1080 x 1920 wanted on a
    // room of 1920 x 960 gives a factor of 0.5 and a window of 540 x 960.
    const float factor = std::min(
        {1.f, room.w / static_cast<float>(wanted.x), room.h / static_cast<float>(wanted.y)});
    return {static_cast<int>(wanted.x * factor), static_cast<int>(wanted.y * factor)};
  }

  std::optional<WindowEvent> Translate(const SDL_Event& native) {
    switch (native.type) {
      case SDL_MOUSEBUTTONDOWN:
      case SDL_MOUSEBUTTONUP:
        // Other buttons give no event, neither down nor up.
        if (native.button.button != SDL_BUTTON_LEFT) return {};
        return Pointer(native.type == SDL_MOUSEBUTTONDOWN ? Kind::PointerDown : Kind::PointerUp, 0,
                       {static_cast<float>(native.button.x), static_cast<float>(native.button.y)});
      case SDL_MOUSEMOTION:
        // Sent with or without a button held, so a move does not mean that a pointer is down.
        return Pointer(Kind::PointerMove, 0,
                       {static_cast<float>(native.motion.x), static_cast<float>(native.motion.y)});
      case SDL_MOUSEWHEEL:
        return Wheel(native.wheel);
      case SDL_FINGERDOWN:
        return Touch(Kind::PointerDown, native.tfinger);
      case SDL_FINGERMOTION:
        return Touch(Kind::PointerMove, native.tfinger);
      case SDL_FINGERUP:
        return Touch(Kind::PointerUp, native.tfinger);
      case SDL_KEYDOWN:
        return KeyPress(Kind::KeyDown, native.key);
      case SDL_KEYUP:
        return KeyPress(Kind::KeyUp, native.key);
      // Typed letters come apart from the key events, as UTF-8, with layout and input method
      // applied already.
      case SDL_TEXTINPUT: {
        WindowEvent event{Kind::Text};
        event.text = native.text.text;
        return event;
      }
      case SDL_WINDOWEVENT:
        return Window(native.window.event);
      case SDL_QUIT:
        return WindowEvent{Kind::CloseAsked};
      default:
        return {};
    }
  }

  static WindowEvent Pointer(Kind kind, int finger, Vec2 at) {
    WindowEvent event{kind};
    event.finger = finger;
    event.at = at;
    return event;
  }

  static WindowEvent Wheel(const SDL_MouseWheelEvent& wheel) {
    WindowEvent event{Kind::Wheel};
    event.at = {static_cast<float>(wheel.mouseX), static_cast<float>(wheel.mouseY)};
    // Some systems turn the direction of the wheel round and say so; the sign is turned back, so
    // -1 reported as flipped becomes 1. preciseY keeps the fractions of smooth wheels.
    event.wheel = wheel.direction == SDL_MOUSEWHEEL_FLIPPED ? -wheel.preciseY : wheel.preciseY;
    return event;
  }

  static WindowEvent KeyPress(Kind kind, const SDL_KeyboardEvent& key) {
    WindowEvent event{kind};
    // The code follows the keyboard layout, so Key::A is the key that gives an A, wherever it
    // lies.
    event.key = KeyOf(key.keysym.sym);
    event.control = (key.keysym.mod & KMOD_CTRL) != 0;
    event.shift = (key.keysym.mod & KMOD_SHIFT) != 0;
    event.repeated = key.repeat != 0;
    return event;
  }

  // The system numbers touches as it likes; the game counts fingers from 0.
  WindowEvent Touch(Kind kind, const SDL_TouchFingerEvent& touch) {
    // A known touch keeps its place, a new one takes the first free place or a new one at the end.
    // Say two touches hold 0 and 1: when the first lifts, place 0 is free, and the next touch
    // becomes finger 0 while the other stays 1.
    const auto known = std::find(fingers_.begin(), fingers_.end(), touch.fingerId);
    const auto place =
        known != fingers_.end() ? known : std::find(fingers_.begin(), fingers_.end(), std::nullopt);
    // Worked out before push_back, which may move the list and leave place pointing nowhere. For a
    // new touch at the end it equals the old length, which is the index it then gets.
    const int finger = static_cast<int>(place - fingers_.begin());
    if (place == fingers_.end())
      fingers_.push_back(touch.fingerId);
    else
      *place = touch.fingerId;
    // The place is emptied, not erased, for erasing would renumber the fingers behind it. The
    // event still carries the number, taken above.
    if (kind == Kind::PointerUp) fingers_[finger].reset();
    const Vec2Int size = Size();
    // SDL gives touches as fractions of the window: 0.5 at a width of 600 is pixel 300.
    return Pointer(kind, finger, {touch.x * size.x, touch.y * size.y});
  }

  static std::optional<WindowEvent> Window(Uint8 what) {
    switch (what) {
      case SDL_WINDOWEVENT_FOCUS_GAINED:
        return WindowEvent{Kind::FocusGained};
      case SDL_WINDOWEVENT_FOCUS_LOST:
        return WindowEvent{Kind::FocusLost};
      case SDL_WINDOWEVENT_MINIMIZED:
        return WindowEvent{Kind::Minimised};
      case SDL_WINDOWEVENT_RESTORED:
        return WindowEvent{Kind::Restored};
      // Comes for each change of size, also one made by the program itself, for which SDL sends no
      // SDL_WINDOWEVENT_RESIZED.
      case SDL_WINDOWEVENT_SIZE_CHANGED:
        return WindowEvent{Kind::Resized};
      default:
        return {};
    }
  }

  SDL_Window* window_ = nullptr;
  // The index is the number of the finger; an empty entry is free for the next touch.
  std::vector<std::optional<SDL_FingerID>> fingers_;
};

}  // namespace

std::unique_ptr<SdlWindow> CreateSdlWindow(const WindowSettings& settings) {
  return std::make_unique<SystemWindow>(settings);
}

void ShowMessageBox(const std::string& title, const std::string& text) {
  // The box has no parent window, so it can also tell why none could be opened.
  SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), nullptr);
}
