/*
 * Opens the how-to-play window when its model becomes active and closes it when the model stops.
 * Rows are made from the model's pages before the first opening and kept for later ones. Closing
 * the window by hand disables the model, so window and model stay in step from both sides.
 */
#include "liveops/view/instructions_screen.h"

#include "liveops/instructions_database.h"
#include "liveops/kind_rows.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/localized_text.h"

void LiveOpsInstructionsElementUIView::Setup(std::string_view number, std::string_view description,
                                             std::string_view illustration) {
  numberText_->SetText(number);
  descriptionText_->SetText(description);
  illustration_->SetSprite(illustration);
}

void LiveOpsInstructionsUIController::Initialize() {
  // Subscribed before the state is read, so an active model is handled at once and later changes
  // are heard.
  stateChanges_ = model_.OnActiveStateChanged.Subscribe([this] { HandleActiveStateChanged(); });
  if (model_.IsActive()) HandleActiveStateChanged();  // he has joined without being asked
}

void LiveOpsInstructionsUIController::Leave() {
  stateChanges_.Cancel();
  // Cancelled before Close, so that this closing does not reach HandleClosed and disable the
  // model.
  closing_.Cancel();
  if (view_.IsValueCreated() && view_.Value()) view_.Value()->Close();
}

void LiveOpsInstructionsUIController::HandleActiveStateChanged() {
  if (!model_.IsActive()) {
    // Asking for the value would create the window just to close it, hence the check.
    if (view_.IsValueCreated()) view_.Value()->Close();
    return;
  }
  if (!TryMakeRows()) return;
  // The window is reused, and a second subscription would handle one closing twice.
  if (!closing_.IsActive()) {
    closing_ = view_.Value()->OnClose.Subscribe([this] { HandleClosed(); });
  }
  view_.Value()->Open();
}

// However they were closed, the button that opens them works again. Leaving the game is no answer.
void LiveOpsInstructionsUIController::HandleClosed() {
  // When the model itself caused the closing it is no longer active, and the check ends the
  // circle.
  if (!view_.Value()->GetObject().IsDestroyed() && model_.IsActive()) model_.Disable();
}

bool LiveOpsInstructionsUIController::TryMakeRows() {
  const auto& pages = model_.Instructions();
  if (pages.empty()) {
    LogLiveOpsFault("Received invalid instruction settings. No instructions found.");
    return false;
  }
  // Counts on from the rows already there: reopening adds no duplicates, and after a faulty page
  // the next try starts again at that page.
  while (rows_ < pages.size()) {
    if (!TryMakeRow(pages[rows_])) return false;
  }
  return true;
}

bool LiveOpsInstructionsUIController::TryMakeRow(const LiveOpsInstructionsElementSettings& page) {
  const auto* picture = pictures_.TryGet(page.imageId);
  if (!picture) {
    LogLiveOpsFault("Received invalid instruction settings for instruction with image id {}.",
                    page.imageId);
    return false;
  }
  const std::string text = FindTranslation(texts_, page.term);
  if (text.empty()) {
    LogLiveOpsFault("Received invalid instruction term {}. Text is null or empty.", page.term);
    return false;
  }
  // Reached after both checks, so a faulty first page does not even create the window.
  Object& container = view_.Value()->InstructionsContainer();
  auto& row = container.GetScope().Get<Templates>().Create<LiveOpsInstructionsElementUIView>(
      "LiveOps/LiveOpsInstructionsElementUIView", container);
  // Raised before use: the page at index 0 is numbered "1", and rows_ then points to index 1.
  row.Setup(std::to_string(++rows_), text, picture->illustration);
  return true;
}
