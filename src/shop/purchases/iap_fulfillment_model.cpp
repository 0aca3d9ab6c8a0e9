/*
 * Pays the store's deliveries one at a time, saves, and only after that tells the store to consume
 * them. A delivery moves through three lists: waiting_ until a map plays and no hold is left,
 * open_ when it could not be paid, and paid_ until a save has reached the disk. A delivery, a new
 * map and the end of the last hold all lead to PayWaiting, whose last step starts the saving. The
 * log's record of the transaction decides whether anything is still owed.
 */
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

// Holds nest: with two of them, the first release takes holds_ from 2 to 1 and nothing happens,
// the second brings it to 0 and pays. StopPaying adds one that nobody gives back, so 0 is not
// reached again. The Ref lets a hold outlive this model.
UIHold IAPFulfillmentModel::HoldPayments() {
  ++holds_;
  return UIHold([self = Ref(*this)] {
    if (self && --self->holds_ == 0) self->PayAll();
  });
}

// Also what could not be paid before, and what no store will deliver.
void IAPFulfillmentModel::PayAll() {
  // Emptied first, because Await erases from open_ and would otherwise disturb this loop.
  for (const StoreDelivery& delivery : std::exchange(open_, {})) Await(delivery);
  for (const StoreDelivery& delivery : log_.TakenOver()) Await(delivery);
  PayWaiting();
}

void IAPFulfillmentModel::HandleDelivered(const StoreDelivery& delivery) {
  Await(delivery);
  PayWaiting();
}

void IAPFulfillmentModel::Await(const StoreDelivery& delivery) {
  std::erase(open_, delivery);
  if (std::ranges::count(waiting_, delivery) == 0) waiting_.push_back(delivery);
}

void IAPFulfillmentModel::PayWaiting() {
  std::vector<ProductCards> late;
  while (factory_ && holds_ == 0 && !waiting_.empty()) {
    // Copied and taken out before paying, since handlers of the payment's events may change
    // waiting_ or begin a hold.
    const StoreDelivery delivery = waiting_.front();
    waiting_.erase(waiting_.begin());
    // Has to be asked before TryPay, which writes the store's number into a new request and so
    // makes it findable, too.
    const bool isLate = log_.FindPending(delivery);  // it had come before, maybe to his other game
    try {
      const ProductCards cards = TryPay(delivery, isLate);
      if (cards) isLate ? late.push_back(cards) : Show({cards});
    } catch (...) {
      LogException(std::current_exception(), "the purchase of " + delivery.productId);
    }
    if (!log_.IsPaid(delivery.transactionId)) open_.push_back(delivery);
  }
  Show(late);
  // Also when this round has paid nothing: ids that a hold has kept in paid_ go on from here.
  ConsumePaid();
}

// It may be all that he has bought in his life: then it comes in one parcel.
void IAPFulfillmentModel::Show(const std::vector<ProductCards>& purchases) {
  try {
    if (purchases.size() > 1) return cards_.ShowBundle("parcel");
    for (const ProductCards& cards : purchases) cards(cards_);
  } catch (...) {
    LogException(std::current_exception(), "the cards of a purchase");
  }
}

ProductCards IAPFulfillmentModel::TryPay(const StoreDelivery& delivery, bool isLate) {
  if (log_.IsPaid(delivery.transactionId)) {
    paid_.push_back(delivery.transactionId);
    return {};
  }
  // A late delivery has its request already; without the check it would also claim another open
  // request for the same product.
  const bool isNew = !isLate && log_.ConfirmLatestUnconfirmedPendingPurchase(delivery);
  if (isNew) {
    listener_.ReportSuccess(delivery.productId);
  } else {
    if (preferences_.GetInt(kLeavesRestoredOpen) != 0) return {};
    LogInfo("Restoring purchase.");
  }
  const PendingPurchaseData* request = log_.FindPending(delivery);
  const auto bought =
      factory_->Find(delivery.productId, request ? request->additionalData : PurchaseNote());
  if (bought && factory_->Create(*bought).CanPay(*bought)) return Pay(delivery, *bought, !isNew);
  LogError("{} is paid for and cannot be given yet", delivery.productId);
  OnOperationCompleted.Raise();
  if (isNew && bought) OnPaymentDelayed.Raise(*bought);
  return {};
}

// All in one frame, so that no save has one without the other.
ProductCards IAPFulfillmentModel::Pay(const StoreDelivery& delivery, const BoughtProduct& bought,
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
  return cards;
}

void IAPFulfillmentModel::ConsumePaid() {
  // A running task loops until paid_ is empty, so it takes new ids along.
  if (paid_.empty() || (consuming_.IsSet() && !consuming_.IsDone())) return;
  consuming_ = SaveAndConsume();
}

Task<> IAPFulfillmentModel::SaveAndConsume() {
  while (!paid_.empty() && holds_ == 0) {
    // Only ids noted before the save began are surely in it; those that come during the wait need
    // the next round.
    const std::vector<std::string> paid = paid_;
    if (!co_await persistence_.Flush(false)) {
      co_await workers_.Delay(kSecondsToNextSave);
      continue;
    }
    // A hold may have begun during the save: the ids stay in paid_, and the next ConsumePaid goes
    // on with them.
    if (holds_ > 0) co_return;
    for (const std::string& transactionId : paid) {
      store_.Consume(transactionId);
      std::erase(paid_, transactionId);
    }
  }
}
