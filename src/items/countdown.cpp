/*
 * Ticks in a coroutine while time is left, asking anew after each wait, and then calls onEnd once.
 */
#include "items/countdown.h"

#include <utility>

// The watch is taken by value, so it lives as long as the coroutine.
static Routine CountDown(Countdown::Watch watch) {
  for (TimeSpan left = watch.timeLeft(); left > TimeSpan(); left = watch.timeLeft()) {
    watch.onTick(left);
    co_await Seconds(watch.interval);
  }
  watch.onEnd();
}

void Countdown::Start(Watch watch) { run_.Start(CountDown(std::move(watch))); }
