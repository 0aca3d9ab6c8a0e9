/*
 * Puts the Almanac behind the common event badge: the overrides tell the base class which event it
 * stands for and pass the opening of preview and event on to the model. The world badge needs only
 * the map. The board badge reuses it under another id and location and adds a setting that can
 * demand news.
 */
#pragma once

#include "events/almanac/almanac_model.h"
#include "events/event_badge_model.h"

class ZidezadePassEventBadgeModel : public EventBadgeModel {
 public:
  explicit ZidezadePassEventBadgeModel(Scope& map)
      : ZidezadePassEventBadgeModel(map, BadgeId::ZidezadePassEvent, BadgeLocation::World) {}

  // He has not joined yet, or there is something to take.
  bool IsNotificationActive() const override;

  // Looked up in the scope of the map at each call and not kept, so the scope must outlive the
  // badge.
  ZidezadePassEventModel& Almanac() const { return map_.Get<ZidezadePassEventModel>(); }

 protected:
  ZidezadePassEventBadgeModel(Scope& map, BadgeId id, BadgeLocation location)
      : EventBadgeModel(id, location), map_(map) {}

  BaseEventModel& GetEvent() const override { return Almanac(); }
  void OpenPreview() override { Almanac().PreviewEventBadgeButtonInteract(); }
  void OpenEvent() override { Almanac().ActiveEventBadgeButtonInteract(); }

 private:
  Scope& map_;
};

// In the order strip. It may come only with news.
class BoardZidezadePassEventBadgeModel final : public ZidezadePassEventBadgeModel {
 public:
  BoardZidezadePassEventBadgeModel(Scope& map,
                                   const ISettings<ZidezadePassEventBadgeSettings>& settings)
      : ZidezadePassEventBadgeModel(map, BadgeId::BoardZidezadePassEvent, BadgeLocation::Board),
        settings_(settings) {}

  void Initialize() override;

 protected:
  bool HasSomething() const override;

 private:
  const ISettings<ZidezadePassEventBadgeSettings>& settings_;
};
