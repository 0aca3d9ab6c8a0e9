#pragma once

#include "base/event.h"

class IAmbientSoundsModel;
class IMusicModel;
class IQuestProgress;

// Starts the sounds of a map. The nights are over, and the birds back, with the last quest of the
// tutorial.
class MapAudioModel {
 public:
  static constexpr int kLastTutorialQuestId = 8;

  MapAudioModel(IQuestProgress& quests, IAmbientSoundsModel& ambientSounds, IMusicModel& music);

  void Initialize();

 private:
  void EvaluateAmbience();

  IQuestProgress& quests_;
  IAmbientSoundsModel& ambientSounds_;
  IMusicModel& music_;
  Subscriptions questRewarded_;
};
