#include "camera/camera_shake.h"

#include <algorithm>
#include <cmath>

#include "platform/engine/scene/camera.h"
#include "platform/engine/scene/stage.h"

const CustomShake* CameraShakeEffectDatabase::GetByName(std::string_view name) const {
  const auto found = std::ranges::find(effects, name, &CustomShake::customShakeName);
  return found == effects.end() ? nullptr : &*found;
}

// The noise grows with the time of the game, so that late shakes all go along the diagonal.
static Vec2 ShakeDirection(const CustomShake& shake, float now) {
  const float noise = shake.noiseMagnitude * (now - 0.5f);
  const Vec2 direction = {shake.directionX + noise, -(shake.directionY + noise)};
  const float length = Length(direction);
  return length > 1e-5f ? direction / length : Vec2{};
}

void ShakeIn2D::FireOnce(const CustomShake& shake) { swing_.Start(Swing(this, shake)); }

Routine ShakeIn2D::Swing(Ref<ShakeIn2D> self, CustomShake shake) {
  const FrameClock& clock = self->GetStage().Clock();
  const double end = clock.Time() + shake.time;
  while (clock.Time() < end) {
    const double fadeOut = (end - clock.Time()) / shake.time;
    const double reach = std::sin(shake.speed * clock.Time()) * shake.maxMagnitude * fadeOut;
    self->GetObject().at = ShakeDirection(shake, static_cast<float>(clock.Time())) *
                           (static_cast<float>(reach) * kPixelsPerUnit);
    co_await NextFrame();
  }
}
