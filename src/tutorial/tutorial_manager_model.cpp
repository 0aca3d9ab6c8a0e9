/*
 * Plays one lesson at a time as a coroutine, sub-step by sub-step, and keeps the progress and the
 * player's own gem amount in the saved data. StartTutorial settles the gems and starts the
 * routine, which ends in EndTutorial whether the lesson succeeds or throws. Leaving the stage
 * stops the routine but keeps the saved progress, so a later start can skip what was done.
 */
#include "tutorial/tutorial_manager_model.h"

#include <exception>
#include <iterator>
#include <utility>

#include "base/log.h"
#include "economy/wallets/wallets.h"
#include "toolkit/saturating_sum.h"
#include "tutorial/tutorial_manager_data.h"
#include "tutorial/tutorial_sub_step.h"

TutorialManagerModel::TutorialManagerModel(TutorialManagerData& data,
                                           const ISettings<TutorialCatalogSettings>& catalog,
                                           IWalletsProvider& wallets, ICoroutineRunner& runner)
    : data_(data), catalog_(catalog), gems_(wallets.GetHardCurrencyWallet()), run_(runner) {
  // What comes from elsewhere is the player's own, also before an interrupted lesson goes on.
  const auto remember = [this](int amount, CurrencyEarnSource source, const SourcePosition&) {
    // A lesson that was interrupted has no running routine, but its subStep is still above zero.
    const bool isInLesson = run_.IsRunning() || data_.subStep > 0;
    if (isInLesson && source != CurrencyEarnSource::Tutorial) {
      data_.startingHCAmount = SaturatingSum(data_.startingHCAmount, amount);
    }
  };
  subscriptions_ += gems_.OnEarn.Subscribe(remember);
  subscriptions_ += gems_.OnEarnSilent.Subscribe(remember);
}

void TutorialManagerModel::LeaveStage() {
  // The routine uses current_ and stage_, so it is stopped before they are cleared.
  run_.Stop();
  current_ = nullptr;
  stage_ = nullptr;
}

bool TutorialManagerModel::StartTutorial(int tutorialId) {
  const auto catalog = catalog_.Value();
  const TutorialStepSettings* lesson = catalog->Find(tutorialId);
  run_.Stop();
  if (!lesson) {
    LogError("Couldn't find settings for tutorial with id {}", tutorialId);
    EndTutorial();
    return false;
  }
  // Reads subStep to tell a fresh start from a resumed one, so it must run before the routine can
  // advance it.
  GuardHardCurrency();
  run_.Start(Play(*lesson));
  OnTutorialStart.Raise();
  return true;
}

// Takes the lesson by value, because the coroutine outlives the catalog pointer held in
// StartTutorial. PlaySubSteps may then borrow this copy, as it is awaited here.
Routine TutorialManagerModel::Play(TutorialStepSettings lesson) {
  try {
    co_await PlaySubSteps(lesson);
  } catch (...) {
    LogFailure(lesson.id);
  }
  EndTutorial();
}

Routine TutorialManagerModel::PlaySubSteps(const TutorialStepSettings& lesson) {
  if (!stage_) throw InvalidOperationError("there is no screen for a lesson");
  const UIHold locks = stage_->LockControls();
  for (int index = 0; index < std::ssize(lesson.subSteps); ++index) {
    current_ = lesson.subSteps[index].Get();
    if (!current_) throw FormatError("a sub-step is empty");
    const std::shared_ptr<ITutorialSubStep> subStep = stage_->MakeSubStep(*current_);
    // With subStep at 2, the sub-steps 0 and 1 are fast-forwarded and 2 is the first to be
    // executed.
    if (index < data_.subStep) {
      subStep->FastForward();
      continue;
    }
    SetEnableHelpers(current_->enableHelpers);
    // Runs when the goal is achieved and again when Execute returns. It assigns index + 1 instead
    // of adding, so the second call does no harm, and an interruption between the two does not
    // repeat the sub-step.
    const auto count = [this, index] { data_.subStep = index + 1; };
    const Subscription achieved = subStep->OnAchieved.Subscribe(count);
    co_await subStep->Execute();
    count();
  }
}

// Of the exception in hand.
void TutorialManagerModel::LogFailure(int tutorialId) const {
  // Rethrows to sort by type, so it may be called only from within a catch block. It must also
  // come before EndTutorial, which clears the current_ read below.
  try {
    throw;
  } catch (const SubStepValidationError& error) {
    if (*error.what()) LogError("{}", error.what());
    LogError("Validation failed in step with config {}", NameOf(current_->type));
    LogError("Validation failed on tutorial with Id {}", tutorialId);
  } catch (...) {
    LogException(std::current_exception(), fmt::format("tutorial with Id {}", tutorialId));
  }
}

void TutorialManagerModel::EndTutorial() {
  current_ = nullptr;
  // Both values are reset before the event, so listeners already see no lesson in progress.
  data_.startingHCAmount = 0;
  data_.subStep = 0;
  OnTutorialEnd.Raise();
}

void TutorialManagerModel::SetEnableHelpers(bool enableHelpers) {
  if (std::exchange(enableHelpers_, enableHelpers) != enableHelpers) {
    OnEnableHelpersValueChanged.Raise();
  }
}

// A lesson that goes on lends and gives its gems anew, so those of the last time are taken back.
void TutorialManagerModel::GuardHardCurrency() {
  // Example: a lesson starts at 50 gems and gives 20, and 5 more are earned elsewhere, which
  // raises the stored amount to 55. On resuming at a balance of 75, the 20 are spent again.
  if (data_.subStep == 0) {
    data_.startingHCAmount = gems_.Current();
  } else {
    (void)gems_.SpendSilent(gems_.Current() - data_.startingHCAmount);
  }
}
