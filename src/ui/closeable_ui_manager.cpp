/*
 * Keeps the open screens in the order in which they came and closes them one by one. The back key
 * and both forms of Close end in DoClose, which picks the screens that are due and leaves each to
 * CloseOne. A screen that opens during such a run waits in its own list and joins the stack when
 * the outermost run is over.
 */
#include "ui/closeable_ui_manager.h"

#include <algorithm>
#include <ranges>

#include "analytics/system_events.h"
#include "base/log.h"
#include "platform/engine/input/input.h"
#include "toolkit/closeable.h"
#include "ui/view/closeable_ui.h"
#include "ui/view/screen_cover.h"

UIHold ICloseableUIManager::HoldBackButton() {
  ++backButtonHolds_;
  return UIHold([self = Ref(*this)] {
    if (self) --self->backButtonHolds_;
  });
}

ICloseable* ICloseableUIManager::CurrentOpen() const {
  // Reversed because max_element returns the first of equals: with layers 1, 3, 3 the younger 3 is
  // in front.
  const auto fromTheTop = Closeables() | std::views::reverse;
  const auto front = std::ranges::max_element(fromTheTop, {}, &ICloseable::Layer);
  return front == fromTheTop.end() ? nullptr : *front;
}

void ICloseableUIManager::CloseScreensAbove(std::string_view uiId) {
  while (std::ranges::any_of(Closeables(), &ICloseable::CanClose)) {
    ICloseable& top = *CurrentOpen();
    if (top.UIId() == uiId) return;
    top.Close();
    // A screen that stays would be asked again without end, so the loop gives up here.
    if (top.IsOpen() || CurrentOpen() == &top) return;
  }
}

CloseableUIManager::CloseableUIManager(Input& input, IAnalyticsManager& analytics)
    : input_(input), analytics_(analytics), backKey_(input.OnBack.Subscribe([this] {
        if (!handlesBackButton_ || IsBackButtonHeld()) return;
        if (IsFrontCovered()) return;
        ICloseable* front = CurrentOpen();
        // The front screen may use the key for a step back of its own. With no screen at all,
        // Close raises OnEmptyClose.
        if (!front || !front->GoBack()) Close();
      })) {}

bool CloseableUIManager::IsFrontCovered() const {
  const auto* front = dynamic_cast<const CloseableUI*>(CurrentOpen());
  return IsCovered(front ? &front->GetObject() : nullptr, input_);
}

// Opening a screen twice changes nothing. The one below is looked up before the new one is added,
// or the report could name the screen as its own predecessor.
void CloseableUIManager::Open(ICloseable& screen) {
  if (IsOnStack(screen) || IsWaiting(screen)) return;
  const ICloseable* below = CurrentOpen();
  SystemEvents::OpenScreen(analytics_, screen.UIId(), below ? below->UIId() : "");
  (closeRuns_ > 0 ? waiting_ : closeables_).push_back(&screen);
  OnOpened.Raise();
}

void CloseableUIManager::Close() {
  if (closeables_.empty()) return OnEmptyClose.Raise();
  DoClose(*CurrentOpen(), kNoLayer);
}

// What has opened behind it since is not on top of it.
void CloseableUIManager::Close(ICloseable& screen, bool closeEverythingOnTop) {
  if (IsOnStack(screen)) DoClose(screen, closeEverythingOnTop ? screen.Layer() : kNoLayer);
}

void CloseableUIManager::CloseAll() {
  // The oldest is the target, and since every layer is due, the run reaches it last.
  if (!closeables_.empty()) DoClose(*closeables_.front(), kEveryLayer);
}

bool CloseableUIManager::Forget(ICloseable& screen) {
  // Added rather than joined by ||, so that both lists are cleaned.
  return std::erase(closeables_, &screen) + std::erase(waiting_, &screen) > 0;
}

void CloseableUIManager::End() {
  backKey_ = {};
  closeables_.clear();
  waiting_.clear();
}

bool CloseableUIManager::IsOnStack(const ICloseable& screen) const {
  return std::ranges::find(closeables_, &screen) != closeables_.end();
}

bool CloseableUIManager::IsWaiting(const ICloseable& screen) const {
  return std::ranges::find(waiting_, &screen) != waiting_.end();
}

// The target must be on the stack, or the search would find nothing to dereference; the callers
// and the loop's condition see to that. With layers 2, 1, 3 from oldest to youngest, closing the
// first from layer 2 upwards takes the 3, skips the 1 and ends with the 2. A refusal or a newly
// opened screen stops the run early.
void CloseableUIManager::DoClose(ICloseable& target, int lowestLayer) {
  const auto isDue = [&target, lowestLayer](const ICloseable* screen) {
    return screen == &target || screen->Layer() >= lowestLayer;
  };
  ++closeRuns_;
  bool goesOn = true;
  while (goesOn) {
    ICloseable& screen = **std::find_if(closeables_.rbegin(), closeables_.rend(), isDue);
    goesOn = CloseOne(screen) && IsOnStack(target) && waiting_.empty();
  }
  if (--closeRuns_ == 0) {
    closeables_.insert(closeables_.end(), waiting_.begin(), waiting_.end());
    waiting_.clear();
  }
  OnClosed.Raise();
}

// A screen that stays comes to the top.
bool CloseableUIManager::CloseOne(ICloseable& screen) {
  // Taken off first, so that handlers of OnClosed see the stack without it. If it throws, it is
  // not put back, and the run ends.
  std::erase(closeables_, &screen);
  try {
    if (screen.CanClose()) {
      screen.OnClosed();
      if (!screen.IsOpen()) return true;
    }
    if (!IsWaiting(screen)) closeables_.push_back(&screen);
  } catch (...) {
    LogError("Failed to close {}", screen.UIId());
    LogException(std::current_exception(), "closing a screen");
  }
  return false;
}
