/*
 * Turns the active quest into a place on the ground and brings the world camera there, at once for
 * a starting map or as a flight from the board. Both ways share PlaceOfActiveQuest(), and the
 * camera stays where it is when that finds nothing.
 */
#include "quests/view/quest_camera.h"

#include "base/log.h"
#include "camera/camera_manager.h"
#include "map/view/acts/act_container_view.h"
#include "map/view/map_view.h"
#include "quests/quest_manager.h"
#include "ui/closeable_ui_manager.h"
#include "ui/view/persistent_ui_animation.h"

namespace {

constexpr double kCameraAnimationDuration = 0.75;
constexpr float kCameraSkipDelay = 0.5f;

std::optional<Vec3> PlaceOfActiveQuest(const IQuestManagerModel& quests, const MapView& map) {
  const std::optional<int> id = quests.ActiveQuestId();
  const ActContainerView* act = id ? map.FindQuestAct(*id) : nullptr;
  return act ? std::optional(GroundPlace(act->QuestIndicatorPivot())) : std::nullopt;
}

UIHold HoldMarkerInput(const MapView& map) {
  map.QuestMarkers().isInteractable = false;
  // Runs when the hold is let go. The markers may be gone by then, hence the Ref and its test.
  return UIHold([markers = Ref<Object>(map.QuestMarkers())] {
    if (markers) markers->isInteractable = true;
  });
}

}  // namespace

void CameraStartPositionController::Initialize() {
  const std::optional<Vec3> place = PlaceOfActiveQuest(quests_, map_);
  if (place) cameras_.WorldCamera().SetPosition(*place);
}

Routine OpenQuestsCameraController::AnimateCameraToActiveQuest() {
  screens_.CloseScreens();
  if (!quests_.ActiveQuest()) ReportMissingQuest();
  const std::optional<Vec3> place = PlaceOfActiveQuest(quests_, map_);
  if (!place) co_return;

  // These three live in the coroutine's frame, so input and dragging come back when it ends, even
  // if it is destroyed in mid-flight.
  const UIHold bars = bars_.HoldInput();
  const UIHold markers = HoldMarkerInput(map_);
  const CameraDragLock lock(cameras_);
  co_await cameras_.WorldCamera().AnimateToPositionRoutine(
      {.position = *place,
       .duration = kCameraAnimationDuration,
       .skipIfCloseToTarget = true,
       .delayBeforeSkipping = kCameraSkipDelay});
}

void OpenQuestsCameraController::ReportMissingQuest() const {
  const std::optional<int> last = quests_.LastCompletedQuestId();
  // Takes ids to run from 0 without gaps: with 5 completed quests the last id is 4, and 4 == 5 -
  // 1, so no quest is missing. With none completed, last is empty and equals no number, so the
  // error is logged.
  const bool areAllCompleted = last == quests_.CompletedQuestCount() - 1;
  if (areAllCompleted) return;
  LogError("Trying to move camera to active quest, but none was found. Last completed quest: {}.",
           last ? std::to_string(*last) : "");
}
