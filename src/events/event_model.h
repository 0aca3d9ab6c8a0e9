#pragma once

#include <optional>
#include <vector>

#include "base/event.h"
#include "base/ref.h"
#include "events/event_clock.h"
#include "events/event_services.h"
#include "values/generic_reward_settings.h"

// A timed event. It follows the dates of its record and tells of each change; what else happens is
// up to its kind, which overrides the virtual operations and calls them first.
class BaseEventModel : public Referable {
 public:
  explicit BaseEventModel(const EventServices& services) : services_(services) {}
  virtual ~BaseEventModel() = default;

  virtual EventType ModelEventType() const = 0;
  virtual bool IsEventUnlocked() const = 0;

  EventStatus CurrentEventStatus() const;
  // There is something to see of it, from its announcement to its end.
  bool IsInstanceActive() const { return isInstanceActive_; }
  bool IsEventInPreview() const { return Is(EventStatus::Preview); }
  bool IsEventReady() const { return Is(EventStatus::Pending) || IsEventInProgress(); }
  bool IsEventInProgress() const { return Is(EventStatus::InProgress); }
  int EventId() const;               // 0 while there is no event
  EventTimeSpans TimeSpans() const;  // empty while nothing is to be seen of it
  TimeSpan TimeLeft() const;         // as it is shown: until it begins, or else until it ends

  // By the manager, at the start of the map and again when the settings have changed.
  virtual void ChooseEvent() = 0;  // today's entry of the calendar, and its record
  virtual void Initialize();
  virtual void Dispose();    // until the next Initialize
  void ProcessPastEvents();  // those that have ended meanwhile

  // The player takes part. Throws while there is nothing to take part in.
  virtual void Start();
  virtual void End();  // also before its date, once the last reward is taken

  Event<> OnSettingsChanged;  // the manager sets it up again
  Event<> OnEventInstanceUpdated;
  Event<> OnEventTimeStepUpdated;
  Event<> OnEventSetAsPreview;
  Event<> OnEventSetAsPending;
  Event<> OnEventStarted;
  Event<> OnEventEnded;
  Event<EventStatus> OnEventStatusUpdated;
  Event<> OnFeatureUnlockChanged;
  Event<> OnRecordChanged;  // something that has to be saved

 protected:
  virtual std::vector<EventData*> Records() const = 0;  // all of this kind in the save
  virtual void BindInstance() {}  // there is an event, or other settings for it: begin with it
  virtual void SetAsPreview();
  virtual void SetAsPending();
  virtual void HandleEnded() {}  // before anybody hears of the end
  virtual void HandleFeatureUnlock();

  const EventServices& Services() const { return services_; }
  EventData* Record() const { return record_; }
  void SetRecord(EventData* record) { record_ = record; }

 private:
  bool Is(EventStatus status) const;
  void CreateInstance();
  void DestroyInstance();
  void EvaluateTimedStatus();
  void SetStatus(EventStatus status, Event<>& event);

  const EventServices services_;
  EventData* record_ = nullptr;  // of the save; null: the calendar has nothing today
  bool isInstanceActive_ = false;
  std::optional<int> lastInstance_;  // new settings leave the screens of the same event open
  Subscriptions beats_;
};
