/*
 * Switches layouts on, rebuilds them at once and has the main thread switch the same ones off
 * later.
 */
#include "toolkit/view/spare/layout_resetter.h"

#include "base/main_thread.h"
#include "platform/engine/layout/layout.h"

void ResetLayout(Object& object, bool includeInactive) {
  std::vector<Ref<LayoutGroup>> layouts;
  for (LayoutGroup* layout : object.Collect<LayoutGroup>(includeInactive)) {
    layout->isLive = true;
    layouts.push_back(layout);
  }
  RebuildLayout(object);
  object.GetScope().Get<MainThread>().ScheduleAfter(0, [layouts = std::move(layouts)] {
    for (const Ref<LayoutGroup>& layout : layouts) {
      // A layout may have been destroyed before this task runs.
      if (layout) layout->isLive = false;
    }
  });
}
