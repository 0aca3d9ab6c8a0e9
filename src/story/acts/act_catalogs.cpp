/*
 * Finds acts, and the quests that trigger them, by walking short lists from the front. A miss
 * gives an empty optional.
 */
#include "story/acts/act_catalogs.h"

#include <algorithm>

std::optional<int> QuestActTriggerSettings::ActOfQuest(int questId) const {
  const auto trigger = std::ranges::find(actTriggers, questId, &ActTriggerSettings::questId);
  return trigger == actTriggers.end() ? std::nullopt : std::optional(trigger->actId);
}

std::optional<int> QuestActTriggerSettings::QuestOfAct(int actId) const {
  const auto trigger = std::ranges::find(actTriggers, actId, &ActTriggerSettings::actId);
  return trigger == actTriggers.end() ? std::nullopt : std::optional(trigger->questId);
}

std::optional<ActSettings> ActCatalogs::Find(int actId, ActType type) const {
  // Holding the shared pointer keeps the list alive during the search, and the act is copied out
  // before it is let go.
  const auto catalog = Of(type);
  const auto act = std::ranges::find(catalog->acts, actId, &ActSettings::actId);
  return act == catalog->acts.end() ? std::nullopt : std::optional(*act);
}

std::shared_ptr<const ActCatalogSettings> ActCatalogs::Of(ActType type) const {
  // A type beyond the four makes at() throw, where [] would read past the array.
  return byType_.at(static_cast<size_t>(type))->Value();
}
