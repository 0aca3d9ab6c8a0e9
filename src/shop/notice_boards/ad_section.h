/*
 * Makes an ad board a section of the shop. The controller gets its view through SetView, which
 * turns off the board if the settings list it, and Enable and Disable then switch the section as a
 * whole.
 */
#pragma once

#include <algorithm>

#include "ads/placements/ad_placement.h"
#include "shop/notice_boards/ad_placement_controller.h"
#include "shop/view/shop_sections.h"

// The notice board of the shop. It sells nothing.
class AnzuGameAdSectionView : public View, public IShopSectionView {
 public:
  using View::View;

  Object& Place() const override { return GetObject(); }
  Object& ScrollTarget() const override { return *scrollTarget_; }
  void SetActive(bool isActive) override { GetObject().SetActive(isActive); }
  // Does nothing, as the section has no loading state to show.
  void SetLoadingActive(bool) override {}

  IAnzuAdPlacement& Placement() const { return *placement_; }

 private:
  Part<Object> scrollTarget_{*this, "ScrollTarget"};
  Part<InterfaceImageAnzuGameAdPlacement> placement_{*this, "poster"};
};

class ShopAnzuAdSectionController : public IShopSectionController {
 public:
  explicit ShopAnzuAdSectionController(const ISettings<AnzuPlacementSettings>& settings)
      : settings_(settings) {}

  // Has to be called before Enable and Disable, which use view_ without a test.
  void SetView(AnzuGameAdSectionView& view) {
    view_ = view;
    IAnzuAdPlacement& board = view.Placement();
    const bool isOff = std::ranges::count(settings_->toggledOffPlacementIds,
                                          board.PlacementInfo().placementId) > 0;
    // A board that is not listed is left as it is. One that is listed loses its ad, but the
    // section itself can still be shown.
    if (isOff) board.ToggleAdVisual(false);
  }
  void Enable() override { view_->SetActive(true); }
  void Disable() override { view_->SetActive(false); }

 private:
  const ISettings<AnzuPlacementSettings>& settings_;
  Ref<AnzuGameAdSectionView> view_;
};
