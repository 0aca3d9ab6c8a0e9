/*
 * Acts out a drag with the hand view, once or in a loop. StartHand shows the hand and starts
 * ShowDrag as the helper's one routine; StopHand ends it and hides the hand. Initialize must come
 * before a start or a change of sorting order, as both use the hand at once.
 */
#include "hints/view/hand_animation_helper.h"

#include <algorithm>

#include "board/flights/flight_space.h"
#include "hints/view/indicator_hand_view.h"
#include "toolkit/clocks.h"
#include "toolkit/small_math.h"

void HandAnimationHelper::Initialize(IndicatorHandView& hand) { hand_ = hand; }

void HandAnimationHelper::SetOverrideSortingOrder(CanvasId canvas) {
  canvas_ = canvas;
  hand_->SetSortingOrder(canvas);
}

void HandAnimationHelper::StartAnimation(Vec2 start, Vec2 end, bool loops) {
  if (!IsRunning()) StartHand(start, end, loops, canvas_);
}

void HandAnimationHelper::StartHand(Vec2 start, Vec2 end, bool loops, CanvasId canvas) {
  hand_->Show();
  hand_->SetSortingOrder(canvas);
  // The places become screen positions once, here, so the hand does not follow a target that moves
  // later.
  routine_.Start(ShowDrag(hand_, FlightToScreen(start), FlightToScreen(end), loops));
}

void HandAnimationHelper::StopHand() {
  routine_.Stop();
  if (hand_) hand_->Hide();
}

Routine HandAnimationHelper::ShowDrag(Ref<IndicatorHandView> hand, Vec2 from, Vec2 to, bool loops) {
  constexpr float kMoveSeconds = 0.66f;
  constexpr float kPauseSeconds = 0.5f;
  const auto& time = hand->Service<ITimeProvider>();
  do {
    hand->SetPosition(from);
    hand->ShowSprite();
    co_await hand->PlayPressAnimation();
    for (float moved = 0; moved < kMoveSeconds;) {
      moved += time.DeltaTime();
      // The last frame may overshoot, and the limit makes the hand land on the goal: 0.67 of 0.66
      // seconds counts as 1.
      hand->SetPosition(Lerp(from, to, Hermite(0, 1, std::min(moved / kMoveSeconds, 1.0f))));
      co_await NextFrame();
    }
    co_await hand->PlayReleaseAnimation();
    co_await Seconds(kPauseSeconds);
    hand->HideSprite();
    co_await Seconds(kPauseSeconds);
  } while (loops);
}
