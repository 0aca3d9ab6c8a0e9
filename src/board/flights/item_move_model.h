#pragma once

#include <functional>
#include <vector>

#include "base/event.h"
#include "board/flights/item_move_instance_model.h"

// Owns the flights of one kind until they are over. A flight that no screen listens for is not
// made; whoever waits for its end hears of it in the next frame.
class ItemMoveModel : public Referable {
 public:
  ItemMoveModel(ICoroutineRunner& runner, const ITimeProvider& time)
      : runner_(runner), time_(time) {}
  virtual ~ItemMoveModel() = default;

  bool HasActiveMovements() const { return !active_.empty(); }
  void ClearActiveInstances();  // the newest first

  Event<Flight> OnModelDisposed;  // it has arrived, was cleared, or was disposed by its screen

 protected:
  Flight CreateNewInstanceModel(FlightShape shape);
  void Own(const Flight& flight);
  void InNextFrame(std::function<void()> action);

  ICoroutineRunner& runner_;
  const ITimeProvider& time_;

 private:
  struct ActiveFlight {
    Flight flight;
    Subscriptions subscriptions;
  };

  void Release(const ItemMoveInstanceModel& flight);

  std::vector<ActiveFlight> active_;
};
