#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/event.h"
#include "base/geometry.h"
#include "platform/engine/engine.h"
#include "platform/engine/shell/device.h"

class Painter;
class SdlWindow;
class TextSetter;
struct WindowEvent;

struct ShellSettings {
  enum class Display {
    None,    // nothing is drawn
    Hidden,  // for screenshots; needs no display
    Window
  };

  std::vector<std::string> assetFolders;
  DeviceSettings device;
  Display display = Display::None;
  Vec2Int size = {540, 960};  // of the window or the hidden picture
  bool hasSound = false;
  int frameRate = 60;
  double longestClosing = 10;  // seconds for which a close waits for those who still write
};

// Somebody wants to close the game. A listener may refuse, or hold the close back for as long as it
// keeps what it is given here.
class CloseRequest {
 public:
  using Hold = std::shared_ptr<const std::string>;

  void Refuse() { isRefused_ = true; }
  [[nodiscard]] Hold HoldBack(std::string what);  // named in the log when it takes too long

 private:
  friend class Shell;
  bool isRefused_ = false;
  std::vector<std::weak_ptr<const std::string>> holds_;
};

// What lies around a running game: its window or none, the loop, and the times at which the player
// looks away or leaves.
class Shell {
 public:
  explicit Shell(ShellSettings settings);
  ~Shell();

  Engine& GetEngine() { return *engine_; }
  SdlWindow* Window() const { return window_.get(); }  // null: none

  void Run();  // with the real clock, until the game is closed
  // One frame by hand, all of whose time counts.
  void Step(double seconds = 1.0 / 60) { Frame(seconds, seconds); }

  // Frames follow the display's own pace, up to so many a second.
  void SetFrameRate(int frameRate) { settings_.frameRate = frameRate; }
  int FrameRate() const;
  // Nothing moves but what looks the same at half the rate: the next frame may come later. One that
  // did tells nothing of the machine's speed.
  void Rest() { rests_ = true; }
  bool HasRested() const { return hasRested_; }
  void KeepDisplayAwake(bool isAwake);

  // After a stop of the machine or a slow frame no more than this passes for the game.
  static constexpr double kLongestFrame = 0.33;

  void Handle(const WindowEvent& event);  // what the window tells, or a test

  // Fingers and keys, before the game hears of them. What lies over the game says true to keep one.
  Event<const WindowEvent&, bool&> OnInput;

  bool HasFocus() const { return hasFocus_; }
  Event<bool> OnFocusChanged;

  // In the background game time stands, but callbacks for the main thread still run. Changed
  // preferences are saved on the way there.
  bool IsPaused() const { return engine_->clock.isPaused; }
  void SetPaused(bool isPaused);
  void ComeToFront();
  // The window tells when it has gone; without one the game pauses now. Where the desktop cannot
  // take it away, the game closes.
  void Minimise();
  Event<bool> OnPause;  // true: to the background

  // Asks first. A game that closes goes to the background, so that it saves, and ends when nobody
  // holds it back and no background task is under way.
  void Close();
  bool IsClosing() const { return isClosing_; }
  bool IsClosed() const { return isClosed_; }
  Event<CloseRequest&> OnCloseAsked;
  void CallOffClose();  // back to the foreground, as if nobody had asked
  Event<> OnQuitting;   // the last thing it hears

 private:
  static constexpr double kLongestLeaving = 1;  // seconds

  void Frame(double realSeconds, double gameSeconds);
  void PassToInput(const WindowEvent& event);
  void FinishLeaving();
  void FinishClosing();
  void SavePreferences();

  ShellSettings settings_;
  std::unique_ptr<SdlWindow> window_;
  std::unique_ptr<Painter> painter_;
  std::unique_ptr<TextSetter> texts_;
  std::unique_ptr<Engine> engine_;  // goes first: it keeps pictures
  bool hasFocus_ = true;
  bool rests_ = false;
  bool hasRested_ = false;
  bool isClosing_ = false;
  bool isClosed_ = false;
  std::optional<double> leavingEnd_;  // real time
  double closingEnd_ = 0;             // real time
  CloseRequest closing_;
};
