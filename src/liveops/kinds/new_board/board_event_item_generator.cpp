/*
 * Puts an event's new items on its board, whether they come from the ladder or from a trade. Both
 * ways end in TryGenerate, which checks first, fills cells next and sends the surplus to the
 * reward box last. Callers charge their price only when it returns true.
 */
#include "liveops/kinds/new_board/board_event_item_generator.h"

#include "base/log.h"
#include "board/cells/board_item_generator.h"
#include "board/cells/empty_entry_finder.h"
#include "board/reward_box/reward_inventory_model.h"
#include "liveops/kinds/new_board/new_board_settings.h"
#include "ui/toast_notification_type.h"

bool BoardEventItemGeneratorHelperModel::TryGenerateAlternativeSourceItem(
    const AlternativeSourceLevelEntrySettings& level) {
  return TryGenerate(level.itemId, level.amount, BoardFlightKind::AlternativeSource);
}

bool BoardEventItemGeneratorHelperModel::TryGenerateTradeItem(
    const LiveOpsNewBoardItemTradeSettings& trade) {
  return TryGenerate(trade.generatedItemId, 1, BoardFlightKind::Trade);
}

bool BoardEventItemGeneratorHelperModel::TryGenerate(int itemId, int amount,
                                                     BoardFlightKind flight) {
  if (!generator_.CanGenerateItem(itemId)) {
    LogError("The board of the event lacks the item {}.", itemId);
    return false;
  }
  if (!finder_.HasAvailableEntry()) {
    OnInvalidInputTriggered.Raise(ToastNotificationType::FullBoard);
    return false;
  }
  EntryList filled;
  int waiting = 0;
  for (int i = 0; i < amount; ++i) {
    BoardEntryModel* entry = finder_.GetNextAvailableEntry();
    // With an amount of 3 and one free cell, one item is laid and waiting ends at 2.
    if (!entry) {
      ++waiting;
      continue;
    }
    entry->SetItem(generator_.GenerateItem(itemId));
    flights_.Fly(flight, Vec2(), entry);  // from its widget: the screen knows where that is
    filled.push_back(entry);
  }
  actions_.EntriesGenerated(filled);
  // Left until the cells are filled and announced, because a change of the box can set the rows
  // scrolling.
  for (; waiting > 0; --waiting) rewardBox_.Add(itemId, true, RewardSource::LiveOps);
  return true;
}
