/*
 * Drives one card on a shop shelf: its picture, texts, price button, promo tag, event badges and
 * sold-out look. Taps on its buttons become the card's own events, so the owner of the card
 * decides what is bought. Parts that a card may lack are tested before use. A badge is made the
 * first time its event has one and is then hidden and shown again, not made anew.
 */
#include "shop/view/card_item_purchase_view.h"

#include "base/log.h"
#include "base/scope.h"
#include "platform/engine/input/input.h"
#include "platform/engine/scene/templates.h"
#include "shop/bundles/daily_bundle_settings.h"

void ShopPromoTag::Setup(std::optional<PromoTagId> tag) {
  GetObject().SetActive(tag.has_value());
  popular_->SetActive(tag == PromoTagId::PopularTag);
  bestValue_->SetActive(tag == PromoTagId::BestValueTag);
}

void CardItemPurchaseView::OnCreated() {
  Listen(info_->OnClick.Subscribe([this] { OnInfoClick.Raise(); }));
  Listen(button_->OnCurrencyButtonClick().Subscribe([this] { OnPurchaseRequest.Raise(); }));
  Listen(button_->OnAdButtonClick().Subscribe([this] { OnAdPurchaseRequest.Raise(); }));
}

void CardItemPurchaseView::SetItemVisual(std::string_view sprite) {
  // Setting the same sprite again changes nothing, so a plain refresh does not mark the card as
  // new to the input.
  if (item_->Sprite() == sprite) return;
  item_->SetSprite(sprite);
  // Who still taps wanted what lay here before.
  Service<Input>().MarkNew(GetObject());
}

void CardItemPurchaseView::SetWorthText(std::string_view text) {
  if (worth_) worth_->SetText(text);
}

void CardItemPurchaseView::SetPriceText(std::string_view text) {
  button_->EnableCurrencyButton();
  button_->CurrencyButton().SetPriceText(text);
}

void CardItemPurchaseView::SetupPromoTag(std::optional<PromoTagId> tag) {
  if (tag_) tag_->Setup(tag);
}

void CardItemPurchaseView::SetInStock(bool isInStock) {
  constexpr float kSoldOut = 0.3f;
  item_->GetObject().opacity = isInStock ? 1 : kSoldOut;
  soldOut_->SetActive(!isInStock);
  buttonContainer_->SetActive(isInStock);
}

void CardItemPurchaseView::SetAdditionalBadges(const OrderedMap<int, BadgeSetup>& badges) {
  // All are hidden first, so an event missing from the new map does not keep its old badge in
  // sight.
  for (const auto& [eventId, badge] : additionalBadges_) {
    if (badge) badge->GetObject().SetActive(false);
  }
  for (const auto& [eventId, setup] : badges) {
    // The entry is made even when the event brings no badge. AdditionalBadgePosition then knows
    // the event and answers with the item's place instead of logging an error.
    Ref<CardAdditionalBadgeUIView>& badge = additionalBadges_[eventId];
    if (!setup.badge) continue;
    if (!badge) {
      const auto& place =
          setup.badge->type == AdditionalBadgeType::BoardEvent ? boardEvent_ : mergeEvent_;
      if (!place) {
        LogError("No badge container found for {}", NameOf(setup.badge->type));
        continue;
      }
      badge = Service<Templates>().Create<CardAdditionalBadgeUIView>(setup.badge->view, *place);
    }
    badge->GetObject().SetActive(setup.activeState);
    badge->SetText("+" + setup.text);
    badge->SetIcon(setup.badge->icon);
  }
}

Vec2 CardItemPurchaseView::AdditionalBadgePosition(int eventId) const {
  const auto* badge = additionalBadges_.Find(eventId);
  if (!badge) {
    LogError("No badge for {}", eventId);
    return {};
  }
  return *badge ? (*badge)->BadgePosition().WorldCenter() : ItemPosition();
}

void CardItemPurchaseView::ResetAnimation() {
  animation_->Play("CardItemHide");  // shows its first pose at once
  animation_->Stop();
}
