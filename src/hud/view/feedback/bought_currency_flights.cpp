/*
 * Sends a burst of sprites from a taken card to the counter that matches it, which bounces when
 * the last one arrives. It moves pictures only and changes no amount.
 */
#include "hud/view/feedback/bought_currency_flights.h"

#include "catalog/collectible_sprite_database.h"
#include "hud/item_earned.h"
#include "hud/view/sprite_particle_controller_provider.h"
#include "hud/view/top_bar_view.h"

void BoughtCurrencyFlights::Initialize() {
  taken_ = cards_.OnTaken.Subscribe(
      [this](const EarnableItem& item, Vec2 origin) { Fly(item, origin); });
}

void BoughtCurrencyFlights::Fly(const EarnableItem& item, Vec2 origin) {
  // The same for any amount: 10 and 1000 both fly as eight sprites.
  constexpr int kSprites = 8;
  const Ref<TopBarElementView> counter = CounterOf(item);
  // Items that fall to the default case of CounterOf have no counter to fly to.
  if (!counter) return;
  bursts_.Play({
      .sprite = sprites_.GetSpriteByType(item.counter),
      .origin = origin,
      .target = counter->ParticlePivot(),
      .count = kSprites,
      .onLastArrived =
          [counter] {
            // Tested again, because the burst lands later and the counter may be gone by then.
            if (counter) counter->PlayBounceAnimation();
          },
  });
}

TopBarElementView* BoughtCurrencyFlights::CounterOf(const EarnableItem& item) const {
  switch (item.counter) {
    case CollectibleType::HardCurrency:
      return &bar_.HardCurrency();
    case CollectibleType::SoftCurrency:
      return &bar_.SoftCurrency();
    case CollectibleType::Energy:
      return &bar_.Energy();
    default:
      return nullptr;
  }
}
