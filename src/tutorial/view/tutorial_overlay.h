#pragma once

#include <vector>

#include "base/event.h"
#include "base/geometry.h"
#include "base/ref.h"
#include "ui/ui_hold.h"

class BoardEntryModel;
class BoardView;
class Object;
class TutorialView;

// Dims the screen but for what the player is to look at. All lasts for as long as it is held.
class TutorialOverlay {
 public:
  TutorialOverlay(TutorialView& view, BoardView& board);

  // These swallow taps.
  [[nodiscard]] UIHold ShowOverlay();
  [[nodiscard]] UIHold ShowLightOverlay();  // what lies below is still to be seen
  [[nodiscard]] UIHold ShowBlackOutOverlay();

  // For eyes and fingers alike.
  [[nodiscard]] UIHold MoveInFrontOfOverlay(Object& object);
  [[nodiscard]] UIHold MoveInFrontOfOverlay(const BoardEntryModel& entry);

  // Leaves cells of the board in the light.
  [[nodiscard]] UIHold ShowHighlight(Vec2Int cell) { return ShowHighlight(cell, cell); }
  [[nodiscard]] UIHold ShowHighlight(Vec2Int first, Vec2Int second);

  // A highlight that outlasts its sub-step, but not its lesson.
  void KeepHighlight(Vec2Int first, Vec2Int second);
  void HideKeptHighlight() { keptHighlight_ = {}; }

  void StepAside(bool isAside);  // for a popup that the player must close first

  Event<> OnClick;

 private:
  Rect RectOf(Vec2Int cell) const;
  int FrontLayer() const;

  Ref<TutorialView> view_;
  Ref<BoardView> board_;
  UIHold keptHighlight_;
  Subscriptions subscriptions_;
};
