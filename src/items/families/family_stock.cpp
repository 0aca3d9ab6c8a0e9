/*
 * Weighs what is held of a family against what is owed. The held ids are summed anew for each
 * answer, while the debt is kept as one running total.
 */
#include "items/families/family_stock.h"

#include <algorithm>

#include "options/game_global_settings.h"

using ItemIds = GameGlobalSettings::ItemSettings;

void FamilyStock::Owe(int itemId) { debt_ += ItemIds::GetItemValue(itemId); }

int FamilyStock::Credit(int upToLevel) const {
  int credit = 0;
  for (const int id : held_) {
    if (ItemIds::GetItemLevel(id) <= upToLevel) credit += ItemIds::GetItemValue(id);
  }
  return credit;
}

int FamilyStock::UsedSlots(int upToLevel) const {
  return static_cast<int>(
      std::ranges::count_if(held_, [&](int id) { return ItemIds::GetItemLevel(id) <= upToLevel; }));
}

int FamilyStock::Shortfall() const { return std::max(0, debt_ - Credit()); }

// With 12 held up to the level and 10 owed this gives 2; with 7 held it gives 0, not -3.
int FamilyStock::UsableExcess(int level) const { return std::max(0, Credit(level) - debt_); }
