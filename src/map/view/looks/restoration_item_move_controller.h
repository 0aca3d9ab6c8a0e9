/*
 * Declares the link between the payments a model announces and the flights drawn for them. The
 * collaborators are held by reference, so they must outlive the controller.
 */
#pragma once

#include "base/ref.h"
#include "config/settings.h"

class MapView;
class PaymentFlights;
class RestorationCustomizationController;
class RestorationItemMoveModel;
struct PaymentFlight;
struct SpecialEffectsConfigSettings;

// The gems that a look costs fly to its place.
class RestorationItemMoveController : public Referable {
 public:
  RestorationItemMoveController(RestorationItemMoveModel& model, PaymentFlights& flights,
                                RestorationCustomizationController& chooser, const MapView& map,
                                const ISettings<SpecialEffectsConfigSettings>& effects)
      : model_(model), flights_(flights), chooser_(chooser), map_(map), effects_(effects) {}

  // Nothing flies until this has subscribed to the model.
  void Initialize();

 private:
  void Fly(const PaymentFlight& payment);

  RestorationItemMoveModel& model_;
  PaymentFlights& flights_;
  RestorationCustomizationController& chooser_;
  const MapView& map_;
  // Asked again at each flight, so a changed setting counts from the next one.
  const ISettings<SpecialEffectsConfigSettings>& effects_;
  Subscription payments_;
};
