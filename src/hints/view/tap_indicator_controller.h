/*
 * Keeps one lazily made tap mark in step with the helper indicators, from construction on; there
 * is no call to start it.
 */
#pragma once

#include "base/event.h"
#include "platform/engine/scene/view.h"
#include "toolkit/lazy.h"

class BoardView;
class HelperIndicatorManager;

// The mark on a generator that wants a tap: "Hints/TapMark".
class ItemTapIndicatorView : public View {
 public:
  using View::View;
};

class TapIndicatorController {
 public:
  TapIndicatorController(const HelperIndicatorManager& hints,
                         const ILazy<Ref<ItemTapIndicatorView>>& mark, BoardView& boardView);

 private:
  void ShowHint();

  const HelperIndicatorManager& hints_;
  // Held as the lazy itself, so the mark is made at the first hint.
  const ILazy<Ref<ItemTapIndicatorView>>& mark_;
  Ref<BoardView> boardView_;
  Subscriptions subscriptions_;
};
