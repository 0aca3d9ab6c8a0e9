/*
 * Gathers the ad boards of the map, groups them by type and hides them while a closeable screen is
 * open. A board listed in toggledOffPlacementIds is hidden at the start and passed over
 * afterwards, so closing a screen does not bring it back.
 */
#include "shop/notice_boards/ad_placement_controller.h"

#include <algorithm>

#include "ads/placements/ad_placement.h"
#include "map/view/map_view.h"
#include "ui/closeable_ui_manager.h"

void DuskAnzuAdPlacementController::Initialize() {
  // Collected once, so a board that joins the map later is not known here.
  for (IAnzuAdPlacement* placement : map_.World().Collect<IAnzuAdPlacement>()) {
    placements_.emplace_back(placement);
    if (IsToggledOff(*placement)) placement->ToggleAdVisual(false);
  }
  // The sort is stable, so boards of one type keep the order in which they were found.
  std::ranges::stable_sort(placements_, {}, [](const Ref<IAnzuAdPlacement>& placement) {
    return placement->PlacementInfo().type;
  });
  subscriptions_ += screens_.OnOpened.Subscribe([this] { ToggleMapAdsVisibility(false); });
  subscriptions_ += screens_.OnClosed.Subscribe([this] {
    // With two screens open, closing one leaves the ads hidden until the other is closed too.
    if (!screens_.AnyCloseableOpen()) ToggleMapAdsVisibility(true);
  });
}

std::vector<IAnzuAdPlacement*> DuskAnzuAdPlacementController::RegisteredPlacements() const {
  std::vector<IAnzuAdPlacement*> placements;
  for (const Ref<IAnzuAdPlacement>& placement : placements_) {
    // A reference whose board is gone is left out, so the result holds no null.
    if (placement) placements.push_back(placement.Get());
  }
  return placements;
}

void DuskAnzuAdPlacementController::ToggleMapAdsVisibility(bool isVisible) {
  for (const Ref<IAnzuAdPlacement>& placement : placements_) {
    if (placement && !IsToggledOff(*placement)) placement->ToggleAdVisual(isVisible);
  }
}

bool DuskAnzuAdPlacementController::IsToggledOff(const IAnzuAdPlacement& placement) const {
  return std::ranges::count(settings_->toggledOffPlacementIds,
                            placement.PlacementInfo().placementId) > 0;
}
