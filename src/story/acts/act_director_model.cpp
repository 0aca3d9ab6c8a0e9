/*
 * Runs an act as one coroutine: black screen, steps in order, clean-up, fade back, and a wait for
 * the camera. A step is asked to set up and then to execute, and answers through events; one that
 * stays silent too long is abandoned. Steps before the saved index are fast-forwarded, so an act
 * cut short goes on where it stopped. End clears that index and raises the closing events, from
 * which a listener may start the next act.
 */
#include "story/acts/act_director_model.h"

#include <algorithm>
#include <memory>

#include "base/frame_clock.h"
#include "base/log.h"
#include "catalog/characters/characters_database.h"
#include "options/game_global_settings.h"
#include "story/acts/act_data.h"
#include "story/acts/act_step_model.h"
#include "ui/fade_to_black.h"

namespace {

constexpr double kActGraceSeconds = 1;  // beyond what something should take
constexpr double kLongestFrame = 0.1;   // a slow machine has more time, for it wastes some in each
constexpr double kActFadeSeconds = 1;
constexpr double kActCameraBackSeconds = GameGlobalSettings::Acts::CAMERA_ZOOM_DURATION;

}  // namespace

ActDirectorModel::ActDirectorModel(ActDirectorData& data, IFadeToBlackSceneTransition& fade,
                                   const CharactersDatabase& characters, const FrameClock& clock,
                                   ICoroutineRunner& runner)
    : data_(data), fade_(fade), characters_(characters), clock_(clock), run_(runner) {}

void ActDirectorModel::AddStepModel(BaseActStepModel& model) { stepModels_[model.Type()] = &model; }

void ActDirectorModel::Start(ActSettings act, ActType type, bool disableFade,
                             bool isMainTutorialStep) {
  act_ = std::move(act);
  type_ = type;
  // data_.step is left alone: it is 0 after End, or the saved place when an act goes on after a
  // restart.
  data_.actType = type;
  disableFade_ = disableFade;
  isPlaying_ = true;
  startingCharacters_.clear();
  for (const std::string& name : act_.startingCharacters) {
    startingCharacters_.push_back(characters_.GetId(name));
  }
  run_.Start(PlayAct(isMainTutorialStep));
}

void ActDirectorModel::LeaveBlack() { disableFade_ = true; }

void ActDirectorModel::End() {
  // Lets one call through for each act, either from the camera's side or from the timeout in
  // FinishAct.
  if (!std::exchange(isWaitingForEnd_, false)) return;
  data_ = {};  // not sooner: a restart while the camera comes back would play its lesson again
  // A listener may call Start in here. Then isPlaying_ is true again below, and the black is left
  // to the new act.
  OnActEnded.Raise();
  OnTriggerFinished.Raise(type_);
  isInCameraTransition_ = false;
  // The black was left to the act that follows, and none does.
  if (!isPlaying_ && hasToFadeOut_) run_.Start(FadeOut());
}

std::optional<ActType> ActDirectorModel::UnfinishedActType() const { return data_.actType; }

void ActDirectorModel::ForgetUnfinishedAct() { data_ = {}; }

bool ActDirectorModel::IsInTutorialStep() const {
  return step_ && step_->Type() == ActStepType::Tutorial;
}

Routine ActDirectorModel::PlayAct(bool isMainTutorialStep) {
  co_await WaitForLoadingScreen();
  if (!disableFade_) co_await FadeIn();
  OnActStarted.Raise();

  for (int index = 0; index < std::ssize(act_.steps); ++index) {
    const ActStep& step = act_.steps[index];
    // The index moves on all the same, so the saved step stays a place in this list.
    if (!step) continue;
    step_ = stepModels_.at(step->Type());
    // Counted in the very call that completes it: the game may be saved before this goes on.
    const Subscription counted =
        step_->OnStepCompleted.Subscribe([this, index] { data_.step = index + 1; });
    // With 2 saved, steps 0 and 1 are fast-forwarded and step 2 is played.
    if (index < data_.step) {
      co_await FastForwardStep(step);
    } else {
      co_await PlayStep(step);
      // Needed for a step that was left behind, which may never have raised OnStepCompleted.
      data_.step = index + 1;
      OnStepPlayed.Raise();
    }
  }
  step_ = nullptr;

  co_await NextFrame();  // an act never ends inside the call that started it
  // The main tutorial gets its black here, having started without it. If the screen is still
  // black, FadeIn returns at once.
  if (!disableFade_ || isMainTutorialStep) co_await FadeIn();
  co_await FinishAct();
}

Routine ActDirectorModel::PlayStep(const ActStep& step) {
  bool isAnswered = false;
  co_await Ask([&] { step_->Setup(step); }, step_->OnSetupCompleted, isAnswered);
  // The black of the beginning lifts once the first step to be played is set up, so its
  // preparations stay hidden. Later steps find the flag cleared.
  if (hasToFadeOut_) co_await FadeOut();
  if (isAnswered) co_await Ask([&] { step_->Execute(); }, step_->OnStepCompleted, isAnswered);
  // Reached when either the setup or the execution was left behind, as both report in the same
  // flag.
  if (!isAnswered) co_await FastForwardStep(step);
}

Routine ActDirectorModel::FastForwardStep(const ActStep& step) {
  bool isAnswered = false;
  co_await Ask([&] { step_->FastForward(step); }, step_->OnFastForwardCompleted, isAnswered);
}

Routine ActDirectorModel::Ask(std::function<void()> request, const Event<>& answer,
                              bool& isAnswered) {
  isAnswered = false;
  // Subscribed before the request, because a step may answer inside that very call.
  const Subscription answered = answer.Subscribe([&] { isAnswered = true; });
  try {
    // A request that throws before it answers is treated like a silent one: the wait below runs
    // out and the step is abandoned.
    request();
  } catch (...) {
    LogException(std::current_exception(), "a step of an act");
  }

  double waited = 0;
  while (!isAnswered && waited <= step_->AllowedSeconds() + kActGraceSeconds) {
    co_await NextFrame();
    // A frame of half a second counts as 0.1, and time spent waiting for the player does not
    // count.
    if (!step_->IsWaitingForPlayer()) waited += std::min(clock_.DeltaTime(), kLongestFrame);
  }
  if (isAnswered) co_return;
  LogError("The {} step of act {} does not answer and is left behind.", NameOf(step_->Type()),
           act_.actId);
  step_->Abandon();
}

Routine ActDirectorModel::FinishAct() {
  OnActCleanUp.Raise();
  // Has to be false before End raises OnActEnded, or the manager would not start the next act from
  // there.
  isPlaying_ = false;
  isInCameraTransition_ = true;
  // LeaveBlack, called during the clean-up above, makes this skip the fade so the next act finds
  // the screen black.
  if (!disableFade_) co_await FadeOut();

  // Set before the event, since a listener may call End from inside it.
  isWaitingForEnd_ = true;
  OnAllStepsEnded.Raise();
  co_await WaitAtMost(kActCameraBackSeconds, [this] { return !isWaitingForEnd_; });
  if (!isWaitingForEnd_) co_return;
  LogError("The camera does not come back from act {}.", act_.actId);
  End();
}

// An act that a start finds in the save would play behind the loading screen, which keeps the
// screen black until it leaves. One that begins with black takes that over.
Routine ActDirectorModel::WaitForLoadingScreen() {
  // Either the act before has left its black to this one, or no black is showing.
  if (hasToFadeOut_ || !fade_.Showing()) co_return;
  co_await Until([this] { return !fade_.Showing(); });
  if (disableFade_) co_return;
  // With this set, the FadeIn that follows has nothing to do.
  hasToFadeOut_ = true;
  SetBlackScreen(true);
}

Routine ActDirectorModel::FadeIn() {
  // Marks the black as this act's to lift, even when it was there already and no fade is needed.
  if (std::exchange(hasToFadeOut_, true)) co_return;
  const auto isBlack = std::make_shared<bool>(false);  // the fade outlives the map
  fade_.FadeIn([isBlack] { *isBlack = true; });
  co_await WaitAtMost(kActFadeSeconds, [&] { return *isBlack; });
  if (*isBlack) co_return;
  LogError("The fade to black of act {} does not end.", act_.actId);
  SetBlackScreen(true);
}

Routine ActDirectorModel::FadeOut() {
  hasToFadeOut_ = false;
  const auto isClear = std::make_shared<bool>(false);
  fade_.FadeOut(GameGlobalSettings::Acts::FADE_OUT_DELAY, [isClear] { *isClear = true; });
  co_await WaitAtMost(GameGlobalSettings::Acts::FADE_OUT_DELAY + kActFadeSeconds,
                      [&] { return *isClear; });
  if (*isClear) co_return;
  LogError("The fade from black of act {} does not end.", act_.actId);
  SetBlackScreen(false);
}

void ActDirectorModel::SetBlackScreen(bool isBlack) {
  // A fade still under way could otherwise change the screen again after it is set.
  fade_.StopAll();
  fade_.SetBlackScreen(isBlack);
}

Routine ActDirectorModel::WaitAtMost(double seconds, std::function<bool()> isOver) {
  // Goes by the clock and, unlike Ask, does not shorten long frames. A fade of 1 second gets 2
  // with the grace.
  const double end = clock_.Time() + seconds + kActGraceSeconds;
  co_await Until([&] { return isOver() || clock_.Time() > end; });
}
