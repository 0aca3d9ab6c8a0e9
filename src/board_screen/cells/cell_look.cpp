/*
 * Reduces an item to the values that decide its pictures, so that two looks can be compared to see
 * whether a cell needs drawing.
 */
#include "board_screen/cells/cell_look.h"

#include "board/cells/board_item_model.h"
#include "items/accelerators/source_accelerator_item_model.h"
#include "items/tools/backpack_item_model.h"

// The first match wins: a bubble in a locked region counts as Region.
static CellLook::Cover CoverOf(const BoardItemModel& item) {
  using enum CellLook::Cover;
  if (item.IsRegionLocked()) return Region;
  if (item.IsBubble()) return Bubble;
  if (item.IsHidden()) return Hidden;
  return item.IsLocked() ? Cobweb : None;
}

CellLook LookOf(const BoardItemModel* item, bool usesEffects) {
  if (!item) return {};
  CellLook look = {.uniqueId = item->UniqueId(),
                   .itemId = item->Id(),
                   .cover = CoverOf(*item),
                   .hiddenItemId = item->HiddenItemId(),
                   .usesEffects = usesEffects};
  // What a cover conceals stays at its defaults, so a change to a bag's content beneath it causes
  // no redraw.
  if (look.cover != CellLook::Cover::None) return look;

  const auto* bag = item->IsBackpack() ? item->Part<BackpackItemModel>() : nullptr;
  if (bag && bag->HasItem()) look.itemIdInside = bag->ItemIdInside();
  look.isActiveAccelerator = IsActiveAccelerator(*item);
  return look;
}
