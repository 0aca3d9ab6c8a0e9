/*
 * Hangs the frame under the given object and, if enabled, plays a bounce that hands over to the
 * idle clip; a new call stops the earlier sequence first.
 */
#include "board_screen/touch/item_selection_indicator_ui_view.h"

#include "platform/engine/motion/clip_player.h"

void ItemSelectionIndicatorUIView::ShowOn(Object& pivot) {
  GetObject().SetParent(pivot);
  GetObject().SetActive(true);
  bounce_.Stop();
  if (IsEnabled()) bounce_ = StartCoroutine(Bounce(this));
}

Routine ItemSelectionIndicatorUIView::Bounce(Ref<ItemSelectionIndicatorUIView> self) {
  const Ref<ClipPlayer> clips = self->GetObject().Get<ClipPlayer>();
  co_await clips->Play("SelectionIndicatorBounceAnimation");
  clips->Play("SelectionIndicatorIdleAnimation");
}
