#pragma once

#include "base/event.h"
#include "ui/toast_notification_type.h"

class ITimeProvider;

// Collects the refusals of a map's models, and says which of them the player is told.
class IToastNotificationModel {
 public:
  virtual ~IToastNotificationModel() = default;

  virtual void Report(ToastNotificationType type) = 0;
  virtual void ListenTo(const Event<ToastNotificationType>& refusals) = 0;  // for rooms above

  // And whether a toast of another type may replace it.
  Event<ToastNotificationType, bool> OnNotificationTriggered;
};

class ToastNotificationModel : public IToastNotificationModel {
 public:
  explicit ToastNotificationModel(const ITimeProvider& time) : time_(time) {}

  void Report(ToastNotificationType type) override;
  void ListenTo(const Event<ToastNotificationType>& refusals) override;
  void ListenToOpenedChests(const Event<>& opened);
  void ListenToSuperCharge(const Event<int>& levels);
  void ListenToMissingCoins(const Event<int>& missing);

 private:
  void EvaluateBoardFullToast();

  const ITimeProvider& time_;
  double nextBoardFullTimer_ = 0;
  int boardFullCount_ = 0;
  Subscriptions subscriptions_;
};
