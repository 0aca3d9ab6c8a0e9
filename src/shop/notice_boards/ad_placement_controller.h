/*
 * Declares which boards stay empty and the controller that shows and hides the boards of the map.
 * The list of boards is empty until Initialize has run.
 */
#pragma once

#include <vector>

#include "base/fields.h"
#include "base/ref.h"
#include "config/remote_facade.h"

class IAnzuAdPlacement;
class ICloseableUIManager;
class MapView;

struct AnzuPlacementSettings {
  // Compared with the placementId of a board, and an id that no board has does nothing. The board
  // in the shop goes by the same list.
  std::vector<int> toggledOffPlacementIds = {};  // boards that stay empty

  bool operator==(const AnzuPlacementSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"toggledOffPlacementIds", &AnzuPlacementSettings::toggledOffPlacementIds});
};
using RemoteAnzuPlacementSettings = RemoteFacade<AnzuPlacementSettings, "anzuPlacementSettings">;

// Shows the ads of the map while no screen lies over it.
class DuskAnzuAdPlacementController {
 public:
  DuskAnzuAdPlacementController(const MapView& map, ICloseableUIManager& screens,
                                const ISettings<AnzuPlacementSettings>& settings)
      : map_(map), screens_(screens), settings_(settings) {}

  void Initialize();
  // Builds a new list at each call. The pointers are not owned, so ask again rather than keep
  // them.
  std::vector<IAnzuAdPlacement*> RegisteredPlacements() const;  // those of each type together

 private:
  void ToggleMapAdsVisibility(bool isVisible);
  bool IsToggledOff(const IAnzuAdPlacement& placement) const;

  const MapView& map_;
  ICloseableUIManager& screens_;
  const ISettings<AnzuPlacementSettings>& settings_;
  std::vector<Ref<IAnzuAdPlacement>> placements_;
  Subscriptions subscriptions_;
};
