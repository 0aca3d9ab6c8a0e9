/*
 * Hands out the currency wallets of one player, each made on first request over its place in the
 * save, and tops up the starting gems. A wallet stays stored under its map and currency, so later
 * requests get the same one with its subscribers. What is earned or spent through it changes the
 * saved amounts directly.
 */
#include "economy/wallets/wallets_provider_model.h"

#include "economy/wallets/hard_currency_settings.h"
#include "persistence/player_data.h"

int SavedAmount(const PlayerData& player, MapId map, CurrencyType type) {
  const WalletsData* wallets = player.wallets.Get();
  const auto* ofMap = wallets ? wallets->Find(map) : nullptr;
  const auto* wallet = ofMap ? ofMap->Find(type) : nullptr;
  return wallet ? wallet->current : 0;
}

WalletsProviderModel::WalletsProviderModel(PlayerData& data,
                                           const ISettings<HardCurrencySettings>& settings)
    : data_(data), settings_(settings) {}

void WalletsProviderModel::Initialize() {
  settingsChanges_ = settings_.OnUpdate.Subscribe([this] { GiveStartingGems(); });
  GiveStartingGems();
}

ICurrencyWalletModel& WalletsProviderModel::GetWalletByCurrencyId(MapId map, CurrencyType type) {
  if (type == CurrencyType::Hard) map = MapId::Invalid;  // gems belong to no map
  CurrencyData<int>& saved = data_.wallets.OrNew()[map][type];
  return wallets_.try_emplace({map, type}, saved, type).first->second;
}

ICurrencyWalletModel& WalletsProviderModel::GetActiveWalletByCurrencyId(CurrencyType type) {
  return GetWalletByCurrencyId(activeId_, type);
}

void WalletsProviderModel::HandleGameContextChange(MapId map) {
  activeId_ = map;
  OnActiveWalletsChanged.Raise();
}

// When they are raised later, the difference goes only to those who have fewer than the new amount.
void WalletsProviderModel::GiveStartingGems() {
  const int promised = settings_->initialHardCurrency;
  // With 50 given, 30 held and 80 promised, 80 is recorded and 30 more are earned, making 60.
  // Whoever holds 100 when 90 are promised returns here with the record unchanged, so a later
  // check can still give the 10.
  if (data_.initialHardCurrencyEarned >= promised || CurrentHC() >= promised) return;
  const int given = std::exchange(data_.initialHardCurrencyEarned, promised);
  GetHardCurrencyWallet().EarnSilent(promised - given, CurrencyEarnSource::InitialValue);
}
