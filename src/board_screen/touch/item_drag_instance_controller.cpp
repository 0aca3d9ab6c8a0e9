/*
 * Shows a single drag from lift to landing, led by the events of its model. Lift empties the cell
 * and puts a copy in flight, which FollowModel keeps in step with the model's item. HandleDragEnd
 * then picks the cell that waits for the item, and a merge, a stopped move or the storage each run
 * a routine that ends with FinishInstance. Land clears up whatever is left and gives the cell its
 * closing animation. Throughout, flying_ is the copy on the screen and cell_ the hold that keeps
 * the cell from showing the same item twice.
 */
#include "board_screen/touch/item_drag_instance_controller.h"

#include <utility>

#include "board/cells/board_grid.h"
#include "board/cells/board_item_model.h"
#include "board_screen/cells/board_cells.h"
#include "board_screen/cells/cell_services.h"
#include "ui/view/canvas_sorting.h"

ItemDragInstanceController::ItemDragInstanceController(Drag drag, BoardGrid& grid,
                                                       BoardCells& cells, ItemMoveViewPool& pool,
                                                       const CellServices& services,
                                                       float boardScale)
    : drag_(std::move(drag)),
      grid_(grid),
      cells_(cells),
      pool_(pool),
      services_(services),
      boardScale_(boardScale),
      routine_(services.runner) {
  subscriptions_ += drag_->OnDragStart.Subscribe([this](const EntryRef& start) { Lift(*start); });
  subscriptions_ +=
      drag_->OnDragEnd.Subscribe([this](const DragEnd& drop) { HandleDragEnd(drop); });
  subscriptions_ +=
      drag_->OnRouteChanged.Subscribe([this](const EntryRef& to) { Await(to.Get()); });
  subscriptions_ += drag_->OnItemMerged.Subscribe(
      [this](const EntryRef& entry) { routine_.Start(Merge(cells_.GetControllerByModel(entry))); });
  subscriptions_ +=
      drag_->OnItemAddedToInventory.Subscribe([this] { routine_.Start(VanishIntoStorage()); });
  subscriptions_ += drag_->OnMoveStopped.Subscribe([this] { routine_.Start(GiveWay()); });
}

void ItemDragInstanceController::Land() {
  // Both are read first, because clearing the copy below would lose the answer.
  const bool hasMoved = drag_->IsItemMovementStarted();
  const bool hasLanded = flying_ && !drag_->IsMerging();
  // FollowModel uses the copy in every frame, so it must stop before the copy goes.
  routine_.Stop();
  flying_.reset();
  cell_ = {};

  BoardEntryController* cell =
      cells_.GetControllerByModel(hasMoved ? drag_->DragEndEntry() : drag_->DragStartEntry());
  // Our own hold is gone by now. If the cell is still held, someone else has emptied it, and an
  // animation would play on a cell that shows nothing.
  if (!cell || cell->IsHeld()) return;
  // A tap or an item put back bounces. One that flew to another cell plays its landing, but not
  // after a merge, which has had its own animations.
  if (!hasMoved || isPutBack_) {
    cell->PlayBounceAnimation();
  } else if (hasLanded) {
    cell->View().Play(BoardEntryView::kLandAnimation);
  }
}

// The cell is emptied before the copy appears, and the routine starts last, since it uses the copy
// at once.
void ItemDragInstanceController::Lift(BoardEntryModel& start) {
  Await(&start);
  flying_.emplace(pool_, start, services_);
  SetCanvas(flying_->View().GetObject(), CanvasId::FullscreenUIOverlays);
  flying_->View().Follow(drag_, boardScale_);
  routine_.Start(FollowModel());
}

void ItemDragInstanceController::HandleDragEnd(const DragEnd& drop) {
  if (!flying_) return;
  routine_.Stop();
  isPutBack_ = drop.end == drop.start;
  BoardEntryController* partner = cells_.GetControllerByModel(drop.end);
  if (!drag_->IsMerging() || !partner) {
    // The item is looked up by its id, as it need not be in the cell where the finger let go. If
    // it is nowhere on the board, no cell is held.
    return Await(item_ ? grid_.FindItem(item_->UniqueId()) : nullptr);
  }
  // The model has the result already; it is first seen in its pop.
  cell_ = partner->Vacate();
  // The id is taken from the copy, because the partner's model already has the merged item.
  partner->ShowFormerItem(flying_->Copy().ShownItemId());
}

void ItemDragInstanceController::Await(const BoardEntryModel* entry) {
  BoardEntryController* cell = cells_.GetControllerByModel(entry);
  // The new hold is taken before the old one is released, so a cell that is awaited twice in a row
  // stays empty in between. An entry without a cell leaves no hold.
  cell_ = cell ? cell->Vacate() : UIHold();
}

// A bubble may burst in the player's hand.
Routine ItemDragInstanceController::FollowModel() {
  // Runs until it is stopped from outside, by HandleDragEnd or Land.
  for (;;) {
    flying_->Copy().ShowItem();
    BoardItemModel* item = drag_->DragStartEntry()->Item();
    // item_ starts as null, so the first pass plays the lift, and later ones only when the model
    // has put another item in its place.
    if (item != item_.Get()) flying_->View().Entry().Play(BoardEntryView::kLiftAnimation);
    item_ = item;
    co_await NextFrame();
  }
}

Routine ItemDragInstanceController::Merge(Ref<BoardEntryController> cell) {
  if (cell && cell->Model()->HasItem()) {
    // Read once before the waiting, so both halves of the animation agree on what kind of item it
    // is.
    const bool isSource = cell->Model()->Item()->IsManualSource();
    cell->PlayIlluminateBoardCellAnimation();
    cell->PlayMergeShowEffectAnimation(isSource);
    flying_->View().Entry().Play(BoardEntryView::kMergeHideAnimation);
    // The copy and the partner vanish together, but only the partner's animation is waited for.
    co_await cell->View().Play(BoardEntryView::kMergeHideAnimation);

    // Copy and hold go between the two animations: the result becomes visible just as its own one
    // begins.
    flying_.reset();
    cell_ = {};
    co_await cell->View().Play(isSource ? BoardEntryView::kMergeSourceShowAnimation
                                        : BoardEntryView::kMergeShowAnimation);
  }
  // Reached without a cell or an item as well; otherwise the drag would never end.
  drag_->FinishInstance();
}

// The player has caught it, or dropped another item on it. The board may be in the midst of that
// change, and hens lay when a drag ends: so it ends a frame later.
Routine ItemDragInstanceController::GiveWay() {
  flying_.reset();
  cell_ = {};
  co_await NextFrame();
  drag_->FinishInstance();
}

Routine ItemDragInstanceController::VanishIntoStorage() {
  // The copy stays until its animation is over, and Land removes it afterwards.
  co_await flying_->View().Entry().Play(BoardEntryView::kHideAnimation);
  drag_->FinishInstance();
}
