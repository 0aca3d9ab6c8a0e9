#pragma once

class BoardGrid;
class BoardItemDatabase;
class ExtraPointCallbackProvider;
class ICoroutineRunner;
class IGameSettingsModel;
class IOrderNeeds;
struct SuperChargeDatabase;

// What every presenter of a cell asks, be the cell on the board or in the air.
struct CellServices {
  const BoardGrid& grid;
  const BoardItemDatabase& pictures;
  const IOrderNeeds& orders;
  const IGameSettingsModel& settings;
  const SuperChargeDatabase& superCharge;
  const ExtraPointCallbackProvider& extraPoints;
  ICoroutineRunner& runner;

  bool UseEffects() const;
};
