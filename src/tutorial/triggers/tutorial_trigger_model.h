#pragma once

#include <vector>

#include "base/event.h"
#include "config/settings.h"
#include "tutorial/triggers/tutorial_trackers.h"

class IActManagerModel;
class IActState;
struct TutorialManagerData;

// Queues the act of a lesson when its moment has come, and notes the lesson when that act is over.
class TutorialTriggerModel {
 public:
  TutorialTriggerModel(TutorialManagerData& data, ITutorialStepStateProvider& lessons,
                       const ISettings<TutorialTriggerCatalogSettings>& catalog,
                       ITutorialTrackers& trackers, IActManagerModel& schedule,
                       const IActState& acts)
      : data_(data),
        lessons_(lessons),
        catalog_(catalog),
        trackers_(trackers),
        schedule_(schedule),
        acts_(acts) {}

  void Initialize();  // before the schedule of acts is restored

 private:
  struct TrackedStep {
    TutorialStepId step;
    std::vector<TutorialRequirement> requirements;
  };

  void Track(const TutorialTriggerSettings& trigger);
  void ListenForTrackedSteps();
  void HandleTrackerEvent(TutorialTrackerEventId id);
  void StartCompleteSteps();
  void StartAct(TutorialStepId step);
  void HandleActStarted();
  void HandleActEnded(int actId);

  TutorialManagerData& data_;
  ITutorialStepStateProvider& lessons_;
  const ISettings<TutorialTriggerCatalogSettings>& catalog_;
  ITutorialTrackers& trackers_;
  IActManagerModel& schedule_;
  const IActState& acts_;
  std::vector<TrackedStep> tracked_;  // in the order of the catalog
  Subscriptions subscriptions_;
};
