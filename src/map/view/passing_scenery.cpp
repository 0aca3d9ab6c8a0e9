/*
 * Switches off each collected object whose act is complete, once at Initialize and again whenever
 * an act ends; nothing here switches one back on.
 */
#include "map/view/passing_scenery.h"

#include "map/act_records.h"
#include "map/view/map_view.h"
#include "map/view/scenery.h"
#include "progress/act_state.h"

void PassingScenery::Initialize() {
  subscriptions_ += acts_.OnActEnded.Subscribe([this] { Clear(); });
  Clear();
}

void PassingScenery::Clear() const {
  for (const UntilActIsOver* passing : map_.World().Collect<UntilActIsOver>()) {
    if (records_.IsActComplete(passing->Act())) passing->GetObject().SetActive(false);
  }
}
