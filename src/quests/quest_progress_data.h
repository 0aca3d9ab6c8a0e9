/*
 * Holds the part of the save that belongs to quests: what was completed, which quest is active,
 * and tracker entries. The manager writes the active id and the completed tracker records the rest
 * of the progress, while the field tables turn everything into text and back.
 */
#pragma once

#include <optional>
#include <vector>

#include "base/fields.h"
#include "base/ordered_set.h"

struct QuestTrackerData {
  int questId = {};
  int progress = {};
  int objective = {};

  bool operator==(const QuestTrackerData&) const = default;
  static constexpr auto fields = Fields(Field{"questId", &QuestTrackerData::questId},
                                        Field{"progress", &QuestTrackerData::progress},
                                        Field{"objective", &QuestTrackerData::objective});
};

// The quests of one map in the save.
struct QuestProgressData {
  int completedQuestCount = {};            // stays when quests leave the catalogue
  OrderedSet<int> completedQuestIds = {};  // in the order of their completion
  // Empty when no quest is active. A start checks it against the limit, the completed ids and the
  // catalogue before using it.
  std::optional<int> activeQuestId = {};
  std::vector<QuestTrackerData> trackers = {};  // only carried along

  bool operator==(const QuestProgressData& other) const {
    return completedQuestIds == other.completedQuestIds && activeQuestId == other.activeQuestId &&
           trackers == other.trackers;
  }
  // The quoted names are the keys in the saved text, so changing one cuts off the value in
  // existing saves.
  static constexpr auto fields =
      Fields(Field{"completedQuestCount", &QuestProgressData::completedQuestCount},
             Field{"completedQuestIds", &QuestProgressData::completedQuestIds},
             Field{"activeQuestId", &QuestProgressData::activeQuestId},
             Field{"trackers", &QuestProgressData::trackers});
};
