#pragma once

#include <string>
#include <vector>

#include "base/event.h"
#include "base/fields.h"
#include "base/ref.h"

class IIAPFulfillmentModel;
class IVantorelStoreListener;
struct PurchaseFailure;

struct PendingIAPEntryData {
  int boardId = {};
  std::string productId = {};

  bool operator==(const PendingIAPEntryData&) const = default;
  static constexpr auto fields = Fields(Field{"boardId", &PendingIAPEntryData::boardId},
                                        Field{"productId", &PendingIAPEntryData::productId});
};

struct PendingIAPData {
  static constexpr bool mayBeLost = true;

  std::vector<PendingIAPEntryData> pendingIAPEntries = {};  // one for each start

  bool operator==(const PendingIAPData&) const = default;
  static constexpr auto fields =
      Fields(Field{"pendingIAPEntries", &PendingIAPData::pendingIAPEntries});
};

// Remembers which purchases the game has begun and not seen the end of.
class IPendingIAPManagerModel : public Referable {
 public:
  virtual ~IPendingIAPManagerModel() = default;

  virtual void AddIAP(const std::string& productId) = 0;  // just before the store is asked

  Event<PurchaseFailure> OnPurchaseError;  // not when the player has cancelled
};
