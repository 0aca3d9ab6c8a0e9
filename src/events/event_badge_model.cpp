/*
 * Keeps an event's badge up to date by updating it on instance, status and unlock changes and once
 * at the start, and opens the preview or the event itself, whichever its state allows.
 */
#include "events/event_badge_model.h"

void EventBadgeModel::Initialize() {
  subscriptions_ += GetEvent().OnEventInstanceUpdated.Subscribe([this] { Update(); });
  subscriptions_ += GetEvent().OnEventStatusUpdated.Subscribe([this](auto) { Update(); });
  subscriptions_ += GetEvent().OnFeatureUnlockChanged.Subscribe([this] { Update(); });
  Update();
}

bool EventBadgeModel::HasSomething() const {
  return GetEvent().IsEventReady() || GetEvent().IsEventInPreview();
}

void EventBadgeModel::Open() {
  BaseHUDButtonModel::Open();
  if (GetEvent().IsEventInPreview()) {
    OpenPreview();
  } else if (GetEvent().IsEventReady()) {
    OpenEvent();
  }
}
