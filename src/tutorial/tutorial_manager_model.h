#pragma once

#include <memory>

#include "base/coroutine_runner.h"
#include "base/event.h"
#include "config/settings.h"
#include "hints/lesson_hints.h"
#include "story/lesson_player.h"
#include "tutorial/tutorial_catalog_settings.h"

class ICurrencyWalletModel;
class ITutorialStage;
class IWalletsProvider;
struct TutorialManagerData;

// Plays one lesson at a time, and saves how far it has got. A lesson that cannot go on is logged
// and ends as if it were learnt: nobody is ever locked in.
class TutorialManagerModel final : public ILessonPlayer, public ILessonHints {
 public:
  TutorialManagerModel(TutorialManagerData& data, const ISettings<TutorialCatalogSettings>& catalog,
                       IWalletsProvider& wallets, ICoroutineRunner& runner);

  void EnterStage(ITutorialStage& stage) { stage_ = &stage; }
  void LeaveStage();  // before it is destroyed; a running lesson goes on at the next start

  bool StartTutorial(int tutorialId) override;
  bool EnableHelpers() const override { return enableHelpers_; }
  const TutorialSubStepSettings* CurrentSubStep() const { return current_; }  // null: none runs

  Event<> OnTutorialStart;

 private:
  Routine Play(TutorialStepSettings lesson);
  Routine PlaySubSteps(const TutorialStepSettings& lesson);
  void LogFailure(int tutorialId) const;
  void EndTutorial();
  void SetEnableHelpers(bool enableHelpers);
  void GuardHardCurrency();

  TutorialManagerData& data_;
  const ISettings<TutorialCatalogSettings>& catalog_;
  ICurrencyWalletModel& gems_;
  ITutorialStage* stage_ = nullptr;
  const TutorialSubStepSettings* current_ = nullptr;  // owned by the routine
  bool enableHelpers_ = false;
  UniqueCoroutine run_;
  Subscriptions subscriptions_;
};
