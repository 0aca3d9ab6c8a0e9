#pragma once

#include <optional>

#include "shop/purchases/user_iap_data.h"

class IDateTimeProvider;
class IEntropy;

// Writes the player's purchases into the save; nobody else does.
class IAPLogger {
 public:
  IAPLogger(UserIAPData& data, const IDateTimeProvider& clock, const IEntropy& entropy)
      : data_(data), clock_(clock), entropy_(entropy) {}

  // The player goes on with this one of his two games. Whatever he has bought in the other one
  // alone is open here from now on. Where nobody knows who he is, all of it is his.
  static void TakeOver(UserIAPData& data, const UserIAPData& givenUp,
                       const std::string& player = "");
  // What bears nobody's name yet, he has bought.
  static void NoteBuyer(UserIAPData& data, const std::string& player);

  void AddPendingPurchase(const std::string& productId, PurchaseNote note);

  bool IsPaid(const std::string& transactionId) const;
  std::vector<StoreDelivery> TakenOver() const;  // and not paid yet
  // Whose delivery this is. Null: nobody has asked for it here. Of several requests for a product,
  // the latest one gets it.
  const PendingPurchaseData* FindPending(const StoreDelivery& delivery) const;
  bool ConfirmLatestUnconfirmedPendingPurchase(const StoreDelivery& delivery);

  // The purchase is paid out. What it was asked for with goes along.
  CompletePurchaseData& ConfirmPendingPurchase(const StoreDelivery& delivery);
  // It has failed, and this is its note. A cancelled one leaves no trace.
  PurchaseNote ConfirmLatestUnconfirmedPendingPurchaseError(const std::string& productId,
                                                            PurchaseFailureReason reason);

 private:
  using Pending = std::vector<PendingPurchaseData>::iterator;

  Pending LatestUnconfirmed(const std::string& productId);
  CompletePurchaseData& Complete(Pending purchase);

  UserIAPData& data_;
  const IDateTimeProvider& clock_;
  const IEntropy& entropy_;
};
