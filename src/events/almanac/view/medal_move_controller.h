/*
 * Declares the link between the model that announces medal flights and the player of sprite
 * bursts, with the book asked where to aim.
 */
#pragma once

#include "base/event.h"

class SpriteParticleControllerProvider;
class ZidezadePassEventRewardTrackUIController;
class ZidezadePassMedalItemMoveModel;

// Medals fly to the page that they fill.
class ZidezadePassMedalMoveController {
 public:
  ZidezadePassMedalMoveController(ZidezadePassMedalItemMoveModel& model,
                                  const ZidezadePassEventRewardTrackUIController& book,
                                  SpriteParticleControllerProvider& bursts)
      : model_(model), book_(book), bursts_(bursts) {}

  // The constructor subscribes to nothing, so flights announced before this call are not picked up
  // here.
  void Initialize();

 private:
  ZidezadePassMedalItemMoveModel& model_;
  const ZidezadePassEventRewardTrackUIController& book_;
  SpriteParticleControllerProvider& bursts_;
  Subscription medals_;
};
