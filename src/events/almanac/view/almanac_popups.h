#pragma once

#include "events/almanac/almanac_model.h"
#include "toolkit/lazy.h"
#include "ui/priority_trigger.h"

class ILocalizationProvider;
class IPriorityTriggerManager;
class TimeFormatter;
class ZidezadePassEventEndUIView;
class ZidezadePassEventPreviewUIView;
class ZidezadePassEventStartUIView;

// The book before its month.
class ZidezadePassEventPreviewUIController {
 public:
  ZidezadePassEventPreviewUIController(ZidezadePassEventModel& model,
                                       const ILazy<Ref<ZidezadePassEventPreviewUIView>>& view,
                                       const ILocalizationProvider& texts,
                                       const TimeFormatter& times)
      : model_(model), lazyView_(view), texts_(texts), times_(times) {}

  void Initialize();

 private:
  void Enable();
  void Close();
  void UpdateTimer();

  ZidezadePassEventModel& model_;
  const ILazy<Ref<ZidezadePassEventPreviewUIView>>& lazyView_;
  const ILocalizationProvider& texts_;
  const TimeFormatter& times_;
  Ref<ZidezadePassEventPreviewUIView> view_;
  Subscriptions subscriptions_;
};

// Asks the player to take part, once a start of the map, until he does.
class ZidezadePassEventStartUIController {
 public:
  ZidezadePassEventStartUIController(ZidezadePassEventModel& model,
                                     const ILazy<Ref<ZidezadePassEventStartUIView>>& view,
                                     IPriorityTriggerManager& queue,
                                     const ILocalizationProvider& texts, const TimeFormatter& times)
      : model_(model), lazyView_(view), queue_(queue), texts_(texts), times_(times) {}

  void Initialize();

 private:
  bool IsWanted() const;
  void Enable();
  void Close();
  void UpdateTimer();

  ZidezadePassEventModel& model_;
  const ILazy<Ref<ZidezadePassEventStartUIView>>& lazyView_;
  IPriorityTriggerManager& queue_;
  const ILocalizationProvider& texts_;
  const TimeFormatter& times_;
  Ref<ZidezadePassEventStartUIView> view_;
  PriorityTrigger trigger_{PriorityTriggerType::ZidezadePassStart};
  PriorityTurn turn_;
  Subscriptions subscriptions_;
};

// The month is over. Closing it pays what was not taken.
class ZidezadePassEventEndUIController {
 public:
  ZidezadePassEventEndUIController(ZidezadePassEventModel& model,
                                   const ILazy<Ref<ZidezadePassEventEndUIView>>& view,
                                   IPriorityTriggerManager& queue,
                                   const ILocalizationProvider& texts)
      : model_(model), lazyView_(view), queue_(queue), texts_(texts) {}

  void Initialize();

 private:
  void Enable();
  void HandleClose();

  ZidezadePassEventModel& model_;
  const ILazy<Ref<ZidezadePassEventEndUIView>>& lazyView_;
  IPriorityTriggerManager& queue_;
  const ILocalizationProvider& texts_;
  Ref<ZidezadePassEventEndUIView> view_;
  PriorityTrigger trigger_{PriorityTriggerType::ZidezadePassEventEnd};
  PriorityTurn turn_;
  Subscriptions subscriptions_;
};
