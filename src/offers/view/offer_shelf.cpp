/*
 * Builds the shop's bundle sections, one for each offer type, and keeps their cards in step with
 * the offer model and the store. OfferShelf registers a row per section; making a row creates the
 * section's view and hands it to the controller, which has to happen before Enable or Disable
 * touches that view. Changes in offers or store availability lead to Synchronize, which refills
 * the cards. Visibility passes through SetShown, after which the shelf works out anew whether the
 * common container is seen.
 */
#include "offers/view/offer_shelf.h"

#include <algorithm>

#include "offers/bundle_offer_manager_model.h"
#include "shop/products/iap_state_provider.h"

// A section without offers stays closed until the shop opens again.
void ShopCyclicalBundleSectionController::Enable() {
  // Enabling twice in a row must not leave two sets of handlers, so the old ones go first.
  subscriptions_.Drop();
  if (offers_.ActiveOffers(type_).empty()) return SetShown(false);
  subscriptions_ += offers_.OnBundleOfferStateChanged.Subscribe(
      [this](const CyclicalBundleOfferModel&) { Synchronize(); });
  subscriptions_ += store_.OnAvailabilityChanged.Subscribe([this] { Synchronize(); });
  Synchronize();
}

void ShopCyclicalBundleSectionController::Disable() {
  subscriptions_.Drop();
  SetShown(false);
}

void ShopCyclicalBundleSectionController::SetShown(bool isShown) {
  // Stored before UpdateState below, because the shelf reads it back through IsShown.
  isShown_ = isShown;
  if (!isShown) {
    // A hidden section needs no ticking timers; the next Synchronize subscribes them again through
    // Fill.
    for (const auto& card : cards_) card->countdown = {};
  }
  view_->SetActive(isShown);
  shelf_.UpdateState();
}

// Cards are reused by position, and an offer without a product takes no place. With three offers
// of which the second has no product, cards 0 and 1 show the first and third, and cards from 2 on
// are put to sleep. The section itself opens for the offers, whether or not their products are
// there.
void ShopCyclicalBundleSectionController::Synchronize() {
  const std::vector<CyclicalBundleOfferModel*> offers = offers_.ActiveOffers(type_);
  SetShown(!offers.empty());
  view_->SetLoadingActive(!store_.IsAvailable());
  size_t shown = 0;
  for (CyclicalBundleOfferModel* offer : offers) {
    if (offer->Product()) Fill(TakeCard(shown++), *offer);
  }
  for (size_t i = shown; i < cards_.size(); ++i) {
    cards_[i]->countdown = {};
    cards_[i]->view->GetObject().SetActive(false);
  }
}

// Grows the pool up to the index and wakes that card. The cards live behind unique_ptr, so
// references to them stay valid when the vector reallocates.
auto ShopCyclicalBundleSectionController::TakeCard(size_t index) -> Card& {
  while (cards_.size() <= index) {
    auto& view = ResourceInstantiate<ShopCyclicalBundleUIView>("Shop/ShopCyclicalBundleUIView",
                                                               view_->EntriesContainer());
    Card& card =
        *cards_.emplace_back(new Card{view,
                                      {view.Card().ItemProductUIViews(), tools_, boards_},
                                      {tools_.texts, times_, "Main/shop_offer_time_limit_3"},
                                      {},
                                      {},
                                      {}});
    // Subscribed once per card: the handler reads card.offer at the moment of the click, so it
    // follows the card when Fill gives it another offer.
    card.clicks = view.Card().OnClick().Subscribe([&card] {
      if (card.offer) card.offer->InitiatePurchase();
    });
  }
  cards_[index]->view->GetObject().SetActive(true);
  return *cards_[index];
}

void ShopCyclicalBundleSectionController::Fill(Card& card, CyclicalBundleOfferModel& offer) const {
  ShopBundleCardView& view = card.view->Card();
  card.offer = offer;
  card.tiles.Show(offer.Payouts());
  view.SetName(ValidateAndGetTranslation(tools_.texts, offer.Localization()));
  view.SetPrice(offer.Product()->PriceText());
  view.SetOldPrice(offer.FakeProduct() ? offer.FakeProduct()->PriceText() : "");
  view.SetupPromoTag(offer.VisualSettings() ? offer.VisualSettings()->promoTagId : std::nullopt);
  if (const auto* look = offer.Look()) {
    view.SetPortrait(look->shopIllustration);
    view.SetBackground(look->shopBackgroundOutline, look->shopBackgroundGradient);
  }
  Text& time = card.view->Timer();
  time.GetObject().SetActive(!offer.IsOneTimeOffer());
  // The card may have shown another offer's time before, so that is forgotten ahead of the first
  // Show.
  card.timer.Forget();
  card.timer.Show(time, offer.FinishTimer());
  // Assigning replaces the subscription to the card's previous offer, which would otherwise go on
  // writing into the same text.
  card.countdown = offer.OnTimerUpdated.Subscribe(
      [&card, &time](TimeSpan left) { card.timer.Show(time, left); });
}

OfferShelf::OfferShelf(BundleOfferManagerModel& offers, const SaleCardTools& tools,
                       const TimeFormatter& times, const IIAPStateProvider& store,
                       const ActiveBoardChangeNotifier& boards) {
  for (const BundleType type : kOfferTypes) {
    sections_.push_back(std::make_unique<ShopCyclicalBundleSectionController>(
        type, *this, offers, tools, times, store, boards));
  }
}

void OfferShelf::AddTo(ShopSectionRows& rows) {
  // Paired with kOfferTypes by index, so both lists need the same order. The assertion below
  // compares their lengths and would not notice two swapped entries.
  constexpr std::array kSections = {ShopSection::RaffleBundles, ShopSection::ProgressionBundles,
                                    ShopSection::OrderBundles, ShopSection::LiveOpsBundles,
                                    ShopSection::UserCategorization};
  static_assert(kSections.size() == kOfferTypes.size());
  for (size_t i = 0; i < kSections.size(); ++i) {
    // Sections are made when the layout asks for them. The callback keeps a pointer to this shelf,
    // which therefore has to outlive the rows.
    rows.Add({kSections[i], [this, i](Object& shelves) { return Make(*sections_[i], shelves); }});
  }
}

// The first one that the layout names says where the common shelves stand.
ShopSectionParts OfferShelf::Make(ShopCyclicalBundleSectionController& section, Object& shelves) {
  if (!container_) {
    container_ =
        shelves.GetScope().Get<Templates>().Create("Shop/CyclicalBundlesContainer", shelves);
  }
  auto& view = ResourceInstantiate<CyclicalBundleSectionView>(
      "Shop/CyclicalBundleSectionView", *container_->Find("sectionsContainer"));
  view.SetSign(*container_);
  section.SetView(view);
  return {view.Place(), &view, &section};
}

void OfferShelf::UpdateState() const {
  if (container_) {
    container_->SetActive(
        std::ranges::any_of(sections_, [](const auto& section) { return section->IsShown(); }));
  }
}
