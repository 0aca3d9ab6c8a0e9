/*
 * Switches the bottom bar, the badges and the back key together. Initialize ties this to a map:
 * when an act ends, everything is switched on if the main lessons are done, and changes of the
 * connection switch the back key alone.
 */
#include "hud/persistent_ui_model.h"

#include "hud/badge_manager_model.h"
#include "hud/bottom_bar_model.h"
#include "progress/act_state.h"
#include "progress/tutorial_step_state_provider.h"
#include "toolkit/connection_verifier.h"
#include "ui/closeable_ui_manager.h"

PersistentUIModel::PersistentUIModel(IBottomBarModel& bottomBar, IBadgeManagerModel& badges,
                                     ICloseableUIManager& stack,
                                     const IConnectionVerifier& connection)
    : bottomBar_(bottomBar), badges_(badges), stack_(stack), connection_(connection) {}

void PersistentUIModel::Initialize(const IActState& acts,
                                   const ITutorialStepStateProvider& lessons) {
  bottomBar_.Initialize();
  // Initialize runs for each map, so the old subscriptions go first; otherwise the handlers would
  // pile up, one set for each map.
  subscriptions_.Drop();
  subscriptions_ += acts.OnActEnded.Subscribe([this, &lessons] {
    if (lessons.MainSequenceCompleted()) SetAllButtonsInteractableState(true);
  });
  subscriptions_ += connection_.OnConnectionStatusChanged.Subscribe(
      [this](bool hasConnection) { stack_.SetHandleBackButton(hasConnection); });
}

void PersistentUIModel::SetAllButtonsInteractableState(bool isInteractable) {
  bottomBar_.SetInteractable(isInteractable);
  badges_.SetInteractable(isInteractable);
  stack_.SetHandleBackButton(isInteractable);
  // Raised last, so that listeners find the bar, the badges and the back key already switched.
  OnButtonsInteractableChanged.Raise(isInteractable);
}

void PersistentUIModel::SetBoardInteractableState(bool isInteractable) {
  bottomBar_.OpenBoard().SetInteractable(isInteractable);
}
