/*
 * Runs the lock of a chest item on the item's saved data, so the wait is the clock's distance from
 * a stored start and goes on without any ticking. Open stores the start and begins the countdown;
 * its end calls SkipOpenTimer, where this class marks the chest open and tells its listeners.
 * Initialize catches up with a wait that ended between sessions, resumes one that did not, and
 * draws the taps for the fixed drops.
 */
#include "items/chests/chest_model.h"

#include <algorithm>
#include <numeric>
#include <vector>

#include "board/cells/board_item_model.h"
#include "catalog/board_item_settings.h"
#include "toolkit/clocks.h"
#include "toolkit/random.h"
#include "toolkit/saved_moments.h"

ChestModel::ChestModel(BoardItemModel& item, const IDateTimeProvider& clock,
                       ICoroutineRunner& runner, IRandomProvider& random)
    : WatchedPart(item),
      settings_(*item.Settings().chest),
      data_(item.PersistentData()),
      clock_(clock),
      random_(random),
      countdown_(runner) {}

TimeSpan ChestModel::OpenTimer() const {
  // An override of 0 means there is none, so an override cannot give a wait of zero. With 600 in
  // the settings, an override of 5 gives 5 seconds.
  return TimeSpan::FromSeconds(OverrideOpenTimer() != 0 ? OverrideOpenTimer()
                                                        : settings_.unlockingTimer);
}

TimeSpan ChestModel::OpenTimeLeft() const {
  return OpenTimer() - (clock_.UtcNow() - data_.openRequestTime);
}

void ChestModel::Open() {
  data_.currentChestState = ChestState::Opening;
  data_.openRequestTime = clock_.UtcNow();
  StartCountdown();
}

void ChestModel::Close() {
  data_.currentChestState = ChestState::Closed;
  data_.openRequestTime = {};
  countdown_.Stop();
}

void ChestModel::SkipOpenTimer() {
  countdown_.Stop();
  data_.currentChestState = ChestState::Open;
  OnChestOpened.Raise();
}

void ChestModel::BoostRechargeTimer(float seconds) {
  // Moves the start back instead of shortening the wait: 60 seconds turn a start of 10:00 into
  // 9:59. A running countdown sees it when it next asks for the time left.
  data_.openRequestTime = data_.openRequestTime - TimeSpan::FromSeconds(seconds);
}

void ChestModel::Initialize() {
  if (settings_.unlockingTimer == 0) SkipOpenTimer();
  if (IsOpening() && OpenTimeLeft() <= TimeSpan()) {
    // Set before the event is raised, so that a listener can already ask for it.
    openedWhileAppWasClosed_ = true;
    SkipOpenTimer();
  }
  // Comes after both openings above, since a chest that they opened is no longer Opening and needs
  // no countdown.
  if (IsOpening()) StartCountdown();
  if (data_.chestForcedDrops.empty()) AssignForcedDrops();
}

void ChestModel::TakeOver(const BoardItemModel& origin, const BoardItemModel& destination) {
  const auto* first = origin.Part<ChestModel>();
  const auto* second = destination.Part<ChestModel>();
  if (first && first->IsOpen() && second && second->IsOpen()) SkipOpenTimer();
}

void ChestModel::StartCountdown() {
  OnOpeningTimerStart.Raise();
  const auto timeLeft = [this] {
    // The result is stored before the time left is computed, so this reading, later ones and the
    // save share one start.
    data_.openRequestTime = TrustedStart(data_.openRequestTime, clock_.UtcNow());
    return OpenTimeLeft();
  };
  countdown_.Start({.interval = 0.5,
                    .timeLeft = timeLeft,
                    .onTick = [this](TimeSpan left) { OnOpenTimerValueChange.Raise(left); },
                    .onEnd = [this] { SkipOpenTimer(); }});
}

// Each fixed drop gets a tap of its own, by chance.
void ChestModel::AssignForcedDrops() {
  const std::optional<SourceItemSettings>& source = Item().Settings().manualSource;
  // The taps are numbered from 1. Without a manual source, or with a negative count, there are
  // none and nothing is assigned.
  std::vector<int> taps(source ? std::max(source->dropsPerRecharge, 0) : 0);
  std::iota(taps.begin(), taps.end(), 1);
  for (const ForcedDropsSettings& drop : settings_.forcedDrops) {
    // Ends early when the taps run out: with 3 taps and two drops of amount 2, the first gets two
    // taps and the second gets one.
    for (int copy = 0; copy < drop.amount && !taps.empty(); ++copy) {
      const auto tap = taps.begin() + random_.Range(0, static_cast<int>(taps.size()));
      data_.chestForcedDrops.Add(*tap, drop.itemId);
      taps.erase(tap);
    }
  }
}
