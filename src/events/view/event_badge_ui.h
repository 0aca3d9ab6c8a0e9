#pragma once

#include "events/event_badge_model.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/text/text.h"
#include "ui/view/widgets/base_hud_button.h"

class BoardItemDatabase;
class PersistentUIView;
class Templates;
class TimeFormatter;

// An event on the map. It is paler while the event is only announced.
class EventBadgeUIView : public BaseHUDButton {
 public:
  using BaseHUDButton::BaseHUDButton;

  void SetPreview(bool isPreview);
  void SetIcon(const std::string& sprite) { icon_->SetSprite(sprite); }
  void SetTime(const std::string& time) { timeText_->SetText(time); }

 private:
  Part<Panel> ground_{*this, "ground"};
  Part<Image> icon_{*this, "icon"};
  Part<Text> timeText_{*this, "timeText"};
  const std::string skin_ = ground_->Skin();
};

// What all of them need.
struct EventBadgeUIServices {
  EventBadgeUIServices(const PersistentUIView& ui, Templates& templates,
                       const BoardItemDatabase& pictures, const TimeFormatter& times)
      : ui(ui), templates(templates), pictures(pictures), times(times) {}

  const PersistentUIView& ui;
  Templates& templates;
  const BoardItemDatabase& pictures;
  const TimeFormatter& times;
};

// Shows the badge of an event in the left column of the map.
class EventBadgeUIController {
 public:
  EventBadgeUIController(EventBadgeModel& badge, std::string templateName,
                         const EventBadgeUIServices& services)
      : badge_(badge), templateName_(std::move(templateName)), services_(services) {}
  ~EventBadgeUIController();  // the column outlives the map

  void Initialize();

 protected:
  void SyncView();

 private:
  EventBadgeModel& badge_;
  const std::string templateName_;
  const EventBadgeUIServices services_;
  Ref<EventBadgeUIView> view_;
  Subscriptions subscriptions_;
};
