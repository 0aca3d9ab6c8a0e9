/*
 * Connects the survey model to its popup and its badge. An activated survey registers a trigger in
 * the priority queue, and the popup opens when the turn comes; a tap on the badge opens it without
 * the queue. Both ways meet in Enable, which checks that there is still something to show. The
 * badge controller creates its view late and afterwards only switches its notification.
 */
#include "features/surveys/view/user_feedback_controller.h"

#include <utility>

#include "catalog/characters/characters_sprite_database.h"
#include "features/surveys/user_feedback_model.h"
#include "platform/engine/scene/templates.h"
#include "ui/priority_trigger_manager.h"
#include "ui/view/persistent_ui_view.h"

UserFeedbackController::UserFeedbackController(UserFeedbackModel& model,
                                               UserFeedbackBadgeModel& badge,
                                               const ILazy<Ref<UserFeedbackUIView>>& view,
                                               const CharactersSpriteDatabase& portraits,
                                               IPriorityTriggerManager& queue,
                                               const ILocalizationProvider& texts)
    : model_(model),
      badge_(badge),
      lazyView_(view),
      portraits_(portraits),
      queue_(queue),
      rewardText_(texts, "Main/user_feedback_reward") {}

void UserFeedbackController::Initialize() {
  subscriptions_ +=
      model_.OnUserFeedbackActivated.Subscribe([this] { queue_.RegisterTrigger(trigger_); });
  subscriptions_ += badge_.OnToggleInteraction.Subscribe([this] {
    // A survey that was closed is no longer current, so it is made current again before the popup
    // asks for it.
    model_.UpdatePendingFeedbackSettings();
    Enable();
  });
  subscriptions_ +=
      trigger_.OnTriggered.Subscribe([this](PriorityTurn turn) { Enable(std::move(turn)); });
  // Comes last, because it may raise OnUserFeedbackActivated at once and the subscription has to
  // exist. The model must be initialised already, or it has no candidates.
  model_.ActiveOnStartApp();
}

void UserFeedbackController::Enable(PriorityTurn turn) {
  // He may have been faster, by the badge, or it was withdrawn before its turn.
  if (!model_.HasCurrent() || !model_.HasPendingFeedback()) return;
  // Done once: a second setup would subscribe twice to the same button.
  if (!view_) SetupView();
  const int gems = model_.HcReward();
  // A survey that pays nothing shows no reward text, rather than a promise of 0.
  view_->SetupRewardText(gems > 0 ? rewardText_.Format(gems) : "");
  view_->Open(std::move(turn));
}

void UserFeedbackController::SetupView() {
  view_ = lazyView_.Value();
  view_->SetPortraitSprite(portraits_.GetDefaultPortrait());
  subscriptions_ += view_->OnClick().Subscribe([this] {
    // Must come before Close: OnClose leads to PopupClosed, which clears the current survey, and
    // OpenForm would then find nothing to pay for.
    model_.OpenForm();
    view_->Close();
  });
  subscriptions_ += view_->OnClose.Subscribe([this] { model_.PopupClosed(); });
}

UserFeedbackBadgeUIController::UserFeedbackBadgeUIController(UserFeedbackBadgeModel& badge,
                                                             Templates& templates,
                                                             PersistentUIView& ui)
    : BaseHUDButtonController(badge), badge_(badge), templates_(templates), ui_(ui) {}

// Its container outlives the map.
UserFeedbackBadgeUIController::~UserFeedbackBadgeUIController() {
  if (view_) view_->GetObject().Destroy();
}

void UserFeedbackBadgeUIController::Initialize() {
  BaseHUDButtonController::Initialize();
  changes_ = badge_.OnActiveStateChanged.Subscribe([this] { SyncView(); });
  // The badge may be active from the start, with a survey left pending in the saved data.
  SyncView();
}

void UserFeedbackBadgeUIController::SyncView() {
  if (!view_ && badge_.IsActive()) {
    view_ = templates_.Create<UserFeedbackBadgeUIView>("Surveys/UserFeedbackBadgeUIView",
                                                       ui_.LeftBadgesContainer());
    SetupView(*view_);
  }
  // Also reached right after creation. An inactive badge keeps its view and only loses the
  // notification.
  if (view_) view_->SetNotificationActive(badge_.IsActive());
}
