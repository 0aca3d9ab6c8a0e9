#include "events/event_badge_model.h"

void EventBadgeModel::Initialize() {
  isSideShown_ = location_ == BadgeLocation::World;
  subscriptions_ += GetEvent().OnEventInstanceUpdated.Subscribe([this] { Update(); });
  subscriptions_ += GetEvent().OnEventStatusUpdated.Subscribe([this](auto) { Update(); });
  subscriptions_ += GetEvent().OnFeatureUnlockChanged.Subscribe([this] { Update(); });
  Update();
}

void EventBadgeModel::SetActive(bool isActive) {
  isSideShown_ = isActive;
  Update();
}

void EventBadgeModel::Update() { BaseHUDButtonModel::SetActive(isSideShown_ && InternalActive()); }

bool EventBadgeModel::InternalActive() const {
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
