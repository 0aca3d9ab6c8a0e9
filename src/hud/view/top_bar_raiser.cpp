/*
 * Lifts the top bar over a covering popup or overlay while particles fly from or to one of its
 * counters. OnParticleEnabled counts bursts and returns a hold whose release counts them down; the
 * last release dims the bar, and then Reset puts it back. Reset also runs when the stack of open
 * UIs changes and the bar is no longer covered.
 */
#include "hud/view/top_bar_raiser.h"

#include <algorithm>

#include "base/scope.h"
#include "hud/view/top_bar_view.h"
#include "platform/engine/motion/motions.h"
#include "ui/closeable_ui_manager.h"
#include "ui/view/canvas_sorting.h"
#include "ui/view/closeable_ui.h"
#include "ui/view/persistent_ui_view.h"

namespace {

constexpr double kTopBarFadeSeconds = 0.2;
constexpr float kBehindDimmer = 0.3f;  // how much of the bar a dimmer lets through

}  // namespace

TopBarRaiser::TopBarRaiser(TopBarView& topBar, const PersistentUIView& ui,
                           const ICloseableUIManager& stack, ICoroutineRunner& runner)
    : topBar_(topBar),
      coveringContainers_{Ref(ui.PopupsContainer()), Ref(ui.FullScreenOverlayUIContainer())},
      stack_(stack),
      lowering_(runner) {
  for (const Event<>* change : {&stack.OnEmptyClose, &stack.OnClosed, &stack.OnOpened}) {
    subscriptions_ += change->Subscribe([this] {
      if (isRaised_ && !IsCovered()) Reset();
    });
  }
}

UIHold TopBarRaiser::OnParticleEnabled(Vec2 origin, Vec2 destination) {
  if (!IsCovered() || !(IsAtCounter(origin) || IsAtCounter(destination))) return {};
  if (bursts_++ == 0) Raise();
  // The hold carries its round, so that one released after a Reset cannot lower the count of newer
  // bursts.
  return UIHold([self = Ref<TopBarRaiser>(this), round = round_] {
    if (self) self->HandleParticleDisabled(round);
  });
}

bool TopBarRaiser::IsAtCounter(Vec2 place) const {
  constexpr float kSamePlace = 0.00001f;
  const TopBarElementView* counters[] = {&topBar_->Level(), &topBar_->Energy(),
                                         &topBar_->SoftCurrency(), &topBar_->HardCurrency()};
  for (const TopBarElementView* counter : counters) {
    // The place must be the pivot's centre itself, but for rounding: a point merely near a counter
    // does not match.
    if (Length(counter->ParticlePivot().WorldCenter() - place) < kSamePlace) return true;
  }
  return false;
}

bool TopBarRaiser::IsCovered() const {
  // Null if nothing is open or if what is open is no CloseableUI. Both count as not covered.
  const auto* top = dynamic_cast<const CloseableUI*>(stack_.CurrentOpen());
  return top && std::ranges::any_of(coveringContainers_, [top](const Ref<Object>& container) {
           return top->GetObject().IsBelow(*container);
         });
}

// One layer below the particles, which land on it.
void TopBarRaiser::Raise() {
  lowering_.Stop();
  // A bar that is still up, even while it is being lowered, must not drop to 0 again.
  if (!isRaised_) {
    Object& bar = topBar_->GetObject();
    bar.isInteractable = false;
    bar.opacity = 0;
    SetCanvas(bar, CanvasId::UIParticles, -1);
  }
  isRaised_ = true;
  FadeTo(1);
}

void TopBarRaiser::HandleParticleDisabled(int round) {
  // The round is tested first, so that an old hold never reaches the decrement. With two bursts
  // the first release leaves 1 and changes nothing, and the second starts the lowering.
  if (round == round_ && --bursts_ == 0 && topBar_) lowering_.Start(Lower(*this));
}

Routine TopBarRaiser::Lower(TopBarRaiser& self) {
  self.FadeTo(kBehindDimmer);
  // As long as the fade, so that the bar is dimmed before Reset moves it back to its own canvas.
  co_await Seconds(kTopBarFadeSeconds);
  self.Reset();
}

void TopBarRaiser::Reset() {
  lowering_.Stop();
  if (fade_) fade_->Kill();
  bursts_ = 0;
  // From here on the holds already given out are void, which is why the count can go back to 0
  // while they live.
  ++round_;
  isRaised_ = false;
  Object& bar = topBar_->GetObject();
  bar.isInteractable = true;
  bar.opacity = 1;
  SetCanvas(bar, CanvasId::PersistentUIOverlays);
}

void TopBarRaiser::FadeTo(float opacity) {
  if (fade_) fade_->Complete();
  fade_ = std::make_shared<ValueTween>(OpacityOf(topBar_->GetObject()), Vec2{opacity, opacity},
                                       kTopBarFadeSeconds);
  topBar_->Service<Motions>().Start(fade_);
}
