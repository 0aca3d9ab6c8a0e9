/*
 * Collects objects whose layout is out of date and arranges each layout group found for them once
 * per run, however many objects asked.
 */
#include "platform/engine/layout/layout_queue.h"

#include <algorithm>

#include "platform/engine/layout/layout.h"

void LayoutQueue::Request(Object& object) {
  // Drops only direct repeats; Run sorts out the others.
  if (requested_.empty() || requested_.back().Get() != &object) requested_.push_back(object);
}

void LayoutQueue::Run() {
  if (requested_.empty()) return;
  outermost_.clear();
  for (const Ref<Object>& object : requested_) {
    LayoutGroup* layout = object ? OutermostLayout(*object) : nullptr;
    if (!layout || std::ranges::find(outermost_, layout) != outermost_.end()) continue;
    // What is hidden asks again when it is shown.
    if (layout->GetObject().IsActiveInHierarchy()) outermost_.push_back(layout);
  }
  // Emptied before arranging, so that what is requested meanwhile stays for the next run.
  requested_.clear();
  for (LayoutGroup* layout : outermost_) layout->Arrange();
}
