#pragma once

#include <optional>

#include "economy/wallets/absolute_currency.h"
#include "items/countdown.h"
#include "items/watched_part.h"

class IDateTimeProvider;

struct BubbleItemData {
  DateTime startTime = {};  // moves on while its clock stands
  DynamicCostType costType = {};
  std::optional<CurrencyRewardSettings> cost = {};
  float duration = {};  // seconds

  bool operator==(const BubbleItemData&) const = default;
  static constexpr auto fields = Fields(
      Field{"startTime", &BubbleItemData::startTime}, Field{"costType", &BubbleItemData::costType},
      Field{"cost", &BubbleItemData::cost}, Field{"duration", &BubbleItemData::duration});
};

// The offer around an item: its price, and its clock, which runs while the game is closed.
class BubbleItemModel final : public WatchedPart {
 public:
  BubbleItemModel(BoardItemModel& item, const IDateTimeProvider& clock, ICoroutineRunner& runner,
                  IWalletsProvider& wallets);

  DynamicCostType CostType() const { return data_.costType; }
  AbsoluteCurrency Cost() const;
  TimeSpan TimeLeft() const;
  bool IsExpired() const { return TimeLeft() == TimeSpan(); }

  // A game that is closed meanwhile finds it with all its time, for as long as `longestAway`.
  void FreezeTimer(TimeSpan longestAway = {});
  void UnfreezeTimer();

  void Initialize() override;

  Event<TimeSpan> OnBubbleTimerValueChanged;  // the time left
  Event<> OnBubbleExpired;                    // never while its item is being laid on a cell

 private:
  void Expire();

  BubbleItemData& data_;
  const IDateTimeProvider& clock_;
  IWalletsProvider& wallets_;
  std::optional<TimeSpan> frozenAge_;
  bool isBeingPlaced_ = false;
  Countdown countdown_;
};
