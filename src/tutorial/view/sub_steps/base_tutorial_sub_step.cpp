/*
 * Gives sub-steps their common tools: checks that throw, dialogs, dimming of the screen, and waits
 * for the player, popups and flights. Whatever is shown comes back as a UIHold, and the caller
 * decides how long it stays. A wait for the player ends when Achieve has been called, or throws
 * when its condition no longer holds; waits for flights have a time limit and end quietly.
 */
#include "tutorial/view/sub_steps/base_tutorial_sub_step.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "base/frame_clock.h"
#include "board/board.h"
#include "board/cells/board_item_model.h"
#include "board/flights/board_flights.h"
#include "board/flights/collectible_item_move_model.h"
#include "board/flights/flight_space.h"
#include "story/dialogs/dialog_manager_model.h"
#include "ui/closeable_ui_manager.h"
#include "ui/hud_button_model.h"
#include "ui/view/close_button.h"
#include "ui/view/closeable_ui.h"

static constexpr double kLongestFlightSeconds = 3;

void BaseTutorialSubStep::Require(bool condition, const std::string& otherwise) {
  if (!condition) throw SubStepValidationError(otherwise);
}

void BaseTutorialSubStep::RequireOpenBoard() const {
  Require(tools_.board.IsOpen(),
          fmt::format("Tutorial{}SubStep cannot happen with board closed.", NameOf(common_.type)));
}

void BaseTutorialSubStep::OpenBoardIfClosed() const {
  if (tools_.board.IsOpen()) return;
  // Other screens are closed first, so that the board does not open among them.
  tools_.screens.CloseScreens();
  tools_.boardButton.Open();
}

UIHold BaseTutorialSubStep::ShowDialog(std::vector<std::string> arguments) {
  // A sub-step without a dialog gets an empty hold, so callers need not ask.
  if (!common_.dialogId) return {};
  DialogMessageSettings message = NextMessage();
  message.termArgs = std::move(arguments);
  tools_.dialog.ShowDialog(std::move(message));
  return HideDialogLater();
}

UIHold BaseTutorialSubStep::ShowDialogBeside(Vec2 one, Vec2 other, float offset) {
  if (!common_.dialogId) return {};
  // The point with the greater y becomes lowerPoint: of 0.3 and 0.7 it is 0.7. Callers may pass
  // the two in either order.
  if (one.y < other.y) std::swap(one, other);
  tools_.dialog.ShowDialog(NextMessage(),
                           DialogAnchors{.lowerPoint = one, .upperPoint = other, .offset = offset});
  return HideDialogLater();
}

UIHold BaseTutorialSubStep::ShowDialogBeside(const Object& target, float offset) {
  return ShowDialogBeside(target.WorldCenter(), target.WorldCenter(), offset);
}

UIHold BaseTutorialSubStep::ShowDialogBeside(const BoardEntryModel& entry) {
  return ShowDialogBeside(PixelOf(entry), PixelOf(entry));
}

UIHold BaseTutorialSubStep::Highlight(const BoardEntryModel& entry) const {
  return common_.enableHighlight ? tools_.overlay.ShowHighlight(entry.Position()) : UIHold();
}

void BaseTutorialSubStep::DimAllBut(Object& target, Holds& held) {
  if (!common_.enableOverlay) return;
  HideCross(target);
  // A popup has darkened the screen already, and is still to be read.
  held += IsPopupOpen() ? tools_.overlay.ShowLightOverlay() : tools_.overlay.ShowOverlay();
  // With a highlight the target is drawn in front of the overlay; without one it stays behind, but
  // can be touched.
  held += common_.enableHighlight ? tools_.overlay.MoveInFrontOfOverlay(target)
                                  : tools_.overlay.LetThroughOverlay(target);
}

void BaseTutorialSubStep::HideCross(const Object& inScreen) {
  const auto* screen = inScreen.InParents<CloseableUI>();
  const CloseButton* cross = screen ? screen->GetObject().InChildren<CloseButton>() : nullptr;
  // One cross at a time: while one is held hidden, further calls change nothing.
  if (!cross || noCross_) return;
  cross->GetObject().SetActive(false);
  // Kept in a member, so the cross stays hidden beyond the calling routine's locals. The Ref is
  // tested because the screen may be destroyed before the hold.
  noCross_ = UIHold([cross = Ref(cross->GetObject())] {
    if (cross) cross->SetActive(true);
  });
}

DialogMessageSettings BaseTutorialSubStep::Message() const {
  const auto catalog = tools_.dialogCatalog.Value();
  const DialogSettings* dialog = catalog->Find(common_.dialogId.value());
  if (!dialog || dialog->messages.empty()) {
    throw InvalidOperationError(fmt::format("Dialog not found for id {}.", *common_.dialogId));
  }
  const int last = static_cast<int>(dialog->messages.size()) - 1;
  // Each showing takes the next message, and the last one repeats: with two messages, showings 1,
  // 2 and 3 give indexes 0, 1 and 1.
  return dialog->messages[std::clamp(timesShown_ - 1, 0, last)];
}

DialogMessageSettings BaseTutorialSubStep::NextMessage() {
  ++timesShown_;
  return Message();
}

Vec2 BaseTutorialSubStep::PixelOf(const BoardEntryModel& entry) {
  return FlightToScreen(entry.WorldPosition());
}

void BaseTutorialSubStep::Achieve() {
  // Set before the event, so listeners already find the sub-step achieved.
  isAchieved_ = true;
  OnAchieved.Raise();
}

Routine BaseTutorialSubStep::WaitForPlayer(std::function<bool()> isStillThere) {
  // Brings the overlay back to the front however the wait ends, also when Require throws.
  const UIHold inFront([&overlay = tools_.overlay] { overlay.StepAside(false); });
  // The achievement is tested before the condition, because the deed itself often removes what was
  // waited for, such as a button or a reward.
  while (!isAchieved_) {
    Require(isStillThere(), "What a lesson waits for is gone.");
    if (stepsAsideForPopups_) tools_.overlay.StepAside(IsPopupOpen());
    co_await NextFrame();
  }
}

Routine BaseTutorialSubStep::WaitForPopups() {
  // Stays set for the rest of the sub-step: from here on WaitForPlayer lets the overlay give way
  // whenever a popup opens.
  stepsAsideForPopups_ = true;
  co_await Until([this] { return !IsPopupOpen(); });
}

Routine BaseTutorialSubStep::Say(std::function<void()> showDialog) const {
  bool isTyped = !common_.dialogId;
  // Subscribed before the dialog is shown, so that an end raised during the call is not missed.
  // Without a dialog there is nothing to wait for.
  const Subscription typing = tools_.dialog.OnTypewriterEnded.Subscribe([&] { isTyped = true; });
  showDialog();
  co_await Until([&] { return isTyped; });
}

Routine BaseTutorialSubStep::WaitForTapOnOverlay(std::function<bool()> isStillThere) {
  constexpr float kReadingSeconds = 3;
  const UIHold hand = tools_.pointer.ShowTapAnywhere(kReadingSeconds);
  const Subscription tapped = AchieveAt(tools_.overlay.OnClick);
  // An empty condition counts as one that holds, so the tap alone ends the wait.
  co_await WaitForPlayer([&] { return !isStillThere || isStillThere(); });
}

Routine BaseTutorialSubStep::WaitForCollectibles() const {
  // Counts landings from this call on. If nothing is in flight, no event comes and the wait lasts
  // its full time.
  bool hasLanded = false;
  const Subscription landing =
      tools_.collectibleFlights.OnMovementStopped.Subscribe([&] { hasLanded = true; });
  co_await WaitAtMost(kLongestFlightSeconds, [&] { return hasLanded; });
}

Routine BaseTutorialSubStep::WaitForBoardFlights() const {
  co_await WaitAtMost(kLongestFlightSeconds,
                      [this] { return !tools_.boardFlights.HasActiveMovements(); });
}

Routine BaseTutorialSubStep::WaitAtMost(double seconds, std::function<bool()> condition) const {
  const double end = tools_.clock.Time() + seconds;
  // Running out of time is no failure: the routine returns just as if the condition had come true.
  co_await Until([&] { return condition() || tools_.clock.Time() > end; });
}

UIHold BaseTutorialSubStep::HideDialogLater() const {
  // Captures the dialog and not the sub-step, so the hold may outlive the latter.
  return UIHold([&dialog = tools_.dialog] { dialog.HideDialog(); });
}

bool BaseTutorialSubStep::IsPopupOpen() const {
  // The open board is itself counted as a screen: alone it gives 1 > 1, which is false, and with a
  // popup 2 > 1.
  return tools_.screens.OpenCloseableCount() > (tools_.board.IsOpen() ? 1 : 0);
}

Routine BoardSubStep::WaitForPlayerAt(const BoardEntryModel& entry,
                                      std::function<bool()> isPossible) {
  const Ref<const BoardEntryModel> cell = entry;
  // Remembers the item that lies there now. The wait fails if it is destroyed, moved or replaced
  // by another, and also if the cell was empty from the start.
  const Ref<BoardItemModel> item = entry.Item();
  co_await WaitForPlayer([&] {
    const bool liesThere = cell && item && cell->Item() == item.Get();
    return tools_.board.IsOpen() && liesThere && (!isPossible || isPossible());
  });
}
