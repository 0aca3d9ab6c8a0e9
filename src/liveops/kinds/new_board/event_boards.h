#pragma once

#include <vector>

#include "ui/card_additional_badge.h"
#include "values/generic_reward_settings.h"

class ActiveBoardChangeNotifier;
class BoardContextDataProvider;
class BoardItemDatabase;
class BoardVisualsProvider;
class EncyclopediaSettingsProvider;
class FirstBoardSettingsProvider;
class IBoardChangeModel;
class IBoardItemSettingsProvider;
class LiveOpsVisualsDatabase;
struct BoardItemsCatalogSettings;
struct LiveOpsNewBoardParticipationSettings;

// The boards that events bring with them.
class EventBoards {
 public:
  EventBoards(IBoardItemSettingsProvider& items, FirstBoardSettingsProvider& layouts,
              EncyclopediaSettingsProvider& lists, BoardVisualsProvider& visuals,
              const LiveOpsVisualsDatabase& looks, const BoardItemDatabase& pictures,
              BoardContextDataProvider& saved, const ActiveBoardChangeNotifier& activeBoard,
              IBoardChangeModel& boards)
      : items_(items),
        layouts_(layouts),
        lists_(lists),
        visuals_(visuals),
        looks_(looks),
        pictures_(pictures),
        saved_(saved),
        activeBoard_(activeBoard),
        boards_(boards) {}

  // Before it can be shown: its items, its first layout, its list and its look.
  void Add(int boardId, const LiveOpsNewBoardParticipationSettings& settings);
  void Remove(int boardId);
  bool IsShown(int boardId) const;
  // For the card of an order that pays this.
  BadgeSetup OrderBadge(int boardId, const GenericRewardSettings& reward) const;

  // What the collectibles are worth that lie on the board or wait in its box, one by one.
  std::vector<GenericRewardSettings> Leftovers(int boardId,
                                               const BoardItemsCatalogSettings& items) const;
  void Delete(int boardId);  // whoever is there is led to the main board

 private:
  IBoardItemSettingsProvider& items_;
  FirstBoardSettingsProvider& layouts_;
  EncyclopediaSettingsProvider& lists_;
  BoardVisualsProvider& visuals_;
  const LiveOpsVisualsDatabase& looks_;
  const BoardItemDatabase& pictures_;
  BoardContextDataProvider& saved_;
  const ActiveBoardChangeNotifier& activeBoard_;
  IBoardChangeModel& boards_;
};
