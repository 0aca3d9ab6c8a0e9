/*
 * Leads one event through its statuses by the dates of its record. Initialize opens or closes the
 * instance to match the status in the record, then EvaluateTimedStatus asks the clock at once and
 * again on each beat, and acts when the answer differs from the record. Start and End can also be
 * called from outside. The record has to be set before Initialize, and Dispose has to come before
 * a second one.
 */
#include "events/event_model.h"

#include <algorithm>
#include <utility>

#include "base/error.h"
#include "economy/unlocks/feature_unlocks.h"

EventStatus BaseEventModel::CurrentEventStatus() const {
  return record_ ? record_->eventStatus : EventStatus::Unavailable;
}

bool BaseEventModel::Is(EventStatus status) const {
  return isInstanceActive_ && CurrentEventStatus() == status && IsEventUnlocked();
}

int BaseEventModel::EventId() const { return record_ ? record_->eventId : 0; }

EventTimeSpans BaseEventModel::TimeSpans() const {
  // An active instance has a record: Initialize creates none for Unavailable, and the manager
  // disposes of the event before it chooses again.
  return isInstanceActive_ ? services_.time.TimeSpansTo(record_->dates) : EventTimeSpans{};
}

// Its date may have passed in the background, a moment before the clock's next beat.
TimeSpan BaseEventModel::TimeLeft() const {
  const EventTimeSpans left = TimeSpans();
  const bool isPreview = CurrentEventStatus() == EventStatus::Preview;
  return std::max(TimeSpan(), isPreview ? left.timeToStart : left.timeToEnd);
}

void BaseEventModel::Initialize() {
  const EventStatus status = CurrentEventStatus();
  if (status == EventStatus::Unavailable || status == EventStatus::Finished) {
    DestroyInstance();
  } else {
    CreateInstance();
  }
  EvaluateTimedStatus();
  beats_ += services_.time.OnEventRoutineUpdated.Subscribe([this] { EvaluateTimedStatus(); });
  beats_ += services_.unlocks.OnFeatureUnlockChanged.Subscribe([this] { HandleFeatureUnlock(); });
}

void BaseEventModel::Dispose() {
  beats_.Cancel();
  isInstanceActive_ = false;
}

void BaseEventModel::ProcessPastEvents() {
  for (EventData* event : Records()) {
    // The end date itself already counts as over. No event is raised here.
    if (services_.time.Now() >= event->dates.endDate) event->eventStatus = EventStatus::Finished;
  }
}

void BaseEventModel::CreateInstance() {
  if (isInstanceActive_) return;
  isInstanceActive_ = true;
  BindInstance();
  // With event 5 open, Dispose keeps the 5, so new settings for it only raise the unlock event.
  // After DestroyInstance, or with event 6, the instance is announced as new.
  if (std::exchange(lastInstance_, EventId()) != EventId()) return OnEventInstanceUpdated.Raise();
  OnFeatureUnlockChanged.Raise();  // the new settings may say something else about that
}

void BaseEventModel::DestroyInstance() {
  isInstanceActive_ = false;
  lastInstance_.reset();
  OnEventInstanceUpdated.Raise();
}

void BaseEventModel::EvaluateTimedStatus() {
  if (!record_) return;
  OnEventTimeStepUpdated.Raise();
  const EventStatus last = record_->eventStatus;
  const EventStatus status = services_.time.GetEventStatus(record_->dates, record_->hasParticipated,
                                                           last == EventStatus::Finished);
  if (status == last) return;
  // End must still find the old status: were Finished already written, it would return at its
  // first line and nobody would hear of the end.
  if (status == EventStatus::Finished) return End();
  record_->eventStatus = status;
  if (status == EventStatus::Pending) SetAsPending();
  if (status == EventStatus::Preview) SetAsPreview();
  if (status != EventStatus::InProgress) return;
  CreateInstance();
  HandleFeatureUnlock();  // he has joined before its time, and may take part from now on
}

void BaseEventModel::SetStatus(EventStatus status, Event<>& event) {
  record_->eventStatus = status;
  event.Raise();
  OnEventStatusUpdated.Raise(status);
  OnRecordChanged.Raise();
}

void BaseEventModel::SetAsPreview() {
  CreateInstance();
  SetStatus(EventStatus::Preview, OnEventSetAsPreview);
}

void BaseEventModel::SetAsPending() {
  CreateInstance();
  SetStatus(EventStatus::Pending, OnEventSetAsPending);
}

void BaseEventModel::Start() {
  if (!isInstanceActive_) {
    throw InvalidOperationError("Trying to participate in an event that hasn't started yet.");
  }
  record_->hasParticipated = true;
  SetStatus(EventStatus::InProgress, OnEventStarted);
}

void BaseEventModel::End() {
  if (!record_ || record_->eventStatus == EventStatus::Finished) return;
  // Written before any listener runs, so that a second End from one of them returns at once.
  record_->eventStatus = EventStatus::Finished;
  DestroyInstance();  // closes the screens, before those who hear of the end open theirs
  HandleEnded();
  SetStatus(EventStatus::Finished, OnEventEnded);
}

void BaseEventModel::HandleFeatureUnlock() { OnFeatureUnlockChanged.Raise(); }
