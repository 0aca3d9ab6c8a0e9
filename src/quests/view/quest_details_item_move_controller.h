/*
 * Stands between the payment model, the flights and the details screen. Once Initialize() has run,
 * each PaymentFlight from the model starts a flight, and its end is reported to the same model.
 */
#pragma once

#include "base/ref.h"
#include "config/settings.h"

class PaymentFlights;
class QuestDetailsItemMoveModel;
class QuestDetailsUIController;
struct PaymentFlight;
struct SpecialEffectsConfigSettings;

// The coins that a quest costs fly to its button.
class QuestDetailsItemMoveController : public Referable {
 public:
  // Keeps references only, so all four arguments must outlive the controller.
  QuestDetailsItemMoveController(QuestDetailsItemMoveModel& model, PaymentFlights& flights,
                                 const QuestDetailsUIController& details,
                                 const ISettings<SpecialEffectsConfigSettings>& effects)
      : model_(model), flights_(flights), details_(details), effects_(effects) {}

  void Initialize();

 private:
  void Fly(const PaymentFlight& payment);

  QuestDetailsItemMoveModel& model_;
  PaymentFlights& flights_;
  const QuestDetailsUIController& details_;
  const ISettings<SpecialEffectsConfigSettings>& effects_;
  Subscription payments_;
};
