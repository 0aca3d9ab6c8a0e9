#pragma once

#include <functional>
#include <map>
#include <optional>
#include <vector>

#include "base/coroutine_runner.h"
#include "progress/act_state.h"
#include "story/acts/act_catalogs.h"

class BaseActStepModel;
class CharactersDatabase;
class FrameClock;
class IFadeToBlackSceneTransition;
struct ActDirectorData;

// Plays one act: fades, walks through its steps, and saves how far it has got. Whatever does not
// answer in time is logged and left behind, so an act always ends.
class ActDirectorModel final : public IActState {
 public:
  ActDirectorModel(ActDirectorData& data, IFadeToBlackSceneTransition& fade,
                   const CharactersDatabase& characters, const FrameClock& clock,
                   ICoroutineRunner& runner);

  void AddStepModel(BaseActStepModel& model);  // once for each kind

  // Only while no act plays. The steps before the saved one are fast-forwarded.
  void Start(ActSettings act, ActType type, bool disableFade = false,
             bool isMainTutorialStep = false);
  void LeaveBlack();  // to the act that follows, by whoever has heard OnActCleanUp
  void End();         // by whoever has heard OnAllStepsEnded, when the camera is back

  // Of the act that has begun and not ended, also before a restart.
  std::optional<ActType> UnfinishedActType() const;
  void ForgetUnfinishedAct();  // it will never go on

  bool IsActPlaying() const override { return isPlaying_; }
  bool IsActInCameraTransition() const override { return isInCameraTransition_; }
  bool IsInTutorialStep() const override;
  int CurrentActId() const override { return isPlaying_ ? act_.actId : -1; }
  ActType CurrentActType() const override { return type_; }
  const BaseActStepModel* CurrentActStep() const { return step_; }  // null: none is in hand
  const std::vector<int>& ActStartingCharacters() const { return startingCharacters_; }

  Event<> OnStepPlayed;  // and counted: a restart would go on behind it
  Event<> OnActCleanUp;  // after the last step, behind the black
  Event<> OnAllStepsEnded;
  Event<ActType> OnTriggerFinished;  // right after OnActEnded

 private:
  Routine PlayAct(bool isMainTutorialStep);
  Routine PlayStep(const ActStep& step);
  Routine FastForwardStep(const ActStep& step);
  Routine Ask(std::function<void()> request, const Event<>& answer, bool& isAnswered);
  Routine FinishAct();

  Routine WaitForLoadingScreen();
  Routine FadeIn();
  Routine FadeOut();
  void SetBlackScreen(bool isBlack);
  Routine WaitAtMost(double seconds, std::function<bool()> isOver);

  ActDirectorData& data_;
  IFadeToBlackSceneTransition& fade_;
  const CharactersDatabase& characters_;
  const FrameClock& clock_;
  std::map<ActStepType, BaseActStepModel*> stepModels_;

  ActSettings act_;
  ActType type_ = {};
  std::vector<int> startingCharacters_;
  BaseActStepModel* step_ = nullptr;
  bool disableFade_ = false;
  bool hasToFadeOut_ = false;  // it has made the screen black
  bool isPlaying_ = false;
  bool isInCameraTransition_ = false;
  bool isWaitingForEnd_ = false;
  UniqueCoroutine run_;
};
