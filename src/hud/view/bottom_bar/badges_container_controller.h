#pragma once

#include "base/event.h"

class IBadgeManagerModel;
class IBottomBarModel;

// Shows the badges of the map or those of the board, as the bottom bar changes.
class BadgesContainerController {
 public:
  BadgesContainerController(IBadgeManagerModel& badges, const IBottomBarModel& bottomBar)
      : badges_(badges), bottomBar_(bottomBar) {}

  void Initialize();

 private:
  IBadgeManagerModel& badges_;
  const IBottomBarModel& bottomBar_;
  Subscription barChanges_;
};
