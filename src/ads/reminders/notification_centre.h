#pragma once

#include <map>
#include <optional>

#include "base/date_time.h"
#include "base/ref.h"
#include "platform/services/desktop_notices.h"

class IDateTimeProvider;
class IPlayerPrefs;
class MainThread;

// Gives notices to the desktop when their time has come and the player is away. What is left when
// the game closes, the desktop gets at once; what is still left when it starts again comes back.
// Nothing is shown before he allows it.
class NotificationCentre : public Referable {
 public:
  NotificationCentre(IDesktopNotices& desktop, IPlayerPrefs& preferences,
                     const IDateTimeProvider& clock, MainThread& mainThread);
  ~NotificationCentre();

  bool HasPermissions() const;
  void GrantPermission();

  void Schedule(DateTime utcTime, DesktopNotice notice);
  void CancelAll() { timetable_.clear(); }
  // Who is back needs no notices. Those to come stay: he may leave before there is a new plan.
  void HandlePause(bool isPaused);

  // The last one that the player has clicked, also to start the game.
  std::optional<int> LastNotificationId() const { return lastClicked_; }

 private:
  void WaitForNext();
  void ShowDue();

  IDesktopNotices& desktop_;
  IPlayerPrefs& preferences_;
  const IDateTimeProvider& clock_;
  MainThread& mainThread_;
  NoticePlan timetable_;
  std::optional<int> lastClicked_;
  bool isAway_ = false;
  bool isWaiting_ = false;
  bool hasShown_ = false;  // since he left
  Subscription clicks_;
};
