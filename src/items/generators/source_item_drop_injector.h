/*
 * Keeps one callback for each live event and asks them in turn what to add to a tap; an event that
 * answers with none adds nothing.
 */
#pragma once

#include <functional>
#include <optional>
#include <utility>
#include <vector>

#include "base/ordered_map.h"
#include "catalog/board_item_type.h"

// Lets events add an item to what a tapped generator drops.
class SourceItemDropInjector {
 public:
  using ItemDropInjection = std::function<std::optional<int>(BoardItemType source)>;

  void SubscribeInjection(int liveOpId, ItemDropInjection injection) {
    // A second subscription under the same id takes the place of the first.
    injections_[liveOpId] = std::move(injection);
  }
  void UnsubscribeInjection(int liveOpId) { injections_.Remove(liveOpId); }

  std::vector<int> GetInjectedItems(BoardItemType source) const {
    std::vector<int> items;
    for (const auto& [liveOpId, injection] : injections_) {
      if (const std::optional<int> item = injection(source)) items.push_back(*item);
    }
    return items;
  }

 private:
  OrderedMap<int, ItemDropInjection> injections_;
};
