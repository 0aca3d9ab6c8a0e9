#pragma once

// Reminds the player of the game while he is away.
class ILocalNotificationManager {
 public:
  virtual ~ILocalNotificationManager() = default;
  virtual void ScheduleAll() = 0;  // may throw
};
