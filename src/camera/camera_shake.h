#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/fields.h"
#include "platform/engine/scene/component.h"

struct CustomShake {
  std::string customShakeName = {};
  float speed = {};
  float maxMagnitude = {};  // units
  float noiseMagnitude = {};
  float time = {};
  float directionX = {};
  float directionY = {};  // up

  static constexpr auto fields = Fields(
      Field{"CustomShakeName", &CustomShake::customShakeName}, Field{"Speed", &CustomShake::speed},
      Field{"MaxMagnitude", &CustomShake::maxMagnitude},
      Field{"NoiseMagnitude", &CustomShake::noiseMagnitude}, Field{"Time", &CustomShake::time},
      Field{"DirectionX", &CustomShake::directionX}, Field{"DirectionY", &CustomShake::directionY});
};

struct CameraShakeEffectDatabase {
  static constexpr const char* kName = "CameraShakeEffectDatabase";
  std::vector<CustomShake> effects = {};

  const CustomShake* GetByName(std::string_view name) const;  // null: there is none

  static constexpr auto fields = Fields(Field{"effects", &CameraShakeEffectDatabase::effects});
};

// Shakes its object along a wave that fades out: shakes="yes"
class ShakeIn2D : public Component {
 public:
  using Component::Component;
  void FireOnce(const CustomShake& shake);  // instead of the one under way

 private:
  static Routine Swing(Ref<ShakeIn2D> self, CustomShake shake);

  UniqueCoroutine swing_{*this};
};
