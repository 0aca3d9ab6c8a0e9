/*
 * Answers a failed payment in hard currency: with the shop if it is open already, otherwise with a
 * popup that names the missing amount. The wallet's OnSpendFail starts it. The popup then closes
 * after a tap that leads to the shop or without one, and clickedOpenShop_ carries that difference
 * from the click handler to the close handler.
 */
#include "hud/view/popups/not_enough_currency_popup.h"

#include <string>

#include "analytics/system_events.h"
#include "catalog/characters/characters_sprite_database.h"
#include "economy/shop/shop_section.h"
#include "economy/wallets/wallets.h"
#include "hud/shop_entrance.h"
#include "ui/view/currency_database.h"

void NotEnoughCurrencyPopupUIView::OnCreated() {
  Listen(okButton_->OnClick.Subscribe([this] { Close(); }));
}

void NotEnoughCurrencyPopupUIView::OfferShop(bool hasShop) {
  openShopButton_->GetObject().SetActive(hasShop);
  okButton_->GetObject().SetActive(!hasShop);
}

NotEnoughCurrencyPopupUIController::NotEnoughCurrencyPopupUIController(
    IWalletsProvider& wallets, const ILazy<Ref<NotEnoughCurrencyPopupUIView>>& view,
    const CurrencyDatabase& currencies, const CharactersSpriteDatabase& portraits,
    IAnalyticsManager& analytics)
    : view_(view), currencies_(currencies), portraits_(portraits), analytics_(analytics) {
  subscriptions_ += wallets.GetHardCurrencyWallet().OnSpendFail.Subscribe(
      [this](int missing) { HandleHardCurrencySpendFail(missing); });
}

void NotEnoughCurrencyPopupUIController::SetShopModel(IShopEntrance& shop) { shop_ = shop; }

void NotEnoughCurrencyPopupUIController::HandleHardCurrencySpendFail(int missing) {
  // The player is in the shop already, so it turns to the right section and no popup covers it.
  if (shop_ && shop_->IsOpen()) return shop_->Open(ShopSection::HardCurrency);
  // The test has to come before Value(), which creates the view. A second SetupView would
  // subscribe again, and one tap would then open the shop twice.
  if (!view_.IsValueCreated()) SetupView(*view_.Value());
  NotEnoughCurrencyPopupUIView& view = *view_.Value();
  // The view is used again, so a flag left from an earlier visit to the shop would hide a later
  // dismissal.
  clickedOpenShop_ = false;
  view.SetMissingQuantityText(std::to_string(missing));
  view.OfferShop(shop_ && shop_->IsSectionEnabled(ShopSection::HardCurrency));
  view.Open();
}

void NotEnoughCurrencyPopupUIController::SetupView(NotEnoughCurrencyPopupUIView& view) {
  view.SetCurrencyIcon(currencies_.Get(MapId::Map0, CurrencyType::Hard).emojiIcon);
  view.SetPortraitSprite(
      portraits_.GetSpecialUsagePortrait(SpecialCharacterReactionUsage::NotEnoughCurrency));
  subscriptions_ += view.OnOpenShopButtonClick().Subscribe([this] { HandleOpenShopClick(); });
  subscriptions_ += view.OnClose.Subscribe([this] { HandleViewClose(); });
}

void NotEnoughCurrencyPopupUIController::HandleOpenShopClick() {
  // Set before Close(), because OnClose leads to HandleViewClose, which would otherwise report
  // this tap as a dismissal.
  clickedOpenShop_ = true;
  view_.Value()->Close();
  // No null test here: OfferShop shows this button only when shop_ is set.
  shop_->Open(ShopSection::HardCurrency);
  SystemEvents::NotEnoughCurrencyClick(analytics_, CurrencyType::Hard);
  OnOpenShopClick.Raise();
}

void NotEnoughCurrencyPopupUIController::HandleViewClose() {
  if (clickedOpenShop_) return;
  OnOpenShopDismiss.Raise();
  if (shop_) shop_->RaiseNotEnoughCurrencyOfferRejected();
}
