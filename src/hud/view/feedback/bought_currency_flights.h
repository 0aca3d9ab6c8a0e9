#pragma once

#include "base/event.h"
#include "base/geometry.h"

class IItemEarnedModel;
class SpriteParticleControllerProvider;
class TopBarElementView;
class TopBarView;
struct CollectibleSpriteDatabase;
struct EarnableItem;

// What was bought for the purse bursts out of its card and flies there. The purse has it already.
class BoughtCurrencyFlights {
 public:
  BoughtCurrencyFlights(const IItemEarnedModel& cards, SpriteParticleControllerProvider& bursts,
                        const CollectibleSpriteDatabase& sprites, const TopBarView& bar)
      : cards_(cards), bursts_(bursts), sprites_(sprites), bar_(bar) {}

  void Initialize();

 private:
  void Fly(const EarnableItem& item, Vec2 origin);
  TopBarElementView* CounterOf(const EarnableItem& item) const;

  const IItemEarnedModel& cards_;
  SpriteParticleControllerProvider& bursts_;
  const CollectibleSpriteDatabase& sprites_;
  const TopBarView& bar_;
  Subscription taken_;
};
