/*
 * Shows an ad or a bare state on a placement of the map and turns touches into interactions with
 * the ad manager. OnPress switches on the updates in which the finger's movement reaches the
 * detection, and OnRelease switches them off. The detection answers true to a second press soon
 * after a short tap, or to the release after a hold; either leads to Interact.
 */
#include "map/view/placements/clickable_placement.h"

#include "ads/placements/anzu_manager.h"
#include "base/log.h"
#include "platform/engine/input/input.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"
#include "platform/services/own_ads.h"

bool DuskPlacementInteractionDetection::Press(double now) {
  if (pressed_) return false;
  // Pressed at 10.0 and released at 10.1, a press at 10.25 comes 0.15 seconds later and counts as
  // the second. It leaves pressed_ empty, so its own release can't report a hold as well.
  const bool isSecond = released_ && now - *released_ < TAP_THRESHOLD_SECONDS;
  released_.reset();
  if (!isSecond) {
    pressed_ = now;
    return false;
  }
  LogInfo("[Vanto::Anzu] Registering placement OnDoublePressed event");
  return true;
}

bool DuskPlacementInteractionDetection::Release(double now) {
  const bool isHeld = pressed_ && now - *pressed_ >= TAP_THRESHOLD_SECONDS;
  pressed_.reset();
  if (!isHeld) {
    released_ = now;
    return false;
  }
  LogInfo("[Vanto::Anzu] Registering placement OnTapRelease event");
  return true;
}

void DuskPlacementInteractionDetection::Move(Vec2 moved) {
  constexpr float kSlip = 5;  // pixels
  if (Length(moved) >= kSlip) Cancel();
}

void DuskPlacementInteractionDetection::Cancel() {
  pressed_.reset();
  released_.reset();
}

void DuskAnzuClickablePlacementView::Read(const Attributes& attributes) {
  placementId_ = static_cast<int>(attributes.Number("placement"));
}

void DuskAnzuClickablePlacementView::OnCreated() {
  Listen(Service<AnzuManager>().OnPlaybackStarted.Subscribe([this] { ShowAd(); }));
  ShowAd();
}

void DuskAnzuClickablePlacementView::ShowAd() {
  const auto ad = Service<AnzuManager>().AdOn(placementId_);
  // Without an ad the picture keeps its last sprite, and the bare state is switched on instead.
  noFillState_->SetActive(!ad);
  if (ad) picture_->SetSprite("poster-" + IAdScreen::NameOf(*ad));
  SetAdReady(ad.has_value());
}

bool DuskAnzuClickablePlacementView::OnPress(const Touch& touch) {
  finger_ = touch.finger;
  SetUpdating(true);
  GetObject().Get<ClipPlayer>()->Play();
  if (detection_.Press(GetStage().Clock().Time())) Interact();
  return true;
}

void DuskAnzuClickablePlacementView::Update() {
  for (const Finger& finger : Service<Input>().Fingers()) {
    if (finger.finger == finger_) detection_.Move(finger.moved);
  }
}

void DuskAnzuClickablePlacementView::OnRelease(const Touch& touch) {
  SetUpdating(false);
  // The last movement must go in before the release is judged: a slip of 5 pixels or more in the
  // final frame still cancels the hold.
  detection_.Move(touch.moved);
  if (detection_.Release(GetStage().Clock().Time())) Interact();
}

void DuskAnzuClickablePlacementView::Interact() { Service<AnzuManager>().Interact(placementId_); }
