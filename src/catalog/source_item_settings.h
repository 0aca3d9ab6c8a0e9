#pragma once

#include <optional>
#include <vector>

#include "base/fields.h"
#include "values/most.h"

struct DroppableItemSettings {
  int dropId = {};
  float dropRate = {};  // a weight for generators; a chance for merges and obstacles

  bool operator==(const DroppableItemSettings& other) const;  // the rates approximately
  static constexpr auto fields =
      Fields(Field{"dropId", &DroppableItemSettings::dropId},
             Field{"dropRate", &DroppableItemSettings::dropRate, AtLeast(0)});
};

struct SourceDropSegmentedSettings {
  int minQuestUnlock = {};  // applies from so many completed quests on
  int dropThreshold = {};   // drops in a row that may miss the family

  bool operator==(const SourceDropSegmentedSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"minQuestUnlock", &SourceDropSegmentedSettings::minQuestUnlock},
             Field{"dropThreshold", &SourceDropSegmentedSettings::dropThreshold});
};

// Ends a run of bad luck: a family that has not come for too long comes next.
struct SourceDropControlSettings {
  int targetFamilyId = {};
  std::vector<SourceDropSegmentedSettings> segmentedDropSettings = {};

  bool operator==(const SourceDropControlSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"targetFamilyId", &SourceDropControlSettings::targetFamilyId},
             Field{"segmentedDropSettings", &SourceDropControlSettings::segmentedDropSettings});
};

// What makes an item a generator, one that is tapped or one that drops by itself.
struct SourceItemSettings {
  std::vector<DroppableItemSettings> droppableItems = {};
  bool dropLockedItems = {};
  int dropsPerRecharge = {};
  float rechargeCooldown = {};  // seconds; 0 or less: never recharges
  int rechargesStack = {};      // recharges that it holds when it is full
  bool spendsEnergy = {};
  int tier = {};  // of its prices in gems
  bool hideOnInfoPopup = {};
  bool startsEmpty = {};
  int durability = {};  // drops until it is used up; 0: never; less: once it is empty for good
  std::optional<int> droppedItemOnDestroy = {};
  std::optional<int> primaryDropCategoryId = {};
  std::optional<int> secondaryDropCategoryId = {};
  std::optional<SourceDropControlSettings> dropControlSettings = {};

  bool IsTemporarySource() const { return durability != 0; }

  bool operator==(const SourceItemSettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"droppableItems", &SourceItemSettings::droppableItems},
      Field{"dropLockedItems", &SourceItemSettings::dropLockedItems},
      Field{"dropsPerRecharge", &SourceItemSettings::dropsPerRecharge, AtLeast(0), kMostPieces},
      Field{"rechargeTimer", &SourceItemSettings::rechargeCooldown},
      Field{"rechargesStack", &SourceItemSettings::rechargesStack, AtLeast(0), kMostPieces},
      Field{"spendsEnergy", &SourceItemSettings::spendsEnergy},
      Field{"tier", &SourceItemSettings::tier},
      Field{"hideOnInfoPopup", &SourceItemSettings::hideOnInfoPopup},
      Field{"startEmpty", &SourceItemSettings::startsEmpty},
      Field{"destroyAfterTaps", &SourceItemSettings::durability, kMostPieces},
      Field{"droppedItemOnDestroy", &SourceItemSettings::droppedItemOnDestroy},
      Field{"primaryDropCategoryId", &SourceItemSettings::primaryDropCategoryId},
      Field{"secondaryDropCategoryId", &SourceItemSettings::secondaryDropCategoryId},
      Field{"dropControlSettings", &SourceItemSettings::dropControlSettings});
};
