/*
 * Decides when a question is due and remembers that it was answered. Initialize picks one moment
 * from the settings and watches for it; when it comes, RaisePopupActivated checks that nothing was
 * answered yet, that there is something to ask for and that the requirements hold, and only then
 * raises OnActivated. An answer goes through NoteAnswer, which ends the watching. The two derived
 * models add their own check and what follows a yes.
 */
#include "features/prompts/incentive_model.h"

#include "ads/local_notification_manager.h"
#include "ads/notification_permission_request.h"
#include "analytics/prompt_events.h"
#include "board/board.h"
#include "economy/energy/energy.h"
#include "features/prompts/popup_requirements.h"
#include "features/prompts/rate_box.h"
#include "options/addresses.h"

void IncentiveModel::Initialize() {
  // The kind of moment is read once here, whereas Amount reads the settings anew at each event: a
  // changed number counts at once, a changed kind doesn't.
  const Requirements requirements = requirements_();
  if (popupAlreadySeen_ || !requirements) return;
  switch (requirements->triggerCondition.type) {
    case PopupConditionType::StartApp:
      // Only noted, since nobody may be listening yet; the controller calls ActiveOnStartApp once
      // it has subscribed.
      openOnStartEnabled_ = true;
      break;
    case PopupConditionType::CompleteQuest:
      conditions_ += moments_.quests.OnQuestRewarded.Subscribe([this](int) {
        // At least, not exactly: with an amount of 5, a fifth quest that comes too early for the
        // tutorial leaves the sixth to try again.
        if (moments_.quests.CompletedQuestCount() >= Amount()) RaisePopupActivated();
      });
      break;
    case PopupConditionType::CloseBoard:
      conditions_ += moments_.board.OnClosed.Subscribe([this] {
        // Due when energy is low: with an amount of 10, closing the board at 10 passes, at 11 it
        // doesn't.
        if (moments_.energy.CurrentEnergy() <= Amount()) RaisePopupActivated();
      });
      break;
    case PopupConditionType::SpecificQuest:
      conditions_ += moments_.quests.OnQuestRewarded.Subscribe([this](int) {
        // Here the amount names a quest instead of counting.
        if (moments_.quests.IsQuestComplete(Amount())) RaisePopupActivated();
      });
      break;
    case PopupConditionType::EventReward:
      break;
  }
}

int IncentiveModel::Amount() const {
  const Requirements requirements = requirements_();
  return requirements ? requirements->triggerCondition.amount : 0;
}

bool IncentiveModel::RequirementsComplete() const {
  const Requirements requirements = requirements_();
  return requirements && AreRequirementsComplete(*requirements, moments_.quests, moments_.lessons);
}

void IncentiveModel::RaisePopupActivated() const {
  if (!popupAlreadySeen_ && CanAsk() && RequirementsComplete()) OnActivated.Raise();
}

void IncentiveModel::NoteAnswer() {
  // Written through the reference into the caller's record, and set before OnAnswered so that
  // listeners find it done.
  popupAlreadySeen_ = true;
  conditions_.Cancel();
  OnAnswered.Raise();
}

NotificationIncentiveModel::NotificationIncentiveModel(
    const ISettings<NotificationIncentiveSettings>& settings, NotificationIncentiveData& data,
    const ITutorialStepStateProvider& lessons, const IQuestProgress& quests,
    const IBoardModel& board, const IEnergyModel& energy, ILocalNotificationManager& reminders,
    INotificationPermissionRequestModel& permission, IAnalyticsManager& analytics)
    : IncentiveModel([&settings] { return settings->triggerRequirements; }, data.popupAlreadySeen,
                     {lessons, quests, board, energy}),
      reminders_(reminders),
      permission_(permission),
      analytics_(analytics) {}

void NotificationIncentiveModel::Initialize() {
  IncentiveModel::Initialize();
  // Kept apart from conditions_, because an accepted question cancels those before it asks for the
  // permission.
  results_ =
      permission_.OnResult.Subscribe([this](bool isGranted) { HandlePermissionResult(isGranted); });
}

bool NotificationIncentiveModel::CanAsk() const { return !reminders_.HasPermissions(); }

void NotificationIncentiveModel::NotificationAccepted() {
  // A yes counts as answered even if the permission is then refused.
  NoteAnswer();
  permission_.AskForPermission();
}

void NotificationIncentiveModel::HandlePermissionResult(bool isGranted) {
  if (!isGranted) return;
  reminders_.GrantPermission();
  // Reported only if the manager itself now has the permission, not on the bare grant.
  if (reminders_.HasPermissions()) PromptEvents::NotificationsEnabledIOS(analytics_);
}

ReviewIncentiveModel::ReviewIncentiveModel(const ISettings<ReviewIncentiveSettings>& settings,
                                           ReviewIncentiveData& data,
                                           const ITutorialStepStateProvider& lessons,
                                           const IQuestProgress& quests, const IBoardModel& board,
                                           const IEnergyModel& energy, const Addresses& addresses,
                                           IApplication& application)
    : IncentiveModel([&settings] { return settings->triggerRequirements; }, data.popupAlreadySeen,
                     {lessons, quests, board, energy}),
      addresses_(addresses),
      application_(application) {}

bool ReviewIncentiveModel::CanAsk() const { return !addresses_.storePage.empty(); }

void ReviewIncentiveModel::OpenInAppReview() {
  AndroidRateBox::OpenInAppReview(application_, addresses_);
}
