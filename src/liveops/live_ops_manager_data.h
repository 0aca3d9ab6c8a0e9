#pragma once

#include "liveops/live_op.h"
#include "persistence/saved.h"

// What stays of an event that is over: enough to know it again, for it never returns.
struct PastLiveOpsData {
  static constexpr bool mayBeLost = true;
  static constexpr bool hasFullEquality = true;

  int liveOpsId = {};
  int templateId = {};
  int balanceId = {};
  LiveOpsInstanceStatus liveOpsStatus = {};
  bool hasParticipated = {};
  bool hasEngaged = {};
  bool hasCompleted = {};

  bool operator==(const PastLiveOpsData&) const = default;
  static constexpr auto fields = Fields(Field{"liveOpsId", &PastLiveOpsData::liveOpsId},
                                        Field{"templateId", &PastLiveOpsData::templateId},
                                        Field{"balanceId", &PastLiveOpsData::balanceId},
                                        Field{"liveOpsStatus", &PastLiveOpsData::liveOpsStatus},
                                        Field{"hasParticipated", &PastLiveOpsData::hasParticipated},
                                        Field{"hasEngaged", &PastLiveOpsData::hasEngaged},
                                        Field{"hasCompleted", &PastLiveOpsData::hasCompleted});
};

// All events in the save, by their uids. One of them that cannot be read is lost alone.
struct LiveOpsManagerData {
  static constexpr bool hasFullEquality = true;

  OrderedMap<int, Saved<LiveOpsData>> activeLiveOps = {};
  OrderedMap<int, Saved<PastLiveOpsData>> liveOpsHistory = {};

  void OnDeserialized();

  bool operator==(const LiveOpsManagerData&) const = default;
  static constexpr auto fields =
      Fields(Field{"activeLiveOps", &LiveOpsManagerData::activeLiveOps},
             Field{"liveOpsHistory", &LiveOpsManagerData::liveOpsHistory});
};
