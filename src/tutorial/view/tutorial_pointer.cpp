/*
 * Shows a hand that taps or drags where a lesson wants the player's finger. The hints pack their
 * drawing into a function and give it to Show, which runs it after the delay, so places are
 * measured then and not at the call. One hand, one drag helper and one coroutine serve all hints,
 * so let go of one hold before asking for the next.
 */
#include "tutorial/view/tutorial_pointer.h"

#include <utility>

#include "board/cells/board_entry_model.h"
#include "board/flights/flight_space.h"
#include "board_screen/board_view.h"
#include "board_screen/cells/board_entry_view.h"
#include "hints/view/indicator_hand_view.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"
#include "story/dialogs/view/dialog_view.h"
#include "tutorial/view/tutorial_view.h"

TutorialPointer::TutorialPointer(TutorialView& view, const BoardView& board,
                                 ICoroutineRunner& runner, const ILazy<Ref<DialogView>>& line)
    : board_(board),
      view_(view),
      line_(line),
      hand_(view.Service<Templates>().Create<IndicatorHandView>("Hints/Hand", view.GetObject(),
                                                                false)),
      drag_(runner),
      waiting_(runner) {
  hand_->GetObject().name = "lessonHand";
  drag_.Initialize(*hand_);
}

// The fingertip lies beside the middle, so that the hand does not hide what it points at.
UIHold TutorialPointer::ShowTap(Object& target, float delay) {
  return Show(delay, [this, target = Ref(target)] {
    constexpr float kShare = 0.28f;
    constexpr float kRoomForTheHand = 190;
    const Rect place = target->WorldRect();
    // With a seen bottom of 1000 the limit is 810. A target 100 high gets an offset of 28 when its
    // centre is at 500, and of -28 when it is at 900, where the hand would lack room below.
    const float lowest = target->GetStage().Seen().Bottom() - kRoomForTheHand;
    const float side = place.Center().y > lowest ? -1 : 1;
    hand_->Show();
    hand_->ShowSprite();
    hand_->PlacePointer(*target, CanvasId::UIParticles, {0, side * kShare * place.height});
    hand_->HandLoopingPressAnimation();
  });
}

// The entry's view is looked up at once; only its place is measured after the delay.
UIHold TutorialPointer::ShowTap(const BoardEntryModel& entry, float delay) {
  return ShowTap(board_.GetEntryByPosition(entry.Position()).GetObject(), delay);
}

UIHold TutorialPointer::ShowTapAnywhere(float delay) {
  return Show(delay, [this] {
    // The bubble is checked when the hand comes, not at the call, and the dialog is asked for only
    // if the bubble is not active.
    const Object& bubble = view_.itemProgressionBubble->GetObject();
    const Object& box = bubble.IsActive() ? bubble : line_.Value()->DialogContainer();
    const Rect speech = box.Find("speech")->WorldRect();
    hand_->Show();
    hand_->ShowSprite();
    hand_->SetSortingOrder(CanvasId::UIParticles);
    hand_->SetPosition({speech.Center().x, speech.Bottom()});
    hand_->HandLoopingPressAnimation();
  });
}

UIHold TutorialPointer::ShowDrag(BoardEntryModel& from, BoardEntryModel& to, float delay) {
  return Show(delay, [this, from = EntryRef(from), to = EntryRef(to)] {
    drag_.StartAnimation(from->WorldPosition(), to->WorldPosition(), true);
  });
}

UIHold TutorialPointer::ShowDrag(BoardEntryModel& from, Object& to, float delay) {
  return Show(delay, [this, from = EntryRef(from), to = Ref(to)] {
    drag_.StartAnimation(from->WorldPosition(), ScreenToFlight(to->WorldCenter()), true);
  });
}

// Taken by value, `show` lives in the coroutine's frame; a reference could dangle across the wait.
Routine TutorialPointer::After(float delay, std::function<void()> show) {
  co_await Seconds(delay);
  show();
}

UIHold TutorialPointer::Show(float delay, std::function<void()> show) {
  waiting_.Start(After(delay, std::move(show)));
  // Both are stopped, since the hold may be dropped during the delay, when nothing is drawn yet,
  // or after it.
  return UIHold([this] {
    waiting_.Stop();
    drag_.StopAnimation();
  });
}
