/*
 * Declares the controllers that put the hourglass and mirror questions to the player. Each works
 * through its constructor alone, which sets up the subscriptions, so it does its job simply by
 * being kept alive.
 */
#pragma once

#include <string>

#include "items/view/item_question.h"

class BoardItemDatabase;
class HourglassConfirmationModel;
class ILocalizationProvider;
class MirrorConfirmationModel;
class PersistentUIView;
class TimeFormatter;

class HourglassConfirmationPopupUIController {
 public:
  HourglassConfirmationPopupUIController(HourglassConfirmationModel& model,
                                         const PersistentUIView& ui,
                                         const BoardItemDatabase& pictures,
                                         const ILocalizationProvider& texts,
                                         const TimeFormatter& times);

 private:
  ItemQuestion question_;
  /* Declared after question_, so it is destroyed first, while the question it listens to still
     exists. */
  Subscriptions subscriptions_;
};

class MirrorConfirmationPopupUIController {
 public:
  MirrorConfirmationPopupUIController(MirrorConfirmationModel& model, const PersistentUIView& ui,
                                      const BoardItemDatabase& pictures);

 private:
  ItemQuestion question_;
  Subscriptions subscriptions_;
};
