#pragma once

#include "base/scope.h"
#include "base/starts.h"
#include "events/event_model.h"
#include "hud/badge_manager_model.h"

// The button of an event. Badges are made before all models, so it asks for its event when it
// starts.
class EventBadgeModel : public IBadgeModel {
 public:
  using IBadgeModel::IBadgeModel;

  void Initialize() override;
  void Open() final;

  TimeSpan TimeLeft() const { return GetEvent().TimeLeft(); }
  EventStatus CurrentEventStatus() const { return GetEvent().CurrentEventStatus(); }
  virtual bool IsNotificationActive() const { return false; }
  virtual int IconItemId() const { return 0; }  // 0: it has a picture of its own
  virtual BaseEventModel& GetEvent() const = 0;

 protected:
  bool HasSomething() const override;
  virtual void OpenPreview() {}
  virtual void OpenEvent() = 0;  // has begun

  Subscriptions subscriptions_;
};

// Makes it known to the badge manager in its turn.
template <class Badge>
void RegisterBadge(Scope& map) {
  map.Get<Starts>().Add<Badge>(
      [](Scope& scope) { scope.Get<IBadgeManagerModel>().RegisterBadge(scope.Get<Badge>()); });
}
