/*
 * Runs an exchange on an event's board, where a tap either gives up the tradeable item for charges
 * or spends one charge on a generated item. Start opens the slot with the saved charges and
 * listens for taps, and Trade picks Give or Take by the charges left. The count is kept in
 * data_.itemTradeCharges, and the slot's own number is changed beside it by the same amount. Stop
 * drops the listener and removes the slot.
 */
#include "liveops/kinds/new_board/event_board_trade.h"

#include "base/log.h"
#include "board/flights/screen_flights.h"
#include "items/event_boards/trading.h"
#include "items/removal/item_remover.h"
#include "liveops/kinds/new_board/board_event_item_generator.h"
#include "liveops/kinds/new_board/event_boards.h"
#include "liveops/kinds/new_board/new_board_participation.h"

EventBoardTrade::EventBoardTrade(const LiveOpsNewBoardParticipationSettings& settings,
                                 LiveOpsNewBoardParticipationData& data,
                                 const LiveOpsGeneralSettings& event, const EventBoards& boards,
                                 TradingManagerModel& trades,
                                 BoardEventItemGeneratorHelperModel& generator,
                                 IItemRemoverManager& remover, BoardEventItemMoveModel& flights)
    : settings_(settings),
      data_(data),
      boardId_(event.visualsId),
      boards_(boards),
      trades_(trades),
      generator_(generator),
      remover_(remover),
      flights_(flights) {}

void EventBoardTrade::Start() {
  const auto& trade = settings_.itemTradeSettings;
  if (!trade) return;
  trades_.CreateInterface(boardId_, data_.itemTradeCharges, trade->tradeableItemId);
  // Slots carry a board id, and a tap on another board's slot must not spend this event's charges.
  taps_ = trades_.OnInterfaceInteracted.Subscribe([this](const Ref<TradingInterfaceModel>& slot) {
    if (slot->BoardId() == boardId_) Trade();
  });
}

void EventBoardTrade::Stop() {
  taps_ = {};
  trades_.RemoveInterface(boardId_);
}

void EventBoardTrade::Trade() {
  const auto& trade = settings_.itemTradeSettings;
  if (!trade || !boards_.IsShown(boardId_)) return;
  // With chargesGenerated at 3 and no charges, the first tap takes the item and books 3, the next
  // three give one item each, and the fifth takes again.
  data_.itemTradeCharges != 0 ? Give(*trade) : Take(*trade);
}

void EventBoardTrade::Give(const LiveOpsNewBoardItemTradeSettings& trade) {
  // The charge is spent after the item has come out, so a failed attempt leaves both counts as
  // they were.
  if (!generator_.TryGenerateTradeItem(trade)) return;
  data_.itemTradeCharges -= 1;
  if (auto* slot = trades_.RequestInterface(boardId_)) slot->RemoveCharges(1);
}

void EventBoardTrade::Take(const LiveOpsNewBoardItemTradeSettings& trade) {
  std::vector<std::pair<EntryRef, int>> taken;
  // Must stand before RemoveOrderItems, so that removals reported during that call land in taken.
  // It ends with this method, as the handler refers to a local.
  const Subscription removals = remover_.OnBoardEntryRemoved.Subscribe(
      [&](const EntryRef& entry, int itemId) { taken.emplace_back(entry, itemId); });
  if (!remover_.RemoveOrderItems({trade.tradeableItemId})) return LogInfo("Não trocou item");
  data_.itemTradeCharges += trade.chargesGenerated;
  if (auto* slot = trades_.RequestInterface(boardId_)) slot->AddCharges(trade.chargesGenerated);
  LogInfo("Trocou item! pontos disponíveis: {}", data_.itemTradeCharges);
  for (const auto& [entry, itemId] : taken) {
    if (entry) flights_.MoveItemToTrade(*entry, itemId);
  }
}
