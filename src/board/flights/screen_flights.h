#pragma once

#include "board/flights/item_move_model.h"
#include "values/currency_type.h"

// The flights that end somewhere else than on a cell. The screen gives them their target and time.

struct PaymentFlight {
  int questId;
  CurrencyType currency;
  int amount;
  Flight instance;
};

// Coins or gems, from their counter to what they pay for.
class PaymentMoveModel : public ItemMoveModel {
 public:
  using ItemMoveModel::ItemMoveModel;

  void MovePayment(int questId, CurrencyType currency, int amount);
  void RaiseAnimationFinished() { OnAnimationFinished.Raise(); }

  Event<PaymentFlight> OnInstanceModelCreated;
  Event<> OnAnimationFinished;
};

class QuestDetailsItemMoveModel : public PaymentMoveModel {
 public:
  using PaymentMoveModel::PaymentMoveModel;
};

class RestorationItemMoveModel : public PaymentMoveModel {
 public:
  using PaymentMoveModel::PaymentMoveModel;
};

class ZidezadePassMedalItemMoveModel : public ItemMoveModel {
 public:
  using ItemMoveModel::ItemMoveModel;

  void MoveMedal(Vec2 origin);

  Event<Vec2, Flight> OnInstanceModelCreated;  // with its origin
};

struct TradeFlight {
  EntryRef origin;
  int itemId;
  Flight instance;
};

struct RegionKeyFlight {
  int regionId;
  int milestoneId;
  Flight instance;
};

// On an event board: items into its trade, and keys to its regions.
class BoardEventItemMoveModel : public ItemMoveModel {
 public:
  using ItemMoveModel::ItemMoveModel;

  void MoveItemToTrade(BoardEntryModel& origin, int itemId);
  void MoveKeyToRegion(int regionId, int milestoneId);
  void HandleRegionKeyAnimationComplete(int regionId) {
    OnRegionKeyAnimationFinished.Raise(regionId);
  }

  Event<TradeFlight> OnTradeConsumedInstanceModelCreated;
  Event<RegionKeyFlight> OnRegionUnlocked;
  Event<int> OnRegionKeyAnimationFinished;  // the region
};
