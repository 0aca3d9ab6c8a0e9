#include "app/view/pause_manager_controller.h"

#include "app/pause_manager.h"
#include "app/view/fade_to_black_scene_transition.h"
#include "toolkit/clocks.h"

PauseManagerController::PauseManagerController(IPauseManagerModel& model,
                                               const ILazy<Ref<PauseManagerView>>& view,
                                               FadeToBlackSceneTransition& fade,
                                               const ITimeProvider& time, ICoroutineRunner& runner)
    : model_(model), view_(view), fade_(fade), time_(time), hideLoading_(runner) {
  subscriptions_ += model.OnSyncStart.Subscribe([this] {
    hideLoading_.Stop();  // that of the pause before
    view_.Value()->GetObject().SetActive(true);
  });
  subscriptions_ += model.OnPause.Subscribe([this](bool isPaused) {
    const bool isCovered = view_.IsValueCreated() && view_.Value()->GetObject().IsActive();
    if (!isPaused && isCovered) hideLoading_.Start(HideLoadingScreen(*this));
  });
}

// It waits for the fade's time, not for the fade: one that is replaced never tells its end, and the
// reward of an ad is paid only now.
Routine PauseManagerController::HideLoadingScreen(PauseManagerController& self) {
  constexpr float kFadeDelay = 0.25f;
  constexpr float kFadeSeconds = 1;
  co_await RealSeconds(1);
  self.view_.Value()->GetObject().SetActive(false);
  // An act's black is the act's to take away. While time stands, with a question open, none would
  // ever fade.
  if (!self.fade_.IsInUse() && self.time_.TimeScale() > 0) {
    self.fade_.SetBlackScreen(true);
    self.fade_.FadeOut(kFadeDelay);
  }
  co_await Seconds(kFadeDelay + kFadeSeconds);
  self.model_.RaiseLoadingFinished();
}
