/*
 * Describes a catalog item as a record of optional parts, where the presence of a part says that
 * the item does that thing. Each struct lists its members in a table of fields, some with limits,
 * and compares by value, so whole records can be compared part by part. The family of an item is
 * not stored but computed from its id.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/fields.h"
#include "catalog/board_item_type.h"
#include "catalog/source_item_settings.h"
#include "values/generic_reward_settings.h"
#include "values/most.h"

struct MergeableItemSettings {
  std::vector<DroppableItemSettings> droppableItems = {};  // extras of a merge of two of these
  // Separate from the mergeable part itself: an item may have that part and still name no next
  // item.
  std::optional<int> nextItemId = {};

  bool operator==(const MergeableItemSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"droppableItems", &MergeableItemSettings::droppableItems},
             Field{"nextItemId", &MergeableItemSettings::nextItemId});
};

// A flag that is there counts, also when it is false.
struct CollectibleItemSettings {
  std::optional<GenericRewardSettings> reward = {};
  // An optional, so 0 seconds differs from absent: GetCollectibleType takes a present 0 for a
  // TimeBooster.
  std::optional<float> timeSkip = {};  // seconds
  // Does not influence GetCollectibleType.
  std::optional<int> maxEnergyIncrease = {};
  std::optional<bool> dashEventCollectible = {};
  std::optional<bool> infiniteEnergy = {};

  bool operator==(const CollectibleItemSettings&) const = default;
  // The limits belong to the fields, not to the members: code that fills the struct by hand is not
  // held to them.
  static constexpr auto fields =
      Fields(Field{"reward", &CollectibleItemSettings::reward},
             Field{"timeSkip", &CollectibleItemSettings::timeSkip, AtLeast(0)},
             Field{"maxEnergyIncrease", &CollectibleItemSettings::maxEnergyIncrease, AtLeast(0),
                   kMostOfACurrency},
             Field{"dashEventCollectible", &CollectibleItemSettings::dashEventCollectible},
             Field{"infiniteEnergy", &CollectibleItemSettings::infiniteEnergy});
};

struct LiveOpsCollectibleItemSettings {
  int pointsAmount = {};

  bool operator==(const LiveOpsCollectibleItemSettings&) const = default;
  static constexpr auto fields = Fields(Field{
      "pointsAmount", &LiveOpsCollectibleItemSettings::pointsAmount, AtLeast(0), kMostOfACurrency});
};

struct ForcedDropsSettings {
  int itemId = {};
  int amount = {};

  bool operator==(const ForcedDropsSettings&) const = default;
  // Both limits apply to the amount; the id has none here, so it need not name an existing item as
  // far as this struct knows.
  static constexpr auto fields =
      Fields(Field{"itemId", &ForcedDropsSettings::itemId},
             Field{"amount", &ForcedDropsSettings::amount, AtLeast(0), kMostPieces});
};

struct ChestSettings {
  float unlockingTimer = {};  // seconds; 0: open from the start
  // Order counts in comparisons: the same drops in another order make a different chest.
  std::vector<ForcedDropsSettings> forcedDrops = {};

  bool operator==(const ChestSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"unlockingTimer", &ChestSettings::unlockingTimer, AtLeast(0)},
             Field{"forcedDrops", &ChestSettings::forcedDrops});
};

struct ObstacleItemStageSettings {
  std::vector<DroppableItemSettings> droppableItems = {};

  bool operator==(const ObstacleItemStageSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"droppableItems", &ObstacleItemStageSettings::droppableItems});
};

struct ObstacleItemSettings {
  // Each stage has its own drops, and a stage with an empty list is still a stage.
  std::vector<ObstacleItemStageSettings> stages = {};

  bool operator==(const ObstacleItemSettings&) const = default;
  static constexpr auto fields = Fields(Field{"stages", &ObstacleItemSettings::stages});
};

// The first three digits of an id: the family, for the usual ids of six.
constexpr int GetItemCategory(int id) {
  while (id >= 1000) id /= 10;
  // 101003 becomes 101, and 101 stays 101, so a family number can be passed where an id is
  // expected. With seven digits, 1010030 also ends as 101, and multiplying by 1000 no longer leads
  // back to the item's own range.
  return id;
}

// What an item is, with one part for each thing that it does.
struct BoardItemSettings {
  int id = {};
  BoardItemType itemType = {};
  std::string nameTag = {};  // the term of its name
  // Counted from 1 in the drop estimate, which values an item at 2^(level - 1).
  int level = {};
  bool displayAloneInProgression = {};
  // An item may have both sources; BoardItemInfoManager then joins their drops, these first.
  std::optional<SourceItemSettings> manualSource = {};
  std::optional<SourceItemSettings> autoSource = {};
  // BoardItemInfoManager takes its absence, and not the level, as the sign of the highest level.
  std::optional<MergeableItemSettings> mergeable = {};  // absent at the highest level
  std::optional<CollectibleItemSettings> collectible = {};
  std::optional<LiveOpsCollectibleItemSettings> liveOpsCollectible = {};
  // No chest at all differs from a chest whose timer is 0.
  std::optional<ChestSettings> chest = {};
  std::optional<ObstacleItemSettings> obstacle = {};
  // Stored data, not derived: GetItemSources finds its answer from the drops and does not read
  // this.
  int mainSourceCategoryId = {};  // the family that mainly drops it
  bool hasCustomDescription = {};

  int CategoryId() const { return GetItemCategory(id); }
  // For item 101000 this is "Main/item_101000_description". It is built whether or not
  // hasCustomDescription is set, so that flag is the caller's to check.
  std::string DescriptionTag() const { return "Main/item_" + std::to_string(id) + "_description"; }
  CollectibleType GetCollectibleType() const;

  // Compares contents, with the tolerance for drop rates inside the parts. Comparing two
  // ItemRecords compares pointers instead, so equal items from two catalogs differ unless they are
  // dereferenced.
  bool operator==(const BoardItemSettings&) const = default;
  // The names here are separate from the members', as "name" for nameTag shows. A new member
  // without an entry would count in comparisons but be unknown to code that goes by the fields.
  static constexpr auto fields = Fields(
      Field{"id", &BoardItemSettings::id}, Field{"itemType", &BoardItemSettings::itemType},
      Field{"name", &BoardItemSettings::nameTag},
      Field{"level", &BoardItemSettings::level, kMostPieces},
      Field{"displayAloneInProgression", &BoardItemSettings::displayAloneInProgression},
      Field{"manualSource", &BoardItemSettings::manualSource},
      Field{"autoSource", &BoardItemSettings::autoSource},
      Field{"mergeable", &BoardItemSettings::mergeable},
      Field{"collectible", &BoardItemSettings::collectible},
      Field{"liveOpsCollectible", &BoardItemSettings::liveOpsCollectible},
      Field{"chest", &BoardItemSettings::chest}, Field{"obstacle", &BoardItemSettings::obstacle},
      Field{"mainSourceCategoryId", &BoardItemSettings::mainSourceCategoryId},
      Field{"hasCustomDescription", &BoardItemSettings::hasCustomDescription});
};

// Whoever keeps a record keeps it this way: the catalog may be replaced at any time.
using ItemRecord = std::shared_ptr<const BoardItemSettings>;
