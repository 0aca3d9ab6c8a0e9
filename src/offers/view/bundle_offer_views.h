/*
 * Views of the offer popup, of the question after it and of the HUD badge. They hold no rules
 * about offers: controllers push texts and sprites in and subscribe to the clicks. The popup
 * carries two layouts of one type, and ChangeLayout returns the one it has just made visible,
 * which is the one to fill.
 */
#pragma once

#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/text/text.h"
#include "ui/view/generic_two_buttons_popup_ui_view.h"
#include "ui/view/widgets/base_hud_button.h"
#include "ui/view/widgets/item_product_ui_view.h"

// One of the ways in which the popup lays out an offer.
class IAPBundleOfferState : public View {
 public:
  using View::View;

  void SetPackName(std::string_view name) { packName_->SetText(name); }
  void SetPrice(std::string_view price) { price_->SetText(price); }
  void SetOldPrice(std::string_view price);  // empty: none is struck out
  void SetIllustration(std::string_view sprite) { illustration_->SetSprite(sprite); }
  void SetBackground(std::string_view skin) { background_->SetSkin(skin); }
  void SetAsOneTimeOffer(bool isOneTime);
  // The controller writes the time for a one-time offer too; it is not seen, since
  // SetAsOneTimeOffer has hidden the container.
  Text& Timer() const { return *timer_; }

  // Collects the views anew on each call. The popup's controller does it once for each layout and
  // gives them to its tiles.
  std::vector<ItemProductUIView*> ProductViews() const {
    return products_->Collect<ItemProductUIView>();
  }
  // Each layout has its own button, so a listener has to subscribe to both.
  const Event<>& OnClick() const { return confirm_->OnClick; }

 private:
  // Both layouts are of this type, so each needs its parts under these same names.
  Part<Text> packName_{*this, "packNameText"};
  Part<Text> price_{*this, "priceText"};
  Part<Text> oldPrice_{*this, "oldPriceText"};
  Part<Object> oldPriceContainer_{*this, "oldPriceContainer"};
  Part<Image> illustration_{*this, "illustration"};
  Part<Panel> background_{*this, "background"};
  Part<Object> timerContainer_{*this, "timerContainer"};
  Part<Text> timer_{*this, "timerText"};
  Part<Object> oneTimeContainer_{*this, "oneTimeOfferContainer"};
  Part<Object> products_{*this, "productsContainer"};
  Part<Button> confirm_{*this, "confirmButton"};
};

// A parcel for most, a slip from the counter for what an order waits for.
class IAPBundleOfferUIView : public AnimatedCloseableUI {
 public:
  using AnimatedCloseableUI::AnimatedCloseableUI;

  std::string UIId() const override { return "IAPBundleOffer"; }
  bool CloseEverythingOnTop() const override { return false; }  // an event's end may refuse
  // Only looks a layout up and leaves its visibility alone, which lets the controller wire both at
  // setup.
  IAPBundleOfferState& Layout(bool isNew) const { return isNew ? *newLayout_ : *oldLayout_; }
  IAPBundleOfferState& ChangeLayout(bool isNew);

 private:
  Part<IAPBundleOfferState> oldLayout_{*this, "oldLayout"};
  Part<IAPBundleOfferState> newLayout_{*this, "newLayout"};
};

// Asks about an offer that comes only once, when its popup is closed.
class BundleOneTimeOfferUIView : public GenericTwoButtonsPopupUIView {
 public:
  using GenericTwoButtonsPopupUIView::GenericTwoButtonsPopupUIView;

  std::string UIId() const override { return "bundle_popup_one_time_offer"; }
  // Set once by the controller, when it first fetches the question.
  void SetPortraitSprite(std::string_view sprite) { portrait_->SetSprite(sprite); }

 private:
  Part<Image> portrait_{*this, "portrait"};
};

// The badge in the column. Its controller sets picture and time together and repeats the wiggle
// from a coroutine.
class OpenIAPBundleBadgeUIView : public BaseHUDButton {
 public:
  using BaseHUDButton::BaseHUDButton;

  void SetTime(std::string_view time) { time_->SetText(time); }
  void SetPicture(std::string_view sprite) { icon_->SetSprite(sprite); }
  void PlayWiggleAnimation() { animation_->Play(); }

 private:
  Part<Text> time_{*this, "time"};
  Part<Image> icon_{*this, "badgeIcon"};
};
