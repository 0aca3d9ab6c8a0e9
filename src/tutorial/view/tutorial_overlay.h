#pragma once

#include <functional>
#include <list>
#include <vector>

#include "base/event.h"
#include "base/geometry.h"
#include "base/ref.h"
#include "toolkit/lazy.h"
#include "ui/ui_hold.h"

class BoardEntryModel;
class BoardView;
class DialogView;
class Object;
class TutorialView;

Rect Around(const Rect& a, const Rect& b);  // the smallest that holds both

// Dims the screen but for what the player is to look at. All lasts for as long as it is held.
class TutorialOverlay {
 public:
  TutorialOverlay(TutorialView& view, BoardView& board, const ILazy<Ref<DialogView>>& line);

  // These swallow taps.
  [[nodiscard]] UIHold ShowOverlay();
  [[nodiscard]] UIHold ShowLightOverlay();  // what lies below is still to be seen
  [[nodiscard]] UIHold ShowBlackOutOverlay();

  // For eyes and fingers alike.
  [[nodiscard]] UIHold MoveInFrontOfOverlay(Object& object);
  [[nodiscard]] UIHold MoveInFrontOfOverlay(const BoardEntryModel& entry);

  // For fingers only: what a lesson asks for can be touched, also where it is not lit.
  [[nodiscard]] UIHold LetThroughOverlay(Object& object);
  [[nodiscard]] UIHold LetThroughBlackOut(Object& object);

  // Leaves cells of the board in the light, with all between them.
  [[nodiscard]] UIHold ShowHighlight(Vec2Int cell) { return ShowHighlight(cell, cell); }
  [[nodiscard]] UIHold ShowHighlight(Vec2Int first, Vec2Int second);

  // Leaves parts of the screen in the light, where they can be touched.
  [[nodiscard]] UIHold ShowHighlight(const std::vector<Rect>& places);
  [[nodiscard]] UIHold ShowShield();  // swallows taps, and is not seen

  // A highlight that outlasts its sub-step, but not its lesson.
  void KeepHighlight(Vec2Int first, Vec2Int second);
  void HideKeptHighlight() { keptHighlight_ = {}; }

  // With its line and all that it has lifted, for a popup that the player must close first.
  void StepAside(bool isAside);

  Event<> OnClick;

 private:
  struct Lift {
    std::function<UIHold()> raise;
    UIHold raised;  // not while the lesson stands aside
  };

  UIHold KeepLifted(std::function<UIHold()> raise);
  Rect RectOf(Vec2Int cell) const;
  int FrontLayer() const;

  Ref<TutorialView> view_;
  Ref<BoardView> board_;
  const ILazy<Ref<DialogView>>& line_;
  std::list<Lift> lifts_;
  bool isAside_ = false;
  UIHold keptHighlight_;
  Subscriptions subscriptions_;
};
