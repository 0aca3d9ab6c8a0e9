/*
 * Creates a flight to a cell, registers it as on its way and hands it to the screen, which starts
 * it.
 */
#include "board/flights/board_flights.h"

#include "board/flights/board_item_move_instances_manager.h"

void BoardFlights::Fly(BoardFlightKind kind, const EntryRef& origin, const EntryRef& destination) {
  if (origin) Fly(kind, origin->WorldPosition(), destination);
}

void BoardFlights::Fly(BoardFlightKind kind, Vec2 origin, const EntryRef& destination) {
  const bool isOfEvent =
      kind == BoardFlightKind::Trade || kind == BoardFlightKind::AlternativeSource;
  // Without a listener nobody would start the flight, and its cell would stay awaited.
  if (!destination || !(isEnabled_ || isOfEvent) || !OnInstanceModelCreated.HasListeners()) return;

  const Flight flight = Create(kind);
  flight->SetPoints(origin, destination->WorldPosition());
  registry_.Add(*destination, flight);
  OnInstanceModelCreated.Raise({kind, destination, flight});
}

Flight BoardFlights::Create(BoardFlightKind kind) {
  if (kind == BoardFlightKind::Push || kind == BoardFlightKind::Swap) {
    return CreateNewInstanceModel(kStraightFlight);
  }
  // Made here because it needs the measurements, so it must be passed to Own by hand.
  Flight flight = std::make_shared<ItemGenerationMoveInstanceModel>(runner_, time_, measurements_);
  Own(flight);
  return flight;
}
