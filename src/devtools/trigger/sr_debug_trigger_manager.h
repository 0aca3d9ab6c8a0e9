#pragma once

#include "base/event.h"

class IDebugPanel;
class IDeveloperDetectionModel;
class IFirebaseAuth;
class IFirebaseManager;
class IPlayerPrefs;

// Says who may open the debug panel.
class ISRDebugTriggerManager {
 public:
  virtual ~ISRDebugTriggerManager() = default;
  virtual bool IsTriggerEnabled() const = 0;
  virtual void Initialize() = 0;
};

// Developers may, and all who play on the backend's development instance. The answer is kept for
// the next start, which begins before anybody is signed in.
class SRDebugTriggerManager : public ISRDebugTriggerManager {
 public:
  SRDebugTriggerManager(const IDeveloperDetectionModel& detection, const IFirebaseManager& backend,
                        IPlayerPrefs& playerPrefs, IDebugPanel& panel)
      : detection_(detection), backend_(backend), playerPrefs_(playerPrefs), panel_(panel) {}

  bool IsTriggerEnabled() const override;
  void Initialize() override;

 private:
  void SetTriggerState();

  const IDeveloperDetectionModel& detection_;
  const IFirebaseManager& backend_;
  IPlayerPrefs& playerPrefs_;
  IDebugPanel& panel_;
  Subscription refreshes_;
};
