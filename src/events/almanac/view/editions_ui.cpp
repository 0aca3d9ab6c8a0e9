/*
 * Opens one of two purchase screens for the active event and keeps its prices, time and gifts
 * current while it is open. A display request reaches Enable, which picks the screen, builds it on
 * first use, then dresses and fills it before opening. Product and time updates go through
 * SyncView, while received premium or a changed event instance closes the screen. Clicks are
 * handed straight to the purchase model of the edition they belong to.
 */
#include "events/almanac/view/editions_ui.h"

#include "events/almanac/editions.h"

void ZidezadePassEventStandardIAPUIView::SetupSkin(const ZidezadePassEventSkinDatabaseEntry& skin) {
  background_->SetSkin(skin.goldenTicketBG);
  tagOfferImage_->SetSprite(skin.tagOffer);
}

// Without a product the button cannot be pressed and keeps the price text that it had.
static void SyncButton(IAPButtonUI& button, const IBundlePurchaseModel& edition) {
  button.SetInteractable(edition.Product());
  if (edition.Product()) button.SetPriceText(edition.Product()->PriceText());
}

void ZidezadePassEventIAPManagerController::Initialize() {
  // Updates may come before the first Enable, when view_ is still empty, or after closing. They
  // can be dropped then, because Enable fills the screen afresh before each opening.
  const auto sync = [this] {
    if (view_ && view_->IsOpen()) SyncView();
  };
  subscriptions_ += model_.OnDisplayGoldenTicketIAP.Subscribe([this] { Enable(); });
  subscriptions_ += model_.OnPremiumReceived.Subscribe([this] { Close(); });
  subscriptions_ += model_.OnEventInstanceUpdated.Subscribe([this] { Close(); });
  subscriptions_ += model_.OnEventTimeStepUpdated.Subscribe(sync);
  subscriptions_ += editions_.standard.OnProductUpdated.Subscribe(sync);
  subscriptions_ += editions_.variant.OnProductUpdated.Subscribe(sync);
}

void ZidezadePassEventIAPManagerController::Enable() {
  if (!model_.IsInstanceActive() || model_.HasPremium()) return;
  if (model_.HasVariantPremiumPass()) {
    if (!variantView_) SetupVariantView();
    view_ = variantView_.Get();
  } else {
    // Built once and kept, so that the click handler is attached once; a second one would start
    // the purchase twice for one click.
    if (!standardView_) {
      standardView_ = lazyStandardView_.Value();
      subscriptions_ += standardView_->purchaseButton->OnClick.Subscribe(
          [this] { editions_.standard.InitiatePurchase(); });
    }
    view_ = standardView_;
  }
  // A skin id without an entry leaves the look as it is.
  if (const auto* skin = words_.skins.Find(model_.SkinId())) view_->SetupSkin(*skin);
  SyncView();
  view_->Open();
}

void ZidezadePassEventIAPManagerController::SetupVariantView() {
  variantView_ = lazyVariantView_.Value();
  subscriptions_ += variantView_->purchaseButton->OnClick.Subscribe(
      [this] { editions_.standard.InitiatePurchase(); });
  subscriptions_ += variantView_->variantPurchaseButton->OnClick.Subscribe(
      [this] { editions_.variant.InitiatePurchase(); });
}

void ZidezadePassEventIAPManagerController::Close() {
  if (view_ && view_->IsOpen()) view_->Close();
}

void ZidezadePassEventIAPManagerController::SyncView() {
  view_->timerText->SetText(words_.TimeLeft(model_));
  SyncButton(*view_->purchaseButton, editions_.standard);
  // view_ has the base type, so comparing it with variantView_ tells whether the second button and
  // the containers exist. If the variant was never built, variantView_ is empty and differs from
  // the open screen.
  if (view_.Get() != variantView_.Get()) return;
  SyncButton(*variantView_->variantPurchaseButton, editions_.variant);
  SyncGifts(*variantView_->standardProductsContainer, editions_.standard);
  SyncGifts(*variantView_->variantProductsContainer, editions_.variant);
}

// Fills the tiles that the container already has, in the order in which Collect returns them. With
// two gifts and three tiles the first two show gifts and the third is disabled; with no gifts the
// container itself is hidden. No tiles are added for further gifts.
void ZidezadePassEventIAPManagerController::SyncGifts(Object& container,
                                                      const IBundlePurchaseModel& edition) {
  const std::vector<GenericRewardSettings> gifts = ZidezadePassEditions::Gifts(edition);
  container.SetActive(!gifts.empty());
  size_t index = 0;
  for (ItemProductUIView* tile : container.Collect<ItemProductUIView>()) {
    ItemProductController product(*tile, pictures_, boards_);
    if (index < gifts.size()) {
      product.SetupReward(gifts[index++]);
      tile->SetInfoButtonActive(false);
    } else {
      product.Disable();
    }
  }
}
