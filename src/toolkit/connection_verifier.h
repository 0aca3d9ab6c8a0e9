/*
 * Declares how the connection is asked for, set up and watched for changes of status.
 */
#pragma once

#include "base/event.h"

class IConnectionVerifier {
 public:
  virtual ~IConnectionVerifier() = default;
  virtual bool HasConnection() const = 0;
  virtual void Initialize() = 0;
  virtual void EnableConnectionOptions() = 0;

  Event<bool> OnConnectionStatusChanged;  // the new status
};
