/*
 * Polls the session until nothing is missing, then waits out the fade, saves the picture and
 * closes the shell. Each look schedules the next step on the main thread, so at most one is
 * pending. A timeout closes too, but leaves isKept_ false.
 */
#include "app/first_screen.h"

#include "app/application_session_model.h"
#include "app/scene_transitions.h"
#include "base/log.h"
#include "platform/engine/drawing/painter.h"

namespace {
constexpr double kSecondsBetweenLooks = 0.1;
constexpr double kLongestFade = 3;  // nobody tells when it has become light
}  // namespace

FirstScreen::FirstScreen(Shell& shell, ApplicationSession& session, std::string file)
    : shell_(shell), engine_(shell.GetEngine()), session_(session), file_(std::move(file)) {
  engine_.mainThread.ScheduleAfter(kSecondsBetweenLooks, [this] { Look(); });
}

void FirstScreen::Look() {
  // A closing shell ends the chain: nothing more is scheduled.
  if (shell_.IsClosing()) return;
  const std::string missing = WhatIsMissing();
  if (missing.empty()) {
    LogInfo("The first screen is there after {:.2f} s", engine_.clock.RealTime());
    engine_.mainThread.ScheduleAfter(kLongestFade, [this] { Keep(); });
  } else if (engine_.clock.RealTime() < kLongestWait) {
    engine_.mainThread.ScheduleAfter(kSecondsBetweenLooks, [this] { Look(); });
  } else {
    LogError("The game did not reach its first screen in {} s: {}", kLongestWait, missing);
    shell_.Close();
  }
}

void FirstScreen::Keep() {
  isKept_ = engine_.stage.painter->SaveScreenshot(file_);
  if (!isKept_) LogError("The picture could not be written to {}", file_);
  shell_.Close();
}

std::string FirstScreen::WhatIsMissing() const {
  // Each check relies on the ones before it: the game must exist before its context is asked, and
  // the first gap found is the one reported.
  IGameSession* game = session_.GameSession();
  if (!game) return "the services have not started";
  if (!game->ActiveContext() || !game->ActiveContext()->IsInitialized()) return "there is no map";
  if (session_.isLoadingSceneLoading) return "the loading screen is still there";
  if (game->FadeToBlack().Showing()) return "it is still dark";
  return "";
}
