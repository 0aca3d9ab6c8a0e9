/*
 * Declares the owner of everything the player sees of the live events. It holds references to the
 * models it listens to, so these must outlive it, and moves each event's interface from the map of
 * running ones to the list of ended ones.
 */
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "base/coroutine_runner.h"
#include "liveops/view/live_ops_ui_controller_factory.h"

class IBoardModel;
class IBottomBarModel;
class IPersistentUIModel;
class LiveOpsManagerModel;

// Shows all live events of the map, for as long as they are there.
class LiveOpsManagerController {
 public:
  LiveOpsManagerController(LiveOpsManagerModel& manager, const LiveOpsUIControllerFactory& factory,
                           const IPersistentUIModel& buttons, const IBottomBarModel& bottomBar,
                           const IBoardModel& board, ICoroutineRunner& runner);

  void Initialize();

 private:
  void HandleInstantiated(LiveOpsModel& event);
  void HandleEnded(const LiveOpsModel& event);
  static Routine Dispose(LiveOpsManagerController& self);

  void FollowOtherBadges();
  void ShowMapBadges(bool isOnMap);

  LiveOpsManagerModel& manager_;
  const LiveOpsUIControllerFactory& factory_;
  const IPersistentUIModel& buttons_;
  const IBottomBarModel& bottomBar_;
  const IBoardModel& board_;

  std::map<int, std::unique_ptr<LiveOpsEventUI>> uiControllers_;  // by uid
  std::vector<std::unique_ptr<LiveOpsEventUI>> over_;
  UniqueCoroutine disposal_;
  // Declared last and so destroyed first, while the containers its callbacks walk through still
  // exist.
  Subscriptions subscriptions_;
};
