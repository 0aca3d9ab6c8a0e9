#include "quests/quest_settings.h"

#include <fmt/core.h>

#include <algorithm>

#include "base/error.h"
#include "toolkit/small_math.h"

int QuestSettings::CategoryId() const {
  constexpr int kCategoryDigits = 3;
  return GetFirstDigits(ToInt(semanticId), kCategoryDigits);
}

const QuestSettings* QuestManagerSettings::Find(int id) const {
  const auto found = std::ranges::find(quests, id, &QuestSettings::id);
  return found == quests.end() ? nullptr : &*found;
}

void QuestManagerSettings::OnDeserialized() const {
  for (const QuestSettings& quest : quests) {
    if (Find(quest.id) != &quest) throw FormatError(fmt::format("two quests are {}", quest.id));
  }
}

const QuestDayEntrySettings* QuestDaySettings::Find(SemanticId quest) const {
  const auto found = std::ranges::find_if(
      days, [quest](const QuestDayEntrySettings& day) { return day.Contains(quest); });
  return found == days.end() ? nullptr : &*found;
}

const QuestDayEntrySettings* QuestDaySettings::Nearest(SemanticId quest) const {
  const QuestDayEntrySettings* nearest = nullptr;
  for (const QuestDayEntrySettings& day : days) {
    if (day.beginQuest > quest) continue;
    if (!nearest || day.beginQuest > nearest->beginQuest) nearest = &day;
  }
  return nearest || days.empty() ? nearest : &days.front();
}
