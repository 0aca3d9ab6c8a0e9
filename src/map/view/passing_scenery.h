#pragma once

#include "base/event.h"

class IActRecords;
class IActState;
class MapView;

// Takes off the map what stands there only until an act is over.
class PassingScenery {
 public:
  PassingScenery(const MapView& map, const IActRecords& records, const IActState& acts)
      : map_(map), records_(records), acts_(acts) {}

  void Initialize();

 private:
  void Clear() const;

  const MapView& map_;
  const IActRecords& records_;
  const IActState& acts_;
  Subscriptions subscriptions_;
};
