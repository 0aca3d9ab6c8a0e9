#include "hud/view/counters/top_bar_element_controller.h"

#include <algorithm>
#include <cmath>

#include "hud/collectible_arrivals.h"
#include "platform/engine/scene/stage.h"
#include "ui/view/persistent_ui_view.h"

// What he is told about flies when he has tapped it away, and what a quest pays after its scene.
static bool IsOutOfSight(const TopBarElementView& counter) {
  const auto& ui = counter.Service<PersistentUIView>();
  if (ui.AnimationContainer().GetObject().opacity == 0) return true;
  const Object* above[] = {&ui.FeedbackContainer(), &ui.PopupsContainer(),
                           &ui.FullScreenOverlayUIContainer()};
  return std::ranges::any_of(above, [](const Object* container) {
    return std::ranges::any_of(container->Children(),
                               [](const auto& screen) { return screen->IsActive(); });
  });
}

BaseTopBarElementController::BaseTopBarElementController(TopBarElementView& view,
                                                         const CollectibleArrivals& arrivals,
                                                         std::span<const int> categories)
    : element_(view), dynamicUpdate_(view), patience_(view) {
  subscriptions_ += view.OnVisibilityChanged.Subscribe([this] { EndCallback(); });
  subscriptions_ += arrivals.OnDynamicUpdateSet.Subscribe(
      [this, categories](int category, int, float startTime, float endTime) {
        if (std::ranges::count(categories, category) == 0) return;
        HandleDynamicUpdateSet(startTime, endTime);
        if (!element_->IsEnabled()) EndCallback();  // nothing runs on a hidden one
      });
  // With effects off there are no particles: one picture lands, and nothing has been counted.
  subscriptions_ += arrivals.OnMovementFinished.Subscribe([this, categories](int category) {
    if (std::ranges::count(categories, category) > 0 && !dynamicUpdate_.IsRunning())
      ImmediateUpdate();
  });
}

void BaseTopBarElementController::HoldBack(int value) {
  heldBack_.Store(value);
  WaitForFlight();
}

void BaseTopBarElementController::WaitForFlight() { patience_.Start(ShowWithoutFlight(*this)); }

// An event pays at its end wherever the player is, and an ad though its window has gone.
Routine BaseTopBarElementController::ShowWithoutFlight(BaseTopBarElementController& self) {
  constexpr double kLongestWait = 10;
  const FrameClock& clock = self.element_->GetStage().Clock();
  for (double end = clock.Time() + kLongestWait; clock.Time() < end; co_await NextFrame()) {
    if (IsOutOfSight(*self.element_)) end = clock.Time() + kLongestWait;
  }
  self.ImmediateUpdate();
}

void BaseTopBarElementController::EndCallback() {
  dynamicUpdate_.Stop();
  element_->StopShineAnimation();
}

void CountingElementController::ShowAtOnce() {
  EndCallback();
  element_->PlayBounceAnimation();
}

void CountingElementController::UpdateValue(int) {
  if (!element_->IsEnabled()) return EndCallback();
  element_->StartCoroutine(ShowAfterBounce(Ref(this)));
}

// Quick taps make bounces that overlap: each shows its number in its own time.
Routine CountingElementController::ShowAfterBounce(Ref<CountingElementController> self) {
  self->element_->PlayBounceAnimation();
  co_await Seconds(self->element_->BounceSeconds());
  if (self && !self->dynamicUpdate_.IsRunning()) self->EndCallback();
}

void CountingElementController::EndCallback() {
  BaseTopBarElementController::EndCallback();
  SetDirectTextByValue(Amount());
}

// It ends on the true amount, which holds all that was earned so far, whatever has landed.
void CountingElementController::HandleDynamicUpdateSet(float startTime, float endTime) {
  if (shown_ == Amount() || !element_->IsEnabled()) return;
  element_->PlayShineAnimation();
  dynamicUpdate_.Start(CountUp(*this, shown_, Amount(), endTime - startTime));
}

Routine CountingElementController::CountUp(CountingElementController& self, int from, int to,
                                           double seconds) {
  const FrameClock& clock = self.element_->GetStage().Clock();
  for (double passed = 0; passed < seconds;) {
    passed = std::min(passed + clock.DeltaTime(), seconds);
    const double amount = from + (static_cast<double>(to) - from) * passed / seconds;
    self.SetDirectTextByValue(static_cast<int>(std::ceil(amount)));
    co_await NextFrame();
  }
  self.EndCallback();
}

void CountingElementController::SetDirectTextByValue(int amount) {
  shown_ = amount;
  heldBack_.Clear();
  Show(amount);
}
