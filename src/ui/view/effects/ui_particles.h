#pragma once

#include <optional>
#include <string>

#include "platform/engine/motion/easing.h"
#include "platform/engine/scene/view.h"

enum class MapId;
struct CurrencyUIInfo;

// Pictures that appear here and there, fly to a destination, faster as they go, and leave a
// "shine" where they land. They are all gone when it is hidden.
class UIParticles : public View {
 public:
  using View::View;

  static constexpr int kMaximumParticles = 80;

  void SetDestination(Object& destination) { destination_ = destination; }
  void ShowCurrency(const CurrencyUIInfo& currency);  // its picture and its glow
  // Answers how many it takes. `origin` is a place of the screen. Throws without a destination.
  int CreateAndPlay(int amount, std::optional<Vec2> origin = {});

  Event<> OnParticleReachedDestination;
  Event<> OnParticleStop;

  void Read(const Attributes& attributes) override;
  void OnDisabled() override;

 private:
  static Routine Emit(Ref<UIParticles> self, int amount, std::optional<Vec2> origin);
  static Routine Fly(Ref<UIParticles> self, Ref<Object> particle);
  static Routine Shine(Ref<UIParticles> self);
  Object& CreateParticle(std::optional<Vec2> origin);
  bool HasDestination() const { return destination_ && destination_->IsActiveInHierarchy(); }

  Part<Object> particles_{*this, "particles"};
  OptionalPart<Object> shine_{*this, "shine"};
  Ref<Object> destination_;
  std::string sprite_;
  float particleSize_ = 64;
  Vec2 safeBorderRange_ = {100, 200};   // least and most
  Vec2 randomOriginPoint_ = {-40, 40};  // least and most
  float randomOriginRotation_ = 20;
  float scaleVariance_ = 0.2f;
  float creationTimeSpan_ = 0;
  float speed_ = 1800;  // pixels a second
  Curve acceleration_;  // of the speed, along the way
  float shineTime_ = 0.1f;
};

// One such burst for gems, and one for the coins of the map that is played.
class UIParticlesManager : public View {
 public:
  using View::View;

  UIParticles& SoftCurrency() const { return *softCurrency_; }
  UIParticles& HardCurrency() const { return *hardCurrency_; }
  void ShowCurrenciesOf(MapId map);

 private:
  Part<UIParticles> softCurrency_{*this, "softCurrency"};
  Part<UIParticles> hardCurrency_{*this, "hardCurrency"};
};
