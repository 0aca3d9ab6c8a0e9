/*
 * Lists each flight with the cell it is bound for, in the order they were added. Ended flights
 * stay listed until the next Add, so the queries skip those that are disposed. Route changes and
 * early ends go from here to the flights themselves.
 */
#include "board/flights/board_item_move_instances_manager.h"

#include <algorithm>

void BoardItemMoveInstancesManager::Add(BoardEntryModel& destination, const Flight& flight) {
  std::erase_if(movements_, [](const Movement& each) { return each.flight->IsDisposed(); });
  movements_.push_back({destination, flight});
}

bool BoardItemMoveInstancesManager::HasAnyBoardMoveInstance() const {
  return std::ranges::any_of(movements_,
                             [](const Movement& each) { return !each.flight->IsDisposed(); });
}

bool BoardItemMoveInstancesManager::IsAnyItemGoingToEntry(
    const BoardEntryModel& destination) const {
  return std::ranges::any_of(movements_,
                             [&](const Movement& each) { return each.IsGoingTo(destination); });
}

bool BoardItemMoveInstancesManager::IsAnyItemMergingWithEntry(const BoardEntryModel& entry) const {
  return std::ranges::any_of(movements_, [&](const Movement& each) {
    return each.IsGoingTo(entry) && each.flight->IsMerging();
  });
}

void BoardItemMoveInstancesManager::ChangeInstanceRoute(const BoardEntryModel& destination,
                                                        BoardEntryModel& newEntry) {
  constexpr float kDetourSeconds = 0.4f;
  Movement* movement = FirstTo(destination);
  if (!movement) return;
  // Set first, as ChangeRoute raises an event whose listeners may already ask about the new cell.
  movement->destination = newEntry;
  // The copied pointer keeps the flight alive if a listener's Add reallocates the list.
  Flight(movement->flight)->ChangeRoute(newEntry, kDetourSeconds);
}

void BoardItemMoveInstancesManager::FinishInstanceMove(const BoardEntryModel& destination) {
  // A copy, because FinishMove raises an event and a listener that adds a flight would invalidate
  // the loop.
  const std::vector<Movement> movements = movements_;
  for (const Movement& movement : movements) {
    if (movement.IsGoingTo(destination)) movement.flight->FinishMove();
  }
}

void BoardItemMoveInstancesManager::FinishFirstInstanceMove(const BoardEntryModel& destination) {
  if (const Movement* movement = FirstTo(destination)) Flight(movement->flight)->FinishMove();
}

// The earliest added one still in the air. The pointer holds only until the list next changes.
BoardItemMoveInstancesManager::Movement* BoardItemMoveInstancesManager::FirstTo(
    const BoardEntryModel& destination) {
  const auto first = std::ranges::find_if(
      movements_, [&](const Movement& each) { return each.IsGoingTo(destination); });
  return first == movements_.end() ? nullptr : &*first;
}
