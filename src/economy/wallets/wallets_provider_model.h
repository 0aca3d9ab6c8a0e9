#pragma once

#include <map>
#include <utility>

#include "config/settings.h"
#include "economy/wallets/int_currency_wallet.h"

struct HardCurrencySettings;
struct PlayerData;

// What lies in the purse of any save, also one that has none.
int SavedAmount(const PlayerData& player, MapId map, CurrencyType type);

class WalletsProviderModel : public IWalletsProvider {
 public:
  WalletsProviderModel(PlayerData& data, const ISettings<HardCurrencySettings>& settings);

  void Initialize();  // gives the starting gems, now and whenever the settings raise them

  ICurrencyWalletModel& GetWalletByCurrencyId(MapId map, CurrencyType type) override;
  ICurrencyWalletModel& GetActiveWalletByCurrencyId(CurrencyType type) override;
  void HandleGameContextChange(MapId map) override;

 private:
  void GiveStartingGems();

  PlayerData& data_;  // of the save
  const ISettings<HardCurrencySettings>& settings_;
  std::map<std::pair<MapId, CurrencyType>, IntCurrencyWallet> wallets_;
  MapId activeId_ = MapId::Map0;
  Subscription settingsChanges_;
};
