/*
 * Describes which items can be freed from their cobwebs, by which means and at what price. The
 * catalog is checked once it has been read, so that a lookup by item id has a single answer.
 */
#pragma once

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

#include "base/enum_names.h"
#include "base/error.h"
#include "values/generic_reward_settings.h"

/* None is -1, so Currency is 0: a value-initialized cost type means Currency, not None. */
enum class CobwebCostType { None = -1, Currency, Ad, CurrencyOrAd };
template <>
struct EnumNames<CobwebCostType> {
  using enum CobwebCostType;
  static constexpr EnumName all[] = {
      {"None", None}, {"Currency", Currency}, {"Ad", Ad}, {"CurrencyOrAd", CurrencyOrAd}};
};

/* CurrencyOrAd passes this test and the one for ads; None passes neither. */
constexpr bool TakesCurrency(CobwebCostType type) {
  return type == CobwebCostType::Currency || type == CobwebCostType::CurrencyOrAd;
}
constexpr bool TakesAd(CobwebCostType type) {
  return type == CobwebCostType::Ad || type == CobwebCostType::CurrencyOrAd;
}

struct CobwebUnlockSettings {
  CobwebCostType cobwebCostType = {};
  int itemId = {};
  CurrencyRewardSettings cobwebCostAmount = {};

  bool operator==(const CobwebUnlockSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"cobwebCostType", &CobwebUnlockSettings::cobwebCostType},
             Field{"itemId", &CobwebUnlockSettings::itemId},
             Field{"cobwebCostAmount", &CobwebUnlockSettings::cobwebCostAmount});
};

struct CobwebUnlockCatalogSettings {
  std::vector<CobwebUnlockSettings> items = {};

  /* Returns a copy, which stays valid when the settings are replaced. An item that is not listed
     gives an empty optional. */
  std::optional<CobwebUnlockSettings> Find(int itemId) const {
    const auto item = std::ranges::find(items, itemId, &CobwebUnlockSettings::itemId);
    if (item == items.end()) return {};
    return *item;
  }
  void OnDeserialized() const {
    for (const CobwebUnlockSettings& item : items) {
      /* The count includes the item itself, so 1 is normal and 2 means a repeated id. Without this
         check, Find would silently take the first of the two prices. */
      if (std::ranges::count(items, item.itemId, &CobwebUnlockSettings::itemId) > 1) {
        throw FormatError("the cobweb of item " + std::to_string(item.itemId) + " has two prices");
      }
    }
  }

  bool operator==(const CobwebUnlockCatalogSettings&) const = default;
  /* The key in the data differs from the member's name; changing the key would cut the link to
     existing settings. */
  static constexpr auto fields =
      Fields(Field{"slotUnlockSettings", &CobwebUnlockCatalogSettings::items});
};
