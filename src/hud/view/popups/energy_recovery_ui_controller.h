#pragma once

#include "toolkit/lazy.h"
#include "ui/non_stackable_ui.h"

class EnergyRecoveryMultipleOptionController;
class EnergyRecoveryUIView;
class IEnergyInterceptor;
class IEnergyModel;
class ITimeProvider;
class TopBarView;

// The popup that sells energy. It opens at a tap on the energy, and when a generator finds none.
class EnergyRecoveryUIController : public INonStackableUI {
 public:
  EnergyRecoveryUIController(IEnergyModel& model, const ILazy<Ref<EnergyRecoveryUIView>>& view,
                             EnergyRecoveryMultipleOptionController& options,
                             const TopBarView& topBar, const ITimeProvider& time,
                             IEnergyInterceptor& interceptor);

  void Enable(float clickDelay);  // seconds for which its buttons buy nothing
  void Close() override;
  bool IsClickEnabled() const;

 private:
  void HandleClick();
  void HandleEnergyDepleted();
  void SetupView(EnergyRecoveryUIView& view);

  IEnergyModel& model_;
  const ILazy<Ref<EnergyRecoveryUIView>>& view_;
  EnergyRecoveryMultipleOptionController& options_;
  const ITimeProvider& time_;
  IEnergyInterceptor& interceptor_;
  double allowClickTime_ = 0;
  bool isSetUp_ = false;
  Subscriptions subscriptions_;
};
