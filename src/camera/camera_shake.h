#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/fields.h"
#include "platform/engine/scene/component.h"

// What it doesn't say is as in most shakes.
struct CustomShake {
  std::string customShakeName = {};
  std::optional<float> speed = {};
  std::optional<float> maxMagnitude = {};  // units
  std::optional<float> noiseMagnitude = {};
  std::optional<float> time = {};
  std::optional<float> directionX = {};
  std::optional<float> directionY = {};  // up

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
  Vec2 GetNoise() const;                    // by how much the last one swerves now

 private:
  static Routine Swing(Ref<ShakeIn2D> self, CustomShake shake);

  float noiseMagnitude_ = 0;
  UniqueCoroutine swing_{*this};
};
