#pragma once

#include <vector>

#include "config/settings.h"

class IBoardItemFamilyInfoManager;
struct EnergySettings;

// Estimates how many seconds of energy or of waiting some items cost the player.
class OrderDifficultyCalculator {
 public:
  OrderDifficultyCalculator(const IBoardItemFamilyInfoManager& families,
                            const ISettings<EnergySettings>& energy)
      : families_(families), energy_(energy) {}

  // An item counts once. Not a number when the player has no generator for one of them.
  float GetOrderDifficulty(const std::vector<int>& itemIds) const;

 private:
  const IBoardItemFamilyInfoManager& families_;
  const ISettings<EnergySettings>& energy_;
};
