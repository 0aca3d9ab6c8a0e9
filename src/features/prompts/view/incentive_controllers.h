/*
 * Declares the controllers that put the prompts on screen. The base class handles waiting,
 * opening, the delay and closing; derived classes supply the view and can react in two steps,
 * HandleAnswer before the close and HandleClosed once the view reports it. Feedback stands outside
 * this hierarchy, since it is opened directly with a turn that another popup gives up.
 */
#pragma once

#include <optional>

#include "features/prompts/view/incentive_popups.h"
#include "toolkit/lazy.h"
#include "ui/patient_trigger.h"

class CharactersSpriteDatabase;
class IAnalyticsManager;
class ICloseableUIManager;
class IGameSettingsModel;
class IPriorityTriggerManager;
class ITimeProvider;
class IncentiveModel;
class NotificationIncentiveModel;
class ReviewIncentiveModel;
struct Addresses;

// A question that waits until no screen is open. Only its buttons close it, and they are deaf for a
// second: nobody shall answer with a tap that was meant for something else.
class IncentiveController {
 public:
  IncentiveController(IncentiveModel& model, PriorityTriggerType type,
                      IPriorityTriggerManager& queue, const ICloseableUIManager& screens,
                      const ITimeProvider& clock)
      : model_(model), clock_(clock), trigger_(type, queue, screens) {}
  virtual ~IncentiveController() = default;

  // Needs an initialized model, as it reads whether to open at the start.
  void Initialize();

 protected:
  // Called at the first opening only; the base keeps the result.
  virtual GenericTwoButtonsPopupUIView& CreateView() = 0;
  virtual void HandleAnswer(bool isYes) = 0;  // before the popup closes
  // Not reached when the popup closes without an answer.
  virtual void HandleClosed(bool isYes) {}

 private:
  void Enable(PriorityTurn turn);
  // Ignored during the delay and while an earlier answer is pending.
  void Answer(bool isYes);
  bool EnableClose() const;

  IncentiveModel& model_;
  const ITimeProvider& clock_;
  PatientTrigger trigger_;
  Ref<GenericTwoButtonsPopupUIView> view_;
  // In the clock's time, set anew at each opening.
  double nextCloseTime_ = 0;
  std::optional<bool> answer_;  // none: the map ends under an open question
  // Last, so that it is destroyed first and no handler meets members that are gone.
  Subscriptions subscriptions_;
};

class NotificationIncentiveController : public IncentiveController {
 public:
  NotificationIncentiveController(NotificationIncentiveModel& model,
                                  const ILazy<Ref<NotificationUIView>>& view,
                                  const CharactersSpriteDatabase& portraits,
                                  IPriorityTriggerManager& queue,
                                  const ICloseableUIManager& screens, const ITimeProvider& clock,
                                  IAnalyticsManager& analytics);

 private:
  GenericTwoButtonsPopupUIView& CreateView() override;
  void HandleAnswer(bool isYes) override;

  // The same object as the base's private model_, under its own type for the calls the base
  // doesn't know.
  NotificationIncentiveModel& model_;
  const ILazy<Ref<NotificationUIView>>& lazyView_;
  const CharactersSpriteDatabase& portraits_;
  IAnalyticsManager& analytics_;
};

// Asks who didn't like it what is missing.
class FeedbackIncentiveController {
 public:
  FeedbackIncentiveController(IGameSettingsModel& settings, const Addresses& addresses,
                              const ILazy<Ref<FeedbackIncentiveUIView>>& view,
                              const CharactersSpriteDatabase& portraits,
                              IAnalyticsManager& analytics)
      : settings_(settings),
        addresses_(addresses),
        lazyView_(view),
        portraits_(portraits),
        analytics_(analytics) {}

  // Opens nothing without a support mail; the turn is then dropped.
  void Enable(PriorityTurn turn);

 private:
  void SetupView();
  void Answer(bool isYes);

  IGameSettingsModel& settings_;
  const Addresses& addresses_;
  const ILazy<Ref<FeedbackIncentiveUIView>>& lazyView_;
  const CharactersSpriteDatabase& portraits_;
  IAnalyticsManager& analytics_;
  // Empty until the first opening, which also subscribes its buttons.
  Ref<FeedbackIncentiveUIView> view_;
  Subscriptions subscriptions_;
};

class ReviewIncentiveController : public IncentiveController {
 public:
  ReviewIncentiveController(ReviewIncentiveModel& model, FeedbackIncentiveController& feedback,
                            const ILazy<Ref<ReviewIncentiveUIView>>& view,
                            IPriorityTriggerManager& queue, const ICloseableUIManager& screens,
                            const ITimeProvider& clock, IAnalyticsManager& analytics);

 private:
  GenericTwoButtonsPopupUIView& CreateView() override { return *lazyView_.Value(); }
  // Only reports to analytics; the model hears of the answer in HandleClosed.
  void HandleAnswer(bool isYes) override;
  void HandleClosed(bool isYes) override;

  ReviewIncentiveModel& model_;
  // Receives the turn after a no.
  FeedbackIncentiveController& feedback_;
  const ILazy<Ref<ReviewIncentiveUIView>>& lazyView_;
  IAnalyticsManager& analytics_;
};
