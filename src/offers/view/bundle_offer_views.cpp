/*
 * Switches the parts of the popup that exclude each other or may be absent.
 */
#include "offers/view/bundle_offer_views.h"

void IAPBundleOfferState::SetOldPrice(std::string_view price) {
  oldPriceContainer_->SetActive(!price.empty());
  oldPrice_->SetText(price);
}

void IAPBundleOfferState::SetAsOneTimeOffer(bool isOneTime) {
  timerContainer_->SetActive(!isOneTime);
  oneTimeContainer_->SetActive(isOneTime);
}

IAPBundleOfferState& IAPBundleOfferUIView::ChangeLayout(bool isNew) {
  // The other layout is hidden first, so the two are not active together.
  Layout(!isNew).GetObject().SetActive(false);
  Layout(isNew).GetObject().SetActive(true);
  return Layout(isNew);
}
