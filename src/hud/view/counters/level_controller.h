#pragma once

#include "hud/view/counters/top_bar_element_controller.h"

class ILevelModel;

// The star and its bar. Experience and a new level show when the stars have landed.
class LevelController : public BaseTopBarElementController {
 public:
  LevelController(LevelView& view, const CollectibleArrivals& arrivals, const ILevelModel& model);

  void Initialize();

 private:
  void UpdateValue(int) override { SyncView(); }
  void HandleDynamicUpdateSet(float startTime, float endTime) override;
  static Routine Shine(LevelController& self, float seconds);
  void SyncView();

  const ILevelModel& model_;
  Ref<LevelView> view_;
  Subscriptions modelChanges_;
};
