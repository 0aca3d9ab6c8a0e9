/*
 * Looks up what the settings say about scissors and about items that resist them, and counts down
 * the cuts.
 */
#include "items/tools/scissor_item_model.h"

#include <algorithm>

#include "base/error.h"
#include "catalog/board_item_settings.h"

std::optional<int> ScissorSettings::ChargesOf(const BoardItemSettings& item) const {
  const auto cuts = std::ranges::find(charges, item.level, &ScissorChargesSettings::level);
  if (item.CategoryId() != itemFamily || cuts == charges.end()) return {};
  return cuts->charges;
}

// With uncuttableUntilLevel 3, levels 1 to 3 of the family are spared and level 4 can be cut.
bool ScissorSettings::Spares(const BoardItemSettings& item) const {
  const auto family = std::ranges::find(forbiddenFamilies, item.CategoryId(),
                                        &ScissorForbiddenFamiliesSettings::categoryId);
  return family != forbiddenFamilies.end() && item.level <= family->uncuttableUntilLevel;
}

// From 2 charges the first call gives false and the second true; a third throws and leaves the
// count at 0.
bool ScissorItemModel::UseCharge() {
  if (data_.charges < 1) throw InvalidOperationError("Trying to use a scissor with no charges.");
  return --data_.charges == 0;
}
