#pragma once

#include "base/event.h"

class BoardInputManagerModel;
class IActState;
class ICloseableUIManager;
class ILessonHints;
class ILevelModel;
class QuestRewardsDeliveryInteractionModel;

// Knows what keeps hints away: a popup, a drag, rewards that arrive, a new level, an act.
class HintGate {
 public:
  HintGate(const ICloseableUIManager& screens, const BoardInputManagerModel& input,
           const QuestRewardsDeliveryInteractionModel& rewards, const IActState& acts,
           const ILessonHints& lessons, const ILevelModel& level);

  bool IsOpen() const;
  bool IsOpenInLesson() const;  // one runs, and lets him find his own way
  bool IsAnyScreenOpen() const;

  Event<> OnInterrupted;  // what is shown must go
  Event<> OnMayHaveOpened;

 private:
  bool DoesStoryAllow() const;

  const ICloseableUIManager& screens_;
  const BoardInputManagerModel& input_;
  const QuestRewardsDeliveryInteractionModel& rewards_;
  const IActState& acts_;
  const ILessonHints& lessons_;
  bool isCelebrating_ = false;
  Subscriptions subscriptions_;
};
