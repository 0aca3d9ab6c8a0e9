#pragma once

#include "persistence/player_data.h"

class IEnergyModel;
class ILevelModel;
class IWalletsProvider;
class WalletsProviderModel;

// What the player owns on every map. Lives with the session.
class Player {
 public:
  Player(PlayerData& data, WalletsProviderModel& wallets, ILevelModel& level, IEnergyModel& energy)
      : karma(data.karma), data_(data), wallets_(wallets), level_(level), energy_(energy) {}

  void Initialize();  // once the first map is chosen: a new player gets his gems

  IWalletsProvider& Wallets();
  ILevelModel& Level() { return level_; }
  IEnergyModel& Energy() { return energy_; }
  MaybeSaved<UserIAPData>& IAPData() { return data_.iapData; }

  int karma;  // a copy; it never returns to the save

 private:
  PlayerData& data_;
  WalletsProviderModel& wallets_;
  ILevelModel& level_;
  IEnergyModel& energy_;
};
