#pragma once

#include <optional>
#include <set>
#include <vector>

#include "config/settings.h"
#include "quests/quest_progress_data.h"
#include "quests/quest_settings.h"

// Which quest belongs to which day. Quests are named by their id.
class QuestDays {
 public:
  QuestDays(const ISettings<QuestManagerSettings>& catalogue,
            const ISettings<QuestDaySettings>& days)
      : catalogue_(catalogue), days_(days) {}

  // A quest outside all days is logged, and belongs to the nearest. Absent for an unknown quest.
  std::optional<QuestDayEntrySettings> DayOf(int id) const;
  int DayIn(const QuestProgressData& save) const;  // which the player has reached
  std::vector<QuestSettings> QuestsOf(const QuestDayEntrySettings& day) const;  // as they are told
  bool IsFirstOfDay(int id) const { return IsBound(id, &QuestDayEntrySettings::beginQuest); }
  bool IsLastOfDay(int id) const { return IsBound(id, &QuestDayEntrySettings::endQuest); }

 private:
  bool IsBound(int id, SemanticId QuestDayEntrySettings::*bound) const;

  const ISettings<QuestManagerSettings>& catalogue_;
  const ISettings<QuestDaySettings>& days_;
  mutable std::set<int> reported_;
};
