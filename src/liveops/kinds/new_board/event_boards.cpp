/*
 * Ties an event's board to the providers that serve boards by id, and winds it up again. Add
 * registers the settings and the look, and Remove takes them back; neither touches the saved
 * contents. Leftovers reads those contents and turns them into rewards, so it has to run before
 * Delete, which drops them.
 */
#include "liveops/kinds/new_board/event_boards.h"

#include <fmt/format.h>

#include <algorithm>

#include "board/active_board.h"
#include "board/board.h"
#include "board/board_context_data_provider.h"
#include "board/reward_box/reward_inventory_data.h"
#include "catalog/board_item_database.h"
#include "catalog/board_item_settings_provider.h"
#include "items/encyclopedia/encyclopedia_settings_provider.h"
#include "liveops/kinds/board_event/board_event_visuals.h"
#include "liveops/kinds/new_board/new_board_settings.h"
#include "persistence/game_context_data.h"

void EventBoards::Add(int boardId, const LiveOpsNewBoardParticipationSettings& settings) {
  items_.SubscribeBoardSettings(boardId, settings.boardItemsSettings);
  layouts_.SubscribeBoardSettings(boardId, settings.firstBoardSettings);
  if (settings.encyclopediaSettings) {
    lists_.SubscribeEncyclopediaSettings(boardId, *settings.encyclopediaSettings);
  }
  // Without a visuals entry the board is still registered, just with no look of its own.
  const auto look = looks_.GetVisuals<LiveOpsBoardEventVisualsDatabaseEntry>(boardId);
  if (look) visuals_.AddEventBoard(boardId, look->ToBoardVisuals());
}

void EventBoards::Remove(int boardId) {
  items_.UnsubscribeBoardSettings(boardId);
  layouts_.UnsubscribeBoardSettings(boardId);
  lists_.UnsubscribeEncyclopediaSettings(boardId);
  visuals_.RemoveEventBoard(boardId);
}

bool EventBoards::IsShown(int boardId) const { return activeBoard_.ActiveBoard() == boardId; }

BadgeSetup EventBoards::OrderBadge(int boardId, const GenericRewardSettings& reward) const {
  const auto look = looks_.GetVisuals<LiveOpsBoardEventVisualsDatabaseEntry>(boardId);
  if (!look) return {};
  const auto& points = reward.genericLiveOpsReward;
  // Event points go before the general quantity: a reward with eventPointsReward of 5 shows "+5",
  // whatever GetRewardQuantityOrDefault would return.
  const int amount = points && points->eventPointsReward ? points->eventPointsReward->amount
                                                         : reward.GetRewardQuantityOrDefault();
  // An item reward shows that item's picture; other rewards fall back on the icon from the event's
  // visuals.
  const std::string icon = reward.itemReward ? pictures_.GetById(reward.itemReward->id)
                                             : look->spriteEntry.orderRewardIcon;
  return {.id = boardId,
          .text = fmt::format("+{}", amount),
          .activeState = true,
          .badge = CardAdditionalBadge{AdditionalBadgeType::BoardEvent,
                                       "LiveOps/CardAdditionalBadgeUIView", icon}};
}

std::vector<GenericRewardSettings> EventBoards::Leftovers(
    int boardId, const BoardItemsCatalogSettings& items) const {
  std::vector<GenericRewardSettings> leftovers;
  const BoardContextData* board = saved_.GetBoardContextData(boardId);
  if (!board) return leftovers;
  const auto add = [&](int itemId) {
    const auto item = std::ranges::find(items.items, itemId, &BoardItemSettings::id);
    // Items that are not in the catalog, or have no collectible reward there, are worth nothing
    // and are passed over.
    if (item == items.items.end() || !item->collectible || !item->collectible->reward) return;
    leftovers.push_back(*item->collectible->reward);
  };
  if (board->boardData.IsThere() && board->boardData->entries) {
    for (const auto& row : *board->boardData->entries) {
      for (const BoardEntryData& cell : row) {
        // Empty cells are skipped. Equal items are not merged, so three of the same on the board
        // give three rewards.
        if (cell.item) add(cell.item->id);
      }
    }
  }
  if (board->rewardInventoryData.IsThere()) {
    for (const auto& [source, queue] : board->rewardInventoryData->queues) {
      // Whatever waits in the queue from CardPacks is left out of the payout.
      if (source != RewardSource::CardPacks) std::ranges::for_each(queue, add);
    }
  }
  return leftovers;
}

void EventBoards::Delete(int boardId) {
  // The board is left first, so that its saved data is not removed while it is still the active
  // one.
  boards_.TryExitEventBoard(boardId);
  saved_.RemoveBoardContextData(boardId);
}
