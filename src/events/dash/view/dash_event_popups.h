/*
 * Declares the popups for an event's preview and for its start, and the bundle of words they
 * share. Both hand their base class the model's display event, and answer its virtual calls with a
 * view and its contents. Model, lazy view and words are held by reference, so they must outlive
 * the controllers.
 */
#pragma once

#include "events/dash/dash_event_model.h"
#include "events/view/event_popups.h"
#include "events/view/event_words.h"
#include "toolkit/lazy.h"

class DashEventPreviewUIView;
class DashEventStartUIView;
struct DashEventSkinDatabase;

// What the screens of Clover Weekend are written with.
struct DashEventWords : EventWords {
  DashEventWords(const DashEventSkinDatabase& skins, const ILocalizationProvider& texts,
                 const TimeFormatter& times)
      : EventWords{texts, times}, skins(skins) {}

  std::string TimeLeft(const BaseEventModel& event) const;

  const DashEventSkinDatabase& skins;
};

// The meadow before its weekend.
class DashEventPreviewUIController final : public BaseEventPreviewUIController {
 public:
  // The base gets the parameter and not model_, because a base class is built before the members.
  DashEventPreviewUIController(DashEventModel& model,
                               const ILazy<Ref<DashEventPreviewUIView>>& view,
                               const DashEventWords& words)
      : BaseEventPreviewUIController(model, model.OnDisplayPreviewScreen, words),
        model_(model),
        view_(view),
        words_(words) {}

 private:
  TimedEventScreen& CreateView() override;
  void SyncView() override;

  // Const here, since the preview only reads; the start popup below also reports the player's
  // joining to its model.
  const DashEventModel& model_;
  const ILazy<Ref<DashEventPreviewUIView>>& view_;
  const DashEventWords& words_;
};

class DashEventStartUIController final : public BaseEventStartUIController {
 public:
  DashEventStartUIController(DashEventModel& model, const ILazy<Ref<DashEventStartUIView>>& view,
                             const DashEventWords& words, IPriorityTriggerManager& queue)
      : BaseEventStartUIController(model, model.OnDisplayStartScreen, queue,
                                   PriorityTriggerType::DashEventStart),
        model_(model),
        view_(view),
        words_(words) {}

 private:
  TimedEventScreen& CreateView() override;
  void SyncView() override;
  std::string TimeText() const override { return words_.TimeLeft(model_); }
  void Join() override;

  DashEventModel& model_;
  const ILazy<Ref<DashEventStartUIView>>& view_;
  const DashEventWords& words_;
};
