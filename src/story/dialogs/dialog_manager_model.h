#pragma once

#include <optional>

#include "base/event.h"
#include "base/geometry.h"
#include "story/dialogs/dialog_settings.h"

// Keeps the box clear of what a lesson points at: below it where there is room, else above it.
struct DialogAnchors {
  Vec2 lowerPoint;  // on the screen
  Vec2 upperPoint;
  float offset = 0;  // the gap, as a share of the screen's height
  bool enforceUpperPosition = false;
};

// Between the lessons and the dialog box: which line is shown, and where. A placement holds until
// the box is hidden; an exact position wins over anchors, and these over the line's own position.
class DialogManagerModel {
 public:
  void ShowDialog(DialogMessageSettings message);
  void ShowDialog(DialogMessageSettings message, const DialogAnchors& anchors);
  void ShowDialog(DialogMessageSettings message, Vec2 exactPosition);
  void HideDialog();
  void RaiseTypewriterEnded() { OnTypewriterEnded.Raise(); }

  const std::optional<DialogMessageSettings>& CurrentSettings() const { return message_; }
  const std::optional<DialogAnchors>& OverridePosition() const { return anchors_; }
  const std::optional<Vec2>& ExactPosition() const { return exactPosition_; }

  // Where the middle of a box of that size belongs on a screen of that size.
  Vec2 PlaceOfBox(Vec2 box, Vec2 screen) const;

  Event<> OnDialogStart;
  Event<> OnDialogEnd;        // also when nothing was shown
  Event<> OnTypewriterEnded;  // a line is complete, in the box or in a bubble of the story

 private:
  std::optional<DialogMessageSettings> message_;
  std::optional<DialogAnchors> anchors_;
  std::optional<Vec2> exactPosition_;
};
