/*
 * Holds the instructions window of an event, the view of one page in it, and the controller that
 * ties them to a model. The controller gets the window lazily and makes the rows itself, while the
 * window just offers the container they go into. Initialize starts the listening and Leave ends
 * it.
 */
#pragma once

#include <vector>

#include "liveops/live_op.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/text/text.h"
#include "toolkit/lazy.h"
#include "ui/view/popup_ui.h"

class ILocalizationProvider;
struct LiveOpsInstructionsDatabase;

// The how-to-play pages of an event, one below the other.
class LiveOpsInstructionsUIView : public OverlayedCloseableUI {
 public:
  using OverlayedCloseableUI::OverlayedCloseableUI;

  std::string UIId() const override { return "live-ops-instructions-ui-view"; }
  bool CloseEverythingOnTop() const override { return false; }  // it goes with its event
  Object& InstructionsContainer() const { return *instructionsContainer_; }

 private:
  Part<Object> instructionsContainer_{*this, "instructionsContainer"};
};

// One row of the window: a number, a text and a picture.
class LiveOpsInstructionsElementUIView : public View {
 public:
  using View::View;

  // Takes finished values; translating the term and finding the sprite are done by the controller
  // beforehand.
  void Setup(std::string_view number, std::string_view description, std::string_view illustration);

 private:
  Part<Text> numberText_{*this, "numberText"};
  Part<Text> descriptionText_{*this, "descriptionText"};
  Part<Image> illustration_{*this, "illustration"};
};

// Shows them while their model is active.
class LiveOpsInstructionsUIController {
 public:
  // Keeps references to all four arguments, so they must outlive the controller.
  LiveOpsInstructionsUIController(const ILazy<Ref<LiveOpsInstructionsUIView>>& view,
                                  LiveOpsInstructionsModel& model,
                                  const LiveOpsInstructionsDatabase& pictures,
                                  const ILocalizationProvider& texts)
      : view_(view), model_(model), pictures_(pictures), texts_(texts) {}

  void Initialize();
  void Leave();  // the event is over
  // Asks whether the window exists first, so the question alone never creates it.
  bool IsOpen() const { return view_.IsValueCreated() && view_.Value() && view_.Value()->IsOpen(); }

 private:
  void HandleActiveStateChanged();
  // Runs when the window closes, whereas HandleActiveStateChanged runs when the model changes.
  void HandleClosed();
  bool TryMakeRows();  // false, and logged: a page is wrong
  // Raises rows_ on success and leaves it alone on failure.
  bool TryMakeRow(const LiveOpsInstructionsElementSettings& page);

  const ILazy<Ref<LiveOpsInstructionsUIView>>& view_;
  LiveOpsInstructionsModel& model_;
  const LiveOpsInstructionsDatabase& pictures_;
  const ILocalizationProvider& texts_;
  // Also the index of the next page to make, so pages already shown must keep their order.
  size_t rows_ = 0;  // made so far
  Subscription stateChanges_;
  // Set at the first successful opening and kept while the window opens and closes, until Leave.
  Subscription closing_;
};
