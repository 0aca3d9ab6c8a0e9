/*
 * Declares the controllers of the popups shown before the Almanac's month, at its start and after
 * it. The preview and the start pass the model's display events to shared bases, while the end
 * controller stands alone and listens only after Initialize. Views come from lazy providers and
 * are asked for when a popup needs them. The providers, the model and the other services are held
 * by reference and must outlive the controllers.
 */
#pragma once

#include "events/almanac/almanac_model.h"
#include "events/almanac/view/season_looks.h"
#include "events/view/event_popups.h"
#include "toolkit/lazy.h"

class ZidezadePassEventEndUIView;
class ZidezadePassEventPreviewUIView;
class ZidezadePassEventStartUIView;

// The book before its month.
class ZidezadePassEventPreviewUIController final : public BaseEventPreviewUIController {
 public:
  ZidezadePassEventPreviewUIController(ZidezadePassEventModel& model,
                                       const ILazy<Ref<ZidezadePassEventPreviewUIView>>& view,
                                       const SeasonWords& words)
      : BaseEventPreviewUIController(model, model.OnDisplayPreviewScreen, words), view_(view) {}

 private:
  TimedEventScreen& CreateView() override;

  const ILazy<Ref<ZidezadePassEventPreviewUIView>>& view_;
};

// The invitation to take part. After the player joins, it keeps its turn in the queue past its own
// closing, until the reward track is closed.
class ZidezadePassEventStartUIController final : public BaseEventStartUIController {
 public:
  ZidezadePassEventStartUIController(ZidezadePassEventModel& model,
                                     const ILazy<Ref<ZidezadePassEventStartUIView>>& view,
                                     const SeasonWords& words, IPriorityTriggerManager& queue)
      : BaseEventStartUIController(model, model.OnDisplayStartScreen, queue,
                                   PriorityTriggerType::ZidezadePassStart),
        model_(model),
        view_(view),
        words_(words) {}

 private:
  TimedEventScreen& CreateView() override;
  void SyncView() override;
  std::string TimeText() const override { return words_.TimeLeft(model_); }
  // Holds the greeting back until the tutorial is complete.
  bool MayGreet() const override { return model_.IsTutorialComplete(); }
  void Join() override;

  ZidezadePassEventModel& model_;
  const ILazy<Ref<ZidezadePassEventStartUIView>>& view_;
  const SeasonWords& words_;
  // Filled only from a successful Join until the reward track closes.
  PriorityTurn firstReading_;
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
  // The turn stays empty when the event ends during play, as that opening does not come from the
  // queue.
  void Enable(PriorityTurn turn = {});

  ZidezadePassEventModel& model_;
  const ILazy<Ref<ZidezadePassEventEndUIView>>& lazyView_;
  IPriorityTriggerManager& queue_;
  const ILocalizationProvider& texts_;
  // Set by the first Enable that finds a past event. It also marks that the handlers of the view
  // are in place, so reopening does not add them twice.
  Ref<ZidezadePassEventEndUIView> view_;
  // Registered only if a past event is pending when Initialize runs.
  PriorityTrigger trigger_{PriorityTriggerType::ZidezadePassEventEnd};
  Subscriptions subscriptions_;
};
