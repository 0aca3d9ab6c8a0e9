/*
 * Decides when the energy popup opens and turns its button clicks into recoveries. A click on the
 * energy counter or running out of energy leads to Enable, unless the model forbids it or the
 * interceptor takes over. Enable wires the view once, opens it, starts the offers and sets the
 * time from which clicks count. Closing stops the offers and then tells the model.
 */
#include "hud/view/popups/energy_recovery_ui_controller.h"

#include <utility>

#include "economy/energy/energy.h"
#include "hud/energy_interceptor.h"
#include "hud/view/popups/energy_recovery_multiple_option_controller.h"
#include "hud/view/popups/energy_recovery_ui_view.h"
#include "hud/view/top_bar_view.h"
#include "options/game_global_settings.h"
#include "toolkit/clocks.h"

EnergyRecoveryUIController::EnergyRecoveryUIController(
    IEnergyModel& model, const ILazy<Ref<EnergyRecoveryUIView>>& view,
    EnergyRecoveryMultipleOptionController& options, const TopBarView& topBar,
    const ITimeProvider& time, IEnergyInterceptor& interceptor)
    : model_(model), view_(view), options_(options), time_(time), interceptor_(interceptor) {
  subscriptions_ += topBar.Energy().OnClick.Subscribe([this] { HandleClick(); });
  subscriptions_ += model.OnEnergyDepleted.Subscribe([this] { HandleEnergyDepleted(); });
}

void EnergyRecoveryUIController::Enable(float clickDelay) {
  EnergyRecoveryUIView& view = *view_.Value();
  // The handlers live as long as the controller, so a second setup would make one tap buy twice.
  if (!std::exchange(isSetUp_, true)) SetupView(view);
  view.Open();
  options_.Enable(view);
  // At time 100 with a delay of 0.5, taps before 100.5 are ignored; a delay of 0 accepts them at
  // once.
  allowClickTime_ = time_.Time() + clickDelay;
  OnOpen.Raise(*this);
}

void EnergyRecoveryUIController::Close() {
  // Without the check, closing a popup that was never opened would create its view.
  if (isSetUp_) view_.Value()->Close();
}

bool EnergyRecoveryUIController::IsClickEnabled() const { return time_.Time() >= allowClickTime_; }

void EnergyRecoveryUIController::HandleClick() {
  if (!model_.IsEnergyBuyEnabled()) return;
  // The interceptor is asked just after the tutorial is complete; until then a click goes straight
  // to the popup.
  if (model_.IsEnergyTutorialComplete() && interceptor_.InterceptsEnergyRecovery()) {
    return interceptor_.EnergyClickInteract();
  }
  Enable(0);
}

void EnergyRecoveryUIController::HandleEnergyDepleted() {
  // Unlike a click, this opens the popup unasked, so it also needs a recharge cost and a tutorial
  // that has been triggered.
  if (!model_.RechargeCostType() || !model_.IsEnergyBuyEnabled() ||
      !model_.WasEnergyTutorialTriggered()) {
    return;
  }
  if (interceptor_.InterceptsEnergyRecovery()) return interceptor_.EnergyDepletedInteract();
  // The finger is still tapping where the button appears.
  Enable(GameGlobalSettings::Energy::DELAY_BEFORE_SCREEN_APPEAR);
}

void EnergyRecoveryUIController::SetupView(EnergyRecoveryUIView& view) {
  subscriptions_ += view.CurrencyButton().OnClick.Subscribe([this] {
    // Buys the refill on display. The result is dropped because the offers learn of a success from
    // the model's OnEnergyRestored.
    if (IsClickEnabled()) (void)model_.RecoverByCurrency(options_.ShownRefill());
  });
  subscriptions_ += view.AdButton().OnClick.Subscribe([this] {
    if (IsClickEnabled()) model_.RecoverByAd();
  });
  subscriptions_ += view.OnClose.Subscribe([this] {
    // The offers stop listening first, so what the model's listeners do next can't redraw a closed
    // popup.
    options_.Disable();
    model_.RaiseEnergyRecoveryClosed();
  });
}
