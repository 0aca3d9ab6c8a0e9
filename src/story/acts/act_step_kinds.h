/*
 * Gives BaseActStepModel its concrete kinds. Each passes its ActStepType to the base, which
 * refuses settings of another type, so the cast in Settings finds the class it asks for. Managers
 * are held by reference and must outlive the steps. Kinds with a manager end on its event, while
 * character direction and restoration wait for a call from outside.
 */
#pragma once

#include "story/acts/act_step_model.h"

class AnimaticManagerModel;
class CompanionModel;
class ILessonPlayer;
class QuestRewardsDeliveryInteractionModel;
class SMSManagerModel;
class TimelineAnimationManagerModel;

// The own work of each kind of step. Most start something and end when that is over.

class ActAnimaticStepModel final : public BaseActStepModel {
 public:
  explicit ActAnimaticStepModel(AnimaticManagerModel& animatics)
      : BaseActStepModel(ActStepType::Animatic), animatics_(animatics) {}

 private:
  void OnInitialize() override;
  void OnExecute() override;

  AnimaticManagerModel& animatics_;
};

class ActSMSStepModel final : public BaseActStepModel {
 public:
  explicit ActSMSStepModel(SMSManagerModel& threads)
      : BaseActStepModel(ActStepType::SMS), threads_(threads) {}

 private:
  void OnInitialize() override;
  void OnExecute() override;

  SMSManagerModel& threads_;
};

class ActCharacterDirectionStepModel final : public BaseActStepModel {
 public:
  ActCharacterDirectionStepModel() : BaseActStepModel(ActStepType::CharacterDirection) {}
  // May come too early: before the work has begun the end is remembered, and the step closes as
  // soon as the opening is answered. A second call while it closes changes nothing.
  void EndCharacterAnimation() { End(); }
};

class ActRestorationStepModel final : public BaseActStepModel {
 public:
  ActRestorationStepModel() : BaseActStepModel(ActStepType::Restoration) {}
  // Follows the same rule as EndCharacterAnimation, so the caller need not know the phase.
  void EndRestorationAnimation() { End(); }
};

class ActTimelineAnimationStepModel final : public BaseActStepModel {
 public:
  explicit ActTimelineAnimationStepModel(TimelineAnimationManagerModel& cutscenes)
      : BaseActStepModel(ActStepType::TimelineAnimation), cutscenes_(cutscenes) {}

 private:
  void OnInitialize() override;
  void OnExecute() override;
  void OnFastForward() override;

  TimelineAnimationManagerModel& cutscenes_;
};

class ActTutorialStepModel final : public BaseActStepModel {
 public:
  ActTutorialStepModel(ILessonPlayer& lessons, QuestRewardsDeliveryInteractionModel& rewards)
      : BaseActStepModel(ActStepType::Tutorial), lessons_(lessons), rewards_(rewards) {}

  Event<> OnTutorialStarted;  // when the step is set up
  Event<> OnTutorialEnded;

 private:
  void OnInitialize() override;
  void OnExecute() override;
  // Runs when the step ends and also when it is abandoned before its end, so listeners who reacted
  // to OnTutorialStarted get their counterpart either way.
  void OnCleanUp() override { OnTutorialEnded.Raise(); }

  ILessonPlayer& lessons_;
  QuestRewardsDeliveryInteractionModel& rewards_;  // of the quest whose act leads to the lesson
};

class ActNewDayTransitionStepModel final : public BaseActStepModel {
 public:
  explicit ActNewDayTransitionStepModel(AnimaticManagerModel& animatics)
      : BaseActStepModel(ActStepType::NewDay), animatics_(animatics) {}

 private:
  void OnInitialize() override;
  void OnExecute() override;

  // Shares its end event with ActAnimaticStepModel. The subscription lasts only from setup to
  // clean-up, so neither step hears an end that belongs to the other.
  AnimaticManagerModel& animatics_;
};

class ActCompanionStepModel final : public BaseActStepModel {
 public:
  explicit ActCompanionStepModel(CompanionModel& companion)
      : BaseActStepModel(ActStepType::Companion), companion_(companion) {}

 private:
  void OnInitialize() override;
  void OnExecute() override;

  CompanionModel& companion_;
};

// Its controller starts the scene, at the setup already.
class ActCutsceneAnimationStepModel final : public BaseActStepModel {
 public:
  explicit ActCutsceneAnimationStepModel(TimelineAnimationManagerModel& cutscenes)
      : BaseActStepModel(ActStepType::CutsceneAnimation), cutscenes_(cutscenes) {}

 private:
  // There is no OnExecute beside it, as the scene is already running by then. Its end can
  // therefore arrive during setup or opening, and the base keeps it until the work phase.
  void OnInitialize() override;

  TimelineAnimationManagerModel& cutscenes_;
};
