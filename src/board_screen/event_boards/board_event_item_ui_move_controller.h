/*
 * Listens to a move model and starts flights through an ItemMoveController; Initialize makes the
 * connections, and a count of keys ties separate key flights together.
 */
#pragma once

#include "board/flights/screen_flights.h"

class BoardItemDatabase;
class BoardVisualsProvider;
class ItemMoveController;
struct BoardEventWidgets;

// On an event's board: items fly into its trade, and keys to the locks of its regions.
class BoardEventItemUIMoveController {
 public:
  BoardEventItemUIMoveController(BoardEventItemMoveModel& model, ItemMoveController& flights,
                                 const BoardEventWidgets& widgets,
                                 const BoardVisualsProvider& visuals,
                                 const BoardItemDatabase& pictures)
      : model_(model),
        flights_(flights),
        widgets_(widgets),
        visuals_(visuals),
        pictures_(pictures) {}

  // Call once: a second call would subscribe again and start two flights for each event.
  void Initialize();

 private:
  void FlyToTrade(const TradeFlight& flight);
  void FlyKey(const RegionKeyFlight& flight);

  BoardEventItemMoveModel& model_;
  ItemMoveController& flights_;
  const BoardEventWidgets& widgets_;
  const BoardVisualsProvider& visuals_;
  const BoardItemDatabase& pictures_;
  // One count for all regions, so keys for different regions also wait for each other.
  int keysInTheAir_ = 0;
  Subscriptions subscriptions_;
};
