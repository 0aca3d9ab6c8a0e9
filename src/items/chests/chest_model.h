#pragma once

#include "board/cells/board_data.h"
#include "items/countdown.h"
#include "items/watched_part.h"

class IDateTimeProvider;
class IRandomProvider;
struct ChestSettings;

// The lock of a piece of luggage. It opens some time after it was tapped, also while the game is
// closed; from then on its item is a generator.
class ChestModel final : public WatchedPart {
 public:
  ChestModel(BoardItemModel& item, const IDateTimeProvider& clock, ICoroutineRunner& runner,
             IRandomProvider& random);

  ChestState CurrentChestState() const { return data_.currentChestState; }
  bool IsOpen() const { return CurrentChestState() == ChestState::Open; }
  bool IsOpening() const { return CurrentChestState() == ChestState::Opening; }
  bool IsAlwaysOpen() const { return OpenTimer() == TimeSpan(); }
  bool OpenedWhileAppWasClosed() const { return openedWhileAppWasClosed_; }
  TimeSpan OpenTimer() const;     // the whole wait
  TimeSpan OpenTimeLeft() const;  // negative once it has passed

  void Open();  // starts the wait
  void Close();
  void SkipOpenTimer();
  void BoostRechargeTimer(float seconds);

  // For lessons: another wait (0: its own), and a clock that seems to stand.
  float OverrideOpenTimer() const { return data_.overrideChestOpenTimer; }
  void SetOverrideOpenTimer(float seconds) { data_.overrideChestOpenTimer = seconds; }
  void DisableOpeningTimerRoutine() { countdown_.Stop(); }
  void EnableOpeningTimerRoutine() { StartCountdown(); }

  void Initialize() override;
  void TakeOver(const BoardItemModel& origin, const BoardItemModel& destination) override;

  Event<> OnOpeningTimerStart;
  Event<TimeSpan> OnOpenTimerValueChange;  // the time left
  Event<> OnChestOpened;

 private:
  void StartCountdown();
  void AssignForcedDrops();

  const ChestSettings& settings_;
  PersistentBoardItemData& data_;
  const IDateTimeProvider& clock_;
  IRandomProvider& random_;
  bool openedWhileAppWasClosed_ = false;
  Countdown countdown_;
};
