#pragma once

#include "board/flights/item_generation_move_instance_model.h"
#include "board/flights/item_move_model.h"

class BoardItemMoveInstancesManager;

// All but the first two jump and slide, as an ItemGenerationMoveInstanceModel.
enum class BoardFlightKind {
  Push,
  Swap,
  SourceGeneration,  // also out of a bag or an obstacle
  MergeReward,
  RewardInventory,
  Storage,
  Scissor,
  Mirror,
  Trade,              // these two come from a panel of an event board:
  AlternativeSource,  // the screen sets their points
};

struct BoardFlight {
  BoardFlightKind kind;
  EntryRef destination;
  Flight instance;

  // Null for a push or a swap.
  ItemGenerationMoveInstanceModel* Generation() const {
    return dynamic_cast<ItemGenerationMoveInstanceModel*>(instance.get());
  }
};

// The flights that end on a cell, which holds its item already.
class BoardFlights : public ItemMoveModel {
 public:
  BoardFlights(ICoroutineRunner& runner, const ITimeProvider& time,
               BoardItemMoveInstancesManager& registry)
      : ItemMoveModel(runner, time), registry_(registry) {}

  // Nothing flies while the board is closed, or to a cell that is gone.
  void Fly(BoardFlightKind kind, const EntryRef& origin, const EntryRef& destination);
  void Fly(BoardFlightKind kind, Vec2 origin, const EntryRef& destination);

  void SetEnabled(bool isEnabled) { isEnabled_ = isEnabled; }
  void SetBoardMeasurements(BoardMeasurements measurements) { measurements_ = measurements; }

  Event<BoardFlight> OnInstanceModelCreated;  // its cell counts as awaited already

 private:
  Flight Create(BoardFlightKind kind);

  BoardItemMoveInstancesManager& registry_;
  BoardMeasurements measurements_;
  bool isEnabled_ = false;
};
