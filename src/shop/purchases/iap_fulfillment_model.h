#pragma once

#include <vector>

#include "base/task.h"
#include "platform/services/store_service.h"
#include "shop/purchases/iap_fulfillment.h"
#include "ui/ui_hold.h"

class IAPFulfillmentFactory;
class IAPLogger;
class IItemEarnedModel;
class IPersistence;
class IPlayerPrefs;
class ITaskRunner;
class StoreListener;
struct BoughtProduct;
struct ProductPicture;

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
  void PayAll();
  void PayWaiting();
  void TryPay(const StoreDelivery& delivery);
  void Pay(const StoreDelivery& delivery, const BoughtProduct& bought, bool isRestoring);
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
  std::vector<std::string> paid_;       // the store has not heard of it yet
  Task<> consuming_;                    // ends with the session: another save may lack the goods
  Subscriptions subscriptions_;
};
