/*
 * Declares the two purchase screens and the controller that chooses between them. The variant
 * screen extends the standard one, so the controller can open, close and dress either through one
 * base reference and needs the derived type only for the extra parts. Models, databases and texts
 * are held by reference and must outlive the controller.
 */
#pragma once

#include <memory>
#include <vector>

#include "events/almanac/almanac_model.h"
#include "events/almanac/view/season_looks.h"
#include "events/view/event_screen.h"
#include "hud/view/item_product_controller.h"
#include "toolkit/lazy.h"
#include "ui/view/widgets/iap_button_ui.h"

class IBundlePurchaseModel;
class ZidezadePassEditions;

// One edition is for sale.
class ZidezadePassEventStandardIAPUIView : public TimedEventScreen {
 public:
  using TimedEventScreen::TimedEventScreen;
  std::string UIId() const override { return "zidezade-pass-event-iap-ui-view"; }

  void SetupSkin(const ZidezadePassEventSkinDatabaseEntry& skin);

  // Public, because the controller subscribes to its clicks and sets its price; the background and
  // the tag change only through SetupSkin.
  Part<IAPButtonUI> purchaseButton{*this, "purchaseButton"};

 private:
  Part<Panel> background_{*this, "background"};
  Part<Image> tagOfferImage_{*this, "tagOfferImage"};
};

// There are two, side by side.
class ZidezadePassEventVariantIAPUIView : public ZidezadePassEventStandardIAPUIView {
 public:
  using ZidezadePassEventStandardIAPUIView::ZidezadePassEventStandardIAPUIView;
  std::string UIId() const override { return "zidezade-pass-event-variant-iap-ui-view"; }

  Part<IAPButtonUI> variantPurchaseButton{*this, "variantPurchaseButton"};
  // Its tiles show the gifts of the standard edition, those of the container below the gifts of
  // the variant. Either is hidden when its edition has none.
  Part<Object> standardProductsContainer{*this, "standardProductsContainer"};
  Part<Object> variantProductsContainer{*this, "variantProductsContainer"};
};

// Opens the one or the other, as the month has it.
class ZidezadePassEventIAPManagerController {
 public:
  ZidezadePassEventIAPManagerController(
      ZidezadePassEventModel& model, ZidezadePassEditions& editions,
      const ILazy<Ref<ZidezadePassEventStandardIAPUIView>>& standardView,
      const ILazy<Ref<ZidezadePassEventVariantIAPUIView>>& variantView,
      const BoardItemDatabase& pictures, const ActiveBoardChangeNotifier& boards,
      const SeasonWords& words)
      : model_(model),
        editions_(editions),
        lazyStandardView_(standardView),
        lazyVariantView_(variantView),
        pictures_(pictures),
        boards_(boards),
        words_(words) {}

  void Initialize();

 private:
  void Enable();
  void Close();
  void SetupVariantView();
  // Needs view_ to be set: Enable assigns it first, and the update handlers check it.
  void SyncView();
  void SyncGifts(Object& container, const IBundlePurchaseModel& edition);

  ZidezadePassEventModel& model_;
  ZidezadePassEditions& editions_;
  const ILazy<Ref<ZidezadePassEventStandardIAPUIView>>& lazyStandardView_;
  const ILazy<Ref<ZidezadePassEventVariantIAPUIView>>& lazyVariantView_;
  const BoardItemDatabase& pictures_;
  const ActiveBoardChangeNotifier& boards_;
  const SeasonWords& words_;
  // Empty until the first Enable, then the same object as one of the two below. It stays set after
  // closing, so IsOpen has to be asked as well.
  Ref<ZidezadePassEventStandardIAPUIView> view_;  // the one that was opened last
  Ref<ZidezadePassEventStandardIAPUIView> standardView_;
  Ref<ZidezadePassEventVariantIAPUIView> variantView_;
  Subscriptions subscriptions_;
};
