#include "tutorial/view/tutorial_overlay.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "board/cells/board_entry_model.h"
#include "board_screen/board_view.h"
#include "board_screen/cells/board_entry_view.h"
#include "story/dialogs/view/dialog_view.h"
#include "tutorial/view/tutorial_view.h"

static Rect HoleAround(const Rect& a, const Rect& b) {
  constexpr float kMargin = 8;
  const float left = std::min(a.Left(), b.Left()) - kMargin;
  const float top = std::min(a.Top(), b.Top()) - kMargin;
  return {left, top, std::max(a.Right(), b.Right()) + kMargin - left,
          std::max(a.Bottom(), b.Bottom()) + kMargin - top};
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
  const auto lift = lifts_.insert(lifts_.end(), Lift{raise, raise()});
  return UIHold([this, lift] { lifts_.erase(lift); });
}

UIHold TutorialOverlay::LetThroughOverlay(Object& object) {
  return view_->overlay->LetThroughTo(object);
}

UIHold TutorialOverlay::LetThroughBlackOut(Object& object) {
  return view_->blackoutOverlay->LetThroughTo(object);
}

// Two cells of one row or column share a hole. Around others it would light half the board.
UIHold TutorialOverlay::ShowHighlight(Vec2Int first, Vec2Int second) {
  const Rect a = RectOf(first);
  const Rect b = RectOf(second);
  if (std::abs(first.x - second.x) * std::abs(first.y - second.y) <= 1) {
    view_->highlightOverlay->Light({HoleAround(a, b)});
  } else {
    view_->highlightOverlay->Light({HoleAround(a, a), HoleAround(b, b)});
  }
  HideKeptHighlight();
  return view_->highlightOverlay->Show();
}

UIHold TutorialOverlay::ShowHighlight(const std::vector<Rect>& places) {
  view_->highlightOverlay->Light(places);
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
  if (std::exchange(isAside_, isAside) == isAside || !view_) return;
  const float opacity = isAside ? 0 : 1;
  view_->GetObject().opacity = opacity;
  if (line_.IsValueCreated()) line_.Value()->GetObject().opacity = opacity;
  for (Lift& lift : lifts_) lift.raised = isAside ? UIHold() : lift.raise();
}

Rect TutorialOverlay::RectOf(Vec2Int cell) const {
  return board_->GetEntryByPosition(cell).GetObject().WorldRect();
}

int TutorialOverlay::FrontLayer() const { return view_->GetObject().Layer().value() + 1; }
