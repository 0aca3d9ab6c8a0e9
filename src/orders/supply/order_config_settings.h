/*
 * Holds the settings by which the order bar is filled: slot counts for the bar as a whole, and
 * tables of sections that hold by the number of completed quests. The `fields` lists tie the names
 * in the data to the members and set the limits of single values. The OnDeserialized methods check
 * what one value cannot show, such as repeated ids.
 */
#pragma once

#include <vector>

#include "base/fields.h"
#include "orders/order_type.h"
#include "orders/requirements/requirement_settings.h"
#include "values/most.h"

// One difficulty section. Difficulties and times are seconds.
struct OrderDifficultySectionSettings {
  // May be 0 here, as long as another section of the same table has a slot.
  int maxSlots = {};  // shown or staged at once
  int bufferSize = {};
  float bufferReplenishingTimer = {};
  float difficultyUpperThreshold = {};
  float difficultyLowerThreshold = {};
  float delayMin = {};
  float delayMax = {};
  SectionDifficulty difficulty = {};

  bool operator==(const OrderDifficultySectionSettings&) const = default;
  using Self = OrderDifficultySectionSettings;
  // Counts and times may not be negative, while the two thresholds have no limit here.
  static constexpr auto fields = Fields(
      Field{"maxSlots", &Self::maxSlots, AtLeast(0), kMostPieces},
      Field{"bufferSize", &Self::bufferSize, AtLeast(0), kMostPieces},
      Field{"bufferReplenishingTimer", &Self::bufferReplenishingTimer, AtLeast(0)},
      Field{"difficultyUpperThreshold", &Self::difficultyUpperThreshold},
      Field{"difficultyLowerThreshold", &Self::difficultyLowerThreshold},
      Field{"delayMin", &Self::delayMin, AtLeast(0)},
      Field{"delayMax", &Self::delayMax, AtLeast(0)}, Field{"difficulty", &Self::difficulty});
};

// The sections that hold from so many completed quests on.
struct OrderSegmentedDifficultySectionSettings {
  // Must differ from the ids of the other tables in the config.
  int id = {};
  int minQuestUnlock = {};
  std::vector<OrderDifficultySectionSettings> difficultySections = {};

  // Null when the table has no section of that difficulty, else a pointer into difficultySections.
  const OrderDifficultySectionSettings* Find(SectionDifficulty difficulty) const;
  void OnDeserialized() const;  // refuses a table without a slot: the bar would stay empty

  bool operator==(const OrderSegmentedDifficultySectionSettings&) const = default;
  using Self = OrderSegmentedDifficultySectionSettings;
  static constexpr auto fields =
      Fields(Field{"id", &Self::id}, Field{"minQuestUnlock", &Self::minQuestUnlock},
             Field{"difficultySections", &Self::difficultySections});
};

struct OrderConfigSettings {
  // When set, a forced order that asks for the same items as one on the bar is dropped and another
  // is tried.
  bool useRepeatedOrderFailsafe = {};
  int maxSlots = {};
  int minSlots = {};         // so many are filled without delay
  int reducedMaxSlots = {};  // from `ordersThreshold` deliveries on
  // Compared with the count of completed orders by >=, so at 0 the reduced count holds from the
  // start.
  int ordersThreshold = {};
  bool comparePartialProgress = {};
  int minPoolRequirement = {};  // generated orders start when this scripted group is done
  std::vector<OrderSegmentedDifficultySectionSettings> segmentedDifficultySections = {};

  RequirementSettings PoolEnableRequirement() const {
    // Requirement values are doubles, hence the cast of the group's id.
    return {RequirementId::RiggedGroupCompleted, static_cast<double>(minPoolRequirement)};
  }
  void OnDeserialized() const;

  bool operator==(const OrderConfigSettings&) const = default;
  using Self = OrderConfigSettings;
  // Both slot limits and minPoolRequirement must be given; the others may be left out and keep
  // their defaults.
  static constexpr auto fields =
      Fields(Field{"useRepeatedOrderFailsafe", &Self::useRepeatedOrderFailsafe},
             Field{"maxSlots", &Self::maxSlots, Required(), AtLeast(0), kMostPieces},
             Field{"minSlots", &Self::minSlots, AtLeast(0), kMostPieces},
             Field{"reducedMaxSlots", &Self::reducedMaxSlots, Required(), AtLeast(0), kMostPieces},
             Field{"ordersThreshold", &Self::ordersThreshold},
             Field{"comparePartialProgress", &Self::comparePartialProgress},
             Field{"minPoolRequirement", &Self::minPoolRequirement, Required(), AtLeast(0)},
             Field{"segmentedDifficultySections", &Self::segmentedDifficultySections});
};
