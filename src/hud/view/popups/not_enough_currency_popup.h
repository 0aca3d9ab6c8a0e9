/*
 * Pairs the popup for missing hard currency with the controller that decides when it opens. The
 * view only fills its parts and swaps two buttons, one to the shop and one that just closes. The
 * controller listens to the wallet, creates the view when it is first needed, and reports the
 * player's choice through two events.
 */
#pragma once

#include "platform/engine/drawing/image.h"
#include "platform/engine/text/text.h"
#include "toolkit/lazy.h"
#include "ui/view/popup_ui.h"

class CharactersSpriteDatabase;
class IAnalyticsManager;
class IShopEntrance;
class IWalletsProvider;
struct CurrencyDatabase;

class NotEnoughCurrencyPopupUIView : public AnimatedCloseableUI {
 public:
  using AnimatedCloseableUI::AnimatedCloseableUI;

  std::string UIId() const override { return "insufficient_currency"; }
  void SetPortraitSprite(std::string_view sprite) { portrait_->SetSprite(sprite); }
  void SetCurrencyIcon(std::string_view sprite) { currencyIcon_->SetSprite(sprite); }
  void SetMissingQuantityText(std::string_view text) { missingQuantity_->SetText(text); }
  void OfferShop(bool hasShop);  // without one its button only closes it
  const Event<>& OnOpenShopButtonClick() const { return openShopButton_->OnClick; }

  void OnCreated() override;

 private:
  Part<Image> portrait_{*this, "portrait"};
  Part<Image> currencyIcon_{*this, "currencyIcon"};
  Part<Text> missingQuantity_{*this, "missingQuantityText"};
  Part<Button> openShopButton_{*this, "openShopButton"};
  Part<Button> okButton_{*this, "okButton"};
};

// Says how many gems a payment has lacked; one for the game session.
class NotEnoughCurrencyPopupUIController {
 public:
  NotEnoughCurrencyPopupUIController(IWalletsProvider& wallets,
                                     const ILazy<Ref<NotEnoughCurrencyPopupUIView>>& view,
                                     const CurrencyDatabase& currencies,
                                     const CharactersSpriteDatabase& portraits,
                                     IAnalyticsManager& analytics);

  // Until the first call the popup can offer only its OK button. A later call replaces the shop
  // that the next failure will use.
  void SetShopModel(IShopEntrance& shop);  // of each map that has one

  // Raised after the popup has been told to close and the shop to open, so listeners find both
  // done.
  Event<> OnOpenShopClick;
  // Stays silent when the shop was open at the failure, since no popup appears then.
  Event<> OnOpenShopDismiss;  // it has closed without that

 private:
  void HandleHardCurrencySpendFail(int missing);
  void SetupView(NotEnoughCurrencyPopupUIView& view);
  void HandleOpenShopClick();
  void HandleViewClose();

  const ILazy<Ref<NotEnoughCurrencyPopupUIView>>& view_;
  const CurrencyDatabase& currencies_;
  const CharactersSpriteDatabase& portraits_;
  IAnalyticsManager& analytics_;
  Ref<IShopEntrance> shop_;
  // Belongs to the current opening of the popup and is reset before the next.
  bool clickedOpenShop_ = false;
  Subscriptions subscriptions_;
};
