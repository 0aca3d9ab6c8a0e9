/*
 * Tables that map amounts of energy and experience to pictures. Each is a list of ranges, and the
 * lookups ask AmountSpriteEntry::Covers entry by entry, so the order of the list decides where
 * ranges overlap.
 */
#pragma once

#include <string>
#include <vector>

#include "values/generic_reward_settings.h"

// The picture for a range of amounts.
struct AmountSpriteEntry {
  // As a bound it means no limit on that side. The default bounds are 0, so an entry that leaves
  // both out covers only the amount 0.
  static constexpr int kOpen = -1;

  std::string sprite = {};
  int minAmount = {};
  int maxAmount = {};

  // Both bounds belong to the range: 10 to 20 covers 10 and 20, and 10 to kOpen covers everything
  // from 10 up.
  bool Covers(int amount) const {
    return (minAmount == kOpen || amount >= minAmount) &&
           (maxAmount == kOpen || amount <= maxAmount);
  }

  bool operator==(const AmountSpriteEntry&) const = default;
  static constexpr auto fields = Fields(Field{"sprite", &AmountSpriteEntry::sprite},
                                        Field{"minAmount", &AmountSpriteEntry::minAmount},
                                        Field{"maxAmount", &AmountSpriteEntry::maxAmount});
};

// In both tables the first entry that fits holds; without one, the lookup is logged and throws.
struct EnergySpriteDatabase {
  static constexpr const char* kName = "EnergySpriteDatabase";
  std::vector<AmountSpriteEntry> entries = {};

  const std::string& GetByEnergyReward(const EnergyRewardSettings& reward) const;

  static constexpr auto fields = Fields(Field{"entries", &EnergySpriteDatabase::entries});
};

struct ExperienceSpriteDatabase {
  static constexpr const char* kName = "ExperienceSpriteDatabase";
  std::vector<AmountSpriteEntry> entries = {};

  const std::string& GetByExperienceReward(const ExperienceRewardSettings& reward) const;

  static constexpr auto fields = Fields(Field{"entries", &ExperienceSpriteDatabase::entries});
};
