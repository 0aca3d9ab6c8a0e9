/*
 * Defines the player's part of a save as a plain record whose field table drives its reading,
 * writing and comparison.
 */
#pragma once

#include "persistence/map_id.h"
#include "persistence/saved.h"

// The types named here are only declared, which keeps this header light; code that looks inside
// the records needs their full definitions.
enum class CurrencyType : int;
template <class T>
struct CurrencyData;
struct EnergyData;
struct LevelData;
struct PrivacyConsentData;
struct RemoteRewardData;
struct UserIAPData;

using WalletsData = OrderedMap<MapId, OrderedMap<CurrencyType, CurrencyData<int>>>;

// What the player owns, on whatever map.
struct PlayerData {
  MaybeSaved<UserIAPData> iapData = {};
  MaybeSaved<LevelData> level = {};
  MaybeSaved<EnergyData> energy = {};
  MaybeSaved<WalletsData> wallets = {};
  int karma = {};
  int initialHardCurrencyEarned = {};
  Saved<PrivacyConsentData> privacyConsent = {};
  MaybeSaved<RemoteRewardData> remoteRewardData = {};

  static PlayerData New();
  void OnDeserialized();

  // Gives each member its name in JSON. A member without an entry here is passed over when records
  // are compared field by field.
  static constexpr auto fields =
      Fields(Field{"iapData", &PlayerData::iapData}, Field{"level", &PlayerData::level},
             Field{"energy", &PlayerData::energy}, Field{"wallets", &PlayerData::wallets},
             Field{"karma", &PlayerData::karma},
             Field{"initialHardCurrencyEarned", &PlayerData::initialHardCurrencyEarned},
             Field{"privacyConsent", &PlayerData::privacyConsent},
             Field{"remoteRewardData", &PlayerData::remoteRewardData});
};
