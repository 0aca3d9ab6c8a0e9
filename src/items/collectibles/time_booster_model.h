#pragma once

#include "base/event.h"

class BoardGrid;
class IEnergyModel;

// Skips time for generators, for opening luggage and for the energy.
class ITimeBoosterModel {
 public:
  virtual ~ITimeBoosterModel() = default;
  virtual bool IsAnythingWaiting() const = 0;
  virtual void BoostTime(float timeInSeconds) = 0;  // at least one
  Event<> OnTimeBoostActivated;
};

class TimeBoosterModel final : public ITimeBoosterModel {
 public:
  TimeBoosterModel(const BoardGrid& grid, IEnergyModel& energy) : grid_(grid), energy_(energy) {}
  bool IsAnythingWaiting() const override;
  void BoostTime(float timeInSeconds) override;

 private:
  const BoardGrid& grid_;
  IEnergyModel& energy_;
};
