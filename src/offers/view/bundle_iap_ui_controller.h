#pragma once

#include "offers/view/bundle_offer_views.h"
#include "shop/view/daily_bundle_section.h"
#include "toolkit/lazy.h"

class BundleBadges;
class BundleOfferManagerModel;
class CharactersSpriteDatabase;
class CyclicalBundleOfferModel;

// The popup of an offer: when its turn comes, and again from its badge. It sells what it shows; an
// offer whose turn comes meanwhile follows when it has closed.
class BundleIAPUIController {
 public:
  BundleIAPUIController(BundleOfferManagerModel& offers, const BundleBadges& badges,
                        const IIAPStateProvider& store,
                        const ILazy<Ref<IAPBundleOfferUIView>>& view,
                        const ILazy<Ref<BundleOneTimeOfferUIView>>& question,
                        const CharactersSpriteDatabase& portraits, const SaleCardTools& tools,
                        const ActiveBoardChangeNotifier& boards, const TimeFormatter& times);

  void Initialize();

 private:
  struct Layout {
    Ref<IAPBundleOfferState> view;
    std::unique_ptr<BundleTiles> tiles;
  };

  bool TryShow(Ref<CyclicalBundleOfferModel> offer);  // false: it stays closed
  void SetupView();
  void SetupQuestion();
  void Fill(const CyclicalBundleOfferModel& offer);
  void Buy();
  void HandleClosed();
  void HandleAnswer(bool wantsToSee);
  void HandleOver(const CyclicalBundleOfferModel& offer);
  void HandleStoreChanged();
  void CloseQuestion();
  void Finish();

  BundleOfferManagerModel& offers_;
  const BundleBadges& badges_;
  const IIAPStateProvider& store_;
  const ILazy<Ref<IAPBundleOfferUIView>>& lazyView_;
  const ILazy<Ref<BundleOneTimeOfferUIView>>& lazyQuestion_;
  const CharactersSpriteDatabase& portraits_;
  const SaleCardTools& tools_;
  const ActiveBoardChangeNotifier& boards_;
  const TimeFormatter& times_;

  Ref<IAPBundleOfferUIView> view_;
  Ref<BundleOneTimeOfferUIView> question_;
  std::vector<Layout> layouts_;  // the old one, the new one
  bool isShowing_ = false;       // the popup, or the question that follows it
  Ref<CyclicalBundleOfferModel> current_;
  Ref<CyclicalBundleOfferModel> next_;
  bool isNextDue_ = false;
  Subscription countdown_;
  Subscriptions subscriptions_;
};
