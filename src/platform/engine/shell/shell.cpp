/*
 * Sets up window, painter, texts, sound and engine as the settings ask, and drives the engine
 * frame by frame. A frame hands on the window's events, runs the engine, and then checks whether a
 * pending leave or close can be finished. Pausing, focus and closing are dealt with here, while
 * other events go to the listeners of OnInput and then to the engine's input. Closing takes two
 * steps: Close asks and pauses, then FinishClosing waits for holds and background work, so frames
 * have to go on until the shell is closed.
 */
#include "platform/engine/shell/shell.h"

#include <algorithm>
#include <chrono>
#include <optional>
#include <thread>
#include <utility>

#include "base/log.h"
#include "platform/engine/drawing/painter_sdl.h"
#include "platform/engine/shell/allocators.h"
#include "platform/engine/shell/sdl_window.h"
#include "platform/engine/sound/sound_output.h"
#include "platform/engine/text/text_pango.h"

namespace {

std::optional<InputKey> InputKeyOf(Key key) {
  switch (key) {
    case Key::Escape:
      return InputKey::Back;
    case Key::Enter:
      return InputKey::Enter;
    case Key::Backspace:
      return InputKey::Backspace;
    case Key::Delete:
      return InputKey::Delete;
    case Key::Left:
      return InputKey::Left;
    case Key::Right:
      return InputKey::Right;
    case Key::Home:
      return InputKey::Home;
    case Key::End:
      return InputKey::End;
    default:
      return {};
  }
}

}  // namespace

CloseRequest::Hold CloseRequest::HoldBack(std::string what) {
  auto hold = std::make_shared<const std::string>(std::move(what));
  // A weak pointer, so that the caller's copies alone keep the close waiting; a shared one stored
  // here would hold it until the time limit.
  holds_.push_back(hold);
  return hold;
}

Shell::Shell(ShellSettings settings) : settings_(std::move(settings)) {
  if (settings_.display != ShellSettings::Display::None) FitAllocatorsToPictures();
  if (settings_.display == ShellSettings::Display::Window) {
    WindowSettings wanted;
    wanted.size = settings_.size;
    window_ = CreateSdlWindow(wanted);
  }
  if (settings_.display != ShellSettings::Display::None) {
    PainterSettings wanted;
    wanted.window = window_.get();
    wanted.hiddenSize = settings_.size;
    wanted.assetFolders = settings_.assetFolders;
    painter_ = CreatePainter(wanted);
  }
  // Texts are measured without a picture too, but rules alone do without fonts.
  if (painter_ || !Resources(settings_.assetFolders).List("Fonts").empty()) {
    TextSettings texts;
    texts.assetFolders = settings_.assetFolders;
    texts.cacheFolder = settings_.device.cacheFolder;
    texts_ = CreateTextSetter(texts);
  }

  engine_ = std::make_unique<Engine>(settings_.assetFolders, settings_.device);
  // The stage gets plain pointers, null without a display or fonts. Both objects must outlive the
  // engine, which the order of the members sees to.
  engine_->stage.painter = painter_.get();
  engine_->stage.texts = texts_.get();
  if (settings_.hasSound) engine_->sound.SetOutput(OpenSoundOutput(engine_->workers));
  engine_->scope.AddExisting(*this);
}

Shell::~Shell() = default;

void Shell::Run() {
  using Clock = std::chrono::steady_clock;
  using Seconds = std::chrono::duration<double>;
  const auto idlePace = std::chrono::milliseconds(50);
  constexpr int kRestingRate = 30;

  auto last = Clock::now();
  auto next = last;
  while (!isClosed_) {
    const auto now = Clock::now();
    const double seconds = Seconds(now - std::exchange(last, now)).count();
    Frame(seconds, std::min(seconds, kLongestFrame));
    // Still set if Rest was called during the frame just run; the next Frame clears it.
    const int rate = rests_ ? std::min(FrameRate(), kRestingRate) : FrameRate();
    const auto pace = std::chrono::duration_cast<Clock::duration>(Seconds(1.0 / rate));
    // Counted from the planned time, so that small delays do not add up. After a late frame the
    // plan starts anew from that frame's start: 360 ms late at 60 frames a second means no burst
    // of 21 frames to catch up.
    next = std::max<Clock::time_point>(next + (IsPaused() ? idlePace : pace), now);
    std::this_thread::sleep_until(next);
  }
}

int Shell::FrameRate() const {
  constexpr int kUsualDisplay = 60;
  const int display = window_ ? window_->RefreshRate() : 0;
  // A setting of 120 gives 75 on a display of 75 Hz, and 60 when its rate is unknown or there is
  // no window.
  return std::min(settings_.frameRate, display > 0 ? display : kUsualDisplay);
}

void Shell::KeepDisplayAwake(bool isAwake) {
  if (window_) window_->KeepDisplayAwake(isAwake);
}

void Shell::Frame(double realSeconds, double gameSeconds) {
  if (window_) {
    for (const WindowEvent& event : window_->PollEvents()) Handle(event);
  }
  hasRested_ = std::exchange(rests_, false);
  engine_->Frame(realSeconds, gameSeconds);
  if (leavingEnd_) FinishLeaving();
  if (isClosing_) FinishClosing();
}

void Shell::Handle(const WindowEvent& event) {
  using Kind = WindowEvent::Kind;
  switch (event.kind) {
    case Kind::FocusGained:
    case Kind::FocusLost:
      if (hasFocus_ == (event.kind == Kind::FocusGained)) return;
      hasFocus_ = !hasFocus_;
      return OnFocusChanged.Raise(hasFocus_);
    case Kind::Minimised:
      return SetPaused(true);
    case Kind::Restored:
      return SetPaused(false);
    case Kind::CloseAsked:
      return Close();
    default:
      return PassToInput(event);
  }
}

void Shell::PassToInput(const WindowEvent& event) {
  using Kind = WindowEvent::Kind;
  bool isTaken = false;
  OnInput.Raise(event, isTaken);
  if (isTaken) return;

  Input& input = engine_->input;
  const Vec2 at = painter_ ? painter_->ToScreen(event.at) : event.at;
  const bool isOnScreen = engine_->stage.Seen().Contains(at);
  switch (event.kind) {
    case Kind::PointerDown:
      if (isOnScreen) input.Press(event.finger, at);  // else it is on the backdrop beside it
      return;
    case Kind::PointerMove:
      // Passed on wherever it is, as is a release: a finger pressed on the screen may slide off it
      // and must still be let go.
      return input.Move(event.finger, at);
    case Kind::PointerUp:
      return input.Release(event.finger, at);
    case Kind::Wheel:
      if (isOnScreen) input.Wheel(at, event.wheel);
      return;
    case Kind::Text:
      return input.Type(event.text);
    case Kind::KeyDown: {
      const auto key = InputKeyOf(event.key);
      const bool closesMore = key == InputKey::Back && event.repeated;  // one press, one screen
      if (key && !closesMore) input.Key(*key);
      return;
    }
    default:
      return;
  }
}

void Shell::SetPaused(bool isPaused) {
  // A closing game stays paused even when its window is restored. So Close pauses before it sets
  // isClosing_, and CallOffClose clears that flag before it resumes.
  if (isClosing_ || IsPaused() == isPaused) return;
  engine_->clock.isPaused = isPaused;
  OnPause.Raise(isPaused);
  // After the listeners, so that what they change in the preferences is saved too.
  if (isPaused) SavePreferences();
}

void Shell::ComeToFront() {
  if (window_) window_->ComeToFront();
}

void Shell::Minimise() {
  if (!window_) return SetPaused(true);
  window_->Minimise();
  leavingEnd_ = engine_->clock.RealTime() + kLongestLeaving;
}

// Some desktops tell only that the window has lost the focus.
void Shell::FinishLeaving() {
  const bool isGone = IsPaused() || !hasFocus_;
  if (!isGone && engine_->clock.RealTime() < *leavingEnd_) return;
  leavingEnd_.reset();
  // Neither paused nor out of focus after 1 second of real time: the window did not go. Close
  // still asks, so a listener may refuse.
  if (!isGone) Close();
}

void Shell::SavePreferences() {
  Preferences& preferences = engine_->device.GetPreferences();
  if (!preferences.HasChanges()) return;
  engine_->background.Detach(engine_->workers.Run([&preferences] { preferences.Save(); }),
                             "the preferences are not saved");
}

void Shell::Close() {
  if (isClosing_) return;
  CloseRequest request;
  OnCloseAsked.Raise(request);
  if (request.isRefused_) return;
  SetPaused(true);
  closing_ = std::move(request);
  // Real time, because game time stands during the pause and the limit would not be reached.
  closingEnd_ = engine_->clock.RealTime() + settings_.longestClosing;
  isClosing_ = true;
}

void Shell::CallOffClose() {
  if (!isClosing_ || isClosed_) return;
  isClosing_ = false;
  closing_ = {};
  ComeToFront();
  SetPaused(false);
}

void Shell::FinishClosing() {
  if (isClosed_) return;
  std::erase_if(closing_.holds_, [](const auto& hold) { return hold.expired(); });
  const bool isReady = closing_.holds_.empty() && engine_->background.IsIdle();
  if (!isReady && engine_->clock.RealTime() < closingEnd_) return;
  for (const auto& hold : closing_.holds_) {
    // Locked again because the owner may have let go since the check above, on another thread for
    // instance.
    if (const auto what = hold.lock()) LogError("The game closes without waiting for {}", *what);
  }
  OnQuitting.Raise();
  SavePreferences();  // waited for when the engine ends
  isClosed_ = true;
}
