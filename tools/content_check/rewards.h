/*
 * Sorts out rewards that would give the player nothing. IdsIn gathers item ids from a catalog,
 * IdsOfMainBoard does so for the board settings, and NeedPayable reports the rewards that
 * PaysSomething rejects against such a set.
 */
#pragma once

#include <set>

#include "content.h"
#include "value_at.h"

// For all who check what the player is given.

inline std::set<int> IdsIn(const boost::json::value& catalog) {
  std::set<int> ids;
  for (const auto& item : ValueAt<boost::json::array>(catalog, "/items")) {
    ids.insert(ValueAt<int>(item, "/id"));
  }
  return ids;
}

inline std::set<int> IdsOfMainBoard(Content& content) {
  return IdsIn(content.Settings("board-item-settings"));
}

inline bool PaysSomething(const boost::json::value& reward, const std::set<int>& items) {
  // An item amount above zero decides alone: if its itemId is not in `items`, the reward fails,
  // even when it also pays 50 of a currency.
  if (ValueAt<int>(reward, "/itemReward/amount") > 0) {
    return items.contains(ValueAt<int>(reward, "/itemReward/itemId"));
  }
  return ValueAt<int>(reward, "/currencyReward/currencyAmount") > 0 ||
         ValueAt<int>(reward, "/energyReward/amount") > 0 ||
         ValueAt<int>(reward, "/experienceReward/amount") > 0 ||
         ValueAt<boost::json::value>(reward, "/genericIAPReward").is_object();
}

inline void NeedPayable(Content& content, const std::string& where,
                        const boost::json::array& rewards, const std::set<int>& items) {
  for (const boost::json::value& reward : rewards) {
    if (PaysSomething(reward, items)) continue;
    content.Report(where, "there is no such reward: " + boost::json::serialize(reward));
  }
}
