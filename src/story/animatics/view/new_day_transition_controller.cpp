/*
 * Shows the card between two days: first the day that is complete, then, when the view triggers
 * it, the new one. The number of the new day is kept in newDay_ between these two moments. Skip
 * and continue both end in End(), which hides the card and tells the model.
 */
#include "story/animatics/view/new_day_transition_controller.h"

#include "story/animatics/animatic_manager_model.h"
#include "story/animatics/view/new_day_transition_view.h"

void NewDayTransitionController::Initialize() {
  subscriptions_ +=
      model_.OnNewDayTransitionStart.Subscribe([this](int day) { ShowCompleteDay(day); });
}

bool NewDayTransitionController::IsShown() const {
  // Asks whether the view exists first, so polling does not create it.
  return view_.IsValueCreated() && view_.Value()->IsEnabled();
}

NewDayTransitionView& NewDayTransitionController::View() {
  if (!view_.IsValueCreated()) {
    const NewDayTransitionView& view = *view_.Value();
    subscriptions_ += view.OnDayTransitionTriggered().Subscribe([this] { ShowNewDay(); });
    subscriptions_ += view.OnSkipClick().Subscribe([this] { End(); });
    subscriptions_ += view.OnContinueClick().Subscribe([this] { End(); });
  }
  return *view_.Value();
}

void NewDayTransitionController::ShowCompleteDay(int newDay) {
  newDay_ = newDay;
  // The event carries the day that begins: for day 5 the card first shows 4, and ShowNewDay()
  // later changes it to 5.
  View().ChangeState(DayTransitionState::CompleteDay, newDayIndexText_.Format(newDay - 1));
  View().Play();
}

void NewDayTransitionController::ShowNewDay() {
  // Set before the state changes, so the card already has its chapter when the new day appears.
  View().Card().chapterId = newDay_;
  View().ChangeState(DayTransitionState::NewDay, newDayIndexText_.Format(newDay_));
}

void NewDayTransitionController::End() {
  // A click that comes when the card is not shown must not announce an end, since EndAnimatic()
  // serves animatics too.
  if (!IsShown()) return;
  View().Hide();
  model_.EndAnimatic();
}
