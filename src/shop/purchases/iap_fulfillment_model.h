#pragma once

#include <vector>

#include "base/task.h"
#include "platform/services/store_service.h"
#include "shop/products/product_rows.h"
#include "shop/purchases/iap_fulfillment.h"
#include "ui/ui_hold.h"

class IAPFulfillmentFactory;
class IAPLogger;
class IItemEarnedModel;
class IPersistence;
class IPlayerPrefs;
class ITaskRunner;
class StoreListener;

// Whatever the store delivers is paid once: the goods and a note of the transaction reach the disk
// together, and only then does the store hear that it is consumed. Until then it delivers again
// after each start, and the note says whether anything is left to do.
class IAPFulfillmentModel : public IIAPFulfillmentModel {
 public:
  IAPFulfillmentModel(StoreListener& listener, IStoreService& store, IAPLogger& log,
                      IPersistence& persistence, IPlayerPrefs& preferences, IItemEarnedModel& cards,
                      ITaskRunner& workers);

  // A map plays: what has waited for it is paid now.
  void StartPaying(IAPFulfillmentFactory& factory);
  const IAPFulfillmentFactory* Factory() const { return factory_.Get(); }  // null: no map plays

  UIHold HoldPayments();
  void StopPaying() { ++holds_; }  // for good

  Event<BoughtProduct> OnPaymentDelayed;  // he has just paid, and has to wait for it

 private:
  void HandleDelivered(const StoreDelivery& delivery);
  void Await(const StoreDelivery& delivery);
  void PayAll();
  void PayWaiting();
  // None: it is paid already, or stays open.
  ProductCards TryPay(const StoreDelivery& delivery, bool isLate);
  ProductCards Pay(const StoreDelivery& delivery, const BoughtProduct& bought, bool isRestoring);
  void Show(const std::vector<ProductCards>& purchases);
  void ConsumePaid();
  Task<> SaveAndConsume();

  StoreListener& listener_;
  IStoreService& store_;
  IAPLogger& log_;
  IPersistence& persistence_;
  IPlayerPrefs& preferences_;
  IItemEarnedModel& cards_;
  ITaskRunner& workers_;
  Ref<IAPFulfillmentFactory> factory_;  // of the map that plays
  int holds_ = 0;
  std::vector<StoreDelivery> waiting_;  // for a map, or the end of a hold
  std::vector<StoreDelivery> open_;     // could not be paid; the next map tries again
  std::vector<std::string> paid_;       // the store has not heard of it yet
  Task<> consuming_;                    // ends with the session: another save may lack the goods
  Subscriptions subscriptions_;
};
