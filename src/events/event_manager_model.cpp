/*
 * Prepares the events of a map in the order of their type. Every kind first finishes its past
 * events, and only then is each event chosen and initialized.
 */
#include "events/event_manager_model.h"

#include <algorithm>

std::vector<BaseEventModel*> EventKinds::In(Scope& map) const {
  std::vector<BaseEventModel*> events;
  for (const auto kind : kinds_) events.push_back(&kind(map));
  std::ranges::sort(events, {}, &BaseEventModel::ModelEventType);
  return events;
}

void EventManagerModel::Initialize() {
  time_.Initialize();
  const std::vector<BaseEventModel*> events = kinds_.In(map_);
  for (BaseEventModel* event : events) event->ProcessPastEvents();
  for (BaseEventModel* event : events) {
    subscriptions_ += event->OnRecordChanged.Subscribe([this] { OnRecordsChanged.Raise(); });
    subscriptions_ += event->OnSettingsChanged.Subscribe([event] {
      // Dispose must come first: Initialize subscribes to the clock anew, and the old beats would
      // go on beside the new.
      event->Dispose();
      event->ProcessPastEvents();
      SetUp(*event);
    });
    SetUp(*event);
  }
}

void EventManagerModel::SetUp(BaseEventModel& event) {
  event.ChooseEvent();
  event.Initialize();
}
