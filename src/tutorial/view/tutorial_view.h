#pragma once

#include <string_view>
#include <vector>

#include "platform/engine/drawing/image.h"
#include "platform/engine/input/touch_dimmer.h"
#include "platform/engine/scene/view.h"
#include "story/view/typewriter_controller.h"
#include "ui/ui_hold.h"

// A dimmer that fades in and is gone at once, and stops fingers from the first moment to the last
// that it is held: one sub-step hands it to the next without a flicker.
class TutorialDimmer : public Dimmer {
 public:
  using Dimmer::Dimmer;

  [[nodiscard]] UIHold Show(float opacity = 1);
  bool IsShown() const { return holds_ > 0; }
  void Light(const std::vector<Rect>& holes);         // on the screen; each gets a bright edge
  [[nodiscard]] UIHold LetThroughTo(Object& target);  // which stays in the dark

  bool IsTouchableAt(Vec2 at) const override;
  void Update() override;

 private:
  float LastDarkness() const;

  int holds_ = 0;
  float shownOpacity_ = 1;
  Ref<Object> reachable_;
};

// A speech bubble with a row of items, each the next level of the one before.
class TutorialItemProgressionDialogView : public BaseDialogView {
 public:
  using BaseDialogView::BaseDialogView;

  void Setup(std::string_view speech, std::string_view portrait);
  void SetItems(const std::vector<std::string>& sprites);  // the last is the goal
  void PlaceAt(float normalizedVerticalPosition);          // 0 is the bottom
  void SetDialogueEndIndicatorActive(bool) override {}     // it has none

 private:
  Part<Image> portrait_{*this, "portrait"};
  Part<Object> items_{*this, "items"};
};

// What lessons lay over the game.
class TutorialView : public View {
 public:
  using View::View;

  Part<TutorialDimmer> overlay{*this, "overlay"};
  Part<TutorialDimmer> blackoutOverlay{*this, "blackoutOverlay"};
  Part<TutorialDimmer> highlightOverlay{*this, "highlightOverlay"};
  Part<TutorialItemProgressionDialogView> itemProgressionBubble{*this, "itemProgressionBubble"};
};
