/*
 * Ties the model of an animatic to the screen shown between two days. The constructor only stores
 * its references and sets up the text; it subscribes to nothing.
 */
#pragma once

#include "base/event.h"
#include "base/ref.h"
#include "toolkit/lazy.h"
#include "toolkit/localized_text.h"

class AnimaticManagerModel;
class NewDayTransitionView;

// Shows the day that is over, then the card of the one that begins.
class NewDayTransitionController {
 public:
  NewDayTransitionController(AnimaticManagerModel& model,
                             const ILazy<Ref<NewDayTransitionView>>& view,
                             const ILocalizationProvider& texts)
      : model_(model), view_(view), newDayIndexText_(texts, "Main/new_day_index") {}

  void Initialize();
  bool IsShown() const;

 private:
  NewDayTransitionView& View();
  void ShowCompleteDay(int newDay);
  void ShowNewDay();
  void End();

  AnimaticManagerModel& model_;
  // The lazy holder is kept by reference, not the view, so the holder must outlive this object.
  const ILazy<Ref<NewDayTransitionView>>& view_;
  LocalizedText newDayIndexText_;
  int newDay_ = 0;
  Subscriptions subscriptions_;
};
