#include "hud/view/bottom_bar/badges_container_controller.h"

#include "hud/badge_manager_model.h"
#include "hud/bottom_bar_model.h"

void BadgesContainerController::Initialize() {
  barChanges_ = bottomBar_.OnBottomBarStateChanged.Subscribe(
      [this](BottomBarChangeOrigin origin, bool isOpen) {
        // The quest screen counts as the board's side: the map's badges make way for it.
        const bool isBoardSide = origin == BottomBarChangeOrigin::Board ? isOpen : !isOpen;
        badges_.HideAll(isBoardSide ? BadgeLocation::World : BadgeLocation::Board);
        badges_.ShowAll(isBoardSide ? BadgeLocation::Board : BadgeLocation::World);
      });
}
