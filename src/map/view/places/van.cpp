/*
 * Moves the van along a road on which y is the position and x is looked up from it; going up means
 * a falling y. Commute starts when the van is enabled, practises near the garage while the light
 * is not active, and then alternates between trips up and down. Travel handles the light on each
 * trip, and Drive moves the van frame by frame.
 */
#include "map/view/places/van.h"

#include <algorithm>
#include <cmath>

#include "map/view/world_link.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"

namespace {

constexpr double kVanRest = 3;  // seconds at each end
constexpr double kFirstRedLight = 5;
constexpr double kRedLight = 1.4;
constexpr double kMarlowLooks = 0.4;  // between green and going
constexpr float kCrossing = 190;      // pixels for which the light stays green
constexpr float kLookAhead = 40;      // it faces the way in which the road bends there

}  // namespace

void Van::Read(const Attributes& attributes) {
  Prop::Read(attributes);
  road_ = Curve(attributes.Text("road"));
  speed_ = attributes.Number("speed");
  lowest_ = attributes.Number("lowest");
  endOfYard_ = attributes.Number("endOfYard");
  bank_ = attributes.Number("bank");
  highest_ = attributes.Number("highest");
  belowLight_ = attributes.Number("belowLight");
  aboveLight_ = attributes.Number("aboveLight");
}

void Van::OnCreated() {
  planks_ = FindInWorld(*this, "planks");
  light_ = FindInWorld(*this, "trafficLight");
  GetObject().at.x = road_.At(GetObject().at.y);
}

void Van::OnEnabled() {
  Prop::OnEnabled();
  // Direction and position are kept in the object, so a new Commute goes on from where the van
  // stands.
  StartCoroutine(Commute(this));
}

// So it is in the picture when the light is hung, and the first to wait there.
Routine Van::PractiseUntilTheLightHangs(Ref<Van> self) {
  // The light is looked at only between two drives, so one that appears during a drive is noticed
  // at its end.
  for (bool isLeaving = true; !self->light_->IsActive(); isLeaving = !isLeaving) {
    co_await Drive(self, isLeaving ? self->endOfYard_ : self->belowLight_);
    if (!isLeaving) co_await Seconds(kVanRest);
  }
  // The loop may have ended at either place; if the van is at the stop line already, this returns
  // at once.
  co_await Drive(self, self->belowLight_);
  co_await Seconds(kFirstRedLight);
  self->isGoingUp_ = true;
}

Routine Van::Commute(Ref<Van> self) {
  co_await Seconds(kVanRest);
  if (!self->light_->IsActive()) co_await PractiseUntilTheLightHangs(self);
  for (;; self->isGoingUp_ = !self->isGoingUp_) {
    if (self->isGoingUp_) {
      // The planks are looked at as each trip up begins, so those laid during a trip count from
      // the next one.
      co_await Travel(self, self->planks_->IsActive() ? self->highest_ : self->bank_,
                      self->belowLight_);
    } else {
      co_await Travel(self, self->lowest_, self->aboveLight_);
    }
    co_await Seconds(kVanRest);
  }
}

Routine Van::Travel(Ref<Van> self, float end, float stopLine) {
  const float way = self->isGoingUp_ ? -1 : 1;
  // Going up to a line at 800, a van at 900 gives (800 - 900) * -1 = 100, so the light is ahead;
  // at 700 it gives -100 and the van drives straight on. A van on the line itself still waits.
  const bool isLightAhead = (stopLine - self->GetObject().at.y) * way >= 0;
  self->SetLightGreen(false);
  if (isLightAhead) {
    co_await Drive(self, stopLine);
    co_await Seconds(kRedLight);
    self->SetLightGreen(true);
    co_await Seconds(kMarlowLooks);
    // The min stops the van at its end when that is less than 190 pixels beyond the line.
    co_await Drive(self, stopLine + way * std::min(kCrossing, std::abs(end - stopLine)));
    self->SetLightGreen(false);
  }
  co_await Drive(self, end);
}

Routine Van::Drive(Ref<Van> self, float end) {
  Vec2& at = self->GetObject().at;
  // The exact comparison works because the last step assigns end itself instead of adding to y.
  while (at.y != end) {
    co_await NextFrame();
    const auto step = static_cast<float>(self->speed_ * self->GetStage().Clock().DeltaTime());
    const float left = end - at.y;
    at.y = std::abs(left) <= step ? end : at.y + std::copysign(step, left);
    at.x = self->road_.At(at.y);
    const float bend = self->road_.At(at.y + std::copysign(kLookAhead, left)) - at.x;
    // A bend of up to 40 / 10 = 4 pixels leaves the van facing as it was, so it doesn't flip about
    // on nearly straight road.
    if (std::abs(bend) > kLookAhead / 10) self->SetMirrored(bend > 0);
  }
}

void Van::SetLightGreen(bool isGreen) {
  light_->Find("greenOff")->SetActive(!isGreen);
  light_->Find("redOff")->SetActive(isGreen);
}
