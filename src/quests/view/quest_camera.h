#pragma once

#include "base/routine.h"

class ICameraManager;
class ICloseableUIManager;
class IQuestManagerModel;
class MapView;
class PersistentUIAnimation;

// A map begins with the marker of the active quest in sight.
class CameraStartPositionController {
 public:
  CameraStartPositionController(const IQuestManagerModel& quests, const MapView& map,
                                ICameraManager& cameras)
      : quests_(quests), map_(map), cameras_(cameras) {}

  void Initialize();

 private:
  const IQuestManagerModel& quests_;
  const MapView& map_;
  ICameraManager& cameras_;
};

// Leads from the board to the place of the active quest.
class OpenQuestsCameraController {
 public:
  OpenQuestsCameraController(const IQuestManagerModel& quests, const MapView& map,
                             ICameraManager& cameras, ICloseableUIManager& screens,
                             PersistentUIAnimation& bars)
      : quests_(quests), map_(map), cameras_(cameras), screens_(screens), bars_(bars) {}

  // Closes all screens, then flies. There is no flight to a quest without a place.
  Routine AnimateCameraToActiveQuest();

 private:
  void ReportMissingQuest() const;

  const IQuestManagerModel& quests_;
  const MapView& map_;
  ICameraManager& cameras_;
  ICloseableUIManager& screens_;
  PersistentUIAnimation& bars_;
};
