/*
 * Pairs each cell of the loaded grid with its view through a controller, and finds that controller
 * again from a model. Build must run anew for each grid. Highlighting during a drag changes
 * padding and order, which ResetSiblingIndexes undoes for all views.
 */
#include "board_screen/cells/board_cells.h"

#include "board/cells/board_grid.h"
#include "board/cells/board_item_model.h"
#include "board_screen/board_view.h"
#include "board_screen/cells/board_entry_view.h"

static constexpr float kPartnerPaddingMultiplier = -1.3f;  // 15 % more on each side

void BoardCells::Build() {
  // The old controllers go first, so no view is served by two at once.
  cells_.clear();
  for (BoardEntryModel& entry : grid_) {
    cells_.push_back(std::make_unique<BoardEntryController>(
        entry, view_.GetEntryByPosition(entry.Position()), services_));
  }
  ResetSiblingIndexes();
}

BoardEntryController* BoardCells::GetControllerByModel(const BoardEntryModel* model) const {
  if (!model) return nullptr;
  const size_t index = model->Position().x * grid_.Columns() + model->Position().y;
  // Comparing the model itself rejects one from an earlier board whose position also exists here.
  return index < cells_.size() && cells_[index]->Model() == model ? cells_[index].get() : nullptr;
}

void BoardCells::HighlightSimilarEntries(const BoardEntryModel& dragged) {
  if (!dragged.HasItem()) return;
  for (const auto& cell : cells_) {
    const BoardItemModel* item = cell->Model()->Item();
    // Skips empty cells, the dragged item itself and hidden items.
    if (!item || item == dragged.Item() || item->IsHidden()) continue;
    if (item->Id() != dragged.Item()->Id()) continue;
    cell->View().SetRaycastPaddingMultiplier(kPartnerPaddingMultiplier);
    view_.BringToFront(cell->View());
  }
}

void BoardCells::ResetSiblingIndexes() {
  for (const Ref<BoardEntryView>& entry : view_.Entries()) entry->ResetRaycastPadding();
  view_.ResetEntryOrder();
}
