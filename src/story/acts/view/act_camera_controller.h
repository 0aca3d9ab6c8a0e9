#pragma once

#include <optional>

#include "base/geometry.h"
#include "base/routine.h"
#include "camera/camera_manager.h"
#include "options/game_global_settings.h"

class ActCameraView;

// Takes the world camera from the player for the length of an act, and gives it back.
class ActCameraController {
 public:
  static constexpr double kMoveSeconds = GameGlobalSettings::Acts::CAMERA_ZOOM_DURATION;

  explicit ActCameraController(ICameraManager& cameras) : cameras_(cameras) {}

  void Start();  // remembers where it stands
  Routine AnimateCamera(const ActCameraView& pivot);
  void ZoomBack();                                    // at once, to the player's zoom
  void PlaceBack();                                   // and to his place
  Routine AnimateBack(std::optional<Vec3> position);  // with his zoom; absent: to his place too
  void End() { lock_.reset(); }

 private:
  Routine Move(Vec3 position, float zoom);

  ICameraManager& cameras_;
  Vec3 previousPosition_;
  float previousZoom_ = 0;
  std::optional<CameraDragLock> lock_;
};
