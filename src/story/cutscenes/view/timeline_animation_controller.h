#pragma once

#include <string>

#include "base/event.h"
#include "base/ref.h"
#include "ui/ui_hold.h"

class CloseGamePopupUIController;
class ICameraManager;
class MapView;
class Templates;
class TimelineAnimationManagerModel;
class TimelineAnimationView;

// Lays a cut-scene over the map and lets the camera follow it. One lives at a time; it stays in its
// last picture until it is destroyed.
class TimelineAnimationController {
 public:
  TimelineAnimationController(TimelineAnimationManagerModel& model, ICameraManager& cameras,
                              const CloseGamePopupUIController& quitPopup, Templates& templates,
                              MapView& map);

  void Initialize();

  void StartTimeline(const std::string& sceneTemplate);  // it cannot be skipped
  void EndAnimation();
  void DestroyView();
  double Length() const;  // of the one that lives
  bool IsPaused() const;

 private:
  void StartById(int timelineId);
  void RecoverById(int timelineId);
  bool HasScene(int timelineId) const;
  TimelineAnimationView& CreateView(const std::string& sceneTemplate);
  void Play(TimelineAnimationView& view, bool isSkippable);
  void ListenWhilePlaying(TimelineAnimationView& view, bool isSkippable);
  void StopPlaying();

  TimelineAnimationManagerModel& model_;
  ICameraManager& cameras_;
  const CloseGamePopupUIController& quitPopup_;
  Templates& templates_;
  MapView& map_;
  Ref<TimelineAnimationView> view_;
  bool isPlaying_ = false;
  UIHold quitPause_;
  Subscriptions whilePlaying_;
  Subscriptions subscriptions_;
};
