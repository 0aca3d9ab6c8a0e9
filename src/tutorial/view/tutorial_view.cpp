/*
 * Darkens the screen for a lesson and fills its speech bubble. Show adds a hold and wakes the
 * object, and Update fades it in. After the last hold is dropped the next Update clears it and
 * puts it to sleep, so a successor shown before that can take over its darkness.
 */
#include "tutorial/view/tutorial_view.h"

#include <algorithm>
#include <string>

#include "base/frame_clock.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"

static void DestroyChildrenOf(Object& object) {
  for (size_t i = object.Children().size(); i-- > 0;) object.Children()[i]->Destroy();
}

UIHold TutorialDimmer::Show(float opacity) {
  constexpr float kFirstOpacity = 0.01f;  // what is not seen is not touched
  ++holds_;
  shownOpacity_ = opacity;
  // Starts from the darkness of a dimmer that is just leaving, but no darker than asked: on a
  // clear object, 0.8 beside a leaving 0.6 starts at 0.6, beside a leaving 1 at 0.8.
  GetObject().opacity =
      std::max({GetObject().opacity, std::min(opacity, LastDarkness()), kFirstOpacity});
  GetObject().SetActive(true);
  SetUpdating(true);
  return UIHold([self = Ref(*this)] {
    if (self) --self->holds_;
  });
}

// Of another one that goes in this very frame: the screen must not flash between the two.
float TutorialDimmer::LastDarkness() const {
  float darkness = 0;
  for (const auto& child : GetObject().Parent()->Children()) {
    const auto* dimmer = child->IsActive() ? child->Get<TutorialDimmer>() : nullptr;
    if (dimmer && !dimmer->IsShown()) darkness = std::max(darkness, child->opacity);
  }
  return darkness;
}

void TutorialDimmer::Light(const std::vector<Rect>& holes) {
  constexpr Vec2 kEdge = {12, 12};
  SetHoles(holes);
  DestroyChildrenOf(GetObject());
  for (const Rect& hole : holes) {
    Object& edge = Service<Templates>().Create("Tutorial/LitEdge", GetObject());
    edge.size = hole.Size() + kEdge;
    edge.SetWorldCenter(hole.Center());
  }
}

UIHold TutorialDimmer::LetThroughTo(Object& target) {
  reachable_ = target;
  return UIHold([self = Ref(*this)] {
    if (self) self->reachable_ = {};
  });
}

bool TutorialDimmer::IsTouchableAt(Vec2 at) const {
  // True means that the dimmer takes the touch, so over the reachable object it says no.
  if (reachable_ && reachable_->WorldRect().Contains(at)) return false;
  return IsShown() && Dimmer::IsTouchableAt(at);
}

void TutorialDimmer::Update() {
  constexpr double kFadeSeconds = 0.2;
  const auto step = static_cast<float>(Service<FrameClock>().DeltaTime() / kFadeSeconds);
  float& opacity = GetObject().opacity;
  // Moves by one step at most: a frame of 0.05 s allows 0.25, so 0.6 on its way to 1 becomes 0.85.
  opacity = IsShown() ? std::clamp(shownOpacity_, opacity - step, opacity + step) : 0;
  if (opacity == 0) GetObject().SetActive(false);
}

void TutorialItemProgressionDialogView::Setup(std::string_view speech, std::string_view portrait) {
  SetText(speech);
  portrait_->SetSprite(portrait);
}

void TutorialItemProgressionDialogView::SetItems(const std::vector<std::string>& sprites) {
  DestroyChildrenOf(*items_);
  for (const std::string& sprite : sprites) {
    // Compares addresses, not names: a step with the same sprite as the goal stays a step.
    const char* entry = &sprite == &sprites.back() ? "Tutorial/GoalItem" : "Tutorial/StepItem";
    Service<Templates>().Create(entry, *items_).InChildren<Image>()->SetSprite(sprite);
  }
}

void TutorialItemProgressionDialogView::PlaceAt(float normalizedVerticalPosition) {
  constexpr float kHighest = 0.9f * kScreenSize.y;
  const float half = GetObject().size.y / 2;
  // The height of the centre above the bottom. On a screen 1000 high, a bubble of 200 sent to 0.95
  // is cut from 950 to 900 - 100 = 800, and at.y, which counts from the top, becomes 200.
  const float height = std::min(kScreenSize.y * normalizedVerticalPosition, kHighest - half);
  GetObject().at.y = kScreenSize.y - std::max(height, half);
}
