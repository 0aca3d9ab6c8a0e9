/*
 * Holds the data behind scissors: the saved count of cuts, the settings that give a level its
 * charges and protect some families, and the model that joins an item to its count. ChargesOf
 * tells whether an item is a pair of scissors at all, and Spares whether a target is protected.
 */
#pragma once

#include <optional>
#include <vector>

#include "base/fields.h"
#include "board/cells/item_part.h"
#include "values/most.h"

struct BoardItemSettings;

struct ScissorItemData {
  int charges = {};  // cuts left

  bool operator==(const ScissorItemData&) const = default;
  static constexpr auto fields = Fields(Field{"charges", &ScissorItemData::charges});
};

// One row for each scissor level; the loader's bound allows zero charges but no negative number.
struct ScissorChargesSettings {
  int level = {};
  int charges = {};

  bool operator==(const ScissorChargesSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"level", &ScissorChargesSettings::level},
             Field{"charges", &ScissorChargesSettings::charges, AtLeast(0), kMostPieces});
};

struct ScissorForbiddenFamiliesSettings {
  int categoryId = {};
  int uncuttableUntilLevel = {};  // this one included

  bool operator==(const ScissorForbiddenFamiliesSettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"categoryId", &ScissorForbiddenFamiliesSettings::categoryId},
      Field{"uncuttableUntilLevel", &ScissorForbiddenFamiliesSettings::uncuttableUntilLevel});
};

struct ScissorSettings {
  int itemFamily = {};
  std::vector<ScissorChargesSettings> charges = {};
  std::vector<ScissorForbiddenFamiliesSettings> forbiddenFamilies = {};

  std::optional<int> ChargesOf(const BoardItemSettings& item) const;  // none: it does not cut
  bool Spares(const BoardItemSettings& item) const;

  bool operator==(const ScissorSettings&) const = default;
  // The names in quotes differ from the members for two of the fields, so renaming a member must
  // leave them alone.
  static constexpr auto fields =
      Fields(Field{"itemFamily", &ScissorSettings::itemFamily},
             Field{"chargesSettings", &ScissorSettings::charges},
             Field{"restrictedFamilies", &ScissorSettings::forbiddenFamilies});
};

// Counts down in the ScissorItemData that it is given and keeps no copy, so that data must outlive
// the model.
class ScissorItemModel final : public ItemPart {
 public:
  explicit ScissorItemModel(ScissorItemData& data) : data_(data) {}

  int Charges() const { return data_.charges; }
  bool UseCharge();  // true: that was the last one

 private:
  ScissorItemData& data_;
};
