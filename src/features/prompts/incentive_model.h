/*
 * Declares the shared logic for questions asked once, with one derived model for notifications and
 * one for a review. The base watches the chosen moment and raises OnActivated; a controller shows
 * the popup and reports the answer back, which ends in NoteAnswer. Settings come through a
 * function and the answered flag through a reference, so the base needs neither record type.
 * Initialize has to run before OpenOnStartEnabled is read.
 */
#pragma once

#include <functional>
#include <optional>

#include "features/prompts/incentive_records.h"

class IAnalyticsManager;
class IApplication;
class IBoardModel;
class IEnergyModel;
class ILocalNotificationManager;
class INotificationPermissionRequestModel;
class IQuestProgress;
struct Addresses;

// What decides when a prompt is due.
struct IncentiveMoments {
  const ITutorialStepStateProvider& lessons;
  const IQuestProgress& quests;
  const IBoardModel& board;
  const IEnergyModel& energy;
};

// A question that the game asks the player once, at a moment that the settings choose.
class IncentiveModel {
 public:
  using Requirements = std::optional<PopupTriggerRequirementsSettings>;

  // The flag is kept by reference, so the record it lives in must outlive the model.
  IncentiveModel(std::function<Requirements()> requirements, bool& popupAlreadySeen,
                 const IncentiveMoments& moments)
      : requirements_(std::move(requirements)),
        popupAlreadySeen_(popupAlreadySeen),
        moments_(moments) {}
  virtual ~IncentiveModel() = default;

  virtual void Initialize();
  bool OpenOnStartEnabled() const { return openOnStartEnabled_; }
  // Needs a listener on OnActivated to have an effect, and passes the same checks as the other
  // moments.
  void ActiveOnStartApp() const { RaisePopupActivated(); }
  bool RequirementsComplete() const;
  // Skips the checks, even the one for an earlier answer.
  void ForceShow() const { OnActivated.Raise(); }  // for developers

  Event<> OnActivated;  // it is due
  Event<> OnAnswered;

 protected:
  virtual bool CanAsk() const = 0;  // there is something to ask for
  // Derived models call this on yes and no alike; either one settles the question.
  void NoteAnswer();

 private:
  void RaisePopupActivated() const;
  // Zero without requirements, but then RequirementsComplete is false and no moment raises the
  // event.
  int Amount() const;  // as it is set now

  std::function<Requirements()> requirements_;
  bool& popupAlreadySeen_;
  IncentiveMoments moments_;
  // Stays false if the question was already answered before Initialize.
  bool openOnStartEnabled_ = false;
  Subscriptions conditions_;
};

// May the game remind the player?
class NotificationIncentiveModel : public IncentiveModel {
 public:
  NotificationIncentiveModel(const ISettings<NotificationIncentiveSettings>& settings,
                             NotificationIncentiveData& data,
                             const ITutorialStepStateProvider& lessons,
                             const IQuestProgress& quests, const IBoardModel& board,
                             const IEnergyModel& energy, ILocalNotificationManager& reminders,
                             INotificationPermissionRequestModel& permission,
                             IAnalyticsManager& analytics);

  void Initialize() override;
  void NotificationAccepted();
  void NotificationRefused() { NoteAnswer(); }

 private:
  bool CanAsk() const override;
  void HandlePermissionResult(bool isGranted);

  ILocalNotificationManager& reminders_;
  INotificationPermissionRequestModel& permission_;
  IAnalyticsManager& analytics_;
  // Outlives the answer, unlike conditions_.
  Subscription results_;
};

// Would he give the game some stars?
class ReviewIncentiveModel : public IncentiveModel {
 public:
  ReviewIncentiveModel(const ISettings<ReviewIncentiveSettings>& settings,
                       ReviewIncentiveData& data, const ITutorialStepStateProvider& lessons,
                       const IQuestProgress& quests, const IBoardModel& board,
                       const IEnergyModel& energy, const Addresses& addresses,
                       IApplication& application);

  void PopupClosed() { NoteAnswer(); }
  void OpenInAppReview();

 private:
  bool CanAsk() const override;

  const Addresses& addresses_;
  IApplication& application_;
};
