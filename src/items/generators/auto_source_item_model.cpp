#include "items/generators/auto_source_item_model.h"

#include "board/cells/board_item_model.h"
#include "catalog/board_item_settings.h"

AutoSourceItemModel::AutoSourceItemModel(BoardItemModel& item, const SourceServices& services)
    : BaseSourceItemModel(item, *item.Settings().autoSource, item.PersistentData().autoSource,
                          services) {}

std::optional<int> AutoSourceItemModel::CreateItem() {
  const int dropId = dropControl_.GetItemId();
  if (CurrentItemCharges() < 1 || !IsInCatalog(dropId)) return {};
  dropControl_.HandleItemGenerated(dropId);
  UseCharge(dropId);
  return dropId;
}

void AutoSourceItemModel::Initialize() {
  if (WasNeverFilled()) OverrideCharges(IsRechargeable() && !IsBlocked() ? MaxItemCharges() : 0);
  BaseSourceItemModel::Initialize();
}

// In the midst of a move a free cell may be promised to another item. It lays when the board has
// announced the change.
void AutoSourceItemModel::Enable() {
  isBeingPlaced_ = true;
  BaseSourceItemModel::Enable();
  isBeingPlaced_ = false;
}

void AutoSourceItemModel::HandleRecharged() {
  if (!isBeingPlaced_) OnCreateRequest.Raise();
}
