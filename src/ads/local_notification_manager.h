#pragma once

// Reminds the player of the game while he is away.
class ILocalNotificationManager {
 public:
  virtual ~ILocalNotificationManager() = default;
  virtual void ScheduleAll() = 0;  // may throw

  virtual bool HasPermissions() const { return true; }  // nothing to ask the player for
  virtual void GrantPermission() {}
};
