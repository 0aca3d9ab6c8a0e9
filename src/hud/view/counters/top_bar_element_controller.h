#pragma once

#include <span>

#include "base/coroutine_runner.h"
#include "hud/view/top_bar_element_view.h"
#include "ui/delayed_value_changer_controller.h"

struct CollectibleArrivals;

// What the four counters share: what was earned is held back until its flight has landed.
class BaseTopBarElementController : public Referable {
 public:
  // `categories` are those of the items that fly to it.
  BaseTopBarElementController(TopBarElementView& view, const CollectibleArrivals& arrivals,
                              std::span<const int> categories);
  virtual ~BaseTopBarElementController() = default;

  void ImmediateUpdate() { heldBack_.UpdateAll(); }
  void WaitForFlight();                // for ten seconds, from now on
  void WaitOn() { patience_.Stop(); }  // as long as it takes
  void SetViewActive(bool isActive) { element_->GetObject().SetActive(isActive); }
  virtual void SetViewInteractable(bool isInteractable) {}

 protected:
  void HoldBack(int value);                 // until its flight lands, or none has come
  virtual void UpdateValue(int value) = 0;  // one that was held back
  virtual void HandleDynamicUpdateSet(float startTime, float endTime) = 0;
  virtual void EndCallback();  // stops the shine, and what runs with it

  Ref<TopBarElementView> element_;
  DelayedValueChangerController heldBack_{[this](int value) { UpdateValue(value); }};
  UniqueCoroutine dynamicUpdate_;

 private:
  static Routine ShowWithoutFlight(BaseTopBarElementController& self);

  UniqueCoroutine patience_;
  Subscriptions subscriptions_;
};

// One whose number rolls up while the particles land.
class CountingElementController : public BaseTopBarElementController {
 public:
  using BaseTopBarElementController::BaseTopBarElementController;

 protected:
  virtual int Amount() const = 0;  // the true one
  int Shown() const { return shown_; }
  virtual void Show(int amount) = 0;

  void ShowAtOnce();               // the true amount, with a bounce
  void UpdateValue(int) override;  // the true amount, after a bounce
  void EndCallback() override;

 private:
  void HandleDynamicUpdateSet(float startTime, float endTime) override;
  static Routine ShowAfterBounce(Ref<CountingElementController> self);
  static Routine CountUp(CountingElementController& self, int from, int to, double seconds);
  void SetDirectTextByValue(int amount);

  int shown_ = 0;
};
