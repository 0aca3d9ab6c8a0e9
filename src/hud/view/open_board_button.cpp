#include "hud/view/open_board_button.h"

#include "base/scope.h"
#include "platform/engine/motion/motions.h"
#include "platform/engine/scene/templates.h"

void OpenBoardButton::Read(const Attributes& attributes) {
  onMap_ = {GetObject().at, GetObject().size};
  onBoard_ = {attributes.Pair("boardAt"), attributes.Pair("boardSize")};
}

void OpenBoardButton::SetButtonVisual(bool isBoardOpen) {
  const Place& place = isBoardOpen ? onBoard_ : onMap_;
  GetObject().at = place.at;
  GetObject().size = place.size;
  toBoard_->SetActive(!isBoardOpen);
  toMap_->SetActive(isBoardOpen);
}

void OpenBoardButton::FadeTo(float opacity) {
  constexpr double kSeconds = 0.2;
  if (fade_) fade_->Kill();
  fade_ = std::make_shared<ValueTween>(OpacityOf(GetObject()), Vec2{opacity, opacity}, kSeconds);
  Service<Motions>().Start(fade_);
}

void BoardButtonAnimatorUIView::ShowBoardItemAnimation() {
  if (queuedInstances_++ == 0) slide_->Play("Show");
}

void BoardButtonAnimatorUIView::PlayWiggleAnimation() {
  wiggle_->Play("BoardButtonWiggleAnimation");
  if (queuedInstances_ == 1) slide_->Play("Hide");
  if (queuedInstances_ > 0) --queuedInstances_;
  if (queuedInstances_ == 0) OnBoardItemAnimationFinished.Raise();
}
