/*
 * Moves and fades the button between map and board, and runs its animated double while items fly.
 * Read records both places, and TakePlace later applies the one that isBoardOpen_ selects. The
 * double counts items under way, so several flights share one Show and one Hide.
 */
#include "hud/view/open_board_button.h"

#include "base/scope.h"
#include "platform/engine/motion/motions.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/view/safe_area.h"

void OpenBoardButton::Read(const Attributes& attributes) {
  // Must run before TakePlace, which overwrites this same position and size.
  onMap_ = {GetObject().at, GetObject().size};
  onBoard_ = {attributes.Pair("boardAt"), attributes.Pair("boardSize")};
}

void OpenBoardButton::OnCreated() {
  BaseHUDButton::OnCreated();
  Listen(GetStage().OnSeenChanged.Subscribe([this] { TakePlace(); }));
  TakePlace();
}

void OpenBoardButton::SetButtonVisual(bool isBoardOpen) {
  isBoardOpen_ = isBoardOpen;
  TakePlace();
  toBoard_->SetActive(!isBoardOpen);
  toMap_->SetActive(isBoardOpen);
}

// The board keeps its place on the screen; the map's corner is where the window ends.
void OpenBoardButton::TakePlace() {
  // Starts from the stored place, so repeated calls don't add up. On the map, a stored y of 100
  // with 30 below the safe area gives 70; on the board it stays as read.
  const Place& place = isBoardOpen_ ? onBoard_ : onMap_;
  const float covered = isBoardOpen_ ? 0 : SafeAreaOf(GetObject()).Below();
  GetObject().at = place.at - Vec2{0, covered};
  GetObject().size = place.size;
}

void OpenBoardButton::FadeTo(float opacity) {
  constexpr double kSeconds = 0.2;
  // Two running fades would both write the opacity; the new one starts from wherever the old one
  // stopped.
  if (fade_) fade_->Kill();
  fade_ = std::make_shared<ValueTween>(OpacityOf(GetObject()), Vec2{opacity, opacity}, kSeconds);
  Service<Motions>().Start(fade_);
}

void BoardButtonAnimatorUIView::ShowBoardItemAnimation() {
  if (queuedInstances_++ == 0) slide_->Play("Show");
}

void BoardButtonAnimatorUIView::PlayWiggleAnimation() {
  wiggle_->Play("BoardButtonWiggleAnimation");
  // Tested before the count drops: with two items queued, the first arrival makes it 1, and the
  // second plays Hide, makes it 0 and raises the event.
  if (queuedInstances_ == 1) slide_->Play("Hide");
  if (queuedInstances_ > 0) --queuedInstances_;
  if (queuedInstances_ == 0) OnBoardItemAnimationFinished.Raise();
}
