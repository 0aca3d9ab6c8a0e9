#pragma once

#include <string>
#include <vector>

#include "base/enum_names.h"
#include "base/event.h"
#include "base/task.h"

// The platform's store, in which players pay with real money.

// Saves and reports hold these numbers and names.
enum class PurchaseFailureReason : int {
  PurchasingUnavailable,
  ExistingPurchasePending,
  ProductUnavailable,
  SignatureInvalid,
  UserCancelled,
  PaymentDeclined,
  DuplicateTransaction,
  Unknown
};
template <>
struct EnumNames<PurchaseFailureReason> {
  using enum PurchaseFailureReason;
  static constexpr EnumName all[] = {{"PurchasingUnavailable", PurchasingUnavailable},
                                     {"ExistingPurchasePending", ExistingPurchasePending},
                                     {"ProductUnavailable", ProductUnavailable},
                                     {"SignatureInvalid", SignatureInvalid},
                                     {"UserCancelled", UserCancelled},
                                     {"PaymentDeclined", PaymentDeclined},
                                     {"DuplicateTransaction", DuplicateTransaction},
                                     {"Unknown", Unknown}};
};

// What the game wants to sell.
struct StoreDefinition {
  std::string id;
  bool isConsumable = true;  // else it is bought once
  double usdPrice = 0;       // a reference: the store sets its own
};

// The same as the store offers it in the player's country.
struct StoreProduct {
  std::string id;
  std::string priceText;  // "$1.99"
  double price = 0;
  std::string currencyCode;
};

// Paid for. The store delivers it at every start until it hears that it is consumed.
struct StoreDelivery {
  std::string productId;
  std::string transactionId;  // no other purchase has it, on whatever device

  bool operator==(const StoreDelivery&) const = default;
};

// Answers with events, on the main thread.
class IStoreService {
 public:
  virtual ~IStoreService() = default;

  // Opens the store for whoever listens now, and delivers what is not consumed yet. Fails when it
  // cannot be reached; try again later.
  virtual Task<std::vector<StoreProduct>> Open(std::vector<StoreDefinition> catalog) = 0;
  // Ends in a delivery or a failure, maybe much later, or never.
  virtual void Purchase(const std::string& productId) = 0;
  // Does nothing for a purchase that this store does not know: another device may have made it.
  virtual void Consume(const std::string& transactionId) = 0;
  // Delivers again what was bought once and for ever. Fails with what the store says.
  virtual Task<> Restore() = 0;

  Event<StoreDelivery> OnDelivered;
  Event<std::string, PurchaseFailureReason> OnPurchaseFailed;  // the product
};
