#pragma once

#include <string>
#include <vector>

#include "economy/rewards/amount_sprite_databases.h"
#include "values/currency_info.h"

struct CurrencySpriteDatabaseEntry {
  std::string id = {};  // of a product in the store
  std::vector<std::string> sharedIds = {};
  std::string sprite = {};
  CurrencyType currencyType = {};
  int minAmount = {};  // AmountSpriteEntry::kOpen: no limit
  int maxAmount = {};  // AmountSpriteEntry::kOpen: no limit

  bool operator==(const CurrencySpriteDatabaseEntry&) const = default;
  static constexpr auto fields =
      Fields(Field{"id", &CurrencySpriteDatabaseEntry::id},
             Field{"sharedIds", &CurrencySpriteDatabaseEntry::sharedIds},
             Field{"sprite", &CurrencySpriteDatabaseEntry::sprite},
             Field{"currencyType", &CurrencySpriteDatabaseEntry::currencyType},
             Field{"minAmount", &CurrencySpriteDatabaseEntry::minAmount},
             Field{"maxAmount", &CurrencySpriteDatabaseEntry::maxAmount});
};

// The pictures of packs and amounts of currency. The first entry that fits holds; without one, the
// lookup is logged and throws.
struct CurrencySpriteDatabase {
  static constexpr const char* kName = "CurrencySpriteDatabase";
  std::vector<CurrencySpriteDatabaseEntry> entries = {};

  const std::string& GetById(const std::string& productId) const;
  const std::string& GetByCurrencyInfo(const CurrencyInfo& amount) const;
  const std::string& GetByCurrencyReward(const CurrencyRewardSettings& reward) const {
    return GetByCurrencyInfo({reward.currencyAmount, reward.currencyType, reward.mapId});
  }

  static constexpr auto fields = Fields(Field{"entries", &CurrencySpriteDatabase::entries});
};
