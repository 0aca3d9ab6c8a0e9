#include "shop/purchases/iap_fulfillment_model.h"

#include <algorithm>
#include <utility>

#include "base/log.h"
#include "base/task_runner.h"
#include "hud/item_earned.h"
#include "persistence/persistence.h"
#include "shop/products/iap_fulfillment_factory.h"
#include "shop/purchases/iap_logger.h"
#include "shop/purchases/store_listener_model.h"
#include "toolkit/player_prefs.h"

namespace {

// For those who look into what the store delivers: only new purchases are paid, the rest stays
// there.
constexpr const char* kLeavesRestoredOpen = "disable_restore_purchase";

constexpr double kSecondsToNextSave = 20;

}  // namespace

IAPFulfillmentModel::IAPFulfillmentModel(StoreListener& listener, IStoreService& store,
                                         IAPLogger& log, IPersistence& persistence,
                                         IPlayerPrefs& preferences, IItemEarnedModel& cards,
                                         ITaskRunner& workers)
    : listener_(listener),
      store_(store),
      log_(log),
      persistence_(persistence),
      preferences_(preferences),
      cards_(cards),
      workers_(workers) {
  subscriptions_ += store.OnDelivered.Subscribe(
      [this](const StoreDelivery& delivery) { HandleDelivered(delivery); });
  subscriptions_ += listener.OnPurchaseError.Subscribe(
      [this](const PurchaseFailure&) { OnOperationCompleted.Raise(); });
}

void IAPFulfillmentModel::StartPaying(IAPFulfillmentFactory& factory) {
  factory_ = factory;
  PayAll();
}

UIHold IAPFulfillmentModel::HoldPayments() {
  ++holds_;
  return UIHold([self = Ref(*this)] {
    if (self && --self->holds_ == 0) self->PayAll();
  });
}

// Not all of it comes from the store again: it may have been paid out in a game that was given up.
void IAPFulfillmentModel::PayAll() {
  for (const StoreDelivery& delivery : log_.Unpaid()) HandleDelivered(delivery);
  PayWaiting();
}

void IAPFulfillmentModel::HandleDelivered(const StoreDelivery& delivery) {
  if (std::ranges::count(waiting_, delivery) > 0) return;
  waiting_.push_back(delivery);
  PayWaiting();
}

void IAPFulfillmentModel::PayWaiting() {
  while (factory_ && holds_ == 0 && !waiting_.empty()) {
    const StoreDelivery delivery = waiting_.front();
    waiting_.erase(waiting_.begin());
    try {
      TryPay(delivery);
    } catch (...) {
      LogException(std::current_exception(), "the purchase of " + delivery.productId);
    }
  }
  ConsumePaid();
}

void IAPFulfillmentModel::TryPay(const StoreDelivery& delivery) {
  if (log_.IsPaid(delivery.transactionId)) return paid_.push_back(delivery.transactionId);
  const bool isKnown = log_.FindPending(delivery) != nullptr;
  const bool isNew = !isKnown && log_.ConfirmLatestUnconfirmedPendingPurchase(delivery);
  if (isNew) {
    listener_.ReportSuccess(delivery.productId);
  } else {
    if (preferences_.GetInt(kLeavesRestoredOpen) != 0) return;
    LogInfo("Restoring purchase.");
  }
  const auto bought =
      factory_->Find(delivery.productId, log_.FindPending(delivery)->additionalData);
  if (bought && factory_->Create(*bought).CanPay(*bought)) return Pay(delivery, *bought, !isNew);
  LogError("{} is paid for and cannot be given yet", delivery.productId);
  OnOperationCompleted.Raise();
  if (isNew && bought) OnPaymentDelayed.Raise(*bought);
}

// All in one frame, so that no save has one without the other.
void IAPFulfillmentModel::Pay(const StoreDelivery& delivery, const BoughtProduct& bought,
                              bool isRestoring) {
  ProductCards cards;
  try {
    cards = factory_->Create(bought).Pay(bought);
  } catch (...) {  // part of it may be his already: to pay again would be wrong, too
    LogException(std::current_exception(), "the payment of " + delivery.productId);
  }
  const CompletePurchaseData purchase = listener_.ConfirmPendingPurchase(delivery);
  paid_.push_back(delivery.transactionId);
  OnPurchaseCompleted.Raise(purchase, isRestoring);
  OnOperationCompleted.Raise();
  try {
    if (cards) cards(cards_);
  } catch (...) {
    LogException(std::current_exception(), "the cards of " + delivery.productId);
  }
}

void IAPFulfillmentModel::ConsumePaid() {
  if (paid_.empty() || (consuming_.IsSet() && !consuming_.IsDone())) return;
  consuming_ = SaveAndConsume();
}

Task<> IAPFulfillmentModel::SaveAndConsume() {
  while (!paid_.empty() && holds_ == 0) {
    const std::vector<std::string> paid = paid_;
    if (!co_await persistence_.Flush(false)) {
      co_await workers_.Delay(kSecondsToNextSave);
      continue;
    }
    if (holds_ > 0) co_return;
    for (const std::string& transactionId : paid) {
      store_.Consume(transactionId);
      std::erase(paid_, transactionId);
    }
  }
}
