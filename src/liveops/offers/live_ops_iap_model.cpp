/*
 * Puts the shop offers of an event on sale while it runs and takes them back afterwards. The
 * factory builds a model only if the shop sells at least one of the template's offer types.
 * LiveOpsOffers passes Start and Stop on to the parts that are present.
 */
#include "liveops/offers/live_ops_iap_model.h"

#include <algorithm>

#include "liveops/kind_rows.h"
#include "liveops/settings/live_ops_settings_provider.h"
#include "offers/live_ops_offerable.h"

void LiveOpsIAPModel::Start() {
  for (const LiveOpsIAPSettings& offer : settings_) {
    // Offers of another type are logged and skipped, and the rest still go on sale.
    if (offer.offerType != shop_.OfferType()) {
      LogLiveOpsFault("Offerable model not found for offer type: {}", offer.offerType);
      continue;
    }
    const std::set<int> ids(offer.offerIds.begin(), offer.offerIds.end());
    subscribedOffers_.insert(ids.begin(), ids.end());
    shop_.SubscribeOffers(ids);
  }
}

void LiveOpsIAPModel::Stop() {
  if (!subscribedOffers_.empty()) shop_.UnsubscribeOffers(subscribedOffers_);
}

void LiveOpsIAPModel::Withdraw() {
  // Goes by the settings and not by `subscribedOffers_`, which is empty if this model was never
  // started.
  for (const LiveOpsIAPSettings& offer : settings_) {
    if (offer.offerType != shop_.OfferType()) continue;
    shop_.UnsubscribeOffers({offer.offerIds.begin(), offer.offerIds.end()});
  }
}

std::unique_ptr<LiveOpsIAPModel> LiveOpsIAPModelFactory::TryCreateIAPModel(int templateId) const {
  const std::vector<LiveOpsIAPSettings>* offers = settings_.TryGetIAPSettings(templateId);
  if (!offers) return nullptr;
  // A null shop sells nothing, so `*shop_` below is reached only when there is one.
  const auto isSold = [this](const LiveOpsIAPSettings& offer) {
    return shop_ && offer.offerType == shop_->OfferType();
  };
  if (std::ranges::any_of(*offers, isSold)) {
    return std::make_unique<LiveOpsIAPModel>(*offers, *shop_);
  }
  LogLiveOpsFault("Did not found any offerable model for templateId {}.", templateId);
  return nullptr;
}

void LiveOpsOffers::Start() {
  if (shop) shop->Start();
  if (smartRewards) smartRewards->Start();
}

void LiveOpsOffers::Stop() {
  if (shop) shop->Stop();
  if (smartRewards) smartRewards->Stop();
}

void LiveOpsOffers::Withdraw() {
  if (shop) shop->Withdraw();
}
