#pragma once

#include "platform/engine/scene/view.h"

// The frame around the selected cell.
class ItemSelectionIndicatorUIView : public View {
 public:
  using View::View;

  void ShowOn(Object& pivot);  // with a bounce
  void Hide() { GetObject().SetActive(false); }

 private:
  static Routine Bounce(Ref<ItemSelectionIndicatorUIView> self);

  RunHandle bounce_;
};
