#include "liveops/live_ops_manager_data.h"

#include <fmt/core.h>

namespace {

// One that was lost has begun anew, and belongs to no event.
template <class Event>
void FinishReading(OrderedMap<int, Saved<Event>>& events, std::string_view name) {
  std::vector<int> lost;
  for (auto& [uid, event] : events) {
    event.FinishReading(fmt::format("{}.{}", name, uid));
    if (!event.Get() || event->liveOpsId != uid) lost.push_back(uid);
  }
  for (const int uid : lost) events.Remove(uid);
}

}  // namespace

void LiveOpsManagerData::OnDeserialized() {
  FinishReading(activeLiveOps, "activeLiveOps");
  FinishReading(liveOpsHistory, "liveOpsHistory");
}
