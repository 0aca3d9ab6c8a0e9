/*
 * Turns the attributes of an act into links to its stages, camera and characters, and passes state
 * changes on to the restorations beside it. Read only stores ids; OnCreated looks them up in the
 * world, so it has to run after Read. The restoration components are not kept but fetched from the
 * object at each call, and an act may have several of them or none.
 */
#include "map/view/acts/act_container_view.h"

#include <algorithm>
#include <iterator>
#include <sstream>

#include "base/error.h"
#include "map/view/world_link.h"
#include "platform/engine/scene/templates.h"

// Searches the table of enum names. An unknown name throws, so a misspelt type does not pass for a
// QuestAct.
static ActType ActTypeNamed(std::string_view name) {
  const auto& all = EnumNames<ActType>::all;
  const auto* found = std::ranges::find(all, name, &EnumName::name);
  if (found == std::end(all)) throw FormatError("no act is of the type " + std::string(name));
  return static_cast<ActType>(found->value);
}

void ActContainerView::Read(const Attributes& attributes) {
  type_ = ActTypeNamed(attributes.Text("type", "QuestAct"));
  id_ = ActId{static_cast<int>(attributes.Number("act"))};
  questId_ = static_cast<int>(attributes.Number("quest"));
  actStageId_ = attributes.Text("stage");
  worldStageId_ = attributes.Text("worldStage");
  defaultCameraId_ = attributes.Text("defaultCamera");
  // Numbers are split at blanks, so "1 2 4" gives 1, 2, 4 and an empty text gives nobody. Reading
  // stops at the first piece that is no number: "1 x 4" gives only 1.
  std::istringstream characters{std::string(attributes.Text("worldCharacters"))};
  worldCharacters_.assign(std::istream_iterator<int>(characters), {});
}

void ActContainerView::OnCreated() {
  actStage_ = FindInWorld<ActStageView>(*this, actStageId_);
  worldStage_ = FindInWorld<ActStageView>(*this, worldStageId_);
  defaultCamera_ = FindInWorld<ActCameraView>(*this, defaultCameraId_);
}

// A camera named by the act itself wins over the one below its stage.
const ActCameraView* ActContainerView::DefaultCameraPivot() const {
  if (defaultCamera_) return defaultCamera_.Get();
  return actStage_ ? actStage_->Camera() : nullptr;
}

ActRestorationView* ActContainerView::RestorationView() const {
  return GetObject().Get<ActRestorationView>();
}

ActTimelineRestorationView* ActContainerView::TimelineRestorationView() const {
  return GetObject().Get<ActTimelineRestorationView>();
}

ActCutsceneAnimationView* ActContainerView::CutsceneAnimationView() const {
  return GetObject().Get<ActCutsceneAnimationView>();
}

bool ActContainerView::HasRestoration() const {
  return RestorationView() && RestorationView()->IsRestorationDefined();
}

bool ActContainerView::HasTimelineRestoration() const {
  return TimelineRestorationView() && TimelineRestorationView()->IsRestorationDefined();
}

// A cutscene can play without changing a place, so having one is not enough here.
bool ActContainerView::HasCutsceneRestoration() const {
  return HasCutscene() && CutsceneAnimationView()->IsRestorationDefined();
}

void ActContainerView::ActivateStartState() {
  if (HasRestoration()) RestorationView()->ActivateStartState();
  if (HasTimelineRestoration()) TimelineRestorationView()->ActivateStartState();
  if (HasCutsceneRestoration()) CutsceneAnimationView()->ActivateStartState();
}

// The three do not exclude each other. They run in this order, so where two of them name the same
// place, the later one has the last word.
void ActContainerView::ActivateFinalState() {
  if (HasRestoration()) RestorationView()->ActivateFinalState();
  if (HasTimelineRestoration()) TimelineRestorationView()->ActivateFinalState();
  if (HasCutsceneRestoration()) CutsceneAnimationView()->ActivateFinalState();
}
