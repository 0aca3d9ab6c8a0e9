/*
 * Describes mirrors: the settings say which item ids are mirrors and what each may be used on, and
 * the model carries one such entry as a part of an item. Find links the two, turning an item id
 * into its entry or into nothing. The model only answers the two permission questions; families
 * that no mirror may raise are listed once for them all.
 */
#pragma once

#include <algorithm>
#include <optional>
#include <vector>

#include "base/fields.h"
#include "board/cells/item_part.h"

// That an item has it is all that it says.
struct MirrorItemData {
  bool operator==(const MirrorItemData&) const = default;
  static constexpr auto fields = Fields();
};

// The two permissions are independent: a mirror may have either, both or neither.
struct MirrorItemSettings {
  int id = {};
  bool canUseOnCommonItems = {};
  bool canUseOnPermanentSources = {};  // those that are tapped and never wear out

  bool operator==(const MirrorItemSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"id", &MirrorItemSettings::id},
             Field{"canUseOnCommonItems", &MirrorItemSettings::canUseOnCommonItems},
             Field{"canUseOnPermanentSources", &MirrorItemSettings::canUseOnPermanentSources});
};

struct MirrorSettings {
  static constexpr bool mayBeNull = true;

  std::vector<MirrorItemSettings> itemProperties = {};
  std::vector<int> forbiddenFamilies = {};

  // Returns a copy, so the result stays valid when the settings change. With a duplicate id the
  // first entry wins.
  std::optional<MirrorItemSettings> Find(int itemId) const {  // none: it is no mirror
    const auto mirror = std::ranges::find(itemProperties, itemId, &MirrorItemSettings::id);
    if (mirror == itemProperties.end()) return {};
    return *mirror;
  }

  bool operator==(const MirrorSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"itemProperties", &MirrorSettings::itemProperties},
             Field{"forbiddenFamilies", &MirrorSettings::forbiddenFamilies});
};

class MirrorItemModel final : public ItemPart {
 public:
  explicit MirrorItemModel(MirrorItemSettings settings) : settings_(settings) {}

  bool CanUseOnCommonItems() const { return settings_.canUseOnCommonItems; }
  bool CanUseOnPermanentSources() const { return settings_.canUseOnPermanentSources; }

 private:
  MirrorItemSettings settings_;
};
