/*
 * Finds the picture for an amount of energy or experience. Both lookups hand their own table to
 * SpriteForAmount, which takes the first entry that covers the amount.
 */
#include "economy/rewards/amount_sprite_databases.h"

#include <fmt/core.h>

#include "toolkit/sequences.h"

namespace {

// The last argument only words the failure message, which is put together on every lookup, even a
// successful one.
const std::string& SpriteForAmount(const std::vector<AmountSpriteEntry>& entries, int amount,
                                   const char* ofWhat) {
  const auto covers = [=](const AmountSpriteEntry& entry) { return entry.Covers(amount); };
  const std::string failure =
      fmt::format("Couldn't find {} to amount : {} in sprite database!", ofWhat, amount);
  return First(entries, covers, failure).sprite;
}

}  // namespace

const std::string& EnergySpriteDatabase::GetByEnergyReward(
    const EnergyRewardSettings& reward) const {
  return SpriteForAmount(entries, reward.amount, "energy");
}

const std::string& ExperienceSpriteDatabase::GetByExperienceReward(
    const ExperienceRewardSettings& reward) const {
  return SpriteForAmount(entries, reward.amount, "experience");
}
