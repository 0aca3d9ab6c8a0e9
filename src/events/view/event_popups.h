#pragma once

#include "events/event_model.h"
#include "ui/priority_trigger.h"

class Button;
class IPriorityTriggerManager;
class TimedEventScreen;
struct EventWords;

// A screen that tells of an event in which the player does not take part yet, and how much time
// there is.
class BaseEventPopupUIController {
 public:
  BaseEventPopupUIController(BaseEventModel& event, const Event<>& onDisplay)
      : event_(event), onDisplay_(onDisplay) {}
  virtual ~BaseEventPopupUIController() = default;

  virtual void Initialize();

 protected:
  virtual bool IsWanted() const = 0;
  virtual TimedEventScreen& CreateView() = 0;  // on first use
  virtual void SyncView() {}                   // all but the time
  virtual std::string TimeText() const = 0;

  void Enable(PriorityTurn turn = {});
  void Close();

  BaseEventModel& event_;
  Subscriptions subscriptions_;

 private:
  const Event<>& onDisplay_;
  Ref<TimedEventScreen> view_;
};

// Before it begins.
class BaseEventPreviewUIController : public BaseEventPopupUIController {
 public:
  BaseEventPreviewUIController(BaseEventModel& event, const Event<>& onDisplay,
                               const EventWords& words)
      : BaseEventPopupUIController(event, onDisplay), words_(words) {}

  void Initialize() override;

 private:
  bool IsWanted() const override { return event_.IsEventInPreview(); }
  std::string TimeText() const override;

  const EventWords& words_;
};

// Asks the player to take part, once a start of the map, until he does.
class BaseEventStartUIController : public BaseEventPopupUIController {
 public:
  BaseEventStartUIController(BaseEventModel& event, const Event<>& onDisplay,
                             IPriorityTriggerManager& queue, PriorityTriggerType type)
      : BaseEventPopupUIController(event, onDisplay), queue_(queue), trigger_(type) {}

  void Initialize() override;

 protected:
  virtual bool MayGreet() const { return true; }  // without being asked
  virtual void Join() = 0;

  void JoinBy(const Button& button);

 private:
  bool IsWanted() const override;

  IPriorityTriggerManager& queue_;
  PriorityTrigger trigger_;
};
