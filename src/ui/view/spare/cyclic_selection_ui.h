#pragma once

#include <functional>
#include <vector>

#include "platform/engine/input/button.h"
#include "platform/engine/scene/view.h"

// Steps through a ring of elements, by its buttons "next" and "previous" or by a swipe. It knows
// them by their ids, and only tells the new one: its owner keeps the current.
class CyclicSelectionUI : public View, public Touchable {
 public:
  using View::View;

  struct Elements {
    std::function<std::vector<int>()> all;
    std::function<int()> current;
    std::function<bool(int)> canSelect = [](int) { return true; };
  };

  void Setup(Elements elements);
  void GoToCurrentElement() { GoToElement(0); }  // or the next that can be selected
  void GoToNextElement() { GoToElement(1); }
  void GoToPreviousElement() { GoToElement(-1); }
  void SetArrowsActive(bool isActive);

  Event<int> OnTargetChanged;

  void OnCreated() override;
  void OnEnabled() override;
  bool OnDragBegin(const Touch&) override { return true; }
  void OnDragEnd(const Touch& touch) override;

 private:
  void GoToElement(int offset);

  Part<Button> next_{*this, "next"};
  Part<Button> previous_{*this, "previous"};
  Elements elements_;
};
