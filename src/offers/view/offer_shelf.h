/*
 * Views and controllers for the shop's bundle shelves. OfferShelf owns one controller per offer
 * type, and each controller fills a section view with a pool of cards. The two sides refer to each
 * other: a controller calls UpdateState when its visibility changes, and the shelf answers by
 * asking its controllers IsShown.
 */
#pragma once

#include <array>

#include "offers/bundle_info.h"
#include "shop/view/daily_bundle_section.h"

class BundleOfferManagerModel;
class CyclicalBundleOfferModel;
class OfferShelf;

class ShopCyclicalBundleUIView : public View {
 public:
  using View::View;

  ShopBundleCardView& Card() const { return *card_; }
  Text& Timer() const { return *timer_; }

 private:
  Part<ShopBundleCardView> card_{*this, "card"};
  // Looked up inside the card, so card_ has to be declared, and thereby initialised, before it.
  Part<Text> timer_{*card_, "timerText"};
};

class CyclicalBundleSectionView : public BaseShopSaleView {
 public:
  using BaseShopSaleView::BaseShopSaleView;

  // The common sign; the section has none of its own.
  void SetSign(const Object& sign) { sign_ = sign.Find("ScrollTarget"); }
  // Falls back to the section's own object until SetSign has found a target.
  Object& ScrollTarget() const override { return sign_ ? *sign_ : GetObject(); }

 private:
  Ref<Object> sign_;
};

// All offers of one type.
class ShopCyclicalBundleSectionController : public IShopSectionController {
 public:
  ShopCyclicalBundleSectionController(BundleType type, OfferShelf& shelf,
                                      BundleOfferManagerModel& offers, const SaleCardTools& tools,
                                      const TimeFormatter& times, const IIAPStateProvider& store,
                                      const ActiveBoardChangeNotifier& boards)
      : type_(type),
        shelf_(shelf),
        offers_(offers),
        tools_(tools),
        times_(times),
        store_(store),
        boards_(boards) {}

  // Needed before Enable or Disable, since both reach SetShown, which uses the view.
  void SetView(CyclicalBundleSectionView& view) { view_ = view; }
  void Enable() override;
  void Disable() override;
  bool IsShown() const { return isShown_; }

 private:
  struct Card {
    Ref<ShopCyclicalBundleUIView> view;
    BundleTiles tiles;
    RefreshTimer timer;
    Ref<CyclicalBundleOfferModel> offer;
    // Both handlers capture the card by reference. Declared last, they are destroyed before the
    // members they use.
    Subscription countdown;
    Subscription clicks;
  };

  void Synchronize();
  void SetShown(bool isShown);
  Card& TakeCard(size_t index);
  void Fill(Card& card, CyclicalBundleOfferModel& offer) const;

  const BundleType type_;
  OfferShelf& shelf_;
  BundleOfferManagerModel& offers_;
  const SaleCardTools& tools_;
  const TimeFormatter& times_;
  const IIAPStateProvider& store_;
  const ActiveBoardChangeNotifier& boards_;
  Ref<CyclicalBundleSectionView> view_;
  // Never shrinks: surplus cards stay inactive until there are enough offers again.
  std::vector<std::unique_ptr<Card>> cards_;
  bool isShown_ = false;
  // Declared last so that it is destroyed first, while the cards its handlers work on still exist.
  Subscriptions subscriptions_;
};

// The shelves under the sign "Put aside for you", which all types of offers share. They are seen
// while there is an offer.
class OfferShelf {
 public:
  OfferShelf(BundleOfferManagerModel& offers, const SaleCardTools& tools,
             const TimeFormatter& times, const IIAPStateProvider& store,
             const ActiveBoardChangeNotifier& boards);

  void AddTo(ShopSectionRows& rows);
  void UpdateState() const;

 private:
  ShopSectionParts Make(ShopCyclicalBundleSectionController& section, Object& shelves);

  // In the order of kOfferTypes, on which AddTo relies.
  std::vector<std::unique_ptr<ShopCyclicalBundleSectionController>> sections_;
  // Empty until the first section is made, then shared by the later ones.
  Ref<Object> container_;
};
