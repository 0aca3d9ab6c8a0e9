#pragma once

#include <optional>
#include <string>

#include "platform/engine/scene/component.h"

class ActCameraView;
class ActRestorationCustomizableState;
class RestorationContainerView;

// What an act does to a place. It stands beside the act's container and names the place by its id;
// the state is that of the act's `quest`, unless a `state` is given. Where the restoration is not
// defined, its operations do nothing.
class BaseActRestorationView : public Component {
 public:
  using Component::Component;

  RestorationContainerView* RestorationContainer() const { return place_.Get(); }
  int RestorationStateId() const { return state_; }
  bool IsRestorationDefined() const { return place_ && state_ > 0; }

  void ActivateStartState();
  virtual void ActivateFinalState();
  void HideRestoration();
  void ShowRestoration();

  void OnCreated() override;

 protected:
  void ReadRestoration(const Attributes& attributes, const char* placeAttribute);

 private:
  std::string placeId_;
  Ref<RestorationContainerView> place_;
  int state_ = 0;
};

// The change that a restoration step plays, with the place's own noise:
//   restores="cottage" stage="cottageStage" sound="hammer"
// Where the player chooses a look, also: lookCamera="cottageLooks" lookMarker="bedMarker"
class ActRestorationView : public BaseActRestorationView {
 public:
  using BaseActRestorationView::BaseActRestorationView;

  const ActCameraView& StartCameraPivot() const { return *stageCamera_; }
  const ActCameraView& EndCameraPivot() const { return *stageCamera_; }
  const ActCameraView& RestorationCameraPivot() const;
  Object* TransitionAnimationPivot() const { return stage_.Get(); }
  Object* CustomizationIndicatorPivot() const { return lookMarker_.Get(); }

  void ActivateFinalState() override;
  Routine AnimateStateChange();  // within a second

  bool HasCustomization() const { return CustomizationState() != nullptr; }
  ActRestorationCustomizableState* CustomizationState() const;
  // Once the place is restored there always is one: without a choice, the first.
  std::optional<int> SelectedCustomizationOption() const { return selectedOption_; }
  void SelectCustomizationOption(int uid);
  void StartPreview() { ActivateFinalState(); }
  void EndPreview() { ShowSelectedOption(); }

  void Read(const Attributes& attributes) override;
  void OnCreated() override;

 private:
  void ShowSelectedOption();

  std::string stageId_;
  std::string lookCameraId_;
  std::string lookMarkerId_;
  std::string sound_;
  Ref<Object> stage_;
  Ref<const ActCameraView> stageCamera_;
  Ref<const ActCameraView> lookCamera_;
  Ref<Object> lookMarker_;
  std::optional<int> selectedOption_;
};

// A change that a timeline reveals: timelineRestores="road"
class ActTimelineRestorationView : public BaseActRestorationView {
 public:
  using BaseActRestorationView::BaseActRestorationView;
  void DeactivateStartState() { HideRestoration(); }
  void Read(const Attributes& attributes) override;
};

// A scene that plays on the map, by its template, and what it changes:
//   cutscene="Story/Lamps" cutsceneRestores="road"
class ActCutsceneAnimationView : public BaseActRestorationView {
 public:
  using BaseActRestorationView::BaseActRestorationView;
  const std::string& CutsceneContainer() const { return cutscene_; }
  bool HasRestoration() const { return hasRestoration_; }
  void Read(const Attributes& attributes) override;

 private:
  std::string cutscene_;
  bool hasRestoration_ = false;
};
