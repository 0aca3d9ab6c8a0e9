/*
 * Declares the controllers that show the Almanac's badge on the map and in the strip of orders.
 * The base holds the whole life of the widget, and a subclass only decides which template is used
 * and where it goes. Initialize has to follow construction, because it may call the virtual
 * CreateView, which a base constructor could not dispatch to the subclass. Model, icons, formatter
 * and containers are held by reference and must outlive the controller.
 */
#pragma once

#include "events/almanac/almanac_badge_models.h"
#include "ui/view/widgets/base_hud_button.h"

class OrderManagerView;
class PersistentUIView;
class Templates;
class TimeFormatter;
class ZidezadePassEventBadgeUIView;
struct BadgeIconDatabase;

// Shows a badge of the Almanac in the container that it is given.
class BaseZidezadePassEventBadgeUIController {
 public:
  BaseZidezadePassEventBadgeUIController(ZidezadePassEventBadgeModel& badge,
                                         const BadgeIconDatabase& icons, const TimeFormatter& times)
      : badge_(badge), icons_(icons), times_(times) {}
  virtual ~BaseZidezadePassEventBadgeUIController();  // its container outlives the map

  // To be called once: a second call would add every subscription again.
  void Initialize();

 protected:
  // Called by SyncView when there is no view yet. The base keeps the result and destroys it, so an
  // override has to make a new one.
  virtual ZidezadePassEventBadgeUIView& CreateView() = 0;

 private:
  void SyncView();
  void SyncTime();

  ZidezadePassEventBadgeModel& badge_;
  const BadgeIconDatabase& icons_;
  const TimeFormatter& times_;
  // Empty until the badge is first active.
  Ref<ZidezadePassEventBadgeUIView> view_;
  Subscriptions subscriptions_;
};

// On the map.
class ZidezadePassEventBadgeUIController final : public BaseZidezadePassEventBadgeUIController {
 public:
  ZidezadePassEventBadgeUIController(ZidezadePassEventBadgeModel& badge,
                                     const BadgeIconDatabase& icons, const TimeFormatter& times,
                                     const PersistentUIView& ui, Templates& templates)
      : BaseZidezadePassEventBadgeUIController(badge, icons, times),
        ui_(ui),
        templates_(templates) {}

 private:
  ZidezadePassEventBadgeUIView& CreateView() override;

  const PersistentUIView& ui_;
  Templates& templates_;
};

// In the strip of orders.
class BoardZidezadePassEventBadgeUIController final
    : public BaseZidezadePassEventBadgeUIController {
 public:
  // Takes the board's own badge model; the base sees it only as the common badge model.
  BoardZidezadePassEventBadgeUIController(BoardZidezadePassEventBadgeModel& badge,
                                          const BadgeIconDatabase& icons,
                                          const TimeFormatter& times, const OrderManagerView& strip,
                                          Templates& templates)
      : BaseZidezadePassEventBadgeUIController(badge, icons, times),
        strip_(strip),
        templates_(templates) {}

 private:
  ZidezadePassEventBadgeUIView& CreateView() override;

  const OrderManagerView& strip_;
  Templates& templates_;
};
