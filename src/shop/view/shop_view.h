#pragma once

#include "platform/engine/input/scroll_area.h"
#include "ui/view/popup_ui.h"

// The shop at night: shelves that scroll between the awning and the counter.
class ShopView : public AnimatedCloseableUI, public Touchable {
 public:
  using AnimatedCloseableUI::AnimatedCloseableUI;

  std::string UIId() const override { return "shop"; }
  bool CloseEverythingOnTop() const override { return false; }

  Object& Shelves() const { return *shelves_; }  // the sections stand on them, in a column
  void ResetScroll();
  void ScrollTo(const Object& target);  // once the sections have found their places
  void Show(const Object& thing) { scroll_->Show(thing); }  // at once, wherever it stands

  // What stands before the shelves stops a tap, but they may be drawn from there, too.
  bool OnDragBegin(const Touch& touch) override { return scroll_->OnDragBegin(touch); }
  void OnDrag(const Touch& touch) override { scroll_->OnDrag(touch); }
  void OnDragEnd(const Touch& touch) override { scroll_->OnDragEnd(touch); }
  bool OnWheel(float notches) override { return scroll_->OnWheel(notches); }

 private:
  static Routine SmoothScroll(Ref<ShopView> self, Ref<const Object> target);
  Vec2 PositionOf(const Object& target) const;

  Part<ScrollArea> scroll_{*this, "scroll"};
  Part<Object> shelves_{*this, "sections"};
  UniqueCoroutine scrolling_{*this};
};
