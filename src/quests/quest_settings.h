#pragma once

#include <string>
#include <vector>

#include "base/fields.h"
#include "values/generic_reward_settings.h"

// A quest has two numbers. Its `id`, a plain int, is its key: in the save, for markers, triggers
// and the limit. This one is its place in the story, such as 3002: days and titles go by it.
enum class SemanticId : int {};
constexpr int ToInt(SemanticId id) { return static_cast<int>(id); }

struct QuestSettings {
  SemanticId semanticId = {};
  int id = {};
  std::string characterId = {};
  std::string characterReactionId = {};
  std::vector<CurrencyRewardSettings> objectives = {};  // what it costs
  std::vector<GenericRewardSettings> rewards = {};
  bool hasSpecialReward = {};

  int CategoryId() const;  // the first three digits of the semantic id

  bool operator==(const QuestSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"id", &QuestSettings::semanticId}, Field{"uid", &QuestSettings::id},
             Field{"characterId", &QuestSettings::characterId},
             Field{"reactionId", &QuestSettings::characterReactionId},
             Field{"cost", &QuestSettings::objectives, Required()},
             Field{"rewards", &QuestSettings::rewards},
             Field{"hasSpecialReward", &QuestSettings::hasSpecialReward});
};

// The quests in the order of their catalogue.
struct QuestManagerSettings {
  std::vector<QuestSettings> quests = {};

  const QuestSettings* Find(int id) const;
  // Refuses an id that stands there twice, a quest that costs nothing, and a catalogue without
  // quests: with that, the next start would forget all completed ones.
  void OnDeserialized() const;

  bool operator==(const QuestManagerSettings&) const = default;
  static constexpr auto fields = Fields(Field{"quests", &QuestManagerSettings::quests});
};

// Quests that take the place of those with their id.
struct QuestOverrideSettings {
  std::vector<QuestSettings> quests = {};

  void OnDeserialized() const;  // refuses an id that stands there twice, and a free quest

  bool operator==(const QuestOverrideSettings&) const = default;
  static constexpr auto fields = Fields(Field{"quests", &QuestOverrideSettings::quests});
};

struct QuestDayEntrySettings {
  int id = {};
  int day = {};  // as the player sees it
  SemanticId beginQuest = {};
  SemanticId endQuest = {};  // belongs to the day

  bool Contains(SemanticId quest) const { return beginQuest <= quest && quest <= endQuest; }

  bool operator==(const QuestDayEntrySettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"id", &QuestDayEntrySettings::id}, Field{"day", &QuestDayEntrySettings::day},
             Field{"beginQuest", &QuestDayEntrySettings::beginQuest},
             Field{"endQuest", &QuestDayEntrySettings::endQuest});
};

struct QuestDaySettings {
  std::vector<QuestDayEntrySettings> days = {};

  const QuestDayEntrySettings* Find(SemanticId quest) const;  // null: it is outside all days
  // For such a quest, the last day that began before it, or the first. Null without days.
  const QuestDayEntrySettings* Nearest(SemanticId quest) const;

  bool operator==(const QuestDaySettings&) const = default;
  static constexpr auto fields = Fields(Field{"days", &QuestDaySettings::days});
};

struct QuestContentControlSettings {
  int maxQuestAllowed = {};  // the highest id that the player may reach

  bool operator==(const QuestContentControlSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"maxQuestAllowed", &QuestContentControlSettings::maxQuestAllowed});
};

struct QuestConfigSettings {
  int maximumVisibleQuests = {};

  bool operator==(const QuestConfigSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"maximumQuestAmount", &QuestConfigSettings::maximumVisibleQuests});
};

struct ItemQuestObjective {
  int id = {};
  int amount = {};

  bool operator==(const ItemQuestObjective&) const = default;
  static constexpr auto fields = Fields(Field{"itemId", &ItemQuestObjective::id},
                                        Field{"amount", &ItemQuestObjective::amount});
};
