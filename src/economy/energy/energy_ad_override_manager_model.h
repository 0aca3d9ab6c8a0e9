#pragma once

#include "config/settings.h"
#include "economy/energy/energy_settings.h"

class IEnergyModel;
class IUserAdOverrideManagerModel;

// Gives the energy those ad settings that hold for this player, also when he has become a buyer.
class EnergyAdOverrideManagerModel {
 public:
  EnergyAdOverrideManagerModel(const ISettings<EnergySettings>& settings,
                               const IUserAdOverrideManagerModel& adProfile, IEnergyModel& energy)
      : settings_(settings), adProfile_(adProfile), energy_(energy) {}

  void Initialize();  // after the energy, which begins with those of everybody

 private:
  void Apply();

  const ISettings<EnergySettings>& settings_;
  const IUserAdOverrideManagerModel& adProfile_;
  IEnergyModel& energy_;
  Subscriptions subscriptions_;
};
