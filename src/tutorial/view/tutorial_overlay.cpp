/*
 * Darkens the screen for a lesson and raises, lights or lets taps through to what the player
 * should use. The effects are handed out as holds and end with them. What is raised goes through
 * KeepLifted, which remembers how to raise it again, so that StepAside can lower it for a popup
 * and restore it afterwards. One highlight may be kept by the overlay itself instead of by a
 * caller.
 */
#include "tutorial/view/tutorial_overlay.h"

#include <algorithm>
#include <utility>

#include "board/cells/board_entry_model.h"
#include "board_screen/board_view.h"
#include "board_screen/cells/board_entry_view.h"
#include "options/game_global_settings.h"
#include "platform/engine/scene/stage.h"
#include "story/dialogs/view/dialog_view.h"
#include "tutorial/view/tutorial_view.h"

Rect Around(const Rect& a, const Rect& b) {
  const float left = std::min(a.Left(), b.Left());
  const float top = std::min(a.Top(), b.Top());
  return {left, top, std::max(a.Right(), b.Right()) - left, std::max(a.Bottom(), b.Bottom()) - top};
}

TutorialOverlay::TutorialOverlay(TutorialView& view, BoardView& board,
                                 const ILazy<Ref<DialogView>>& line)
    : view_(view), board_(board), line_(line) {
  for (const TutorialDimmer* dimmer : {view.overlay.Get(), view.blackoutOverlay.Get()}) {
    subscriptions_ += dimmer->OnClick.Subscribe([this] { OnClick.Raise(); });
  }
}

UIHold TutorialOverlay::ShowOverlay() { return view_->overlay->Show(); }

UIHold TutorialOverlay::ShowLightOverlay() {
  constexpr float kLightOpacity = 0.4f;
  return view_->overlay->Show(kLightOpacity);
}

UIHold TutorialOverlay::ShowBlackOutOverlay() { return view_->blackoutOverlay->Show(); }

UIHold TutorialOverlay::MoveInFrontOfOverlay(Object& object) {
  return KeepLifted([this, object = Ref(object)] {
    if (!object) return UIHold();
    // The present layer is read at each raising, so after StepAside the object's home is the layer
    // it had just before being raised again. If the object is destroyed in the meantime, the
    // release does nothing.
    UIHold lifted([object, home = object->Layer()] {
      if (object) object->SetLayer(home);
    });
    object->SetLayer(FrontLayer());
    return lifted;
  });
}

UIHold TutorialOverlay::MoveInFrontOfOverlay(const BoardEntryModel& entry) {
  return KeepLifted([this, cell = entry.Position()] {
    return board_->LiftEntry(board_->GetEntryByPosition(cell), FrontLayer());
  });
}

UIHold TutorialOverlay::KeepLifted(std::function<UIHold()> raise) {
  // It is a list because each hold keeps an iterator, which must stay valid while other lifts come
  // and go. Erasing the entry drops its `raised` hold, and that lowers the object.
  const auto lift = lifts_.insert(lifts_.end(), Lift{raise, raise()});
  return UIHold([this, lift] { lifts_.erase(lift); });
}

UIHold TutorialOverlay::LetThroughOverlay(Object& object) {
  return view_->overlay->LetThroughTo(object);
}

UIHold TutorialOverlay::LetThroughBlackOut(Object& object) {
  return view_->blackoutOverlay->LetThroughTo(object);
}

UIHold TutorialOverlay::ShowHighlight(Vec2Int first, Vec2Int second) {
  return ShowHighlight({Around(RectOf(first), RectOf(second))});
}

UIHold TutorialOverlay::ShowHighlight(const std::vector<Rect>& places) {
  // A part of the screen, on each side.
  const Vec2 margin = view_->GetObject().GetStage().Seen().Size() *
                      GameGlobalSettings::HighlightOverlay::MARGIN_EXCESS;
  std::vector<Rect> holes;
  for (const Rect& place : places) {
    // With a margin of 10 by 20, a place of 50 by 60 at (100, 100) becomes a hole of 70 by 100 at
    // (90, 80).
    holes.push_back({place.Left() - margin.x, place.Top() - margin.y, place.width + 2 * margin.x,
                     place.height + 2 * margin.y});
  }
  view_->highlightOverlay->Light(holes);
  // Passing and kept highlights share the one highlightOverlay, so a new one of either kind ends
  // the kept one.
  HideKeptHighlight();
  return view_->highlightOverlay->Show();
}

UIHold TutorialOverlay::ShowShield() {
  constexpr float kUnseen = 0.01f;
  return view_->overlay->Show(kUnseen);
}

void TutorialOverlay::KeepHighlight(Vec2Int first, Vec2Int second) {
  keptHighlight_ = ShowHighlight(first, second);
}

void TutorialOverlay::StepAside(bool isAside) {
  // A repeated call must stop here. Raising an Object that is already raised would take the front
  // layer for its home, and the old hold, dropped after that, would put it back on its former
  // layer.
  if (std::exchange(isAside_, isAside) == isAside || !view_) return;
  const float opacity = isAside ? 0 : 1;
  view_->GetObject().opacity = opacity;
  // A dialog that has not been made yet is not made just to be hidden.
  if (line_.IsValueCreated()) line_.Value()->GetObject().opacity = opacity;
  for (Lift& lift : lifts_) lift.raised = isAside ? UIHold() : lift.raise();
}

Rect TutorialOverlay::RectOf(Vec2Int cell) const {
  return board_->GetEntryByPosition(cell).GetObject().WorldRect();
}

int TutorialOverlay::FrontLayer() const { return view_->GetObject().Layer().value() + 1; }
