/*
 * Works out a bubble's remaining time from its saved start and the clock, and raises events as it
 * falls. TimeLeft is computed anew at each reading, so there is no running counter to save; while
 * frozen, the age in frozenAge_ stands in for the clock.
 */
#include "items/bubbles/bubble_item_model.h"

#include <algorithm>
#include <utility>

#include "board/cells/board_item_model.h"
#include "toolkit/clocks.h"
#include "toolkit/saved_moments.h"

BubbleItemModel::BubbleItemModel(BoardItemModel& item, const IDateTimeProvider& clock,
                                 ICoroutineRunner& runner, IWalletsProvider& wallets)
    : WatchedPart(item),
      data_(*item.PersistentData().bubbleItemData),
      clock_(clock),
      wallets_(wallets),
      countdown_(runner) {}

AbsoluteCurrency BubbleItemModel::Cost() const {
  return {wallets_, data_.cost.value_or(CurrencyRewardSettings())};
}

TimeSpan BubbleItemModel::TimeLeft() const {
  // With a duration of 60, a start 45 seconds ago leaves 15, and one 70 seconds ago leaves zero,
  // never less.
  const TimeSpan age = frozenAge_.value_or(clock_.UtcNow() - data_.startTime);
  return std::max(TimeSpan::FromSeconds(data_.duration) - age, TimeSpan());
}

void BubbleItemModel::FreezeTimer(TimeSpan longestAway) {
  if (frozenAge_) return;
  frozenAge_ = clock_.UtcNow() - data_.startTime;
  data_.startTime = data_.startTime + longestAway;
}

void BubbleItemModel::UnfreezeTimer() {
  if (frozenAge_) data_.startTime = clock_.UtcNow() - *std::exchange(frozenAge_, std::nullopt);
}

// One that has run out by now is left to its manager, who looks after every load and change.
void BubbleItemModel::Initialize() {
  const auto timeLeft = [this] {
    if (!frozenAge_) data_.startTime = TrustedStart(data_.startTime, clock_.UtcNow());
    return TimeLeft();
  };
  const auto tick = [this](TimeSpan left) {
    // Moves the saved start along with the clock, so that a frozen age of 10 seconds is still 10
    // in the saved data; max keeps a start that longestAway has put further ahead.
    if (frozenAge_) data_.startTime = std::max(data_.startTime, clock_.UtcNow() - *frozenAge_);
    OnBubbleTimerValueChanged.Raise(left);
  };
  // If no time is left, onEnd may come before Start returns; the flag makes Expire ignore it.
  isBeingPlaced_ = true;
  countdown_.Start(
      {.interval = 0.5, .timeLeft = timeLeft, .onTick = tick, .onEnd = [this] { Expire(); }});
  isBeingPlaced_ = false;
}

void BubbleItemModel::Expire() {
  if (isBeingPlaced_) return;
  // A handler of the first event may destroy this bubble.
  const Ref<BubbleItemModel> self = this;
  OnBubbleTimerValueChanged.Raise({});
  if (self) OnBubbleExpired.Raise();
}
