#pragma once

#include <map>
#include <vector>

#include "platform/engine/scene/component.h"

// Where the world camera stands, and how much it sees: <ActCameraView at="300 2560" zoom="3"/>
class ActCameraView : public Component {
 public:
  using Component::Component;

  Object& CameraPivot() const { return GetObject(); }
  Vec3 Position() const;
  float CameraZoom() const { return zoom_; }

  void Read(const Attributes& attributes) override;

 private:
  float zoom_ = 0;
};

// Where the feet of a character stand.
class ActStageSpotView : public Component {
 public:
  using Component::Component;
};

// The spots below it, and the camera that looks at them. It hands out spots after a ClearStage.
class ActStageView : public Component {
 public:
  using Component::Component;

  const ActCameraView* Camera() const { return GetObject().InChildren<ActCameraView>(); }
  std::vector<ActStageSpotView*> StageSpotViews() const;

  Object* TryGetAvailableSpot(int characterId);  // null: none is free, or he has one
  bool ClearSpot(int characterId);               // false: he had none
  void ClearStage();

 private:
  std::vector<Ref<Object>> availableSpots_;  // the last is handed out next
  std::map<int, Ref<Object>> spotsInUse_;
};
