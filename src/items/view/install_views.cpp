/*
 * Registers the item views and their controllers in the scopes of the game. Templates go into the
 * application scope under the names of their view classes, while popups and controllers go into
 * the scope of a map.
 */
#include "items/view/install_views.h"

#include "items/view/source_reward_controller.h"
#include "items/view/source_reward_ui_view.h"
#include "items/view/storage_inventory_controller.h"
#include "items/view/storage_inventory_ui_view.h"
#include "items/view/surprise_box_ui_controller.h"
#include "items/view/surprise_box_ui_view.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

// The inventory entry and the surprise box option are registered here but get no popup of their
// own below.
void InstallItemTags(Scope& application) {
  Templates& templates = application.Get<Templates>();
  templates.Register<InventoryEntryUIView>("InventoryEntryUIView");
  templates.Register<SourceRewardUIView>("SourceRewardUIView");
  templates.Register<StorageInventoryUIView>("StorageInventoryUIView");
  templates.Register<SurpriseBoxOptionUIView>("SurpriseBoxOptionUIView");
  templates.Register<SurpriseBoxUIView>("SurpriseBoxUIView");
}

// Two of the popups go behind the top bar, and the surprise box into the ordinary popup container.
void InstallItemViews(Scope& map) {
  const auto& ui = map.Get<PersistentUIView>();
  RegisterComponentInResourcesLazy<SourceRewardUIView>(map, "Items/SourceRewardUIView",
                                                       ui.PopupsBehindTopbarContainer());
  RegisterComponentInResourcesLazy<StorageInventoryUIView>(map, "Items/StorageInventoryUIView",
                                                           ui.PopupsBehindTopbarContainer());
  RegisterComponentInResourcesLazy<SurpriseBoxUIView>(map, "Items/SurpriseBoxUIView",
                                                      ui.PopupsContainer());
}

void InstallItemControllers(Scope& map) {
  map.Add<SourceRewardController>();
  map.Add<StorageInventoryController>();
  map.Add<SurpriseBoxUIController>();
}
