#pragma once

#include <string>

#include "base/coroutine_runner.h"
#include "base/event.h"

class AudioSourceProvider;
class IGameSettingsModel;
struct MapAudioDatabase;

// Plays the tracks of the map in their order, with a silence between them.
class IMusicModel {
 public:
  virtual ~IMusicModel() = default;
  virtual void PlayMusic() = 0;                          // goes on with the next track
  virtual void PlayMusic(const std::string& track) = 0;  // this one instead, once
  virtual void StopMusic() = 0;
  virtual void SetMusicVolume(float volume) = 0;
  virtual void SetDefaultMusicVolume() = 0;
};

class MusicModel : public IMusicModel {
 public:
  MusicModel(IGameSettingsModel& gameSettings, AudioSourceProvider& sources,
             ICoroutineRunner& runner);
  ~MusicModel() override { StopMusic(); }

  // What sounds goes on; the next track is the first one of this map.
  void ChangeAudioDatabase(const MapAudioDatabase& database);

  void PlayMusic() override;
  void PlayMusic(const std::string& track) override;
  void StopMusic() override;
  void SetMusicVolume(float volume) override;
  void SetDefaultMusicVolume() override { SetMusicVolume(1); }

 private:
  Routine Rotate();
  void PlayNextTrack();

  IGameSettingsModel& gameSettings_;
  AudioSourceProvider& sources_;
  const MapAudioDatabase* database_ = nullptr;
  size_t nextTrack_ = 0;
  UniqueCoroutine rotation_;
  Subscriptions subscriptions_;
};
