/*
 * Plays the end of a bubble after the model has already changed. The cell shows its former item
 * again and runs a clip over it as a routine; a cell that is held, or an entry that has no
 * controller, gets none. An expired bubble that is being dragged bursts on the dragged copy
 * instead.
 */
#include "board_screen/kinds/bubble_item_animation_controller.h"

#include "board/cells/board_item_model.h"
#include "board_screen/cells/board_cells.h"
#include "board_screen/cells/board_entry_view.h"
#include "board_screen/cells/cell_effect_view.h"
#include "board_screen/cells/cell_services.h"
#include "board_screen/touch/item_drag_controller.h"
#include "catalog/board_item_database.h"
#include "items/bubbles/bubble_item_manager_model.h"

static Routine ShowBubblePurchase(BoardEntryController& cell) {
  cell.ShowFormerItem(cell.FormerItemId());
  co_await cell.View().Effect(CellEffect::Bubble).Play("BubblePurchaseAnimation");
}

// What was inside shrinks away, and what is left of it pops out.
static Routine ShowBubbleExpiry(BoardEntryController& cell) {
  const BoardItemModel* left = cell.Model()->Item();
  // Fetched before the first co_await and kept as a string, since the cell's item may change or go
  // while the first clip plays. It is empty if nothing was left.
  const std::string picture = left ? cell.Services().pictures.GetById(left->Id()) : "";
  cell.ShowFormerItem(cell.FormerItemId());
  CellEffectView& bubble = cell.View().Effect(CellEffect::Bubble);
  co_await bubble.Play("BubbleExpirationHideAnimation");
  bubble.SetIcon(picture);
  co_await bubble.Play("BubbleExpirationShowAnimation");
}

// In the player's hand its skin bursts around what is left.
static void ShowBurstInHand(BoardEntryVisualController& copy) {
  // The copy itself draws what is left, so the clip that hides the former item is left out here.
  copy.ShowItem();
  CellEffectView& bubble = copy.View().Effect(CellEffect::Bubble);
  bubble.SetIcon("");
  bubble.PlayAndHide("BubbleExpirationShowAnimation");
}

// One that is in the air changes there.
void BubbleItemAnimationController::Enable() {
  subscriptions_ += bubbles_.OnBubblePurchased.Subscribe([this](const EntryRef& entry) {
    BoardEntryController* cell = cells_.GetControllerByModel(entry);
    if (cell && !cell->IsHeld()) cell->Perform(ShowBubblePurchase(*cell));
  });
  subscriptions_ += bubbles_.OnBubbleExpired.Subscribe([this](const EntryRef& entry, bool silent) {
    // A silent expiry plays nothing, neither in the hand nor in the cell.
    if (silent) return;
    // Asked before the cell, as the player is looking at the copy; the cell's own routine is then
    // skipped.
    if (auto* copy = drags_.DraggedCopyOf(*entry)) return ShowBurstInHand(*copy);
    BoardEntryController* cell = cells_.GetControllerByModel(entry);
    if (cell && !cell->IsHeld()) cell->Perform(ShowBubbleExpiry(*cell));
  });
}
