#pragma once

#include "analytics/categorization/player_categorization.h"
#include "shop/reports/iap_purchase_info_provider.h"

// A purchase may make the player another kind of buyer.
class PlayerCategorizationGameInteractionModel {
 public:
  PlayerCategorizationGameInteractionModel(const IAPPurchaseInfoProvider& purchases,
                                           IPlayerCategorizationModel& categories)
      : purchases_(purchases.OnPurchase.Subscribe([&] { categories.TriggerPurchaseComplete(); })) {}

 private:
  Subscription purchases_;
};
