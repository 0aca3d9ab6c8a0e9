#pragma once

#include <utility>

#include "base/event.h"
#include "base/ref.h"
#include "board/cells/item_part.h"

// A part that its manager listens to for as long as it lives, on whichever cell.
class WatchedPart : public ItemPart, public Referable {
 public:
  explicit WatchedPart(BoardItemModel& item) : item_(item) {}

  BoardItemModel& Item() const { return item_; }
  void Keep(Subscription watcher) { watchers_ += std::move(watcher); }

 private:
  BoardItemModel& item_;
  Subscriptions watchers_;
};
