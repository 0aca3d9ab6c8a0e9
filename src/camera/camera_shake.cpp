/*
 * Finds shakes by name and plays one by offsetting its object along a direction for a limited
 * time. FireOnce starts Swing, which works out the offset anew each frame from the game clock: a
 * sine, scaled by magnitude and a linear fade. Values missing from a shake get their defaults
 * here.
 */
#include "camera/camera_shake.h"

#include <algorithm>
#include <cmath>

#include "platform/engine/scene/camera.h"
#include "platform/engine/scene/stage.h"

const CustomShake* CameraShakeEffectDatabase::GetByName(std::string_view name) const {
  const auto found = std::ranges::find(effects, name, &CustomShake::customShakeName);
  return found == effects.end() ? nullptr : &*found;
}

static Vec2 ShakeDirection(const CustomShake& shake, Vec2 noise) {
  const Vec2 direction = {shake.directionX.value_or(0) + noise.x,
                          -(shake.directionY.value_or(1) + noise.y)};
  const float length = Length(direction);
  // A direction of almost no length gives no offset, where dividing would blow it up.
  return length > 1e-5f ? direction / length : Vec2{};
}

void ShakeIn2D::FireOnce(const CustomShake& shake) {
  noiseMagnitude_ = shake.noiseMagnitude.value_or(0.3f);
  swing_.Start(Swing(this, shake));
}

// It grows with the time of the game, so that late shakes all go along the diagonal.
Vec2 ShakeIn2D::GetNoise() const {
  // At 100 seconds and a magnitude of 0.3 this is 29.85, which turns the default direction into
  // about (0.70, -0.72).
  const float noise = noiseMagnitude_ * (static_cast<float>(GetStage().Clock().Time()) - 0.5f);
  return {noise, noise};
}

Routine ShakeIn2D::Swing(Ref<ShakeIn2D> self, CustomShake shake) {
  const FrameClock& clock = self->GetStage().Clock();
  const float time = shake.time.value_or(0.5f);
  const double end = clock.Time() + time;
  while (clock.Time() < end) {
    // Falls from 1 to 0: with 0.25 of 0.5 seconds left it is 0.5, so a magnitude of 0.3 reaches
    // 0.15 at most. A time of zero never enters the loop, so nothing is divided by it.
    const double fadeOut = (end - clock.Time()) / time;
    const double reach = std::sin(shake.speed.value_or(20) * clock.Time()) *
                         shake.maxMagnitude.value_or(0.3f) * fadeOut;
    self->GetObject().at =
        ShakeDirection(shake, self->GetNoise()) * (static_cast<float>(reach) * kPixelsPerUnit);
    co_await NextFrame();
  }
}
