#pragma once

// What the items ask of the weekend event whose collectibles lie on the board.
class IEventCollectibles {
 public:
  virtual ~IEventCollectibles() = default;

  virtual bool IsDashInProgress() const = 0;
  virtual int GetDashPoints(int itemLevel) const = 0;  // what collecting such an item would bring
  virtual void CollectEventItem(int itemLevel) = 0;
};
