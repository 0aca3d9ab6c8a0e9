#pragma once

#include "config/settings.h"
#include "shop/products/product_rows.h"

class FindingsEventModel;
class PurchasedRewards;
struct EventIconDatabase;
struct FindingsEventBalanceCatalogSettings;

// A box of Lost & Found, or as many as the product pays. The player gets what lay in the box that
// he has tapped; if that is still the current one, the next one comes.
class EventFindingsFulfillment : public IProductPayout {
 public:
  EventFindingsFulfillment(FindingsEventModel& event, PurchasedRewards& rewards,
                           const ISettings<FindingsEventBalanceCatalogSettings>& balances,
                           const EventIconDatabase& icons)
      : event_(event), rewards_(rewards), balances_(balances), icons_(icons) {}

  static bool IsBox(const GenericRewardSettings& payout);

  ProductPicture Picture(const BoughtProduct& bought) const override;
  bool CanPay(const BoughtProduct& bought) const override;
  ProductCards Pay(const BoughtProduct& bought) override;

 private:
  using Rewards = std::vector<GenericRewardSettings>;
  Rewards SeenIn(const BoughtProduct& bought) const;  // empty: unknown, or no longer to be given
  Rewards ContentsOf(const BoughtProduct& bought) const;

  FindingsEventModel& event_;
  PurchasedRewards& rewards_;
  const ISettings<FindingsEventBalanceCatalogSettings>& balances_;
  const EventIconDatabase& icons_;
};
