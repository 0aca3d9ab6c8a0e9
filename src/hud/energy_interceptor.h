#pragma once

// An event that shows its own screen where the game would sell energy.
class IEnergyInterceptor {
 public:
  virtual ~IEnergyInterceptor() = default;

  virtual bool InterceptsEnergyRecovery() const = 0;
  virtual void EnergyClickInteract() = 0;     // the player has tapped the energy
  virtual void EnergyDepletedInteract() = 0;  // he has run out of it
};
