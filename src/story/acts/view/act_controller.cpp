/*
 * Turns act events into what the map and the bars show. Initialize subscribes to the director, the
 * schedule and the tutorial step, then SyncActs sets the places on the map to match the progress
 * so far. After that StartAct hides the quest views and mostly the bars too, and EndAct brings
 * them back once no act is scheduled or playing, so they stay hidden through a run of acts.
 */
#include "story/acts/view/act_controller.h"

#include <algorithm>

#include "items/collectibles/infinite_energy.h"
#include "map/view/acts/act_container_view.h"
#include "map/view/acts/act_restoration_view.h"
#include "map/view/map_view.h"
#include "map/view/places/customizable_state.h"
#include "quests/quest_manager.h"
#include "story/acts/act_director_model.h"
#include "story/acts/act_manager_model.h"
#include "story/acts/act_manager_utils.h"
#include "story/acts/act_step_kinds.h"
#include "story/acts/view/act_director_controller.h"
#include "story/acts/view/act_stage_controller.h"
#include "ui/closeable_ui_manager.h"
#include "ui/view/persistent_ui_animation.h"
#include "ui/view/persistent_ui_view.h"

ActController::ActController(ActDirectorController& directorController,
                             const ActDirectorModel& director,
                             const ActTutorialStepModel& tutorialStep,
                             const IActManagerModel& schedule, const IQuestManagerModel& quests,
                             ActStageController& stage, MapView& map, const PersistentUIView& ui,
                             ICloseableUIManager& screens, IInfiniteEnergyModel& tea)
    : directorController_(directorController),
      director_(director),
      tutorialStep_(tutorialStep),
      schedule_(schedule),
      quests_(quests),
      stage_(stage),
      map_(map),
      ui_(ui),
      screens_(screens),
      tea_(tea) {}

void ActController::Initialize() {
  // Comes first, so the director controller's own handlers are subscribed ahead of the ones below.
  directorController_.Initialize();
  subscriptions_ += director_.OnActStarted.Subscribe([this] { StartAct(); });
  subscriptions_ += director_.OnActEnded.Subscribe([this] { EndAct(); });
  subscriptions_ += schedule_.OnActDropped.Subscribe([this](int actId, ActType type) {
    if (ActContainerView* act = map_.FindAct(ActId(actId), type)) act->ActivateFinalState();
    EndAct();  // the act before may have left the bars hidden for it
  });
  subscriptions_ += tutorialStep_.OnTutorialStarted.Subscribe([this] { ShowHud(); });
  // A lesson inside another kind of act showed the bars only for its own length. In a tutorial act
  // they stay.
  subscriptions_ += tutorialStep_.OnTutorialEnded.Subscribe([this] {
    if (director_.CurrentActType() != ActType::TutorialAct) HideHud();
  });
  SyncActs();
}

void ActController::SyncActs() {
  for (const ActType type :
       {ActType::QuestAct, ActType::NewDayAct, ActType::TutorialAct, ActType::SpecialOrderAct}) {
    for (ActContainerView* act : map_.Acts(type)) SyncAct(*act);
  }
}

void ActController::SyncAct(ActContainerView& act) {
  // A place never goes back, so one whose act still waits must not be shown restored before.
  if (schedule_.IsActScheduled(ToInt(act.Id()), act.Type())) return act.ActivateStartState();
  // The place of the active quest is shown in its start state even though its act is not scheduled
  // yet, but only while no other act waits.
  const bool isNext = act.Type() == ActType::QuestAct && quests_.ActiveQuestId() == act.QuestId();
  if (isNext && !schedule_.HasActScheduled()) act.ActivateStartState();
  // An act neither scheduled nor complete goes no further; unless it was the next one, its place
  // is left untouched.
  if (!schedule_.IsActComplete(act.Id())) return;

  act.ActivateFinalState();
  ActivateChosenLook(act);
  // Every completed act gets its place restored, but only the latest one also sets up the world
  // stage.
  if (IsLatest(act)) stage_.InitializeWorldStage(act);
}

// Without a choice, or when that look is no longer there, the place shows the first one that costs
// nothing.
void ActController::ActivateChosenLook(const ActContainerView& act) {
  if (!act.HasRestoration() || !act.RestorationView()->HasCustomization()) return;
  ActRestorationView& place = *act.RestorationView();
  const ActRestorationCustomizableState& looks = *place.CustomizationState();
  std::optional<int> option = schedule_.GetSelectedRestorationOption(act.Id());
  // With options 1, 2 and 3 registered and 2 and 3 simple, a saved 1 is kept, while a saved 7 is
  // dropped and becomes 2. If there are no simple options either, nothing is selected.
  if (option && std::ranges::count(looks.RegisteredOptions(), *option) == 0) option.reset();
  const std::vector<int> simple = looks.RegisteredSimpleOptions();
  if (!option && !simple.empty()) option = simple.front();
  if (option) place.SelectCustomizationOption(*option);
}

bool ActController::IsLatest(const ActContainerView& act) const {
  if (act.Type() == ActType::QuestAct) return quests_.LastCompletedQuestId() == act.QuestId();
  // A new day's act belongs to a quest that is still active, not completed, and the day has to
  // match as well.
  return act.Type() == ActType::NewDayAct && quests_.ActiveQuestId() == act.QuestId() &&
         quests_.CurrentQuestDay() == ActManagerUtils::GetDay(ToInt(act.Id()));
}

void ActController::StartAct() {
  map_.SetQuestWorldViewsActive(false);
  const bool isLaterLesson = director_.CurrentActType() == ActType::TutorialAct &&
                             !ActManagerUtils::IsMainTutorialAct(director_.CurrentActId());
  // A later lesson hides only the quest views; open screens and the bars stay as they are.
  if (isLaterLesson) return;
  screens_.CloseScreens();
  HideHud();
}

void ActController::EndAct() {
  // Also reached when an act is dropped, possibly in the middle of a run. The act that ends last
  // passes this check and restores the screen.
  if (schedule_.HasActScheduled() || director_.IsActPlaying()) return;
  map_.SetQuestWorldViewsActive(true);
  ShowHud();
}

// Without his board he cannot tap, so that his tea waits.
void ActController::HideHud() {
  // Both holds are kept in members so that they last beyond this call, until ShowHud replaces them
  // with empty ones.
  hudInput_ = ui_.AnimationContainer().HoldInput();
  warmTea_ = tea_.KeepWarm();
  ui_.AnimationContainer().AnimateHide();
}

void ActController::ShowHud() {
  hudInput_ = {};
  warmTea_ = {};
  ui_.AnimationContainer().AnimateShow();
}
