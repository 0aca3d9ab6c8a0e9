#pragma once

#include <optional>

#include "shop/purchases/pending_iap_manager.h"

class PendingIAPManagerModel : public IPendingIAPManagerModel {
 public:
  PendingIAPManagerModel(PendingIAPData& data, const IVantorelStoreListener& store,
                         const IIAPFulfillmentModel& payments);

  void AddIAP(const std::string& productId) override;
  // On which board the oldest open purchase of it was begun. None: there is no such purchase.
  std::optional<int> GetIAPBoardId(const std::string& productId) const;

 private:
  void RemoveIAP(const std::string& productId);  // the oldest entry, if there is one

  PendingIAPData& data_;  // of the save
  Subscriptions subscriptions_;
};
