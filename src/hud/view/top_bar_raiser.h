#pragma once

#include <array>
#include <memory>

#include "base/coroutine_runner.h"
#include "base/geometry.h"
#include "ui/ui_hold.h"

class ICloseableUIManager;
class Object;
class PersistentUIView;
class TopBarView;
class ValueTween;

// Lifts the top bar over a popup that covers it, for as long as particles fly from or to one of
// its counters; one for the game session.
class TopBarRaiser : public Referable {
 public:
  TopBarRaiser(TopBarView& topBar, const PersistentUIView& ui, const ICloseableUIManager& stack,
               ICoroutineRunner& runner);

  // Every burst says where on the screen it begins and ends, and keeps the hold until it is over.
  [[nodiscard]] UIHold OnParticleEnabled(Vec2 origin, Vec2 destination);
  bool IsRaised() const { return isRaised_; }

 private:
  bool IsAtCounter(Vec2 place) const;
  bool IsCovered() const;
  void Raise();
  void HandleParticleDisabled(int round);
  static Routine Lower(TopBarRaiser& self);
  void Reset();
  void FadeTo(float opacity);

  Ref<TopBarView> topBar_;
  const std::array<Ref<Object>, 2> coveringContainers_;  // those in front of the bar
  const ICloseableUIManager& stack_;
  int bursts_ = 0;
  int round_ = 0;  // bursts from before a reset no longer count
  bool isRaised_ = false;
  std::shared_ptr<ValueTween> fade_;
  UniqueCoroutine lowering_;
  Subscriptions subscriptions_;
};
