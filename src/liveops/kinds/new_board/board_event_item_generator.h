#pragma once

#include "board/changes/board_actions.h"
#include "board/flights/board_flights.h"

class BoardItemGenerator;
class EmptyEntryFinder;
class RewardInventoryModel;
enum class ToastNotificationType;
struct AlternativeSourceLevelEntrySettings;
struct LiveOpsNewBoardItemTradeSettings;

// Lays new items on an event's board: those of its ladder, and those of its trade. What finds no
// free cell waits in the reward box; with no cell at all nothing is made.
class BoardEventItemGeneratorHelperModel {
 public:
  BoardEventItemGeneratorHelperModel(const EmptyEntryFinder& finder, BoardItemGenerator& generator,
                                     BoardFlights& flights, RewardInventoryModel& rewardBox,
                                     BoardActions& actions)
      : finder_(finder),
        generator_(generator),
        flights_(flights),
        rewardBox_(rewardBox),
        actions_(actions) {}

  // False: refused, nothing changed.
  [[nodiscard]] bool TryGenerateAlternativeSourceItem(
      const AlternativeSourceLevelEntrySettings& level);
  [[nodiscard]] bool TryGenerateTradeItem(const LiveOpsNewBoardItemTradeSettings& trade);

  Event<ToastNotificationType> OnInvalidInputTriggered;

 private:
  bool TryGenerate(int itemId, int amount, BoardFlightKind flight);

  const EmptyEntryFinder& finder_;
  BoardItemGenerator& generator_;
  BoardFlights& flights_;
  RewardInventoryModel& rewardBox_;
  BoardActions& actions_;
};
