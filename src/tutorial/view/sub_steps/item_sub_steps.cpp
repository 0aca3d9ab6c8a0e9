/*
 * Runs the lessons that are played with items on the board: selecting, tapping, making room,
 * taking a reward and storing. Most wait for popups, require the open board, find their cell and
 * check that the action is possible. Then they unlock only what is to be touched, point at it, and
 * subscribe to the model event that proves success. The condition checked at the start is often
 * watched during the wait as well, so that a lesson that has become impossible ends. Overrides and
 * unlocks live in holds and go when the routine does.
 */
#include "tutorial/view/sub_steps/item_sub_steps.h"

#include <algorithm>

#include "board/board.h"
#include "board/board_change_notifier.h"
#include "board/cells/board_item_model.h"
#include "board/changes/board_entry_indexer.h"
#include "board/input/item_selection_model.h"
#include "board/moves/merge_validator.h"
#include "board/reward_box/reward_inventory_model.h"
#include "board_screen/cells/board_cells.h"
#include "board_screen/cells/board_entry_controller.h"
#include "items/chests/chest_manager_model.h"
#include "items/chests/chest_model.h"
#include "items/generators/manual_source_item_model.h"
#include "items/storage/storage_interaction_handler.h"
#include "items/storage/storage_inventory_model.h"
#include "tutorial/view/sub_steps/item_overrides.h"

// A finger that is still tapping must not answer before the line has been seen: the cell is
// unlocked when the hand comes.
Routine TutorialSelectItemSubStep::Execute() {
  const EntryRef entry = FindEntry();
  // What is already selected might not raise the event again, so the selection is cleared before
  // the player is asked to select.
  tools_.selection.ClearSelection();
  Require(entry && entry->HasItem());
  Holds held;
  // Taken before the wait for popups, or the source could refill, or the bubble run out, while a
  // popup is open.
  if (settings_.depletedSource) {
    held += KeepEmpty(*entry->Item());
    held += OverrideRechargeCost(refills_, settings_.overrideRechargeCost);
  } else if (settings_.bubbleItem) {
    held += KeepBubble(*entry->Item());
  }
  co_await WaitForPopups();
  OpenBoardIfClosed();

  held += Highlight(*entry);
  held += ShowDialogBeside(*entry);
  // The delay is made here and not left to ShowTap, because the unlocking has to wait with the
  // hand.
  co_await Seconds(settings_.helperWaitTime);
  held += tools_.ui.Unlock(*entry);
  held += tools_.pointer.ShowTap(*entry);
  // Compares the cell, so selecting another one does not count.
  const Subscription selected =
      tools_.selection.OnEntrySelected.Subscribe([&](const EntryRef& now) {
        if (now == entry) Achieve();
      });
  co_await WaitForPlayerAt(*entry);
}

// The depleted source goes before the bubble, and the item id counts only when neither is asked
// for. The result may be null, which Execute checks.
BoardEntryModel* TutorialSelectItemSubStep::FindEntry() const {
  if (settings_.depletedSource) return tools_.locator.GetDepletedSource();
  if (settings_.bubbleItem) return tools_.locator.GetBubbleItem();
  return tools_.locator.GetUnlockedEntryById(settings_.itemId);
}

Routine TutorialTapSourceSubStep::Execute() {
  co_await WaitForPopups();
  RequireOpenBoard();
  // Either the cell the player has selected by now, or the first one found by its id. Both may be
  // null, and the check below covers that.
  BoardEntryModel* entry = settings_.selectedItem
                               ? tools_.selection.SelectedEntry()
                               : tools_.locator.GetUnlockedEntryById(settings_.sourceId);
  const auto* source =
      entry && entry->HasItem() ? entry->Item()->Part<ManualSourceItemModel>() : nullptr;
  // A tap gives an item only with a charge left and a free cell to drop it in.
  Require(source && source->HasChargesAvailable() && tools_.locator.HasAvailableEntry());

  Holds held;
  tools_.selection.SelectEntry(*entry);  // what is selected answers the first tap
  held += Glow(*entry);
  held += Highlight(*entry);
  held += ShowDialogBeside(*entry);
  {
    // Lock and hand go with this block, once the item has dropped; light and dialog stay until it
    // has landed, if the settings ask for that.
    const UIHold unlocked = tools_.ui.Unlock(*entry);
    const UIHold hand = tools_.pointer.ShowTap(*entry, settings_.helperWaitTime);
    const Subscription dropped = AchieveAt(source->OnItemCreated);
    // A hen may lay into the last free cell.
    co_await WaitForPlayerAt(*entry, [this] { return tools_.locator.HasAvailableEntry(); });
  }
  if (settings_.waitForItemMovement) co_await WaitForBoardFlights();
}

// The glow is switched off through a checked reference, since the cell's view may be gone before
// the hold is.
UIHold TutorialTapSourceSubStep::Glow(const BoardEntryModel& entry) const {
  const Ref<BoardEntryVisualController> cell = cells_.GetControllerByModel(&entry);
  cell->SetGodrayEffectActive(true);
  return UIHold([cell] {
    if (cell) cell->SetGodrayEffectActive(false);
  });
}

Routine TutorialTapOpenChestSubStep::Execute() {
  co_await WaitForPopups();
  RequireOpenBoard();
  const EntryRef entry = tools_.locator.GetChestItem();
  Require(entry && entry->HasItem(), "Chest not found!");
  if (entry->Item()->Part<ChestModel>()->IsOpening()) co_return;  // he was quicker than the lesson
  Require(!chests_.IsOpeningChest());                             // one in the storage

  Holds held;
  held += Highlight(*entry);
  held += ShowDialogBeside(*entry);
  co_await Seconds(common_.helperWaitTime);
  // Selected only after the delay and just before unlocking, so the player's first tap goes to a
  // chest that is already selected.
  tools_.selection.SelectEntry(*entry);
  held += tools_.ui.Unlock(*entry);
  held += tools_.pointer.ShowTap(*entry);
  const Subscription opening = AchieveAt(chests_.OnChestStartOpening);
  co_await WaitForPlayerAt(*entry);
}

Routine TutorialExpectAvailableEntrySubStep::Execute() {
  co_await WaitForPopups();
  RequireOpenBoard();
  if (tools_.locator.HasAvailableEntry()) co_return;
  // Kept as a variable and renewed only when the board changes, so the search through all entries
  // is not made each frame of the wait.
  bool canMakeRoom = CanMakeRoom();
  Require(canMakeRoom, "Nothing on the full board can be merged or collected.");

  const UIHold unlocked = tools_.ui.UnlockBoardEntries();
  const UIHold dialog = ShowDialog();
  const Subscription changed = changes_.OnEntriesChanged.Subscribe([&](const EntryChanges&) {
    // Success is noted before canMakeRoom is renewed: the last possible merge may free a cell and
    // leave nothing more to merge.
    if (tools_.locator.HasAvailableEntry()) Achieve();
    canMakeRoom = CanMakeRoom();
  });
  co_await WaitForPlayer([&] { return tools_.board.IsOpen() && canMakeRoom; });
}

// Sale and storage are locked with the bars.
bool TutorialExpectAvailableEntrySubStep::CanMakeRoom() const {
  const auto isFree = [](const BoardEntryModel* entry) { return entry->Item()->IsFree(); };
  // Each element pairs an item id with its entries. Two equal items are not enough by themselves;
  // the validator must find a merge for them.
  const auto hasPair = [this](const auto& ofOneItem) {
    return !validator_.AvailableMerges(ofOneItem.second).empty();
  };
  return std::ranges::any_of(index_.CollectibleEntries(), isFree) ||
         std::ranges::any_of(index_.IdIndexedEntries(), hasPair);
}

Routine TutorialGetRewardItemSubStep::Execute() {
  co_await WaitForPopups();
  RequireOpenBoard();
  // Used before the lesson and during it. The reward needs a cell to go to, so a full board stops
  // this as much as an empty box does.
  const auto canTake = [this] {
    return rewardBox_.HasItems() && tools_.locator.HasAvailableEntry();
  };
  Require(canTake());
  {
    const TutorialButton button = tools_.ui.GetButton(TutorialButtonType::RewardInventory);
    Holds held;
    held += tools_.ui.Unlock(button);
    DimAllBut(button.object, held);
    held += ShowDialogBeside(button.object);
    held += tools_.pointer.ShowTap(button.object, common_.helperWaitTime);
    // Taking the only item makes canTake false as well; this event is what tells success from
    // loss.
    const Subscription taken = AchieveAt(rewardBox_.OnItemRemoved);
    co_await WaitForPlayer([&] { return tools_.board.IsOpen() && canTake(); });
  }
  co_await WaitForBoardFlights();
}

Routine TutorialStoreItemSubStep::Execute() {
  co_await WaitForPopups();
  RequireOpenBoard();
  BoardEntryModel* entry = tools_.locator.FindLowestAvailableItemToStore();
  Require(entry && !storage_.IsFull());

  // Revealed before the button is fetched and pointed at. This is not held, so the button stays
  // when the lesson is over.
  tools_.ui.RevealStorageButton();
  const TutorialButton button = tools_.ui.GetButton(TutorialButtonType::OpenStorage);
  Holds held;
  held += tools_.ui.Unlock(*entry);
  held += tools_.ui.Unlock(button);
  // The hold is added right after the flag is set, with no wait between, so the flag is cleared
  // even if the lesson ends halfway. It goes to false, not back to an earlier value.
  storage_.overrideBlockOpenInventory = true;
  held += UIHold([this] { storage_.overrideBlockOpenInventory = false; });
  held += Highlight(*entry);
  // Highlight deals with the cell only; the drag also needs its target in front of the overlay.
  if (common_.enableHighlight) held += tools_.overlay.MoveInFrontOfOverlay(button.object);
  held += ShowDialogBeside(PixelOf(*entry), button.object.WorldCenter());
  held += tools_.pointer.ShowDrag(*entry, button.object, common_.helperWaitTime);
  const Subscription stored = AchieveAt(handler_.OnItemAdd);
  co_await WaitForPlayerAt(*entry);
}

// Besides opening the board, it repeats the one lasting change that Execute makes to the
// interface.
void TutorialStoreItemSubStep::FastForward() {
  OpenBoardIfClosed();
  tools_.ui.RevealStorageButton();
}
