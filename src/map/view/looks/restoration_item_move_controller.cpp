/*
 * Answers each payment that the model announces with a flight on the screen, and tells the model
 * when it has ended. A setting picks between many pieces to the screen's centre and a single one
 * to the restored place.
 */
#include "map/view/looks/restoration_item_move_controller.h"

#include "base/log.h"
#include "map/view/acts/act_container_view.h"
#include "map/view/looks/restoration_customization_controller.h"
#include "map/view/map_view.h"
#include "map/view/payment_flights.h"
#include "ui/special_effects_config_settings.h"

void RestorationItemMoveController::Initialize() {
  payments_ = model_.OnInstanceModelCreated.Subscribe(
      [this](const PaymentFlight& payment) { Fly(payment); });
}

void RestorationItemMoveController::Fly(const PaymentFlight& payment) {
  constexpr float kSeconds = 0.5f;
  // Holds a Ref, not a bare this, because the flight may end after the controller is gone; then
  // nothing is raised.
  const auto finish = [self = Ref<RestorationItemMoveController>(this)] {
    if (self) self->model_.RaiseAnimationFinished();
  };
  if (effects_->restorationPremiumUseParticles) {
    return flights_.FlyMany(payment, chooser_.CenterScreen(), finish);
  }
  Ref<Object> target;
  const ActContainerView* act = map_.FindAct(ActId{payment.questId}, ActType::QuestAct);
  if (act && act->HasRestoration()) {
    target = act->RestorationView()->RestorationCameraPivot().CameraPivot();
    chooser_.DisableContent();
  } else {
    // The flight still starts, with an empty target, so that finish is handed over here too.
    LogError("No available destination was found for restoration at quest Id {}.", payment.questId);
  }
  flights_.FlyOne(payment, {.target = target, .seconds = kSeconds, .onGone = finish});
}
