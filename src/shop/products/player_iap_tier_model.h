/*
 * Declares the count of purchases and the tier that depends on it. The time played lives in the
 * save and is changed there directly, whereas the count and the tier are worked out anew in each
 * session. Initialize the count model before the tier model.
 */
#pragma once

#include "base/coroutine_runner.h"
#include "config/settings.h"
#include "shop/products/player_iap_tier.h"

class IVantorelStoreListener;
struct UserIAPData;

class IAPPurchaseCountModel : public IIAPPurchaseCountModel {
 public:
  IAPPurchaseCountModel(const UserIAPData& purchases, const IVantorelStoreListener& store)
      : purchases_(purchases), store_(store) {}

  void Initialize();
  int PurchaseCount() const override { return count_; }

 private:
  void Update();

  // Only read here; the count follows from it.
  const UserIAPData& purchases_;  // of the save
  const IVantorelStoreListener& store_;
  int count_ = 0;
  Subscription completions_;
};

// The longer the player has played since his last purchase, the higher his tier.
class PlayerIAPTierModel : public IPlayerIAPTierModel {
 public:
  PlayerIAPTierModel(PlayerIAPTierData& data, const ISettings<PlayerIAPTiersSettings>& settings,
                     const IIAPPurchaseCountModel& purchases, ICoroutineRunner& runner)
      : data_(data), settings_(settings), purchases_(purchases), counting_(runner) {}

  void Initialize();
  int CurrentTier() const override { return tier_; }
  float InGameTimeSinceLastPurchase() const override { return data_.inGameTimeSinceLastPurchase; }

 private:
  // Starts over with the settings of now, and keeps the time in the save.
  void Begin();
  // Also clears the time, unlike Begin.
  void HandlePurchase();
  void UpdateTier();
  // The first tier in the settings, or 0 when the list is empty.
  int DefaultTier() const;
  static Routine Count(PlayerIAPTierModel& self);

  PlayerIAPTierData& data_;  // of the save
  const ISettings<PlayerIAPTiersSettings>& settings_;
  const IIAPPurchaseCountModel& purchases_;
  int tier_ = 0;
  // Runs Count at most once at a time; stopped before each new start.
  UniqueCoroutine counting_;
  Subscriptions subscriptions_;
};
