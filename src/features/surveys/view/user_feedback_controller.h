/*
 * Declares the two controllers of the surveys, one for the popup and one for the badge in the HUD.
 * They share no view and do not call each other; what they have in common is the badge model,
 * whose tap opens the popup and whose state shows the badge.
 */
#pragma once

#include "features/surveys/view/user_feedback_ui_view.h"
#include "toolkit/lazy.h"
#include "toolkit/localized_text.h"
#include "ui/priority_trigger.h"

class CharactersSpriteDatabase;
class IPriorityTriggerManager;
class PersistentUIView;
class Templates;
class UserFeedbackBadgeModel;
class UserFeedbackModel;

// The popup of a survey: when its turn comes, and again from its badge.
class UserFeedbackController {
 public:
  UserFeedbackController(UserFeedbackModel& model, UserFeedbackBadgeModel& badge,
                         const ILazy<Ref<UserFeedbackUIView>>& view,
                         const CharactersSpriteDatabase& portraits, IPriorityTriggerManager& queue,
                         const ILocalizationProvider& texts);

  void Initialize();

 private:
  // The queue passes its turn, which moves on to the view; the badge calls without one.
  void Enable(PriorityTurn turn = {});
  void SetupView();

  UserFeedbackModel& model_;
  UserFeedbackBadgeModel& badge_;
  // Asked for its value only when the first popup is due.
  const ILazy<Ref<UserFeedbackUIView>>& lazyView_;
  const CharactersSpriteDatabase& portraits_;
  IPriorityTriggerManager& queue_;
  LocalizedText rewardText_;
  // One trigger serves every survey, registered anew at each activation.
  PriorityTrigger trigger_{PriorityTriggerType::UserFeedback};
  // Null until the first popup.
  Ref<UserFeedbackUIView> view_;
  // Declared last and so destroyed first, while the members its callbacks use still exist.
  Subscriptions subscriptions_;
};

// The badge is made when a survey first waits.
class UserFeedbackBadgeUIController : public BaseHUDButtonController {
 public:
  UserFeedbackBadgeUIController(UserFeedbackBadgeModel& badge, Templates& templates,
                                PersistentUIView& ui);
  ~UserFeedbackBadgeUIController() override;

  void Initialize() override;

 private:
  void SyncView();

  UserFeedbackBadgeModel& badge_;
  Templates& templates_;
  PersistentUIView& ui_;
  Ref<UserFeedbackBadgeUIView> view_;
  Subscription changes_;
};
