/*
 * Keeps the ladder of one event's board, spending trips on items and growing by levels, with its
 * state in the event's data rather than in the class. Start and Stop frame its use, since they
 * create and remove the source.
 */
#pragma once

#include "base/event.h"
#include "base/ref.h"

class AlternativeSourceManagerModel;
class BoardEventItemGeneratorHelperModel;
class CollectibleItemMoveModel;
class EventBoards;
struct LiveOpsGeneralSettings;
struct LiveOpsNewBoardParticipationData;
struct LiveOpsNewBoardParticipationSettings;

// Each trip up the ladder beside an event's board brings down a toy. What is collected makes it
// higher.
class EventBoardLadder : public Referable {
 public:
  EventBoardLadder(const LiveOpsNewBoardParticipationSettings& settings,
                   LiveOpsNewBoardParticipationData& data, const LiveOpsGeneralSettings& event,
                   const EventBoards& boards, AlternativeSourceManagerModel& sources,
                   BoardEventItemGeneratorHelperModel& generator,
                   CollectibleItemMoveModel& collectedFlights);

  void Start();
  void Stop();
  bool HasTrips() const;
  // Also takes trips away, by a negative amount, as Climb does with -1.
  void EarnTrips(int amount);
  void Climb();  // nothing without a trip
  void Raise(int levels);

  Event<> OnTripsUpdated;

 private:
  const LiveOpsNewBoardParticipationSettings& settings_;
  LiveOpsNewBoardParticipationData& data_;
  const int boardId_;
  const EventBoards& boards_;
  AlternativeSourceManagerModel& sources_;
  BoardEventItemGeneratorHelperModel& generator_;
  CollectibleItemMoveModel& collectedFlights_;

  // Apart from subscriptions_, because each raise replaces it while the others run on until Stop.
  Subscription raising_;
  Subscriptions subscriptions_;
};
