#pragma once

#include "base/coroutine_runner.h"
#include "base/date_time.h"
#include "base/event.h"
#include "base/fields.h"

class IDateTimeProvider;

struct ItemDropData {
  static constexpr bool mayBeLost = true;

  int stacks = {};  // how many have dropped since the last refill
  DateTime nextStacksRefresh = {};

  bool operator==(const ItemDropData&) const = default;
  static constexpr auto fields =
      Fields(Field{"stacks", &ItemDropData::stacks},
             Field{"nextStacksRefresh", &ItemDropData::nextStacksRefresh});
};

struct BubbleData : ItemDropData {};
struct SoftCurrencyDropData : ItemDropData {};

// Rations what merges drop: so many, then none until a pause is over, also while the game is
// closed.
class BaseItemStateManager {
 public:
  BaseItemStateManager(ItemDropData& data, const Event<>& onNewSettings,
                       const IDateTimeProvider& clock, ICoroutineRunner& runner)
      : data_(data),
        clock_(clock),
        refill_(runner),
        newSettings_(onNewSettings.Subscribe([this] { Initialize(); })) {}
  virtual ~BaseItemStateManager() = default;

  void Initialize();  // also whenever the settings may have made the ration smaller
  virtual bool CanSpawnItem() const = 0;
  void ItemCreated();

  int Stacks() const { return data_.stacks; }
  DateTime NextStacksRefresh() const { return data_.nextStacksRefresh; }
  bool IsOnCooldown() const;

 protected:
  virtual bool ReachedMaxStacks() const = 0;
  virtual int ItemRecharge() const = 0;  // seconds

 private:
  Routine Refill();

  ItemDropData& data_;
  const IDateTimeProvider& clock_;
  UniqueCoroutine refill_;
  Subscription newSettings_;
};
