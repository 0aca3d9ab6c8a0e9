#pragma once

#include "base/scope.h"
#include "base/starts.h"
#include "events/event_model.h"
#include "hud/badge_manager_model.h"

// The button of an event. Badges are made before all models, so it asks for its event when it
// starts. It waits until its side of the game is shown.
class EventBadgeModel : public IBadgeModel {
 public:
  EventBadgeModel(BadgeId id, BadgeLocation location) : id_(id), location_(location) {}

  BadgeId Id() const final { return id_; }
  BadgeLocation Location() const final { return location_; }
  void Initialize() override;
  void SetActive(bool isActive) final;  // its side is shown
  void Open() final;

  TimeSpan TimeLeft() const { return GetEvent().TimeLeft(); }
  EventStatus CurrentEventStatus() const { return GetEvent().CurrentEventStatus(); }
  virtual bool IsNotificationActive() const { return false; }
  virtual int IconItemId() const { return 0; }  // 0: it has a picture of its own
  virtual BaseEventModel& GetEvent() const = 0;

 protected:
  virtual bool InternalActive() const;  // there is something behind it
  virtual void OpenPreview() {}
  virtual void OpenEvent() = 0;  // has begun
  void Update();

  Subscriptions subscriptions_;

 private:
  const BadgeId id_;
  const BadgeLocation location_;
  bool isSideShown_ = false;
};

// Makes it known to the badge manager in its turn.
template <class Badge>
void RegisterBadge(Scope& map) {
  map.Get<Starts>().Add<Badge>(
      [](Scope& scope) { scope.Get<IBadgeManagerModel>().RegisterBadge(scope.Get<Badge>()); });
}
