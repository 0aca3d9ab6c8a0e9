/*
 * Puts the item remover into a map's scope under its interface.
 */
#include "base/feature.h"
#include "base/scope.h"
#include "items/removal/item_remover_manager.h"

Feature RemovalDoor() {
  return {.mapModels = [](Scope& map) { map.Add<ItemRemoverManager>().As<IItemRemoverManager>(); }};
}
