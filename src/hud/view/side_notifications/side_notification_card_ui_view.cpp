/*
 * Moves one notification card in, out and back, with a single tween at a time. Play() replaces the
 * running tween and records which move it is, and IsAnimating() and its siblings read that record.
 * Appear() slides only the visual part, while Hide() and BackToAppear() drive presence_, from
 * which size, place, scale and opacity all follow.
 */
#include "hud/view/side_notifications/side_notification_card_ui_view.h"

#include <utility>

#include "platform/engine/layout/layout.h"
#include "platform/engine/motion/motions.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"

void SideNotificationCardUIView::Read(const Attributes& attributes) {
  initialMovePos_ = attributes.Pair("initialMovePos");
}

void SideNotificationCardUIView::OnDespawn() {
  StopAnimations();
  PoolableUIView::OnDespawn();
}

void SideNotificationCardUIView::SetNotificationSprite(std::string_view sprite, bool isComplete) {
  isComplete_ = isComplete;
  (isComplete ? completeImage_ : inProgressImage_)->SetSprite(sprite);
}

void SideNotificationCardUIView::SetActiveCompleteState(bool isComplete) {
  completeState_->SetActive(isComplete);
  inProgressState_->SetActive(!isComplete);
}

void SideNotificationCardUIView::ResetCard() {
  // A card that has been hidden before still has presence 0, so it is brought back to full size
  // here.
  StopAnimations();
  SetPresence(1);
}

void SideNotificationCardUIView::Appear(double delay, double seconds) {
  // The start is worked out from the card's place on the screen, so the layout must be up to date
  // first.
  RebuildLayout(GetObject());
  visual_->at = PlaceBeyondEdge();
  auto slide = std::make_shared<ValueTween>(PlaceOf(*visual_), finalMovePos_, seconds);
  slide->delay = delay;
  Play(Move::Appearing, std::move(slide));
}

Vec2 SideNotificationCardUIView::PlaceBeyondEdge() const {
  // Takes off the card's own distance from the left: with an initial x of -138, a card whose left
  // edge is at 100 starts at -238.
  return initialMovePos_ - Vec2{GetObject().WorldRect().Left(), 0};
}

void SideNotificationCardUIView::Hide(double seconds, const Curve& curve) {
  GoTo(Move::Hiding, 0, seconds, curve);
}

void SideNotificationCardUIView::BackToAppear(const Curve& curve) {
  // A card that has been hiding for 0.1 s comes back in 0.1 s. The time is read before Play()
  // overwrites moveStart_.
  GoTo(Move::ComingBack, 1, GetStage().Clock().Time() - moveStart_, curve);
}

void SideNotificationCardUIView::TryPlayingCheckAnimation() {
  if (!isComplete_) return;
  check_->GetObject().SetActive(!IsAnimating());
  if (!IsAnimating()) check_->Play();
}

void SideNotificationCardUIView::Play(Move move, std::shared_ptr<ValueTween> tween) {
  // Has to come first, as it sets move_ back to None.
  StopAnimations();
  move_ = move;
  moveStart_ = GetStage().Clock().Time();
  tween_ = std::move(tween);
  tweenEnd_ = tween_->OnFinished.Subscribe([this] {
    // The move is cleared before the tick is tried, because the tick plays only on a card that
    // stands still.
    const bool isGone = std::exchange(move_, Move::None) == Move::Hiding;
    if (!isGone) TryPlayingCheckAnimation();
  });
  Service<Motions>().Start(tween_);
}

void SideNotificationCardUIView::GoTo(Move move, float presence, double seconds,
                                      const Curve& curve) {
  auto tween = std::make_shared<ValueTween>(
      TweenValue{[this] { return Vec2{presence_}; }, [this](Vec2 value) { SetPresence(value.x); },
                 GetObject()},
      Vec2{presence}, seconds);
  tween->curve = curve;
  Play(move, std::move(tween));
}

void SideNotificationCardUIView::SetPresence(float presence) {
  presence_ = presence;
  GetObject().size = size_ * presence;
  // It is beyond the edge before it has become small.
  visual_->at = Lerp(finalMovePos_, PlaceBeyondEdge(), 2 * (1 - presence));
  visual_->scale = {presence, presence};
  visual_->opacity = presence;
}

void SideNotificationCardUIView::StopAnimations() {
  if (tween_) tween_->Kill();
  tweenEnd_ = {};
  move_ = Move::None;
}
