/*
 * Scales a glow up from nothing under a given object and back down, one step a frame, and
 * deactivates it once a shrink reaches zero. The direction flag alone turns the movement round, so
 * a shrink goes on from whatever scale the growth had reached.
 */
#include "board_screen/touch/merge_effect_ui_view.h"

#include <algorithm>

#include "board_screen/cells/board_entry_view.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"

void MergeEffectUIView::GrowAt(Object& pivot) {
  isGrowing_ = true;
  GetObject().SetParent(pivot);
  // Behind a button, but on top of an item.
  const bool isOnCell = pivot.InParents<BoardEntryView>();
  GetObject().SetSiblingIndex(isOnCell ? static_cast<int>(pivot.Children().size()) - 1 : 0);
  GetObject().scale = {};
  GetObject().SetActive(true);
}

void MergeEffectUIView::Shrink() { isGrowing_ = false; }

void MergeEffectUIView::Read(const Attributes& attributes) {
  growSeconds_ = attributes.Number("grows");
  shrinkSeconds_ = attributes.Number("shrinks");
}

void MergeEffectUIView::Update() {
  const auto seconds = static_cast<float>(GetStage().Clock().DeltaTime());
  // With `grows` at 0.2, a frame of 0.05 seconds adds 0.25, so four such frames fill the glow.
  const float step = isGrowing_ ? seconds / growSeconds_ : -seconds / shrinkSeconds_;
  const float scale = std::clamp(GetObject().scale.x + step, 0.0f, 1.0f);
  GetObject().scale = {scale, scale};
  if (!isGrowing_ && scale == 0) GetObject().SetActive(false);
}
