#pragma once

#include "base/event.h"

// Passes word of a special order between the bar, the story's acts and the orders. Whoever hears
// of a tap or a completion plays the act and reports its end, never inside that notice.
class SpecialOrdersNotifierModel {
 public:
  void NotifyButtonClick(int orderId) { OnSpecialOrderButtonClick.Raise(orderId); }
  void NotifySpecialOrderCompleted(int orderId) { OnSpecialOrderCompleted.Raise(orderId); }
  void NotifyActEnd(bool isSpecialOrderCompleted) {
    (isSpecialOrderCompleted ? OnEndSpecialOrderActCompleted : OnStartSpecialOrderActCompleted)
        .Raise();
  }

  Event<int> OnSpecialOrderButtonClick;  // by the order's id
  Event<> OnStartSpecialOrderActCompleted;
  Event<int> OnSpecialOrderCompleted;
  Event<> OnEndSpecialOrderActCompleted;
};
