/*
 * Shows the looks of a place that stand after a given quest: one with since 4 and until 11 is
 * active after quests 4 to 10.
 */
#include "map/view/restoration_container_view.h"

#include <limits>

#include "platform/engine/scene/templates.h"

void RestorationLook::Read(const Attributes& attributes) {
  since_ = static_cast<int>(attributes.Number("since"));
  // The field's own 0 would hide the look after every quest from 0 on.
  until_ = attributes.Has("until") ? static_cast<int>(attributes.Number("until"))
                                   : std::numeric_limits<int>::max();
}

void RestorationLook::ShowAfter(int quest) {
  GetObject().SetActive(quest >= since_ && quest < until_);
}

void RestorationContainerView::ShowAfter(int quest) {
  for (RestorationLook* look : GetObject().Collect<RestorationLook>()) look->ShowAfter(quest);
}
