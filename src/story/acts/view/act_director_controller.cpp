/*
 * Follows the director through an act. Its start looks up the act's view and takes the camera, the
 * clean-up resets the steps and the stage, and the end of all steps starts EndAct, which flies the
 * camera and then tells the director to end. OnActEnded finally releases the camera. The view
 * found at the start serves the later phases; if it is null, they skip the map and the camera
 * flight, but the act still ends.
 */
#include "story/acts/view/act_director_controller.h"

#include "base/log.h"
#include "map/view/acts/act_container_view.h"
#include "map/view/map_view.h"
#include "platform/engine/scene/camera.h"
#include "quests/quest_manager.h"
#include "story/acts/act_director_model.h"
#include "story/acts/act_manager_model.h"
#include "story/acts/view/act_camera_controller.h"
#include "story/acts/view/act_stage_controller.h"
#include "story/acts/view/act_step_controller.h"

namespace {

// Acts of a new day and tutorials have none, so the stage is left alone both at their start and at
// their clean-up.
bool ActHasStage(ActType type) {
  return type == ActType::QuestAct || type == ActType::SpecialOrderAct;
}

}  // namespace

ActDirectorController::ActDirectorController(ActDirectorModel& director,
                                             const IActManagerModel& schedule,
                                             const IQuestManagerModel& quests, MapView& map,
                                             ActCameraController& camera, ActStageController& stage,
                                             const ActStepControllers& steps,
                                             ICoroutineRunner& runner)
    : director_(director),
      schedule_(schedule),
      quests_(quests),
      map_(map),
      camera_(camera),
      stage_(stage),
      steps_(steps),
      end_(runner) {}

void ActDirectorController::Initialize() {
  subscriptions_ += director_.OnActStarted.Subscribe([this] { HandleActStarted(); });
  subscriptions_ += director_.OnActCleanUp.Subscribe([this] { HandleActCleanUp(); });
  subscriptions_ += director_.OnAllStepsEnded.Subscribe([this] { end_.Start(EndAct()); });
  // Also when the director has given up waiting for the camera.
  subscriptions_ += director_.OnActEnded.Subscribe([this] {
    end_.Stop();
    // If the next act is already playing, it needs the camera, so the lock stays.
    if (!director_.IsActPlaying()) camera_.End();
  });
  for (BaseActStepController* step : steps_) step->Initialize();
}

void ActDirectorController::HandleActStarted() {
  const ActType type = director_.CurrentActType();
  // Assigned even when nothing is found, so the view of the act before is not used by mistake.
  currentActView_ = map_.FindAct(ActId(director_.CurrentActId()), type);
  if (!currentActView_) return LogError("Error! Unable to find act {}.", director_.CurrentActId());
  camera_.Start();
  if (ActHasStage(type)) stage_.Initialize(*currentActView_, director_.ActStartingCharacters());
}

void ActDirectorController::HandleActCleanUp() {
  // The steps are cleaned up in every case, also for an act without a view or a stage.
  for (BaseActStepController* step : steps_) step->CleanUp();
  if (!currentActView_ || !ActHasStage(currentActView_->Type())) return;
  stage_.InitializeWorldStage(*currentActView_);
  // After these no flight follows, and a stage is seen from closer than the player can come.
  if (currentActView_->Type() == ActType::SpecialOrderAct) return camera_.PlaceBack();
  // With a next quest, the flight in ReturnCamera brings the zoom back; without one it returns
  // before flying.
  if (!quests_.ActiveQuestId()) camera_.ZoomBack();
}

Routine ActDirectorController::EndAct() {
  if (currentActView_) co_await ReturnCamera();
  director_.End();
}

// To the marker of the next quest. When that one opens a day, the new day's act flies there.
Routine ActDirectorController::ReturnCamera() {
  const ActType type = currentActView_->Type();
  const std::optional<int> nextQuest = quests_.ActiveQuestId();
  // Other kinds of act end without a flight, as does an act after which no quest is active.
  if (!nextQuest || (type != ActType::QuestAct && type != ActType::NewDayAct)) co_return;

  // Only a quest act returns to the remembered place here. A new day's act goes on to the marker,
  // even if its quest is the first of the day.
  if (type == ActType::QuestAct && quests_.IsQuestFirstOfDay(*nextQuest)) {
    co_await camera_.AnimateBack(std::nullopt);
  } else if (const ActContainerView* next = ContainerOfQuest(*nextQuest)) {
    // The place is the marker's, but the zoom is the one remembered at the start. If the quest has
    // no container, the camera stays where it is.
    co_await camera_.AnimateBack(GroundPlace(next->QuestIndicatorPivot()));
  }
}

const ActContainerView* ActDirectorController::ContainerOfQuest(int questId) const {
  // Null both when the quest has no act and when the map does not have that act.
  const std::optional<int> actId = schedule_.TryGetActIdFromQuestId(questId);
  return actId ? map_.FindAct(ActId(*actId), ActType::QuestAct) : nullptr;
}
