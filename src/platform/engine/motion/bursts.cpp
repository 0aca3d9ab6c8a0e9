/*
 * Sends sprites in timed bursts from the object's centre to a target and raises events as they
 * arrive. Play copies the bursts and starts a motion; each Step moves the clock on, counts the
 * arrivals and tells the events that are due. Draw works out every sprite's place from the same
 * clock, so sprites have no state of their own. Changes to the bursts wait for the next Play,
 * while spread, flight and scatter act at once.
 */
#include "platform/engine/motion/bursts.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "base/error.h"
#include "platform/engine/drawing/painter.h"
#include "platform/engine/motion/motions.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"

namespace {

// Spreads any number of sprites evenly around their origin.
Vec2 SwerveOf(int index) {
  constexpr float kGoldenAngle = 2.39996f;
  const float angle = kGoldenAngle * static_cast<float>(index);
  // Between half and full reach: index 1 gives 0.5 + 0.5 * 0.618 = 0.809.
  const float reach = 0.5f + 0.5f * std::fmod(static_cast<float>(index) * 0.618f, 1.0f);
  return Vec2{std::cos(angle), std::sin(angle)} * reach;
}

}  // namespace

Bursts::Bursts(Object& object) : Component(object) {}

Bursts::~Bursts() = default;

void Bursts::Read(const Attributes& attributes) {
  SetSprite(attributes.Text("sprite"));
  SetBurst(0, 0, static_cast<int>(attributes.Number("count")));
  spread = attributes.Number("spread", static_cast<float>(spread));
  flight = attributes.Number("flight", static_cast<float>(flight));
  scatter = attributes.Number("scatter", scatter);
}

void Bursts::SetSprite(std::string_view name) {
  if (sprite_ == name) return;
  sprite_ = name;
  // Belongs to the old name; Draw fetches the new one when it needs it.
  picture_ = nullptr;
}

void Bursts::SetTarget(Ref<Object> target) {
  target_ = std::move(target);
  // Remembered at once and renewed in each Step, so the sprites still have a place to fly to when
  // the target is gone.
  if (target_) targetPlace_ = target_->WorldCenter();
}

void Bursts::SetTarget(Vec2 screenPoint) {
  target_ = {};
  targetPlace_ = screenPoint;
}

void Bursts::SetBurst(int index, double time, int count) {
  if (index < 0) throw ArgumentError("there is no burst below 0");
  if (std::ssize(bursts_) <= index) bursts_.resize(index + 1);
  bursts_[index] = {time, std::max(0, count)};
}

void Bursts::RemoveBurst(int index) {
  if (index >= 0 && index < std::ssize(bursts_)) bursts_.erase(bursts_.begin() + index);
}

double Bursts::Duration() const {
  double end = 0;
  // The end of the last departures; the flight itself is not counted.
  for (const Burst& burst : bursts_) end = std::max(end, burst.time + spread);
  return end;
}

Ending Bursts::Play() {
  // While a run is under way, another call changes nothing and gives the same ending.
  if (run_) return ending_;
  run_ = std::make_shared<ComponentMotion>(*this, [this](double seconds) { return Step(seconds); });
  flying_ = bursts_;
  count_ = 0;
  for (const Burst& burst : flying_) count_ += burst.count;
  told_ = 0;
  time_ = 0;
  // The copy is returned because a listener of OnStarted may stop this run and play again, which
  // replaces ending_.
  const Ending ending = ending_ = Service<Motions>().Start(run_);
  OnStarted.Raise();
  return ending;
}

void Bursts::Stop() {
  if (!run_) return;
  // run_ is emptied first, so a nested call to Stop finds nothing to do.
  std::exchange(run_, nullptr)->Stop();
  OnStopped.Raise();
}

void Bursts::OnDestroyed() {
  if (!run_) return;
  Tell(EventCount());
  Stop();
}

bool Bursts::Step(double seconds) {
  time_ += seconds;
  if (target_) targetPlace_ = target_->WorldCenter();
  // While disabled, all sprites count as arrived, so the run ends with this step.
  const int arrived = IsEnabled() ? CountArrived() : count_;
  const auto run = run_;
  // The first arrival has an event of its own besides the one for each sprite, so 3 arrivals make
  // 4 events due.
  Tell(arrived == count_ ? EventCount() : arrived > 0 ? 1 + arrived : 0);
  if (arrived < count_) return true;
  // A listener may have begun another run, which must go on.
  if (run_ == run) Stop();
  return false;
}

int Bursts::CountArrived() const {
  int arrived = 0;
  for (const Burst& burst : flying_) {
    const double sinceFirst = time_ - burst.time - flight;
    if (sinceFirst < 0 || burst.count == 0) continue;
    const double interval = spread / burst.count;
    // The first sprite arrives at 0, hence the 1. With 4 sprites over a spread of 1 the interval
    // is 0.25, so at 0.6 there are 1 + 2 = 3. A spread of 0 takes the first branch and is never
    // divided by.
    arrived += sinceFirst >= spread ? burst.count : 1 + static_cast<int>(sinceFirst / interval);
  }
  return std::min(arrived, count_);
}

void Bursts::Tell(int events) {
  const auto run = run_;  // a listener may stop it, start another or destroy this
  while (run_ == run && told_ < events) {
    // Counted before the event is raised, so a nested call doesn't tell it twice.
    const int event = told_++;
    const bool isLast = event == EventCount() - 1;
    (event == 0 ? OnFirstArrived : isLast ? OnLastArrived : OnArrived).Raise();
  }
}

void Bursts::Draw(Painter& painter, const Shown& shown) {
  if (!run_ || sprite_.empty()) return;
  if (!picture_) picture_ = painter.Sprite(sprite_);
  if (!picture_) return;
  DrawStyle style;
  style.opacity = shown.opacity;
  const Vec2 origin = shown.pose.Apply(shown.size / 2);
  const Vec2 target = targetPlace_.value_or(origin);
  int index = 0;
  for (const Burst& burst : flying_) {
    for (int i = 0; i < burst.count; ++i, ++index) {
      // Departures are spaced as in CountArrived, so a sprite vanishes when its arrival is
      // counted.
      const double left = burst.time + spread * i / burst.count;
      const float way = flight > 0 ? static_cast<float>((time_ - left) / flight) : 1;
      if (way < 0 || way >= 1) continue;
      // The sine is 0 at both ends: sprites leave from the origin, swerve widest halfway and meet
      // at the target.
      const float swerve = scatter * std::sin(way * std::numbers::pi_v<float>);
      const Vec2 place = Lerp(origin, target, way * way) + SwerveOf(index) * swerve;
      // Sprites start at 0.4 of their size and are full-sized after 0.15 of the way.
      const Vec2 scale = shown.pose.scale * std::min(1.0f, 0.4f + 4 * way);
      painter.Draw(*picture_, {place - shown.size * scale / 2, scale}, shown.size, style);
    }
  }
}
