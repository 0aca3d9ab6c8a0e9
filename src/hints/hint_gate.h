#pragma once

#include "base/event.h"

class BoardInputManagerModel;
class IActState;
class ICloseableUIManager;
class ILessonHints;
class ILevelModel;
class QuestRewardsDeliveryInteractionModel;
class RestorationSelectionUIModel;

// Knows what keeps hints away: a popup, a card that covers the screen, a drag, rewards that arrive,
// a new level, an act, and the choice of looks, for which the bars are hidden.
class HintGate {
 public:
  HintGate(const ICloseableUIManager& screens, const BoardInputManagerModel& input,
           const QuestRewardsDeliveryInteractionModel& rewards, const IActState& acts,
           const ILessonHints& lessons, const ILevelModel& level,
           const RestorationSelectionUIModel& looks);

  bool IsOpen() const;
  bool IsOpenInLesson() const;  // one runs, and lets him find his own way
  bool IsAnyScreenOpen() const;
  bool IsCovered() const;  // by a card, which tells nobody that it comes

  Event<> OnInterrupted;  // what is shown must go
  Event<> OnMayHaveOpened;

 private:
  bool DoesStoryAllow() const;

  const ICloseableUIManager& screens_;
  const BoardInputManagerModel& input_;
  const QuestRewardsDeliveryInteractionModel& rewards_;
  const IActState& acts_;
  const ILessonHints& lessons_;
  const RestorationSelectionUIModel& looks_;
  bool isCelebrating_ = false;
  Subscriptions subscriptions_;
};
