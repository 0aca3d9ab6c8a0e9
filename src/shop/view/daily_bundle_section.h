/*
 * Declares the card of a bundle, the section view around such cards and the controller that fills
 * them. The controller owns a Card record for each view it has made, and BundleTiles owns the
 * controllers of the item tiles inside it. Data goes from the manager's offers through Fill to the
 * views, while a click goes back to the manager with the record's productId.
 */
#pragma once

#include <memory>
#include <vector>

#include "hud/view/item_product_controller.h"
#include "shop/bundles/daily_bundle_manager_model.h"
#include "shop/view/daily_sale_section.h"

// What stands in a bundle's card: those of the day and offers alike.
class ShopBundleCardView : public View {
 public:
  using View::View;

  void SetName(std::string_view name) { name_->SetText(name); }
  void SetPrice(std::string_view price) { price_->SetText(price); }
  void SetOldPrice(std::string_view price);  // empty: none is struck out
  void SetPortrait(std::string_view sprite) { portrait_->SetSprite(sprite); }
  void SetBackground(std::string_view outline, std::string_view gradient);  // skins
  void SetupPromoTag(std::optional<PromoTagId> tag) { tag_->Setup(tag); }

  std::vector<ItemProductUIView*> ItemProductUIViews() const {
    return products_->Collect<ItemProductUIView>();
  }
  const Event<>& OnClick() const { return button_->OnClick; }

 private:
  Part<Text> name_{*this, "bundleName"};
  Part<Text> price_{*this, "bundlePrice"};
  Part<Text> oldPrice_{*this, "bundleOldPrice"};
  Part<Object> oldPriceContainer_{*this, "oldPriceContainer"};
  Part<Button> button_{*this, "button"};
  Part<Image> portrait_{*this, "portrait"};
  Part<Panel> outline_{*this, "backgroundOutline"};
  Part<Panel> gradient_{*this, "backgroundGradient"};
  Part<ShopPromoTag> tag_{*this, "promoTag"};
  Part<Object> products_{*this, "ItemProductUIViews"};
  // Taken once, before SetOldPrice can narrow the name. It has to stay below name_, since members
  // are initialized in the order of their declaration.
  const float nameWidth_ = name_->GetObject().size.x;
};

class ShopDailyBundleUIView : public View {
 public:
  using View::View;

  ShopBundleCardView& Card() const { return *card_; }
  void SetAvailableAmount(std::string_view text) { availableAmount_->SetText(text); }

 private:
  Part<ShopBundleCardView> card_{*this, "card"};
  // Looked up inside card_, not in this view, so card_ must be declared first.
  Part<Text> availableAmount_{*card_, "availableAmount"};
};

class DailyBundleSectionView : public TimedSaleView {
 public:
  using TimedSaleView::TimedSaleView;

  void SetSoldOut(bool isSoldOut) { soldOut_->SetActive(isSoldOut); }

 private:
  Part<Object> soldOut_{*this, "soldOut"};
};

// Fills the tiles of a bundle with what is in it.
class BundleTiles {
 public:
  BundleTiles(const std::vector<ItemProductUIView*>& views, const SaleCardTools& tools,
              const ActiveBoardChangeNotifier& boards);

  void Show(const std::vector<GenericRewardSettings>& payouts);

 private:
  // One controller for each view, in the same order; Show matches payouts to them by index.
  // Standing above infoClicks_, they are destroyed after the subscriptions to their events.
  std::vector<std::unique_ptr<ItemProductController>> tiles_;
  Subscriptions infoClicks_;
};

// The bundles that the shop always has. One of which none is left stays away until the next day.
class ShopDailyBundleSectionController : public IShopSectionController {
 public:
  ShopDailyBundleSectionController(DailyBundleManagerModel& manager, const SaleCardTools& tools,
                                   const TimeFormatter& times,
                                   const DailyBundleVisualDatabase& looks,
                                   const IIAPStateProvider& store,
                                   const ActiveBoardChangeNotifier& boards)
      : manager_(manager),
        tools_(tools),
        looks_(looks),
        store_(store),
        boards_(boards),
        remaining_(tools.texts, "Main/shop_sale_remaining"),
        timer_(tools.texts, times, "Main/shop_sale_refresh_2") {}

  void SetView(DailyBundleSectionView& view) { view_ = view; }
  void Enable() override;
  void Disable() override;

 private:
  // What belongs to one card on the shelf. It is reused for other bundles, so nothing in it is
  // tied to a single offer for good.
  struct Card {
    Ref<ShopDailyBundleUIView> view;
    std::unique_ptr<BundleTiles> tiles;
    // Empty until Fill sets it. The click handler reads it at the moment of the click, so it must
    // change together with what the card shows.
    std::string productId;
  };

  void Synchronize();
  // Makes cards until the index exists, and switches the wanted one on. Synchronize asks for
  // indices from 0 upwards without gaps.
  Card& TakeCard(size_t index);
  void Fill(Card& card, const DailyBundleManagerModel::Offer& offer) const;

  DailyBundleManagerModel& manager_;
  const SaleCardTools& tools_;
  const DailyBundleVisualDatabase& looks_;
  const IIAPStateProvider& store_;
  const ActiveBoardChangeNotifier& boards_;
  const LocalizedText remaining_;
  RefreshTimer timer_;
  Ref<DailyBundleSectionView> view_;
  // Only grows. Cards that are not needed stay here, inactive.
  std::vector<std::unique_ptr<Card>> cards_;
  // Bound to the cards and kept for the controller's life, unlike subscriptions_, which Enable
  // renews and Disable drops.
  Subscriptions cardEvents_;
  Subscriptions subscriptions_;
};
