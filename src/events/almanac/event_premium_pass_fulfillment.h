#pragma once

#include "shop/products/product_rows.h"

class PurchasedRewards;
class ZidezadePassEventModel;
struct EventIconDatabase;

// The Hardback edition, with whatever comes with it. It belongs to the month for which it was
// bought; when that is settled, to the next one that has none.
class EventPremiumPassFulfillment : public IProductPayout {
 public:
  EventPremiumPassFulfillment(ZidezadePassEventModel& almanac, PurchasedRewards& rewards,
                              const EventIconDatabase& icons)
      : almanac_(almanac), rewards_(rewards), icons_(icons) {}

  static bool IsPass(const GenericRewardSettings& payout);

  ProductPicture Picture(const BoughtProduct& bought) const override;
  bool CanPay(const BoughtProduct& bought) const override;
  ProductCards Pay(const BoughtProduct& bought) override;

 private:
  ZidezadePassEventModel& almanac_;
  PurchasedRewards& rewards_;
  const EventIconDatabase& icons_;
};
