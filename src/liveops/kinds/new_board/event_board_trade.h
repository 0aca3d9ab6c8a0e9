/*
 * Declares the exchange that belongs to one event's board. It holds references to the event's
 * settings and saved data and to the models it works with, so these must outlive it. Start and
 * Stop bracket the time in which taps are heard, while Trade can also be called directly and makes
 * the same checks.
 */
#pragma once

#include "base/event.h"

class BoardEventItemGeneratorHelperModel;
class BoardEventItemMoveModel;
class EventBoards;
class IItemRemoverManager;
class TradingManagerModel;
struct LiveOpsGeneralSettings;
struct LiveOpsNewBoardItemTradeSettings;
struct LiveOpsNewBoardParticipationData;
struct LiveOpsNewBoardParticipationSettings;

// The slot beside an event's board takes one item, and gives others for it, one at each tap.
class EventBoardTrade {
 public:
  EventBoardTrade(const LiveOpsNewBoardParticipationSettings& settings,
                  LiveOpsNewBoardParticipationData& data, const LiveOpsGeneralSettings& event,
                  const EventBoards& boards, TradingManagerModel& trades,
                  BoardEventItemGeneratorHelperModel& generator, IItemRemoverManager& remover,
                  BoardEventItemMoveModel& flights);

  void Start();
  void Stop();
  void Trade();

 private:
  void Give(const LiveOpsNewBoardItemTradeSettings& trade);
  void Take(const LiveOpsNewBoardItemTradeSettings& trade);

  const LiveOpsNewBoardParticipationSettings& settings_;
  LiveOpsNewBoardParticipationData& data_;
  // Copied from the event's visualsId when constructed, and fixed from then on.
  const int boardId_;
  const EventBoards& boards_;
  TradingManagerModel& trades_;
  BoardEventItemGeneratorHelperModel& generator_;
  IItemRemoverManager& remover_;
  BoardEventItemMoveModel& flights_;

  // Empty until Start finds trade settings; the handler in it captures this, so Stop clears it.
  Subscription taps_;
};
