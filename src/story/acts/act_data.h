#pragma once

#include <optional>
#include <vector>

#include "base/fields.h"
#include "base/ordered_map.h"
#include "base/ordered_set.h"
#include "progress/act_state.h"

struct ActEntry {
  int actId = {};
  ActType actType = {};

  bool operator==(const ActEntry&) const = default;
  static constexpr auto fields =
      Fields(Field{"actId", &ActEntry::actId}, Field{"actType", &ActEntry::actType});
};

// Which acts are over and which wait. One that plays stays at the head of its queue.
struct ActManagerData {
  OrderedSet<int> completedActs = {};
  OrderedMap<int, int> selectedRestorationOption = {};  // by act
  std::vector<ActEntry> schedule = {};
  std::vector<ActEntry> tutorialSchedule = {};
  std::optional<int> specialOrderActId = {};  // the last one that was queued
  bool isSpecialOrderCompleted = {};

  bool operator==(const ActManagerData&) const = default;
  static constexpr auto fields =
      Fields(Field{"completedActs", &ActManagerData::completedActs},
             Field{"selectedRestorationOption", &ActManagerData::selectedRestorationOption},
             Field{"schedule", &ActManagerData::schedule},
             Field{"tutorialSchedule", &ActManagerData::tutorialSchedule},
             Field{"specialOrderActId", &ActManagerData::specialOrderActId},
             Field{"isSpecialOrderCompleted", &ActManagerData::isSpecialOrderCompleted});
};

// Where the act that plays, or played when the game was closed, has got to.
struct ActDirectorData {
  int step = {};                        // the next one to play
  std::optional<ActType> actType = {};  // says in which queue it stands; absent between acts

  bool operator==(const ActDirectorData&) const = default;
  static constexpr auto fields =
      Fields(Field{"step", &ActDirectorData::step}, Field{"actType", &ActDirectorData::actType});
};
