#pragma once

#include "base/event.h"

class DebugPanelModel;
class IDeveloperDetectionModel;
class IFirebaseManager;
class IPlayerPrefs;

// Says who may open the debug panel: developers, and all who play on the backend's development
// instance. The answer is kept for the next start, which begins before anybody is signed in.
class SRDebugTriggerManager {
 public:
  SRDebugTriggerManager(const IDeveloperDetectionModel& detection, const IFirebaseManager& backend,
                        IPlayerPrefs& playerPrefs, DebugPanelModel& panel)
      : detection_(detection), backend_(backend), playerPrefs_(playerPrefs), panel_(panel) {}

  void Initialize();

 private:
  void SetTriggerState();

  const IDeveloperDetectionModel& detection_;
  const IFirebaseManager& backend_;
  IPlayerPrefs& playerPrefs_;
  DebugPanelModel& panel_;
  Subscription refreshes_;
};
