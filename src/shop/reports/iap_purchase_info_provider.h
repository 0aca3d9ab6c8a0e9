#pragma once

#include "base/date_time.h"
#include "base/event.h"

class IDateTimeProvider;
class IVantorelStoreListener;
struct CompletePurchaseData;
struct UserIAPData;

// Tells when the player has bought something in the store. Failed purchases don't count.
class IAPPurchaseInfoProvider {
 public:
  IAPPurchaseInfoProvider(const IDateTimeProvider& clock, const UserIAPData& purchases,
                          const IVantorelStoreListener& store);

  Event<> OnPurchase;
  double GetSecondsPassedFromLastPurchase(DateTime lastPurchase) const;

  // Without a purchase these are DateTime{}. In UTC.
  DateTime GetFirstPurchaseTimeOrDefault() const;
  DateTime GetLastPurchaseTimeOrDefault() const;

  // For how many seconds he had played by then; -1 when nobody has noted it.
  int GetFirstPurchaseIngameTimeOrDefault() const;
  int GetLastPurchaseIngameTimeOrDefault() const;

 private:
  const CompletePurchaseData* First() const;
  const CompletePurchaseData* Last() const;

  const IDateTimeProvider& clock_;
  const UserIAPData& purchases_;  // of the save
  Subscription completions_;
};
