/*
 * Draws the daily bundles: a card for each offer that is active and has a store product, with its
 * contents on tiles. Enable subscribes to the manager and the store, and their changes lead to
 * Synchronize, which deals the offers to reusable cards and hides the rest. Fill writes everything
 * a card shows, along with the id that its button will buy. The timer text is also renewed on its
 * own as the time left changes.
 */
#include "shop/view/daily_bundle_section.h"

#include "base/log.h"
#include "shop/products/iap_state_provider.h"
#include "toolkit/view/view_registration.h"

// The name makes room for it.
void ShopBundleCardView::SetOldPrice(std::string_view price) {
  constexpr float kRoom = 122;
  // Reckoned from the width stored at the start, not from the current one, so repeated calls do
  // not shrink the name further. A name 400 wide becomes 278 beside an old price, and 400 again
  // without one.
  name_->GetObject().size.x = price.empty() ? nameWidth_ : nameWidth_ - kRoom;
  oldPriceContainer_->SetActive(!price.empty());
  oldPrice_->SetText(price);
}

void ShopBundleCardView::SetBackground(std::string_view outline, std::string_view gradient) {
  outline_->SetSkin(outline);
  gradient_->SetSkin(gradient);
}

BundleTiles::BundleTiles(const std::vector<ItemProductUIView*>& views, const SaleCardTools& tools,
                         const ActiveBoardChangeNotifier& boards) {
  for (ItemProductUIView* view : views) {
    auto& tile = *tiles_.emplace_back(
        std::make_unique<ItemProductController>(*view, tools.pictures, boards));
    // The tools are held by reference and must outlive the tiles.
    infoClicks_ += tile.OnInfoClick.Subscribe([&tools](int itemId) { tools.OpenItemPage(itemId); });
  }
}

void BundleTiles::Show(const std::vector<GenericRewardSettings>& payouts) {
  for (size_t i = 0; i < tiles_.size(); ++i) {
    // Tiles past the last payout are switched off, so a reused card keeps nothing of a larger
    // bundle. With four tiles and three payouts, the fourth is disabled.
    i < payouts.size() ? tiles_[i]->SetupReward(payouts[i]) : tiles_[i]->Disable();
  }
}

void ShopDailyBundleSectionController::Enable() {
  // Disable also drops the subscriptions, so after this the section stays hidden until Enable is
  // called again.
  if (!manager_.IsAvailable()) return Disable();
  // Enable may be called twice in a row; without this each event would be handled twice.
  subscriptions_.Drop();
  subscriptions_ += manager_.OnBundleUpdated.Subscribe([this] { Synchronize(); });
  subscriptions_ += store_.OnAvailabilityChanged.Subscribe([this] { Synchronize(); });
  subscriptions_ += manager_.OnRefreshTimeLeftChanged.Subscribe(
      [this](TimeSpan left) { timer_.Show(view_->RefreshTimer(), left); });
  Synchronize();
  view_->SetActive(true);
}

void ShopDailyBundleSectionController::Disable() {
  subscriptions_.Drop();
  view_->SetActive(false);
}

void ShopDailyBundleSectionController::Synchronize() {
  view_->SetLoadingActive(!manager_.IsAvailable());
  if (!manager_.IsAvailable()) return;
  size_t shown = 0;
  for (const DailyBundleManagerModel::Offer& offer : manager_.DailyBundles()) {
    // Skipped offers take no card, so the shown ones stand side by side. If the second of four is
    // skipped, the others use cards 0, 1 and 2.
    if (!offer.model->Product() || !manager_.IsBundleActive(offer.settings.bundleId)) continue;
    Fill(TakeCard(shown++), offer);
  }
  for (size_t i = shown; i < cards_.size(); ++i) cards_[i]->view->GetObject().SetActive(false);
  view_->SetSoldOut(shown == 0);
  timer_.Show(view_->RefreshTimer(), manager_.RefreshTimeLeft());
}

auto ShopDailyBundleSectionController::TakeCard(size_t index) -> Card& {
  while (cards_.size() <= index) {
    auto& view = ResourceInstantiate<ShopDailyBundleUIView>("Shop/ShopDailyBundleUIView",
                                                            view_->EntriesContainer());
    // The card lives on the heap because the click handler keeps a reference to it, which must
    // stay good when the vector grows.
    Card& card = *cards_.emplace_back(std::make_unique<Card>(
        Card{view, std::make_unique<BundleTiles>(view.Card().ItemProductUIViews(), tools_, boards_),
             ""}));
    cardEvents_ += view.Card().OnClick().Subscribe(
        [this, &card] { manager_.InitiatePurchase(card.productId); });
  }
  cards_[index]->view->GetObject().SetActive(true);
  return *cards_[index];
}

void ShopDailyBundleSectionController::Fill(Card& card,
                                            const DailyBundleManagerModel::Offer& offer) const {
  ShopBundleCardView& view = card.view->Card();
  const ShopBundlePurchaseModel& bundle = *offer.model;
  card.productId = bundle.BundleId();
  card.tiles->Show(bundle.Payouts());
  card.view->SetAvailableAmount(
      remaining_.Format(manager_.GetAvailableAmount(offer.settings.bundleId)));
  const std::string name = FindTranslation(tools_.texts, bundle.Settings().localization);
  if (name.empty()) LogError("Invalid bundle name {}.", bundle.Settings().localization);
  view.SetName(name);
  view.SetPrice(bundle.Product()->PriceText());
  // An empty text hides the old price and gives the name its full width back.
  view.SetOldPrice(bundle.FakeProduct() ? bundle.FakeProduct()->PriceText() : "");
  view.SetupPromoTag(offer.settings.visualSettings.promoTagId);
  if (const auto* look = looks_.GetBundleVisual(&offer.settings.visualSettings)) {
    view.SetPortrait(look->shopIllustration);
    view.SetBackground(look->shopBackgroundOutline, look->shopBackgroundGradient);
  }
}
