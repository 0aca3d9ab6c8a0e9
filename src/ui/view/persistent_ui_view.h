#pragma once

#include "base/scope.h"
#include "platform/engine/scene/view.h"
#include "ui/view/persistent_ui_animation.h"

// The root of everything that lies over the map; one for the game session. It knows only the
// containers into which the features put their bars, screens and badges.
class PersistentUIView : public View {
 public:
  using View::View;

  // From back to front.
  Object& FullScreenUIContainer() const { return *fullScreen_; }  // the board
  Object& BottomBarContainer() const { return *bottomBar_; }
  Object& IndicatorHandContainer() const { return *indicatorHand_; }
  Object& PopupsBehindTopbarContainer() const { return *popupsBehindTopbar_; }
  Object& TopBarContainer() const { return *topBar_; }
  Object& FeedbackContainer() const { return *feedback_; }
  Object& PopupsContainer() const { return *popups_; }
  Object& FullScreenOverlayUIContainer() const { return *fullScreenOverlay_; }
  Object& ToastNotificationContainer() const { return *toasts_; }
  Object& DisconnectContainer() const { return *disconnect_; }
  Object& PriorityPopupsContainer() const { return *priorityPopups_; }
  Object& CloudSaveConflictContainer() const { return *cloudSaveConflict_; }

  // Columns at the edges of the map, for badges of 120 x 120.
  Object& LeftBadgesContainer() const { return *leftBadges_; }
  Object& LowerLeftBadgesContainer() const { return *lowerLeftBadges_; }
  Object& RightBadgesContainer() const { return *rightBadges_; }
  Object& LowerRightBadgesContainer() const { return *lowerRightBadges_; }

  Object& PoolsContainer() const { return *pools_; }  // hidden
  Object& CenterScreenPoint() const { return *centerScreenPoint_; }
  PersistentUIAnimation& AnimationContainer() const { return *animation_; }

 private:
  Part<Object> fullScreen_{*this, "fullScreenUIContainer"};
  Part<PersistentUIAnimation> animation_{*this, "animationContainer"};
  Part<Object> bottomBar_{*this, "bottomBarContainer"};
  Part<Object> indicatorHand_{*this, "indicatorHandContainer"};
  Part<Object> popupsBehindTopbar_{*this, "popupsBehindTopbarContainer"};
  Part<Object> topBar_{*this, "topBarContainer"};
  Part<Object> feedback_{*this, "feedbackContainer"};
  Part<Object> popups_{*this, "popupsContainer"};
  Part<Object> fullScreenOverlay_{*this, "fullScreenOverlayUIContainer"};
  Part<Object> toasts_{*this, "toastNotificationContainer"};
  Part<Object> disconnect_{*this, "disconnectContainer"};
  Part<Object> priorityPopups_{*this, "priorityPopupsContainer"};
  Part<Object> cloudSaveConflict_{*this, "cloudSaveConflictContainer"};
  Part<Object> leftBadges_{*this, "leftBadgesContainer"};
  Part<Object> lowerLeftBadges_{*this, "lowerLeftBadgesContainer"};
  Part<Object> rightBadges_{*this, "rightBadgesContainer"};
  Part<Object> lowerRightBadges_{*this, "lowerRightBadgesContainer"};
  Part<Object> pools_{*this, "poolsContainer"};
  Part<Object> centerScreenPoint_{*this, "centerScreenPoint"};
};

// For the views of the game session, which are registered before there are containers.
inline auto ContainerOf(Object& (PersistentUIView::*container)() const) {
  return
      [container](Scope& scope) -> Object& { return (scope.Get<PersistentUIView>().*container)(); };
}
