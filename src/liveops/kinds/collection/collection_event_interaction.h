/*
 * Passes a tap on the event's badge on to whoever shows the album. The badge model calls
 * HandleBadgeClicked, which raises OnOpenInteraction only between OnStart and OnStop. The rest
 * hands out texts, visuals and the album for the screen to read. Both models keep references, so
 * the settings, the collection and the event must outlive them.
 */
#pragma once

#include "liveops/badges.h"
#include "liveops/kinds/collection/card_collection_progression.h"

// The album event. Its badge opens the album; it has no window of its own while it runs.
class LiveOpsCollectionEventInteractionModel : public BaseLiveOpsInteractionModel {
 public:
  using Partners = LiveOpsPartners<LiveOpsCardCollectionProgressionModel>;

  // The collection goes to the base and is kept here as well, for Collection() and Album().
  LiveOpsCollectionEventInteractionModel(const LiveOpsCollectionEventInteractionSettings& settings,
                                         const LiveOpsGeneralSettings& event,
                                         const LiveOpsScheduleModel& schedule,
                                         LiveOpsCardCollectionProgressionModel& collection,
                                         ICoroutineRunner& runner)
      : BaseLiveOpsInteractionModel(schedule, collection, runner),
        settings_(settings),
        event_(event),
        collection_(collection) {}

  const std::string& Title() const { return event_.title; }
  const std::string& Description() const { return settings_.description; }
  int VisualsId() const { return event_.visualsId; }
  LiveOpsCardCollectionProgressionModel& Collection() const { return collection_; }
  CollectionAlbumModel& Album() const { return collection_.Album(); }

  // A tap while the event does not run is dropped, not kept for later.
  void HandleBadgeClicked() {
    if (isRunning_) OnOpenInteraction.Raise();
  }

  // Carries no data; the listener asks this model for what it shows.
  Event<> OnOpenInteraction;

 protected:
  void OnStart() override { isRunning_ = true; }
  void OnStop() override { isRunning_ = false; }

 private:
  const LiveOpsCollectionEventInteractionSettings& settings_;
  const LiveOpsGeneralSettings& event_;
  LiveOpsCardCollectionProgressionModel& collection_;
  // False until OnStart, so a badge tapped earlier opens nothing.
  bool isRunning_ = false;
};

class LiveOpsCollectionEventBadgeModel : public LiveOpsTimedBadgeModel {
 public:
  LiveOpsCollectionEventBadgeModel(const LiveOpsScheduleModel& schedule,
                                   const LiveOpsDateNotifierModel& dates,
                                   LiveOpsCollectionEventInteractionModel& event)
      : LiveOpsTimedBadgeModel(schedule, dates), event_(event) {}

 protected:
  void HandleClick() override { event_.HandleBadgeClicked(); }

 private:
  LiveOpsCollectionEventInteractionModel& event_;
};
