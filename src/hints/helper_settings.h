/*
 * Describes the settings that steer the hints: their kinds, the stretches of progress in which
 * they may show, their priority and the timing of merges. Each struct lists its members in fields,
 * under the keys that the data uses, and the aliases at the end give the three outer structs their
 * remote names. Stretches that must end derive from EndingFeatureStateSettings and add their own
 * members to the inherited fields.
 */
#pragma once

#include <optional>
#include <vector>

#include "base/enum_names.h"
#include "base/fields.h"
#include "config/remote_facade.h"

// A new kind needs a name in the table below, so that a priority list can refer to it, and a model
// added to HelperIndicatorManager, which otherwise logs an error and passes it over.
enum class HelperIndicatorType {
  OpenBoard,
  Collectibles,
  LockedChest,
  QuestCompleted,
  RewardItem,
  TemporarySourceTap,
  Merge,
  PermanentSourceTap,
  InventoryStorage,
  EmergencyCollection,
  SuperCharge,
};

// The strings are what the data holds, so changing one breaks the settings that use it, while a
// changed enumerator does not.
template <>
struct EnumNames<HelperIndicatorType> {
  using enum HelperIndicatorType;
  static constexpr EnumName all[] = {{"OpenBoard", OpenBoard},
                                     {"Collectibles", Collectibles},
                                     {"LockedChest", LockedChest},
                                     {"QuestCompleted", QuestCompleted},
                                     {"RewardItem", RewardItem},
                                     {"TemporarySourceTap", TemporarySourceTap},
                                     {"Merge", Merge},
                                     {"PermanentSourceTap", PermanentSourceTap},
                                     {"InventoryStorage", InventoryStorage},
                                     {"EmergencyCollection", EmergencyCollection},
                                     {"SuperCharge", SuperCharge}};
};

// The kind decides how enable is read: as an amount for the first two, as the id of one order or
// quest for the others.
enum class HelperConditionType {
  CompleteOrdersAmount,
  CompleteQuestsAmount,
  SpecificOrder,
  SpecificQuest,
};

// OnDeserialized refuses a condition that has no name here, so a new one must be added to this
// table as well as to the enum.
template <>
struct EnumNames<HelperConditionType> {
  using enum HelperConditionType;
  static constexpr EnumName all[] = {{"CompleteOrdersAmount", CompleteOrdersAmount},
                                     {"CompleteQuestsAmount", CompleteQuestsAmount},
                                     {"SpecificOrder", SpecificOrder},
                                     {"SpecificQuest", SpecificQuest}};
};

// The stretch of the player's progress in which one kind of hint may show.
struct FeatureStateSettings {
  // The default is the first enumerator, CompleteOrdersAmount. With enable at its default of 0 and
  // no disable, such a stretch is open from the start.
  HelperConditionType trackerType = {};
  int enable = {};                  // from so many on, or once the one with this id is done
  // Read for the two amounts only; empty means no end. With enable 0 and disable 2, the hint may
  // show at 0 and 1.
  std::optional<int> disable = {};  // from so many on no more

  void OnDeserialized() const;  // refuses an unknown kind of condition

  bool operator==(const FeatureStateSettings&) const = default;
  static constexpr auto fields = Fields(Field{"trackerType", &FeatureStateSettings::trackerType},
                                        Field{"enable", &FeatureStateSettings::enable},
                                        Field{"disable", &FeatureStateSettings::disable});
};

// A stretch that always has an end: without one it ends at 0, and its hint never shows.
struct EndingFeatureStateSettings : FeatureStateSettings {
  // Hides the base version instead of overriding it, so it runs only when called through this type
  // or one derived from it. It is not const, because it fills in disable.
  void OnDeserialized();

  bool operator==(const EndingFeatureStateSettings&) const = default;
};

// The lists of these three begin with what is most wanted.
struct EmergencyCollectSettings : EndingFeatureStateSettings {
  std::vector<int> itemsToCollect = {};  // families

  bool operator==(const EmergencyCollectSettings&) const = default;
  // Joins the inherited fields with its own; without them trackerType, enable and disable would
  // not be read for this type.
  static constexpr auto fields =
      Fields(FeatureStateSettings::fields,
             Field{"itemsToCollect", &EmergencyCollectSettings::itemsToCollect});
};

struct InventoryStoreHelperSettings : EndingFeatureStateSettings {
  std::vector<int> itemsToStore = {};

  bool operator==(const InventoryStoreHelperSettings&) const = default;
  static constexpr auto fields =
      Fields(FeatureStateSettings::fields,
             Field{"itemsToStore", &InventoryStoreHelperSettings::itemsToStore});
};

struct TemporarySourceTapIndicatorSettings : EndingFeatureStateSettings {
  int minimumBoardSpace = {};  // cells that must stay free when it is emptied
  std::vector<int> sourcesToEmpty = {};

  bool operator==(const TemporarySourceTapIndicatorSettings&) const = default;
  using Self = TemporarySourceTapIndicatorSettings;
  static constexpr auto fields =
      Fields(FeatureStateSettings::fields, Field{"minimumBoardSpace", &Self::minimumBoardSpace},
             Field{"sourcesToEmpty", &Self::sourcesToEmpty});
};

// HelperConditionTracker can be asked for the plain stretches by member pointer. The members
// emergencyCollect, inventoryStore and temporarySourceTap have derived types, to which that
// pointer does not convert, so they need the overload that takes a reference.
struct HelperIndicatorSettings {
  // HelperIndicatorManager waits this long unless a delay other than 0 has been set for the next
  // hint.
  float delayToStartHelpers = {};  // seconds without a touch
  FeatureStateSettings itemReward = {};
  FeatureStateSettings questDelivery = {};
  FeatureStateSettings handMerge = {};
  FeatureStateSettings bounceMerge = {};
  FeatureStateSettings firstSourceTap = {};
  FeatureStateSettings blockSource = {};  // no hint reads it
  FeatureStateSettings chestTap = {};
  FeatureStateSettings energyCollectible = {};
  FeatureStateSettings collectible = {};
  FeatureStateSettings boardButton = {};
  EmergencyCollectSettings emergencyCollect = {};
  InventoryStoreHelperSettings inventoryStore = {};
  TemporarySourceTapIndicatorSettings temporarySourceTap = {};
  FeatureStateSettings superCharge = {};

  bool operator==(const HelperIndicatorSettings&) const = default;
  using Self = HelperIndicatorSettings;
  // Some keys differ from their members: forcedCooldown fills blockSource, energyCollect fills
  // energyCollectible, collectibleTap fills collectible and tempSourceTap fills
  // temporarySourceTap.
  static constexpr auto fields = Fields(
      Field{"delayToStartHelpers", &Self::delayToStartHelpers},
      Field{"itemReward", &Self::itemReward}, Field{"questDelivery", &Self::questDelivery},
      Field{"handMerge", &Self::handMerge}, Field{"bounceMerge", &Self::bounceMerge},
      Field{"firstSourceTap", &Self::firstSourceTap}, Field{"forcedCooldown", &Self::blockSource},
      Field{"chestTap", &Self::chestTap}, Field{"energyCollect", &Self::energyCollectible},
      Field{"collectibleTap", &Self::collectible}, Field{"boardButton", &Self::boardButton},
      Field{"emergencyCollect", &Self::emergencyCollect},
      Field{"inventoryStore", &Self::inventoryStore},
      Field{"tempSourceTap", &Self::temporarySourceTap}, Field{"superCharge", &Self::superCharge});
};

struct HelperPrioritySettings {
  // Used while the board is open; on the map the manager has a short fixed list of its own. With
  // Collectibles before Merge, a merge is shown only if no collectible applies.
  std::vector<HelperIndicatorType> helpersPriority = {};  // the first that applies is shown

  bool operator==(const HelperPrioritySettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"helpersPriority", &HelperPrioritySettings::helpersPriority});
};

// In seconds. No hint reads the first and the last.
struct MergeHelperSettings {
  // Not the delay that HelperIndicatorManager waits for, which is the one in
  // HelperIndicatorSettings.
  float delayToStartHelpers = {};
  float frequentMergeHelperInterval = {};  // 0: such pairs are never shown
  float occasionalMergeHelperInterval = {};
  float initialBounceTime = {};

  bool operator==(const MergeHelperSettings&) const = default;
  using Self = MergeHelperSettings;
  // Only the two intervals carry a lower bound.
  static constexpr auto fields = Fields(
      Field{"delayToStartHelpers", &Self::delayToStartHelpers},
      Field{"frequentMergeHelperInterval", &Self::frequentMergeHelperInterval, AtLeast(0.1)},
      Field{"occasionalMergeHelperInterval", &Self::occasionalMergeHelperInterval, AtLeast(0.1)},
      Field{"initialBounceTime", &Self::initialBounceTime});
};

using RemoteHelperIndicatorSettings =
    RemoteFacade<HelperIndicatorSettings, "helperIndicatorSettings">;
using RemoteHelperPrioritySettings = RemoteFacade<HelperPrioritySettings, "helperPrioritySettings">;
using RemoteMergeHelperSettings = RemoteFacade<MergeHelperSettings, "mergeHelperSettings">;
