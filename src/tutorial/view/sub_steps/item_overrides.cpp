/*
 * Freezes the state of single items for a lesson and returns a hold that undoes it. The item must
 * have the part in question, as it is used without a check. The undoing closures check their
 * reference, because the item may have left the board by then.
 */
#include "tutorial/view/sub_steps/item_overrides.h"

#include "board/cells/board_item_model.h"
#include "items/bubbles/bubble_item_model.h"
#include "items/chests/chest_model.h"
#include "items/generators/manual_source_item_model.h"
#include "items/generators/source_refresh_model.h"

UIHold KeepBubble(const BoardItemModel& bubble) {
  const Ref<BubbleItemModel> clock = bubble.Part<BubbleItemModel>();
  // The thirty days only have to outlast the lesson; the hold ends the freeze.
  clock->FreezeTimer(TimeSpan::FromDays(30));
  return UIHold([clock] {
    if (clock) clock->UnfreezeTimer();
  });
}

UIHold KeepEmpty(const BoardItemModel& generator) {
  const Ref<ManualSourceItemModel> source = generator.Part<ManualSourceItemModel>();
  source->SetEnableFakeCooldown(true);
  return UIHold([source] {
    if (source) source->SetEnableFakeCooldown(false);
  });
}

UIHold KeepOpening(const BoardItemModel& chest, float openTimer) {
  const Ref<ChestModel> lock = chest.Part<ChestModel>();
  lock->SetOverrideOpenTimer(openTimer);
  lock->DisableOpeningTimerRoutine();
  return UIHold([lock] {
    if (!lock) return;
    lock->SetOverrideOpenTimer(0);
    // The timer resumes only for a chest that is still opening; one that has finished or was never
    // started has nothing to count.
    if (lock->IsOpening()) lock->EnableOpeningTimerRoutine();
  });
}

// The refill model is captured by plain reference, so it must outlive the hold. An empty cost
// means no override.
UIHold OverrideRechargeCost(ISourceRefreshModel& refills, std::optional<int> cost) {
  refills.SetRechargeCostOverride(cost);
  return UIHold([&refills] { refills.SetRechargeCostOverride({}); });
}
