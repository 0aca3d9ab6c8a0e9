#pragma once

#include "events/dash/dash_event_model.h"
#include "toolkit/lazy.h"
#include "ui/priority_trigger.h"

class DashEventPreviewUIView;
class DashEventScreen;
class DashEventStartUIView;
class ILocalizationProvider;
class IPriorityTriggerManager;
class TimeFormatter;
struct DashEventSkinDatabase;

// What the screens of Clover Weekend are written with.
struct DashEventWords {
  DashEventWords(const DashEventSkinDatabase& skins, const ILocalizationProvider& texts,
                 const TimeFormatter& times)
      : skins(skins), texts(texts), times(times) {}

  std::string TimeLeft(const BaseEventModel& event) const;

  const DashEventSkinDatabase& skins;
  const ILocalizationProvider& texts;
  const TimeFormatter& times;
};

// The meadow before its weekend.
class DashEventPreviewUIController {
 public:
  DashEventPreviewUIController(DashEventModel& model,
                               const ILazy<Ref<DashEventPreviewUIView>>& view,
                               const DashEventWords& words)
      : model_(model), lazyView_(view), words_(words) {}

  void Initialize();

 private:
  void Enable();
  void Close();
  void UpdateTimer();

  DashEventModel& model_;
  const ILazy<Ref<DashEventPreviewUIView>>& lazyView_;
  const DashEventWords& words_;
  Ref<DashEventPreviewUIView> view_;
  Subscriptions subscriptions_;
};

// Asks the player to take part, once a start of the map, until he does.
class DashEventStartUIController {
 public:
  DashEventStartUIController(DashEventModel& model, const ILazy<Ref<DashEventStartUIView>>& view,
                             const DashEventWords& words, IPriorityTriggerManager& queue)
      : model_(model), lazyView_(view), words_(words), queue_(queue) {}

  void Initialize();

 private:
  bool IsWanted() const;
  void Enable();
  void Join();
  void Close();
  void UpdateTimer();

  DashEventModel& model_;
  const ILazy<Ref<DashEventStartUIView>>& lazyView_;
  const DashEventWords& words_;
  IPriorityTriggerManager& queue_;
  Ref<DashEventStartUIView> view_;
  PriorityTrigger trigger_{PriorityTriggerType::DashEventStart};
  PriorityTurn turn_;
  Subscriptions subscriptions_;
};
