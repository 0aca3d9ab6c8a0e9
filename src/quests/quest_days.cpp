/*
 * Works out days by looking up a quest in the catalogue and comparing its semanticId with the
 * bounds of the days.
 */
#include "quests/quest_days.h"

#include <algorithm>

#include "base/log.h"

std::optional<QuestDayEntrySettings> QuestDays::DayOf(int id) const {
  const auto catalogue = catalogue_.Value();
  const auto days = days_.Value();
  const QuestSettings* quest = catalogue->Find(id);
  if (!quest) return {};
  if (const QuestDayEntrySettings* day = days->Find(quest->semanticId)) return *day;

  // insert reports whether the id is new, so a quest outside all days is logged once, however
  // often it is asked for.
  if (reported_.insert(id).second) LogError("Quest doesn't belong to any defined day. Id: {}", id);
  const QuestDayEntrySettings* nearest = days->Nearest(quest->semanticId);
  return nearest ? std::optional(*nearest) : std::nullopt;
}

int QuestDays::DayIn(const QuestProgressData& save) const {
  // The active quest decides; without one, the last completed in the list does. If that one ended
  // day 3, the answer is 4. With no quest or no day, it is 1.
  std::optional<int> quest = save.activeQuestId;
  for (const int completed : save.completedQuestIds) {
    if (!save.activeQuestId) quest = completed;
  }
  const auto day = quest ? DayOf(*quest) : std::nullopt;
  if (!day) return 1;
  return !save.activeQuestId && IsLastOfDay(*quest) ? day->day + 1 : day->day;
}

std::vector<QuestSettings> QuestDays::QuestsOf(const QuestDayEntrySettings& day) const {
  std::vector<QuestSettings> quests = catalogue_->quests;
  std::erase_if(quests, [&](const QuestSettings& quest) {
    // Quests outside all days stay too, if this day is their nearest.
    return !day.Contains(quest.semanticId) && DayOf(quest.id) != day;
  });
  std::ranges::stable_sort(quests, {}, &QuestSettings::semanticId);
  return quests;
}

bool QuestDays::IsBound(int id, SemanticId QuestDayEntrySettings::*bound) const {
  const auto catalogue = catalogue_.Value();
  const QuestSettings* quest = catalogue->Find(id);
  return quest && std::ranges::count(days_->days, quest->semanticId, bound) > 0;
}
