#pragma once

#include <vector>

#include "base/event.h"

// Chooses among settings that change as the player gets on.
class IFeatureSegmenterModel {
 public:
  virtual ~IFeatureSegmenterModel() = default;

  // Of records with an `int minQuestUnlock`, the one with the highest that the player has reached;
  // where none fits, the first of the list. Null for an empty list.
  template <class Segment>
  const Segment* GetSegmentSettings(const std::vector<Segment>& segments) const {
    const int completed = CompletedQuests();
    const Segment* best = nullptr;
    for (const Segment& each : segments) {
      if (each.minQuestUnlock > completed) continue;
      if (!best || each.minQuestUnlock > best->minQuestUnlock) best = &each;
    }
    return best || segments.empty() ? best : &segments.front();
  }

  Event<> OnFeatureSegmentUpdated;  // after each quest: ask again

 private:
  virtual int CompletedQuests() const = 0;
};
