#pragma once

#include <vector>

#include "base/event.h"
#include "base/scope.h"
#include "base/starts.h"
#include "events/event_clock.h"
#include "events/event_model.h"

// The kinds of events. Each adds its own in its install.cpp, with the models of the map:
//   AddEventKind<DashEventModel>(map);
class EventKinds {
 public:
  template <class Model>
  void Add() {
    kinds_.push_back([](Scope& map) -> BaseEventModel& { return map.Get<Model>(); });
  }
  std::vector<BaseEventModel*> In(Scope& map) const;  // in the order of EventType

 private:
  std::vector<BaseEventModel& (*)(Scope& map)> kinds_;
};

// Sets up the events of a map, each again when its settings change.
class EventManagerModel {
 public:
  EventManagerModel(Scope& map, const EventKinds& kinds, EventTimeProcessorModel& time)
      : map_(map), kinds_(kinds), time_(time) {}

  void Initialize();

  Event<> OnRecordsChanged;  // of any event

 private:
  static void SetUp(BaseEventModel& event);

  Scope& map_;
  const EventKinds& kinds_;
  EventTimeProcessorModel& time_;
  Subscriptions subscriptions_;
};

// The doors open in any order.
template <class Model>
void AddEventKind(Scope& map) {
  if (!map.Has<EventKinds>()) map.Add<EventKinds>();
  map.Get<EventKinds>().Add<Model>();
}

// A screen or a badge, which starts with the map.
template <class Controller>
void AddStarted(Scope& map) {
  map.Add<Controller>();
  map.Get<Starts>().Add<Controller>();
}
