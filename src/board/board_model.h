/*
 * Ties the board's parts together behind IBoardModel. The input manager reaches it through
 * subscriptions made in the constructor; the screen and other callers use the public methods. It
 * owns none of its parts, so they must all outlive it.
 */
#pragma once

#include "board/board.h"
#include "board/board_steps.h"
#include "config/settings.h"

class ActiveBoardChangeNotifier;
class BoardActions;
class BoardFlights;
class BoardInputManagerModel;
class BoardItemClickManager;
class BoardItemMovementManagerModel;
class InputModel;
class ItemDragModel;
class ItemRules;
class MergeableItemManagerModel;
struct BoardConfigSettings;
struct DragEnd;

class BoardModel : public IBoardModel {
 public:
  /* `input` is not kept, as it is needed only for subscribing. */
  BoardModel(BoardGrid& grid, const BoardActions& actions, BoardSteps& steps,
             const ActiveBoardChangeNotifier& activeBoard,
             const ISettings<BoardConfigSettings>& config, const InputModel& pointer,
             BoardInputManagerModel& input, BoardItemClickManager& clicks, ItemDragModel& drag,
             const ItemRules& rules, MergeableItemManagerModel& merges,
             BoardItemMovementManagerModel& movement, BoardFlights& flights);

  BoardGrid& Entries() const override { return grid_; }
  BoardEntryModel* LastChangedEntry() const override;
  bool UseAlternativeBoardEntryBackground() const override;

  void Move(BoardEntryModel& origin, BoardEntryModel& destination) override;

  bool IsOpen() const override { return isOpen_; }
  void Open() override;
  void Close() override;
  void SetBoardMeasurements() override;

 private:
  /* Tells a move from a click; a drop that is neither is ignored here. */
  void HandleDragEnd(const DragEnd& drop);
  /* For the stages outside a switch: it takes the loaded board and never counts as a first load. */
  void Run(BoardStage stage);

  BoardGrid& grid_;
  const BoardActions& actions_;
  BoardSteps& steps_;
  const ActiveBoardChangeNotifier& activeBoard_;
  const ISettings<BoardConfigSettings>& config_;
  const InputModel& pointer_;
  BoardItemClickManager& clicks_;
  ItemDragModel& drag_;
  const ItemRules& rules_;
  MergeableItemManagerModel& merges_;
  BoardItemMovementManagerModel& movement_;
  BoardFlights& flights_;
  /* Changed by Open and Close alone; switching boards leaves it as it is. */
  bool isOpen_ = false;
  /* Its handlers capture `this`. As the last member it is destroyed first, while all that the
     handlers use still exists. */
  Subscriptions subscriptions_;
};
