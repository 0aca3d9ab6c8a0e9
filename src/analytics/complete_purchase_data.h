/*
 * Describes one finished purchase as a plain record that can be compared and whose members are
 * listed by name.
 */
#pragma once

#include <optional>
#include <string>

#include "base/date_time.h"
#include "base/fields.h"
#include "base/ordered_map.h"

// Naming the underlying type here lets the record hold the enum by value without its list of
// reasons. The full definition has to use int as well.
enum class PurchaseFailureReason : int;

// A purchase in the store that is over, well or badly.
struct CompletePurchaseData {
  std::string productId = {};
  // Kept apart from an empty text, so that a purchase without an id from the store can be told
  // from one with an empty id.
  std::optional<std::string> storeTransactionId = {};
  std::string internalTransactionId = {};
  DateTime dateCompleted = {};  // UTC
  DateTime dateStarted = {};
  std::optional<OrderedMap<std::string, std::string>> additionalData = {};
  bool success = {};
  PurchaseFailureReason error = {};

  bool operator==(const CompletePurchaseData&) const = default;
  static constexpr auto fields =
      Fields(Field{"productId", &CompletePurchaseData::productId},
             Field{"storeTransactionId", &CompletePurchaseData::storeTransactionId},
             Field{"internalTransactionId", &CompletePurchaseData::internalTransactionId},
             Field{"dateCompleted", &CompletePurchaseData::dateCompleted},
             Field{"dateStarted", &CompletePurchaseData::dateStarted},
             Field{"additionalData", &CompletePurchaseData::additionalData},
             Field{"success", &CompletePurchaseData::success},
             Field{"error", &CompletePurchaseData::error});
};
