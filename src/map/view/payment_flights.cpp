/*
 * Sends pictures of a currency from its counter in the top bar to a target. CounterOf picks the
 * counter, whose particle pivot is the origin of both kinds of flight; FlyOne then hands a single
 * picture to the item move controller, and FlyMany a burst to the particle controller.
 */
#include "map/view/payment_flights.h"

#include <utility>

#include "base/error.h"
#include "board_screen/flights/item_move_controller.h"
#include "hud/view/sprite_particle_controller_provider.h"
#include "hud/view/top_bar_view.h"
#include "ui/view/currency_database.h"

// Only soft and hard currency have a counter here. Any other value throws before a flight is
// begun, so no callback runs.
const TopBarElementView& PaymentFlights::CounterOf(CurrencyType currency) const {
  if (currency == CurrencyType::Soft) return topBar_.SoftCurrency();
  if (currency == CurrencyType::Hard) return topBar_.HardCurrency();
  throw ArgumentError("originView");
}

void PaymentFlights::FlyOne(const PaymentFlight& payment, Way way) {
  const TopBarElementView& counter = CounterOf(payment.currency);
  // The width of the counter's icon sets the size of the flying picture, so it follows the layout
  // of the top bar.
  flights_.Fly(payment.instance,
               {.sprite = currencies_.Get(MapId::Map0, payment.currency).highQualityIcon,
                .origin = counter.ParticlePivot().WorldCenter(),
                .target = std::move(way.target),
                .seconds = way.seconds,
                .size = counter.Icon().GetObject().size.x,
                .farewell = "EntryHideAnimation",
                .onArrived = std::move(way.onArrived),
                .onGone = std::move(way.onGone)});
}

void PaymentFlights::FlyMany(const PaymentFlight& payment, Object& target,
                             std::function<void()> onArrived) {
  const Vec2 origin = CounterOf(payment.currency).ParticlePivot().WorldCenter();
  bursts_.Play({.sprite = currencies_.Get(MapId::Map0, payment.currency).itemBoardIcon,
                .origin = origin,
                .target = target,
                .canvas = CanvasId::UIParticles,
                .onLastArrived = std::move(onArrived)});
}
