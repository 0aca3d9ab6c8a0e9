/*
 * Keeps the map button in step with whether a reward can be taken, and wires the clicks and clips
 * of the board button. The first looks up its state at each change of progress or of the active
 * quest. A click carries the button's location: one sends it through the model, the other through
 * OnClick.
 */
#include "quests/view/buttons/open_quests_button_controllers.h"

#include "quests/quest_manager.h"
#include "quests/view/shown_quest_progress.h"

void OpenQuestsButtonUIController::Initialize() {
  BaseHUDButtonController::Initialize();
  subscriptions_ += progress_.OnChange.Subscribe([this] { SyncView(); });
  subscriptions_ += quests_.OnActiveQuestUpdated.Subscribe([this] { SyncView(); });
  // The events tell only of later changes, so the first state is set here.
  SyncView();
}

void OpenQuestsButtonUIController::SyncView() {
  view_->SetNotificationActive(progress_.IsRewardAvailable());
}

void OpenQuestsButtonUIController::OnClickHandler() {
  // Comes first, so that the model already holds the location when the base handler runs.
  model_.SetCurrentLocation(view_->Location());
  BaseHUDButtonController::OnClickHandler();
}

BoardOpenQuestsButtonUIController::BoardOpenQuestsButtonUIController(OpenQuestsButtonOrders& view,
                                                                     ICoroutineRunner& runner)
    : view_(view),
      animation_(runner),
      clicks_(view.OnClick.Subscribe([this] { OnClick.Raise(view_->Location()); })) {}

void BoardOpenQuestsButtonUIController::PlayDefaultShowAnimation() {
  // A ShowThenIdle() still waiting would otherwise start the idle clip over this one.
  animation_.Stop();
  view_->PlayDefaultShowAnimation();
}

Routine BoardOpenQuestsButtonUIController::ShowThenIdle(Ref<OpenQuestsButtonOrders> view) {
  co_await view->PlayCompleteShowAnimation();
  if (view) view->PlayCompleteIdleAnimation();
}
