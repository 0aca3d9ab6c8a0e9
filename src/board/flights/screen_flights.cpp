/*
 * Offers flights to the screen through events, and makes one only if somebody listens. Payments
 * and region keys have an end that others wait for, so without a screen that end is raised in the
 * next frame; medals and trade items are then just skipped.
 */
#include "board/flights/screen_flights.h"

void PaymentMoveModel::MovePayment(int questId, CurrencyType currency, int amount) {
  if (OnInstanceModelCreated.HasListeners()) {
    OnInstanceModelCreated.Raise(
        {questId, currency, amount, CreateNewInstanceModel(kPaymentFlight)});
  } else {
    InNextFrame([this] { RaiseAnimationFinished(); });
  }
}

void ZidezadePassMedalItemMoveModel::MoveMedal(Vec2 origin) {
  if (!OnInstanceModelCreated.HasListeners()) return;
  OnInstanceModelCreated.Raise(origin, CreateNewInstanceModel(kStraightFlight));
}

void BoardEventItemMoveModel::MoveItemToTrade(BoardEntryModel& origin, int itemId) {
  if (!OnTradeConsumedInstanceModelCreated.HasListeners()) return;
  OnTradeConsumedInstanceModelCreated.Raise(
      {origin, itemId, CreateNewInstanceModel(kStraightFlight)});
}

void BoardEventItemMoveModel::MoveKeyToRegion(int regionId, int milestoneId) {
  if (OnRegionUnlocked.HasListeners()) {
    OnRegionUnlocked.Raise({regionId, milestoneId, CreateNewInstanceModel(kRegionKeyFlight)});
  } else {
    // Raised later, not inside this call, so the caller has finished its own step first.
    InNextFrame([this, regionId] { HandleRegionKeyAnimationComplete(regionId); });
  }
}
