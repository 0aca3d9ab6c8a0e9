/*
 * Starts the music and picks the ambience of the map, which changes once the last tutorial quest
 * is complete.
 */
#include "map/map_audio_model.h"

#include "progress/quest_progress.h"
#include "sound/ambient_sounds_model.h"
#include "sound/music_model.h"

MapAudioModel::MapAudioModel(IQuestProgress& quests, IAmbientSoundsModel& ambientSounds,
                             IMusicModel& music)
    : quests_(quests), ambientSounds_(ambientSounds), music_(music) {}

void MapAudioModel::Initialize() {
  if (!quests_.IsQuestComplete(kLastTutorialQuestId)) {
    // Needed only while the tutorial lasts; each rewarded quest checks the ambience again.
    questRewarded_ += quests_.OnQuestRewarded.Subscribe([this](int) { EvaluateAmbience(); });
  }
  EvaluateAmbience();
  music_.PlayMusic();
}

void MapAudioModel::EvaluateAmbience() {
  if (!quests_.IsQuestComplete(kLastTutorialQuestId)) {
    ambientSounds_.PlayTutorialAmbientSounds();
    return;
  }
  // The default ambience is final, so later quests need not restart it.
  questRewarded_.Drop();
  ambientSounds_.PlayDefaultAmbientSounds();
}
