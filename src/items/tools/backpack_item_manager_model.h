/*
 * Declares how items go into and out of a bag on the board: an interface with two requests and two
 * events, and the class that implements it. A request answers at once with true or false, while
 * the events tell listeners which cells took part or which toast explains a bad input. The
 * implementation reaches the board, the clock and the analytics through objects that it does not
 * own.
 */
#pragma once

#include "board/cells/board_entry_model.h"

class BoardActions;
class BoardFlights;
class BoardItemGenerator;
class EmptyEntryFinder;
class IAnalyticsManager;
class IDateTimeProvider;

// Puts an item that is dropped on a bag into it, and takes one out at a tap.
class IBackpackItemManagerModel {
 public:
  virtual ~IBackpackItemManagerModel() = default;

  // False: refused, nothing changed.
  [[nodiscard]] virtual bool AddToBackpack(BoardEntryModel& origin,
                                           BoardEntryModel& destination) = 0;
  [[nodiscard]] virtual bool RetrieveItem(BoardEntryModel& entry) = 0;

  Event<EntryRef, EntryRef> OnItemRetrieval;  // the item's cell, the bag's
  Event<ToastNotificationType> OnInvalidInputTriggered;
};

class BackpackItemManagerModel final : public IBackpackItemManagerModel {
 public:
  // Keeps references and copies nothing, so the six objects passed in must outlive this one.
  BackpackItemManagerModel(const EmptyEntryFinder& finder, BoardItemGenerator& generator,
                           BoardActions& actions, BoardFlights& flights,
                           const IDateTimeProvider& clock, IAnalyticsManager& analytics)
      : finder_(finder),
        generator_(generator),
        actions_(actions),
        flights_(flights),
        clock_(clock),
        analytics_(analytics) {}

  [[nodiscard]] bool AddToBackpack(BoardEntryModel& origin, BoardEntryModel& destination) override;
  [[nodiscard]] bool RetrieveItem(BoardEntryModel& entry) override;

 private:
  const EmptyEntryFinder& finder_;
  BoardItemGenerator& generator_;
  BoardActions& actions_;
  BoardFlights& flights_;
  const IDateTimeProvider& clock_;
  IAnalyticsManager& analytics_;
};
