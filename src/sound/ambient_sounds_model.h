#pragma once

#include <string>

#include "base/event.h"

class AudioSourceProvider;
class IGameSettingsModel;
struct MapAudioDatabase;

// The sounds of the place, one loop at a time. While sounds are off it remembers which.
class IAmbientSoundsModel {
 public:
  virtual ~IAmbientSoundsModel() = default;
  virtual void PlayDefaultAmbientSounds() = 0;
  virtual void PlayTutorialAmbientSounds() = 0;
  virtual void SetActive(bool isActive) = 0;
};

class AmbientSoundsModel : public IAmbientSoundsModel {
 public:
  AmbientSoundsModel(IGameSettingsModel& gameSettings, AudioSourceProvider& sources);

  void Initialize();
  // What plays goes on until another one is asked for.
  void ChangeAudioDatabase(const MapAudioDatabase& database) { database_ = &database; }

  void PlayDefaultAmbientSounds() override;
  void PlayTutorialAmbientSounds() override;
  void SetActive(bool isActive) override;

 private:
  void Choose(const std::string& sound);
  void Play();

  IGameSettingsModel& gameSettings_;
  AudioSourceProvider& sources_;
  const MapAudioDatabase* database_ = nullptr;
  std::string lastPlayed_;
  float initialVolume_ = 0;
  Subscriptions subscriptions_;
};
