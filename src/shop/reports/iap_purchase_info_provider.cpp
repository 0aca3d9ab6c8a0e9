/*
 * Finds the first and the last successful purchase in the save's list and reads their times, with
 * defaults when there is none. Each question searches the list anew, so the answers follow the
 * save, and the list and the clock must outlive the provider. Completions from the store are
 * passed on as OnPurchase, without the purchase itself.
 */
#include "shop/reports/iap_purchase_info_provider.h"

#include <algorithm>
#include <charconv>
#include <ranges>

#include "options/game_global_settings.h"
#include "shop/purchases/store_listener.h"
#include "shop/purchases/user_iap_data.h"
#include "toolkit/clocks.h"

namespace {

DateTime TimeOf(const CompletePurchaseData* purchase) {
  return purchase ? purchase->dateCompleted : DateTime();
}

// Gives -1 for a missing purchase, note or key, and for text that isn't wholly an int: "60" gives
// 60, but "60s", an empty text or a number too large gives -1.
int IngameTimeOf(const CompletePurchaseData* purchase) {
  if (!purchase || !purchase->additionalData) return -1;
  const std::string* text =
      purchase->additionalData->Find(GameGlobalSettings::IAPAdditionalDataParams::INGAME_TIME_KEY);
  if (!text) return -1;
  int seconds = 0;
  const char* end = text->data() + text->size();
  const auto [parsed, error] = std::from_chars(text->data(), end, seconds);
  return error == std::errc() && parsed == end ? seconds : -1;
}

}  // namespace

IAPPurchaseInfoProvider::IAPPurchaseInfoProvider(const IDateTimeProvider& clock,
                                                 const UserIAPData& purchases,
                                                 const IVantorelStoreListener& store)
    : clock_(clock),
      purchases_(purchases),
      completions_(store.OnPurchaseComplete.Subscribe(
          [this](const CompletePurchaseData&) { OnPurchase.Raise(); })) {}

double IAPPurchaseInfoProvider::GetSecondsPassedFromLastPurchase(DateTime lastPurchase) const {
  return (clock_.UtcNow() - lastPurchase).TotalSeconds();
}

const CompletePurchaseData* IAPPurchaseInfoProvider::First() const {
  const auto& all = purchases_.completePurchases;
  const auto found = std::ranges::find(all, true, &CompletePurchaseData::success);
  return found == all.end() ? nullptr : &*found;
}

// Searches from the back: of success, success, failure it takes the second. The pointer leads into
// the save's vector, so use it before the list changes.
const CompletePurchaseData* IAPPurchaseInfoProvider::Last() const {
  const auto all = purchases_.completePurchases | std::views::reverse;
  const auto found = std::ranges::find(all, true, &CompletePurchaseData::success);
  return found == all.end() ? nullptr : &*found;
}

DateTime IAPPurchaseInfoProvider::GetFirstPurchaseTimeOrDefault() const { return TimeOf(First()); }
DateTime IAPPurchaseInfoProvider::GetLastPurchaseTimeOrDefault() const { return TimeOf(Last()); }
int IAPPurchaseInfoProvider::GetFirstPurchaseIngameTimeOrDefault() const {
  return IngameTimeOf(First());
}
int IAPPurchaseInfoProvider::GetLastPurchaseIngameTimeOrDefault() const {
  return IngameTimeOf(Last());
}
