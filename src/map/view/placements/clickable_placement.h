#pragma once

#include <optional>

#include "ads/placements/ad_placement.h"
#include "platform/engine/input/touch.h"
#include "platform/engine/motion/clip_player.h"

// Tells a finger that wants to see more from one that only passes: it holds for a moment, or taps
// twice. Times are seconds of the game.
class DuskPlacementInteractionDetection {
 public:
  static constexpr double TAP_THRESHOLD_SECONDS = 0.2;

  // True: he wants to.
  bool Press(double now);
  bool Release(double now);
  void Move(Vec2 moved);  // since the last frame
  void Cancel();          // it has moved away

 private:
  std::optional<double> pressed_;
  std::optional<double> released_;  // after a short press
};

// A notice board on the map. Without an ad its wood is bare, but for a pin.
class DuskAnzuClickablePlacementView : public IAnzuAdPlacement, public Touchable {
 public:
  using IAnzuAdPlacement::IAnzuAdPlacement;

  AnzuPlacementInfo PlacementInfo() const override {
    return {AnzuPlacementType::MapMesh, placementId_};
  }
  void ToggleAdVisual(bool isVisible) override { GetObject().SetActive(isVisible); }

  void Read(const Attributes& attributes) override;
  void OnCreated() override;
  void OnDisabled() override { detection_.Cancel(); }
  void Update() override;  // while it is pressed

  bool OnPress(const Touch& touch) override;
  void OnRelease(const Touch& touch) override;
  void OnExit(const Touch&) override { detection_.Cancel(); }
  bool IsTouchableAt(Vec2) const override { return AdReady(); }

 private:
  void ShowAd();
  void Interact();

  int placementId_ = 0;
  int finger_ = 0;  // that pressed it last
  DuskPlacementInteractionDetection detection_;
  Part<Image> picture_{*this, "picture"};
  Part<Object> noFillState_{*this, "noFillState"};
};
