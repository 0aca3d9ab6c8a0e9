#pragma once

#include <string>
#include <vector>

#include "map/act_id.h"
#include "map/view/acts/act_restoration_view.h"
#include "map/view/acts/act_stage_view.h"
#include "progress/act_state.h"

// One act on the map. It stands where the marker of its quest does, and names its stages by id:
//   <ActContainerView act="1003" quest="3" at="560 2280" stage="rockStage"
//                     worldStage="town" worldCharacters="1 2 4" restores="road"/>
// Without a `type` it is a QuestAct. People talk before the camera of its stage, unless it names
// another one: defaultCamera="hillCamera". What it changes is said in act_restoration_view.h.
class ActContainerView : public Component {
 public:
  using Component::Component;

  ActType Type() const { return type_; }
  ActId Id() const { return id_; }
  int QuestId() const { return questId_; }  // of a new day: its first quest
  Object& QuestIndicatorPivot() const { return GetObject(); }

  // Each is null where the act has none.
  const ActCameraView* DefaultCameraPivot() const;
  ActStageView* ActStage() const { return actStage_.Get(); }
  ActStageView* WorldStage() const { return worldStage_.Get(); }
  const std::vector<int>& WorldCharacters() const { return worldCharacters_; }
  ActRestorationView* RestorationView() const;
  ActTimelineRestorationView* TimelineRestorationView() const;
  ActCutsceneAnimationView* CutsceneAnimationView() const;

  bool HasRestoration() const;
  bool HasTimelineRestoration() const;
  bool HasCutscene() const { return CutsceneAnimationView() != nullptr; }
  bool HasCutsceneRestoration() const;

  void ActivateStartState();
  void ActivateFinalState();

  void Read(const Attributes& attributes) override;
  void OnCreated() override;

 private:
  ActType type_ = {};
  ActId id_ = {};
  int questId_ = 0;
  std::string actStageId_;
  std::string worldStageId_;
  std::string defaultCameraId_;
  Ref<ActStageView> actStage_;
  Ref<ActStageView> worldStage_;
  Ref<const ActCameraView> defaultCamera_;
  std::vector<int> worldCharacters_;
};
