#pragma once

#include <string_view>

#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"
#include "ui/interactable.h"
#include "ui/view/widgets/notification_icon_view.h"

class BaseLiveOpsBadgeUIView : public View, public IInteractable {
 public:
  using View::View;

  const Event<>& OnClick() const { return button_->OnClick; }
  bool IsInteractable() const override { return button_->IsInteractable(); }
  void SetInteractable(bool isInteractable) override { button_->SetInteractable(isInteractable); }

 private:
  Part<Button> button_{*this, "button"};
};

// The event's picture on its colour, its time, and perhaps a mark while something waits.
class LiveOpsBadgeUIView : public BaseLiveOpsBadgeUIView {
 public:
  using BaseLiveOpsBadgeUIView::BaseLiveOpsBadgeUIView;

  void SetBadgeIcon(std::string_view sprite) { badgeIcon_->SetSprite(sprite); }
  void SetBackgroundIcon(std::string_view skin) { backgroundIcon_->SetSkin(skin); }
  void SetAnnounced(bool isAnnounced);  // a paler picture: it has not begun
  void SetTimerActive(bool isActive);   // without it the picture stands in the middle
  void SetTimerText(std::string_view text) { timerText_->SetText(text); }
  void SetNotificationActive(bool isActive);

 private:
  Part<Image> badgeIcon_{*this, "badgeIcon"};
  Part<Panel> backgroundIcon_{*this, "backgroundIcon"};
  Part<Object> timerContainer_{*this, "timerContainer"};
  Part<Text> timerText_{*this, "timerText"};
  OptionalPart<NotificationIconView> notification_{*this, "notification"};
  const float iconHeight_ = badgeIcon_->GetObject().at.y;
};
