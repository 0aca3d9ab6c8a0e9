/*
 * Answers each payment that the model announces with a flight to the complete button, as many
 * pieces or as one according to the effects settings, and tells the model when it is over.
 */
#include "quests/view/quest_details_item_move_controller.h"

#include "map/view/payment_flights.h"
#include "quests/view/screen/quest_details_controller.h"
#include "ui/special_effects_config_settings.h"

void QuestDetailsItemMoveController::Initialize() {
  payments_ = model_.OnInstanceModelCreated.Subscribe(
      [this](const PaymentFlight& payment) { Fly(payment); });
}

void QuestDetailsItemMoveController::Fly(const PaymentFlight& payment) {
  constexpr float kSeconds = 0.4f;
  // The flight can outlast this controller; the Ref then makes the callback do nothing.
  const auto finish = [self = Ref<QuestDetailsItemMoveController>(this)] {
    if (self) self->model_.RaiseAnimationFinished();
  };
  Object& button = details_.CompleteButtonPivot();
  if (effects_->questDetailsUseParticles) return flights_.FlyMany(payment, button, finish);
  flights_.FlyOne(payment, {.target = button, .seconds = kSeconds, .onArrived = finish});
}
