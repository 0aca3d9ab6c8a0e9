/*
 * Runs the tutorial steps about merging: one leads the player through a chosen pair, one lets him
 * play until an item exists, and two turn a lasting highlight on and off. The guided step settles
 * and checks its pair before it shows anything, then keeps dialog, hand and highlight in local
 * holds while it waits for the player. The free-play step shares its tap limit between the
 * subscription that counts drops and the condition it waits on. The highlight steps do their work
 * in FastForward, so a run and a skip end in the same call.
 */
#include "tutorial/view/sub_steps/merge_sub_steps.h"

#include <fmt/format.h>

#include "base/frame_clock.h"
#include "board/board.h"
#include "board/cells/board_item_model.h"
#include "board/moves/merge_validator.h"
#include "board/moves/mergeable_item_manager_model.h"
#include "items/generators/source_item_manager_model.h"
#include "tutorial/tutorial_merge_enforcer.h"

Routine TutorialMergeSubStep::Execute() {
  co_await WaitForPopups();
  RequireOpenBoard();
  const EntryWay pair = FindPair();
  BoardEntryModel& origin = *pair.origin;
  BoardEntryModel& destination = *pair.destination;

  // Needs a name: an unnamed temporary would be destroyed on this line instead of lasting until
  // the step ends.
  const TutorialMergeEnforcer enforcer(drags_, origin, destination, settings_.imposeOrder);
  Holds held;
  if (settings_.enableHighlight) {
    held += tools_.overlay.ShowHighlight(origin.Position(), destination.Position());
  }
  held += ShowDialogBeside(PixelOf(origin), PixelOf(destination));
  // With a locked origin the hand is drawn the other way round, from the destination's cell to the
  // origin's.
  held += origin.Item()->IsLocked()
              ? tools_.pointer.ShowDrag(destination, origin, settings_.helperWaitTime)
              : tools_.pointer.ShowDrag(origin, destination, settings_.helperWaitTime);
  const Subscription merged = AchieveAt(merges_.OnMergeSuccessful);
  co_await WaitForPlayer([&] {
    return tools_.board.IsOpen() && pair.origin && pair.origin->HasItem() &&
           pair.destination->HasItem();
  });
}

// Positions from the settings win; without them the origin is sought by item id and the
// destination by the origin already found. So the origin must be proved non-null before the second
// lookup dereferences it.
EntryWay TutorialMergeSubStep::FindPair() const {
  const TutorialBoardLocator& locator = tools_.locator;
  const std::string missing =
      "Merge tutorial sub step cannot merge entries because one or more are null.";
  BoardEntryModel* origin = settings_.origin ? locator.GetEntryModelByPosition(*settings_.origin)
                                             : locator.GetUnlockedEntryById(settings_.itemId);
  Require(origin, missing);
  BoardEntryModel* destination = settings_.destination
                                     ? locator.GetEntryModelByPosition(*settings_.destination)
                                     : locator.GetDistinctEntry(*origin);
  Require(destination, missing);

  const Vec2Int from = origin->Position();
  const Vec2Int to = destination->Position();
  Require(
      settings_.imposeOrder ? validator_.ValidateStrictOrder(*origin, *destination)
                            : validator_.ValidateAnyOrder(*origin, *destination),
      fmt::format(
          "Merge tutorial sub step cannot merge given entries in positions ({}, {}) and ({}, {}).",
          from.x, from.y, to.x, to.y));
  // Matters where the origin was given by position, because the id then played no part in finding
  // it.
  Require(
      origin->Item()->Id() == settings_.itemId,
      fmt::format(
          "Merge tutorial sub step expected entries with id {} but received entries with id {}.",
          settings_.itemId, origin->Item()->Id()));
  return {origin, destination};
}

Routine TutorialExpectMergeSubStep::Execute() {
  co_await WaitForPopups();
  Require(tools_.board.IsOpen());
  // An unlocked entry with the item ends the step before anything is unlocked or counted.
  if (tools_.locator.GetUnlockedEntryById(settings_.itemId)) co_return;

  Holds held;
  held += tools_.ui.UnlockBoardEntries();
  held += tools_.ui.UnlockOrderItems();
  held += tools_.ui.ShowLocks();
  // Declared before the subscription whose callback writes to it, and so destroyed after it.
  bool isLimited = false;
  const Subscription limit = LimitTaps(isLimited);
  const Subscription merged = merges_.OnMergeSuccessful.Subscribe([this](const EntryWay& way) {
    if (way.destination->Item()->Id() == settings_.itemId) Achieve();
  });
  // Read at time 40 with a cooldown of 5, the dialog stays until 45, and comes back later if the
  // taps run out.
  const double readAt = tools_.clock.Time() + settings_.hideDialogCooldown;
  UIHold dialog;
  co_await WaitForPlayer([&] {
    // Whom chance gave other things has no tap left that could help.
    if (isLimited && !tools_.locator.CanBeMerged(settings_.itemId)) return false;
    const bool speaks = isLimited || tools_.clock.Time() < readAt;  // else taps do nothing unsaid
    // Acts on a change alone; assigning an empty hold lets go of the dialog.
    if (speaks != static_cast<bool>(dialog)) dialog = speaks ? ShowDialog() : UIHold();
    return tools_.board.IsOpen();
  });
}

// The drops of all generators count. The one that is limited may have been moved meanwhile.
Subscription TutorialExpectMergeSubStep::LimitTaps(bool& isLimited) const {
  // Without an unlocked source there is nothing to limit: the empty subscription leaves isLimited
  // false.
  if (!tools_.locator.GetUnlockedEntryById(settings_.sourceId)) return {};
  return sources_.OnEntryGenerated.Subscribe(
      [this, &isLimited, taps = 0](const GeneratedEntry&) mutable {
        // With a maximum of 3, two drops return here and the third sets the limit.
        if (++taps < settings_.maxSourceTaps) return;
        isLimited = true;
        BoardEntryModel* source = tools_.locator.GetUnlockedEntryById(settings_.sourceId);
        if (source) source->SetInteractable(false);
      });
}

Routine TutorialEnableMergeHighlightSubStep::Execute() {
  RequireOpenBoard();
  FastForward();
  co_await NextFrame();
}

// No hold is stored here, which is why the highlight can outlast the step.
void TutorialEnableMergeHighlightSubStep::FastForward() {
  OpenBoardIfClosed();
  tools_.overlay.KeepHighlight(settings_.origin, settings_.destination);
}

Routine TutorialDisableHighlightSubStep::Execute() {
  Require(tools_.board.IsOpen());
  FastForward();
  co_await NextFrame();
}
