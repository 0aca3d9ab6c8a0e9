#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "base/ordered_map.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/motion/clip_player.h"
#include "ui/card_additional_badge.h"
#include "ui/view/card_additional_badge_ui_view.h"
#include "ui/view/widgets/cost_buttons.h"

enum class PromoTagId;

// "Popular" or "Best value", above a thing.
class ShopPromoTag : public View {
 public:
  using View::View;

  void Setup(std::optional<PromoTagId> tag);  // none: it is not seen

 private:
  Part<Object> popular_{*this, "popularTagContainer"};
  Part<Object> bestValue_{*this, "bestValueTagContainer"};
};

// A thing on the shelves of the shop, with its price below.
class CardItemPurchaseView : public View {
 public:
  using View::View;

  void SetActive(bool isActive) { GetObject().SetActive(isActive); }
  void SetItemVisual(std::string_view sprite);
  void SetDescriptionText(std::string_view text) { description_->SetText(text); }
  void SetWorthText(std::string_view text);  // what it pays when it is collected
  void SetPriceText(std::string_view text);
  void SetInfoButtonActive(bool isActive) { info_->GetObject().SetActive(isActive); }
  void SetupPromoTag(std::optional<PromoTagId> tag);
  void SetAdditionalBadges(const OrderedMap<int, BadgeSetup>& badges);  // the points of events
  void SetInStock(bool isInStock);  // else it is pale, and somebody has walked over its price

  DynamicCostButtonUI& PurchaseButton() const { return *button_; }
  Button& InfoButton() const { return *info_; }
  Vec2 ItemPosition() const { return item_->GetObject().WorldCenter(); }
  // That of the item where the event gives nothing for it. Zero, and logged, for an event that the
  // card has not heard of.
  Vec2 AdditionalBadgePosition(int eventId) const;

  Ending PlayShowAnimation() { return animation_->Play("CardItemShow"); }
  Ending PlayHideAnimation() { return animation_->Play("CardItemHide"); }
  void ResetAnimation();

  std::string itemId;  // or the product

  Event<> OnInfoClick;
  Event<> OnPurchaseRequest;
  Event<> OnAdPurchaseRequest;

  void OnCreated() override;

 private:
  Ref<ClipPlayer> animation_ = GetObject().Get<ClipPlayer>();
  Part<Image> item_{*this, "itemContainer"};
  Part<Text> description_{*this, "amountContainer"};
  OptionalPart<Text> worth_{*this, "worth"};
  Part<Button> info_{*this, "infoButtonContainer"};
  Part<Object> soldOut_{*this, "soldOut"};
  Part<Object> buttonContainer_{*this, "buttonContainer"};
  Part<DynamicCostButtonUI> button_{*this, "dynamicCostButton"};
  OptionalPart<ShopPromoTag> tag_{*this, "promoTag"};
  OptionalPart<Object> mergeEvent_{*this, "mergeEvent"};
  OptionalPart<Object> boardEvent_{*this, "boardEvent"};
  // By event; each stays. Empty where the event has given nothing yet.
  OrderedMap<int, Ref<CardAdditionalBadgeUIView>> additionalBadges_;
};
