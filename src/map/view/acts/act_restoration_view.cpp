/*
 * Links an act to the place it restores and puts that place into the act's state. Reading stores
 * the place's id and the state number, OnCreated finds the place, and the activations then hand
 * the number to it. ActRestorationView adds the stage, the cameras and the chosen look, which it
 * applies before the place changes. The other two differ mainly in the attribute that names their
 * place.
 */
#include "map/view/acts/act_restoration_view.h"

#include "base/log.h"
#include "map/view/acts/act_stage_view.h"
#include "map/view/places/customizable_state.h"
#include "map/view/places/restoration_container_view.h"
#include "map/view/world_link.h"
#include "platform/engine/scene/templates.h"
#include "sound/sound_effects_model.h"

void BaseActRestorationView::ReadRestoration(const Attributes& attributes,
                                             const char* placeAttribute) {
  placeId_ = attributes.Text(placeAttribute);
  // With state="7" quest="3" the state is 7, and without `state` it is 3. Zero or less leaves the
  // restoration undefined.
  state_ = static_cast<int>(attributes.Number("state", attributes.Number("quest")));
}

void BaseActRestorationView::OnCreated() {
  place_ = FindInWorld<RestorationContainerView>(*this, placeId_);
}

void BaseActRestorationView::ActivateStartState() {
  if (IsRestorationDefined()) place_->ActivateStartState(state_);
}

void BaseActRestorationView::ActivateFinalState() {
  if (IsRestorationDefined()) place_->ActivateFinalState(state_);
}

// Hiding and showing need only the place, not a valid state.
void BaseActRestorationView::HideRestoration() {
  if (place_) place_->HideRestoration();
}

void BaseActRestorationView::ShowRestoration() {
  if (place_) place_->ShowRestoration();
}

void ActRestorationView::Read(const Attributes& attributes) {
  ReadRestoration(attributes, "restores");
  stageId_ = attributes.Text("stage");
  lookCameraId_ = attributes.Text("lookCamera");
  lookMarkerId_ = attributes.Text("lookMarker");
  sound_ = attributes.Text("sound");
}

void ActRestorationView::OnCreated() {
  // The base finds the place; without this call it would stay null and the activations would do
  // nothing.
  BaseActRestorationView::OnCreated();
  stage_ = FindInWorld(*this, stageId_);
  // StartCameraPivot and EndCameraPivot dereference this camera, so they may be called only where
  // the act names a stage with a camera below it. RestorationCameraPivot needs it too, unless
  // there is a look camera.
  if (stage_) stageCamera_ = stage_->InChildren<ActCameraView>();
  lookCamera_ = FindInWorld<ActCameraView>(*this, lookCameraId_);
  lookMarker_ = FindInWorld(*this, lookMarkerId_);
}

const ActCameraView& ActRestorationView::RestorationCameraPivot() const {
  return lookCamera_ ? *lookCamera_ : StartCameraPivot();
}

void ActRestorationView::ActivateFinalState() {
  // The look goes first, so that the place enters its final state with the look already picked.
  ShowSelectedOption();
  BaseActRestorationView::ActivateFinalState();
}

Routine ActRestorationView::AnimateStateChange() {
  if (!IsRestorationDefined()) co_return;
  ShowSelectedOption();
  // An act without a sound of its own stays silent: the common one is skipped as well. Both are
  // started before the wait, so they accompany the change instead of following it.
  if (!sound_.empty()) {
    auto& sounds = Service<ISoundEffectsModel>();
    sounds.PlayNamed("place-restored");
    sounds.PlayNamed(sound_);
  }
  co_await RestorationContainer()->AnimateStateChange(RestorationStateId());
}

ActRestorationCustomizableState* ActRestorationView::CustomizationState() const {
  if (!IsRestorationDefined()) return nullptr;
  return RestorationContainer()->CustomizableState(RestorationStateId());
}

void ActRestorationView::SelectCustomizationOption(int uid) {
  selectedOption_ = uid;
  ShowSelectedOption();
}

// Without a choice the first registered look is taken and remembered: of 12 and 15 it picks 12,
// and later calls keep to it. A place that cannot be customized is left alone.
void ActRestorationView::ShowSelectedOption() {
  ActRestorationCustomizableState* state = CustomizationState();
  if (!state) return;
  const std::vector<int> options = state->RegisteredOptions();
  if (options.empty()) return LogError("No available option found for CustomizableState.");
  if (!selectedOption_) selectedOption_ = options.front();
  state->SelectOption(*selectedOption_);
}

void ActTimelineRestorationView::Read(const Attributes& attributes) {
  ReadRestoration(attributes, "timelineRestores");
}

void ActCutsceneAnimationView::Read(const Attributes& attributes) {
  ReadRestoration(attributes, "cutsceneRestores");
  cutscene_ = attributes.Text("cutscene");
  // Tells only that the attribute was written. IsRestorationDefined also wants the place to be
  // found and the state to be above 0.
  hasRestoration_ = attributes.Has("cutsceneRestores");
}
