#pragma once

#include <set>
#include <string_view>

// Sells what live events bring along, for as long as they run.
class ILiveOpsOfferableModel {
 public:
  virtual ~ILiveOpsOfferableModel() = default;

  virtual std::string_view OfferType() const = 0;  // as the events name it: "Bundle"
  virtual void SubscribeOffers(const std::set<int>& offerIds) = 0;
  virtual void UnsubscribeOffers(const std::set<int>& offerIds) = 0;
};
