/*
 * Looks up quests and days in the loaded settings and refuses faulty quest lists when they are
 * read. Both lists of quests share one check, but only the catalogue must have entries. The
 * lookups return pointers into the settings, so these are good only as long as the settings are.
 */
#include "quests/quest_settings.h"

#include <fmt/core.h>

#include <algorithm>
#include <set>

#include "base/error.h"
#include "toolkit/small_math.h"

int QuestSettings::CategoryId() const {
  constexpr int kCategoryDigits = 3;
  // 3107 gives category 310.
  return GetFirstDigits(ToInt(semanticId), kCategoryDigits);
}

const QuestSettings* QuestManagerSettings::Find(int id) const {
  const auto found = std::ranges::find(quests, id, &QuestSettings::id);
  return found == quests.end() ? nullptr : &*found;
}

static void RefuseMistakes(const std::vector<QuestSettings>& quests) {
  std::set<int> ids;
  for (const QuestSettings& quest : quests) {
    // The insertion fails when the id is already in the set.
    if (!ids.insert(quest.id).second) {
      throw FormatError(fmt::format("quest {} stands twice in the catalogue", quest.id));
    }
    if (quest.objectives.empty()) throw FormatError(fmt::format("quest {} is free", quest.id));
  }
}

void QuestManagerSettings::OnDeserialized() const {
  if (quests.empty()) throw FormatError("a catalogue without quests is refused");
  RefuseMistakes(quests);
}

void QuestOverrideSettings::OnDeserialized() const { RefuseMistakes(quests); }

const QuestDayEntrySettings* QuestDaySettings::Find(SemanticId quest) const {
  const auto found = std::ranges::find_if(
      days, [quest](const QuestDayEntrySettings& day) { return day.Contains(quest); });
  return found == days.end() ? nullptr : &*found;
}

const QuestDayEntrySettings* QuestDaySettings::Nearest(SemanticId quest) const {
  const QuestDayEntrySettings* nearest = nullptr;
  for (const QuestDayEntrySettings& day : days) {
    // A later day cannot be the answer. Of the others the latest start wins, whatever their order:
    // with starts 1001 and 2001, 2999 gives the second.
    if (day.beginQuest > quest) continue;
    if (!nearest || day.beginQuest > nearest->beginQuest) nearest = &day;
  }
  // A quest before every start, such as 5, gets the first day listed.
  return nearest || days.empty() ? nearest : &days.front();
}
