#pragma once

#include <set>

#include "content.h"
#include "value_at.h"

inline std::set<int> IdsOfMainBoard(Content& content) {
  std::set<int> ids;
  for (const auto& item :
       ValueAt<boost::json::array>(content.Settings("board-item-settings"), "/items")) {
    ids.insert(ValueAt<int>(item, "/id"));
  }
  return ids;
}

inline bool PaysSomething(const boost::json::value& reward, const std::set<int>& items) {
  if (ValueAt<int>(reward, "/itemReward/amount") > 0) {
    return items.contains(ValueAt<int>(reward, "/itemReward/itemId"));
  }
  return ValueAt<int>(reward, "/currencyReward/currencyAmount") > 0 ||
         ValueAt<int>(reward, "/energyReward/amount") > 0 ||
         ValueAt<int>(reward, "/experienceReward/amount") > 0;
}
