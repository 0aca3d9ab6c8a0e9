#pragma once

#include "liveops/live_op.h"
#include "persistence/saved.h"

// All events in the save, by their uids. One of them that cannot be read is lost alone.
struct LiveOpsManagerData {
  OrderedMap<int, Saved<LiveOpsData>> activeLiveOps = {};
  OrderedMap<int, Saved<LiveOpsData>> liveOpsHistory = {};  // only ids and flags: they never return

  void OnDeserialized();

  static constexpr auto fields =
      Fields(Field{"activeLiveOps", &LiveOpsManagerData::activeLiveOps},
             Field{"liveOpsHistory", &LiveOpsManagerData::liveOpsHistory});
};
