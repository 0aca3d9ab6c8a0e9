/*
 * Turns the rim by the game time that has passed while the motor is active, and gives each cabin
 * the opposite angle, which cancels the turn it inherits from the rim.
 */
#include "map/view/places/big_wheel.h"

#include <cmath>

#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"

void BigWheel::Read(const Attributes& attributes) {
  Image::Read(attributes);
  secondsPerTurn_ = attributes.Number("secondsPerTurn", secondsPerTurn_);
}

void BigWheel::OnCreated() {
  motor_ = GetObject().Find("motor");
  for (const auto& child : GetObject().Children()) {
    if (child->name == "cabin") cabins_.emplace_back(*child);
  }
}

void BigWheel::Update() {
  if (!motor_->IsActive()) return;
  constexpr float kTurn = 360;
  const auto seconds = static_cast<float>(GetStage().Clock().DeltaTime());
  float& angle = GetObject().angle;
  // At 20 seconds a turn, a frame of 0.1 seconds adds 360 * 0.1 / 20 = 1.8 degrees.
  angle = std::fmod(angle + kTurn * seconds / secondsPerTurn_, kTurn);
  for (const Ref<Object>& cabin : cabins_) cabin->angle = -angle;
}
