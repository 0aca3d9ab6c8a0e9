/*
 * Takes a purchase from the request to its end: the order goes into the log, the save is flushed,
 * and only then is the store asked. Failures come back through the subscription made in the
 * constructor, deliveries through ConfirmPendingPurchase; both go to the log before an event tells
 * the listeners. Until Initialize has succeeded, and again after Close, a purchase is refused at
 * once.
 */
#include "shop/purchases/store_listener_model.h"

#include <algorithm>

#include "analytics/purchase_analytics.h"
#include "analytics/shop_events.h"
#include "base/json.h"
#include "base/log.h"
#include "economy/wallets/wallets.h"
#include "persistence/persistence.h"
#include "shop/purchases/iap_logger.h"

// failures_ is the last member, so all that its handler uses is set before the subscription is
// made, and it is the first to be destroyed.
StoreListener::StoreListener(IStoreService& store, IAPLogger& log, IPersistence& persistence,
                             IWalletsProvider& wallets, IAnalyticsManager& analytics,
                             IIAPLocalAnalytics& counters)
    : store_(store),
      log_(log),
      persistence_(persistence),
      wallets_(wallets),
      analytics_(analytics),
      counters_(counters),
      failures_(store.OnPurchaseFailed.Subscribe(
          [this](const std::string& productId, PurchaseFailureReason reason) {
            HandlePurchaseFailed(productId, reason);
          })) {}

Task<bool> StoreListener::Initialize(std::shared_ptr<const ProductCatalogSettings> catalog) {
  std::vector<StoreDefinition> definitions;
  for (const ProductSettings& each : catalog->iaps) {
    definitions.push_back({each.id, each.consumable, each.baseUsdPrice});
  }
  try {
    products_ = co_await store_.Open(std::move(definitions));
  } catch (...) {
    LogException(std::current_exception(), "the store does not open");
    co_return false;
  }
  // Must precede the flag: once isInitialized_ is true, AddPayouts dereferences catalog_ without a
  // check. When the store fails to open, neither is touched, so Initialize can be called again.
  catalog_ = std::move(catalog);
  isInitialized_ = true;
  OnInitializationFinished.Raise();
  co_return true;
}

void StoreListener::Close() {
  isInitialized_ = false;
  failures_ = {};
  tasks_.clear();
}

// Finished tasks are swept out only when the next one comes. A task whose listener starts another
// purchase is not done yet, so it isn't erased while it runs.
void StoreListener::Keep(Task<> task) {
  std::erase_if(tasks_, [](const Task<>& each) { return each.IsDone(); });
  tasks_.push_back(std::move(task));
}

void StoreListener::InitiatePurchase(const std::string& productId, PurchaseNote note) {
  if (!isInitialized_) {
    // Refused before anything is logged; the note goes back as it came, without payouts.
    OnPurchaseError.Raise(
        {productId, PurchaseFailureReason::PurchasingUnavailable, std::move(note)});
    return;
  }
  // Has to come before the log takes the note, or the saved order would lack its payouts.
  AddPayouts(productId, note);
  log_.AddPendingPurchase(productId, std::move(note));
  OnPurchaseInitiated.Raise(productId);
  Keep(AskStore(productId));
}

void StoreListener::AddPayouts(const std::string& productId, PurchaseNote& note) const {
  const auto product = std::ranges::find(catalog_->iaps, productId, &ProductSettings::id);
  // A product missing from the catalogue is still ordered, only without payouts in its note.
  if (product != catalog_->iaps.end()) note[kPayoutsNote] = ToJson(product->payouts);
}

// Money may be taken as soon as the store is asked, so what it is for is on the disk by then.
Task<> StoreListener::AskStore(std::string productId) {
  // The coroutine has its own copy of productId, as the caller's string may be gone when the flush
  // ends.
  if (co_await persistence_.Flush(false)) {
    store_.Purchase(productId);
  } else {
    // The store was never asked, but the order is already in the log, so it ends there like any
    // other failure.
    HandlePurchaseFailed(productId, PurchaseFailureReason::Unknown);
  }
}

void StoreListener::HandlePurchaseFailed(const std::string& productId,
                                         PurchaseFailureReason reason) {
  PurchaseNote note = log_.ConfirmLatestUnconfirmedPendingPurchaseError(productId, reason);
  // A cancelled purchase is kept out of the analytics, yet listeners still get OnPurchaseError.
  if (reason != PurchaseFailureReason::UserCancelled) {
    ShopEvents::ShopTransactionResult(analytics_, Reported(productId), std::string(NameOf(reason)),
                                      wallets_.CurrentHC());
  }
  OnPurchaseError.Raise({productId, reason, std::move(note)});
}

ReportedProduct StoreListener::Reported(const std::string& productId) const {
  const auto product = std::ranges::find(products_, productId, &StoreProduct::id);
  // Without an entry from the store there is no price or currency to report, just the id.
  if (product == products_.end()) return {productId};
  return {productId, product->price, product->currencyCode};
}

void StoreListener::ReportSuccess(const std::string& productId) {
  ShopEvents::ShopTransactionResultSuccess(analytics_, Reported(productId), wallets_.CurrentHC());
}

CompletePurchaseData StoreListener::ConfirmPendingPurchase(const StoreDelivery& delivery) {
  CompletePurchaseData& saved = log_.ConfirmPendingPurchase(delivery);
  // Counted before the event, so that listeners who read the counters find this purchase in them.
  counters_.OnIAPPurchased(saved);
  const CompletePurchaseData purchase = saved;  // who hears of it may buy something else
  OnPurchaseComplete.Raise(purchase);
  return purchase;
}

void StoreListener::RestorePurchase() {
  OnRestorePurchaseStarted.Raise();
  Keep(Restore());
}

Task<> StoreListener::Restore() {
  try {
    co_await store_.Restore();
    LogInfo("Purchase restored successfully.");
  } catch (const std::exception& error) {
    LogError("Purchase restoration failed. Message {}", error.what());
  }
  // Raised after a logged failure too: it says that restoring has ended, not that it worked.
  OnRestorePurchaseComplete.Raise();
}
