/*
 * Ties a model's pause events to a view that covers the game, and holds what the hiding routine
 * needs between its waits.
 */
#pragma once

#include "base/coroutine_runner.h"
#include "platform/engine/scene/view.h"
#include "toolkit/lazy.h"

class FadeToBlackSceneTransition;
class IPauseManagerModel;
class ITimeProvider;

class PauseManagerView : public View {
 public:
  using View::View;
};

// Covers the game while its clock is set right after a long pause.
class PauseManagerController {
 public:
  PauseManagerController(IPauseManagerModel& model, const ILazy<Ref<PauseManagerView>>& view,
                         FadeToBlackSceneTransition& fade, const ITimeProvider& time,
                         ICoroutineRunner& runner);

 private:
  static Routine HideLoadingScreen(PauseManagerController& self);

  IPauseManagerModel& model_;
  const ILazy<Ref<PauseManagerView>>& view_;
  FadeToBlackSceneTransition& fade_;
  const ITimeProvider& time_;
  UniqueCoroutine hideLoading_;
  // Declared last and therefore destroyed first: its handlers capture this and use view_ and
  // hideLoading_, which must still be there while an event can reach them.
  Subscriptions subscriptions_;
};
