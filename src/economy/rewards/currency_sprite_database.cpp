/*
 * Finds pictures in one table by two separate keys: the id of a product, or the type and amount of
 * a currency.
 */
#include "economy/rewards/currency_sprite_database.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/enum_names.h"
#include "toolkit/sequences.h"

const std::string& CurrencySpriteDatabase::GetById(const std::string& productId) const {
  // An earlier entry that shares the id wins over a later one that has it as its own.
  const auto isOf = [&](const CurrencySpriteDatabaseEntry& entry) {
    return entry.id == productId || std::ranges::count(entry.sharedIds, productId) > 0;
  };
  return First(entries, isOf, "Couldn't find product Id " + productId + " in sprite database!")
      .sprite;
}

const std::string& CurrencySpriteDatabase::GetByCurrencyInfo(const CurrencyInfo& amount) const {
  // The map is not compared, so coins of different maps get the same picture. The range follows
  // the rules of AmountSpriteEntry, open bounds included.
  const auto covers = [&](const CurrencySpriteDatabaseEntry& entry) {
    return entry.currencyType == amount.type &&
           AmountSpriteEntry{{}, entry.minAmount, entry.maxAmount}.Covers(amount.value);
  };
  return First(entries, covers,
               fmt::format("Couldn't find currency reward {}:{} in sprite database!",
                           NameOf(amount.type), amount.value))
      .sprite;
}
