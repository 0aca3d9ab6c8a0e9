/*
 * Launches pictures towards a destination and reports each landing by an event. CreateAndPlay
 * starts Emit, which makes the pictures one after another and gives each its own Fly coroutine; a
 * landing may start Shine, and they all use the one shine object. The destination has to be set
 * before anything is launched, and the coroutines keep checking that it is still active.
 */
#include "ui/view/effects/ui_particles.h"

#include <algorithm>

#include "base/error.h"
#include "base/scope.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/drawing/painter_values.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/random.h"
#include "ui/view/currency_database.h"

void UIParticles::Read(const Attributes& attributes) {
  sprite_ = attributes.Text("sprite");
  particleSize_ = attributes.Number("particleSize", particleSize_);
  safeBorderRange_ = attributes.Pair("safeBorderRange", safeBorderRange_);
  randomOriginPoint_ = attributes.Pair("randomOriginPoint", randomOriginPoint_);
  randomOriginRotation_ = attributes.Number("randomOriginRotation", randomOriginRotation_);
  scaleVariance_ = attributes.Number("scaleVariance", scaleVariance_);
  creationTimeSpan_ = attributes.Number("creationTimeSpan", creationTimeSpan_);
  speed_ = attributes.Number("speed", speed_);
  acceleration_ = Curve(attributes.Text("acceleration", "0: 0.3; 1: 1.5"));
  shineTime_ = attributes.Number("shineTime", shineTime_);
}

void UIParticles::ShowCurrency(const CurrencyUIInfo& currency) {
  // Pictures already in flight keep their sprite; the new one is used from the next CreateParticle
  // on.
  sprite_ = currency.emojiIcon;
  if (!shine_) return;
  // White stands in for a glow colour that cannot be read.
  const Color glow = ReadColor(currency.glowColor).value_or(kWhite);
  for (Image* image : shine_->Collect<Image>()) image->SetTint(glow);
}

int UIParticles::CreateAndPlay(int amount, std::optional<Vec2> origin) {
  // The answer is the capped number: asking for 100 launches and answers 80.
  amount = std::min(amount, kMaximumParticles);
  // Checked before the destination, so a disabled view does not throw. It launches nothing, yet
  // still answers the amount, and no landings follow from this call.
  if (!IsEnabled()) return amount;
  if (!destination_) throw InvalidOperationError(GetObject().name + " has no destination");
  StartCoroutine(Emit(this, amount, origin));
  return amount;
}

void UIParticles::OnDisabled() {
  for (Image* particle : particles_->Collect<Image>()) particle->GetObject().Destroy();
  if (shine_) shine_->SetActive(false);
  OnParticleStop.Raise();
}

Routine UIParticles::Emit(Ref<UIParticles> self, int amount, std::optional<Vec2> origin) {
  for (int i = 0; i < amount; ++i) {
    self->StartCoroutine(Fly(self, self->CreateParticle(origin)));
    // The time span is shared out evenly: 0.8 seconds for 8 pictures leaves 0.1 between them. With
    // a span of 0 they all start without a wait.
    if (self->creationTimeSpan_ > 0) co_await Seconds(self->creationTimeSpan_ / amount);
  }
}

Object& UIParticles::CreateParticle(std::optional<Vec2> origin) {
  auto& random = Service<IRandomProvider>();
  const auto within = [&random](Vec2 range) { return random.Range(range.x, range.y); };
  const auto anywhere = [&](float length) {
    // Both margins are drawn separately: with a length of 1000 and draws of 150 and 120, the place
    // falls between 150 and 880.
    return within({within(safeBorderRange_), length - within(safeBorderRange_)});
  };
  const Vec2 start = origin ? *origin : Vec2{anywhere(kScreenSize.x), anywhere(kScreenSize.y)};

  Object& particle = particles_->AddChild("particle");
  particle.Add<Image>().SetSprite(sprite_);
  particle.size = {particleSize_, particleSize_};
  // The scatter is added to a given origin too, so a burst from one point still spreads.
  particle.SetWorldCenter(start + Vec2{within(randomOriginPoint_), within(randomOriginPoint_)});
  // One draw scales both axes, which keeps the proportions; a variance of 0.2 gives 0.8 to 1.2.
  particle.scale = Vec2{1, 1} * within({1 - scaleVariance_, 1 + scaleVariance_});
  particle.angle = within({-randomOriginRotation_, randomOriginRotation_});
  return particle;
}

Routine UIParticles::Fly(Ref<UIParticles> self, Ref<Object> particle) {
  const FrameClock& clock = self->GetStage().Clock();
  const Vec2 from = particle->WorldCenter();
  // Read once at the start, so a destination that moves later is not followed.
  const Vec2 to = self->destination_ ? self->destination_->WorldCenter() : from;
  const float way = Length(to - from);
  // Ends within a pixel of the goal, or early when the destination goes away. With a way of 0 the
  // body is not entered, so gone / way does not divide by zero.
  for (float gone = 0; way - gone > 1 && self->HasDestination();) {
    // The curve is read by the share of the way covered, not by time. With the defaults a picture
    // starts at 1800 * 0.3 = 540 pixels a second and nears 2700.
    const float speed = self->speed_ * self->acceleration_.At(gone / way);
    gone = std::min(way, gone + speed * static_cast<float>(clock.DeltaTime()));
    particle->SetWorldCenter(Lerp(from, to, gone / way));
    co_await NextFrame();
  }
  particle->Destroy();
  if (self->shine_ && self->HasDestination()) self->StartCoroutine(Shine(self));
  // Raised as well when the flight was cut short by a lost destination, so listeners can count on
  // it there too.
  self->OnParticleReachedDestination.Raise();
}

Routine UIParticles::Shine(Ref<UIParticles> self) {
  Object& shine = *self->shine_;
  shine.SetWorldCenter(self->destination_->WorldCenter());
  shine.angle = self->Service<IRandomProvider>().Range(0.0f, 180.0f);
  shine.SetActive(true);
  const FrameClock& clock = self->GetStage().Clock();
  const double end = clock.Time() + self->shineTime_;
  co_await Until([&] { return clock.Time() > end || !self->HasDestination(); });
  self->shine_->SetActive(false);
}

void UIParticlesManager::ShowCurrenciesOf(MapId map) {
  const auto& currencies = Service<CurrencyDatabase>();
  softCurrency_->ShowCurrency(currencies.Get(map, CurrencyType::Soft));
  hardCurrency_->ShowCurrency(currencies.Get(map, CurrencyType::Hard));
}
