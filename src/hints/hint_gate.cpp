/*
 * Brings together what screens, input, rewards, acts, lessons and the level say about whether a
 * hint may show. Their events become two: OnInterrupted takes down what is shown, OnMayHaveOpened
 * asks for a new look. IsOpen queries the state anew each time, except for isCelebrating_, which
 * follows the level's feedback events.
 */
#include "hints/hint_gate.h"

#include "board/input/board_input_manager_model.h"
#include "economy/level/level.h"
#include "hints/lesson_hints.h"
#include "hud/restoration_selection_ui_model.h"
#include "progress/act_state.h"
#include "quests/quest_rewards_delivery.h"
#include "ui/closeable_ui_manager.h"

HintGate::HintGate(const ICloseableUIManager& screens, const BoardInputManagerModel& input,
                   const QuestRewardsDeliveryInteractionModel& rewards, const IActState& acts,
                   const ILessonHints& lessons, const ILevelModel& level,
                   const RestorationSelectionUIModel& looks)
    : screens_(screens),
      input_(input),
      rewards_(rewards),
      acts_(acts),
      lessons_(lessons),
      looks_(looks) {
  for (const Event<>* event : {&screens.OnOpened, &acts.OnActStarted, &rewards.OnFeedbackStarted,
                               &rewards.OnFeedbackEnded, &lessons.OnEnableHelpersValueChanged}) {
    subscriptions_ += event->Subscribe([this] { OnInterrupted.Raise(); });
  }
  // Two of these are also in the list above, since they can end one hint and make way for another.
  for (const Event<>* event :
       {&acts.OnActEnded, &rewards.OnFeedbackEnded, &lessons.OnEnableHelpersValueChanged}) {
    subscriptions_ += event->Subscribe([this] { OnMayHaveOpened.Raise(); });
  }
  subscriptions_ += level.OnFeedbackStarted.Subscribe([this] {
    // Set before the event, so that a listener who asks IsOpen already gets false.
    isCelebrating_ = true;
    OnInterrupted.Raise();
  });
  subscriptions_ += level.OnFeedbackEnded.Subscribe([this] { isCelebrating_ = false; });
}

bool HintGate::IsOpen() const {
  // The board itself counts as one closeable. On the map a single popup passes this test too, so
  // the manager also asks IsAnyScreenOpen there.
  constexpr int kOnlyTheBoard = 1;
  return screens_.OpenCloseableCount() <= kOnlyTheBoard && !input_.IsDragging() &&
         !rewards_.IsAnimatingFeedbacks() && !isCelebrating_ && !looks_.VisibleSelections() &&
         DoesStoryAllow() && !IsCovered();
}

bool HintGate::IsOpenInLesson() const { return acts_.IsInTutorialStep() && IsOpen(); }

bool HintGate::IsAnyScreenOpen() const { return screens_.AnyCloseableOpen(); }

bool HintGate::IsCovered() const { return screens_.IsFrontCovered(); }

bool HintGate::DoesStoryAllow() const {
  // Outside an act and its camera transition the lesson has no say. Within them both a tutorial
  // step and its permission are needed.
  if (!acts_.IsActPlaying() && !acts_.IsActInCameraTransition()) return true;
  return acts_.IsInTutorialStep() && lessons_.EnableHelpers();
}
