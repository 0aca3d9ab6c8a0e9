#pragma once

#include "base/event.h"

// Asks the system whether the game may remind the player.
class INotificationPermissionRequestModel {
 public:
  virtual ~INotificationPermissionRequestModel() = default;
  virtual void AskForPermission() = 0;

  Event<bool> OnResult;  // whether it was granted
};
