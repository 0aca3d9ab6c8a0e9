/*
 * Offers a single flight with its own duration, or a burst that reports only its last arrival. The
 * class keeps references to the top bar, the currency pictures and both controllers, so all four
 * must outlive it.
 */
#pragma once

#include <functional>

#include "board/flights/screen_flights.h"
#include "platform/engine/scene/object.h"

class ItemMoveController;
class SpriteParticleControllerProvider;
class TopBarElementView;
class TopBarView;
struct CurrencyDatabase;

// Shows coins or gems on their way from the top bar to what they pay for.
class PaymentFlights {
 public:
  PaymentFlights(const TopBarView& topBar, const CurrencyDatabase& currencies,
                 ItemMoveController& flights, SpriteParticleControllerProvider& bursts)
      : topBar_(topBar), currencies_(currencies), flights_(flights), bursts_(bursts) {}

  // FlyOne takes this by value and moves the target and callbacks out of it. Unless set, seconds
  // is 0 and both callbacks are empty.
  struct Way {
    Ref<Object> target;
    float seconds = 0;
    std::function<void()> onArrived = {};
    std::function<void()> onGone = {};
  };
  void FlyOne(const PaymentFlight& payment, Way way);
  void FlyMany(const PaymentFlight& payment, Object& target, std::function<void()> onArrived);

 private:
  const TopBarElementView& CounterOf(CurrencyType currency) const;

  const TopBarView& topBar_;
  const CurrencyDatabase& currencies_;
  ItemMoveController& flights_;
  SpriteParticleControllerProvider& bursts_;
};
