/*
 * Picks a chest's sprite by its tier, counted from 0. With two entries, tiers 2 and -1 both give
 * the first; without entries the name is empty.
 */
#include "orders/view/order_chest_reward_database.h"

#include "orders/order_errors.h"

std::string OrderChestRewardDatabase::SpriteOf(int tier) const {
  if (tiers.empty()) {
    LogOrderFault("No entries for tiers were found in the OrderChestRewardDatabase");
    return "";
  }
  if (tier >= 0 && tier < static_cast<int>(tiers.size())) return tiers[tier];
  LogOrderFault("Order Chest Reward visuals not found for tier {}! Using first tier entry.", tier);
  return tiers.front();
}
