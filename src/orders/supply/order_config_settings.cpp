/*
 * Finds a section by its difficulty, and refuses settings that repeat an id or leave the bar
 * nothing to fill it.
 */
#include "orders/supply/order_config_settings.h"

#include <algorithm>

#include "base/error.h"
#include "orders/order_settings.h"

const OrderDifficultySectionSettings* OrderSegmentedDifficultySectionSettings::Find(
    SectionDifficulty difficulty) const {
  for (const OrderDifficultySectionSettings& section : difficultySections) {
    if (section.difficulty == difficulty) return &section;
  }
  return nullptr;
}

void OrderSegmentedDifficultySectionSettings::OnDeserialized() const {
  std::vector<int> difficulties;
  for (const auto& section : difficultySections) {
    difficulties.push_back(static_cast<int>(section.difficulty));
  }
  // Find returns the first match, so a second section of the same difficulty would not be reached.
  RefuseRepeatedIds(difficulties, "difficulty");
  const auto hasSlots = [](const auto& section) { return section.maxSlots > 0; };
  // This holds for an empty list as well, so a table without sections is refused.
  if (std::ranges::none_of(difficultySections, hasSlots)) {
    throw FormatError("a table of difficulty sections has no slot");
  }
}

void OrderConfigSettings::OnDeserialized() const {
  std::vector<int> ids;
  for (const auto& table : segmentedDifficultySections) ids.push_back(table.id);
  RefuseRepeatedIds(ids, "section table");
  // With maxSlots 0 a config without tables passes.
  if (maxSlots > 0 && ids.empty()) throw FormatError("no difficulty section fills the slots");
}
