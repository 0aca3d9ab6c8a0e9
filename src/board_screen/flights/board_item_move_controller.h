/*
 * Declares a board presenter that keeps a record of each flight bound for a cell. A record joins
 * the flying picture, the entry it is going to, a hold on the cell and the subscriptions that
 * belong to the flight. The records sit in a list and are passed about by iterator, while the
 * flights themselves come from the shared BoardFlights.
 */
#pragma once

#include <list>

#include "board/flights/board_flights.h"
#include "board_screen/board_presenter.h"
#include "board_screen/flights/flying_item.h"
#include "ui/ui_hold.h"

class ActiveBoardChangeNotifier;
class BoardCells;
class BoardView;
struct BoardEventWidgets;

// Shows the flights that end on a cell. The cell looks empty until its item is there.
class BoardItemMoveController : public BoardPresenter {
 public:
  BoardItemMoveController(BoardFlights& flights, const BoardView& view, BoardCells& cells,
                          ItemMoveViewPool& pool, const CellServices& services,
                          const BoardEventWidgets& widgets,
                          const ActiveBoardChangeNotifier& activeBoard);

  void Enable() override;
  void Disable() override;

 private:
  // Members are destroyed in reverse order, so the subscriptions go before the cell's hold, and
  // the flying item goes last.
  struct Shown {
    Shown(ItemMoveViewPool& pool, BoardEntryModel& entry, const CellServices& services)
        : item(pool, entry, services) {}

    FlyingItem item;
    EntryRef destination;
    UIHold cell;
    Subscriptions subscriptions;
  };
  using Place = std::list<Shown>::iterator;

  void Show(const BoardFlight& flight);
  void SetOriginOnEventBoard(const BoardFlight& flight) const;
  void Await(Shown& shown, const EntryRef& destination);
  void Land(Place shown, bool squashes);

  BoardFlights& flights_;
  const BoardView& view_;
  BoardCells& cells_;
  ItemMoveViewPool& pool_;
  const CellServices& services_;
  const BoardEventWidgets& widgets_;
  const ActiveBoardChangeNotifier& activeBoard_;
  // A list, because a Place must stay valid while other flights are added or erased.
  std::list<Shown> shown_;
  Subscription announcements_;
};
