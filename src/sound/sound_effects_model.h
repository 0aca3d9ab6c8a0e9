/*
 * Gives the events of the game a call each and leads the plain ones to a single function. Such a
 * call hands Play a pointer to a field of MapAudioDatabase, not a sound, so the sound is read from
 * whichever database is set at that moment. SoundEffectsModel does that reading, while another
 * implementation may just keep the pointer. Calls that need more than a field, such as a pitch or
 * a loop, are virtual themselves.
 */
#pragma once

#include <map>
#include <string>

#include "base/event.h"
#include "sound/map_audio_database.h"
#include "sound/popup_sound_effect.h"

class AudioSourceProvider;
class FrameClock;
class IGameSettingsModel;
class IRandomProvider;
class SoundSource;

// The short sounds of the game, by what happens. All play on the shared source unless another one
// is given, and answer whether they were started: not while sounds are off, and each once a frame.
class ISoundEffectsModel : public IPopupSoundEffect {
 public:
  using Source = SoundSource*;
  bool PlayNextDialog(Source on = {}) { return Play(&MapAudioDatabase::next, on); }
  bool PlayOpenBoard(Source on = {}) { return Play(&MapAudioDatabase::openBoard, on); }
  bool PlayCloseBoard(Source on = {}) { return Play(&MapAudioDatabase::closeBoard, on); }
  bool PlayOpenQuestDetails(Source on = {}) { return Play(&MapAudioDatabase::openQuest, on); }
  bool PlayCloseQuestDetails(Source on = {}) {
    return Play(&MapAudioDatabase::closeQuestDetails, on);
  }
  bool PlayQuestComplete(Source on = {}) { return Play(&MapAudioDatabase::questComplete, on); }
  bool PlayDailyQuestCompleted(Source on = {}) {
    return Play(&MapAudioDatabase::dailyQuestCompleted, on);
  }
  bool PlayOrderDelivered(Source on = {}) { return Play(&MapAudioDatabase::orderDelivered, on); }
  bool PlayOpenShop(Source on = {}) { return Play(&MapAudioDatabase::shopOpen, on); }
  bool PlayItemPurchase(Source on = {}) { return Play(&MapAudioDatabase::coinsSplash, on); }
  bool PlayItemSale(Source on = {}) { return Play(&MapAudioDatabase::coins, on); }
  bool PlayTreasureChanceBell(Source on = {}) {
    return Play(&MapAudioDatabase::treasureChanceBell, on);
  }
  bool PlaySourceItemClick(Source on = {}) { return Play(&MapAudioDatabase::boardDrop, on); }
  bool PlayQuestMerge(Source on = {}) { return Play(&MapAudioDatabase::questMerge, on); }
  bool PlayHiddenDiscovered(Source on = {}) {
    return Play(&MapAudioDatabase::hiddenDiscovered, on);
  }
  bool PlaySourceRefresh(Source on = {}) { return Play(&MapAudioDatabase::sourceRefresh, on); }
  bool PlayChestSpeedUp(Source on = {}) { return Play(&MapAudioDatabase::chestSpeedUp, on); }
  // Neither this call nor the next one passes on whether the sound was started.
  void PlayTimeBoost(Source on = {}) { Play(&MapAudioDatabase::timeBoost, on); }
  void PlayMaximumEnergyBoost(Source on = {}) { Play(&MapAudioDatabase::maximumEnergyBoost, on); }
  bool PlayEarnSoftCurrency(Source on = {}) {
    return Play(&MapAudioDatabase::earnSoftCurrency, on);
  }
  bool PlayEarnHardCurrency(Source on = {}) {
    return Play(&MapAudioDatabase::earnHardCurrency, on);
  }
  bool PlayEarnExperience(Source on = {}) { return Play(&MapAudioDatabase::earnExperience, on); }
  bool PlayEarnEnergy(Source on = {}) { return Play(&MapAudioDatabase::earnEnergy, on); }
  bool PlayLevelUp(Source on = {}) { return Play(&MapAudioDatabase::levelUp, on); }
  bool PlayButtonClick(Source on = {}) { return Play(&MapAudioDatabase::button, on); }
  // A popup sounds like a button. In SoundEffectsModel, if the click that opens it has sounded in
  // the same frame, this one is not played again and the answer is false.
  bool PlayPopup(Source on = {}) override { return PlayButtonClick(on); }
  bool PlayPopupClose(Source on = {}) { return Play(&MapAudioDatabase::closeMenu, on); }
  virtual bool PlayMerge(int itemLevel, Source on = {}) = 0;  // the higher, the higher
  virtual bool PlayFootstep(Source on = {}) = 0;
  // SoundEffectsModel refuses this too while it has no database, although the name does not come
  // from there.
  virtual bool PlayNamed(const std::string& sound) = 0;  // a template says which
  using Effect = std::string MapAudioDatabase::*;
  // The named calls above all end here, so an override decides for them whether and on what source
  // a sound is played.
  virtual bool Play(Effect effect, Source on = {}) = 0;
  bool LiveOpsPlayPopup() { return PlayButtonClick(); }
  bool LiveOpsPlayPopupClose() { return PlayPopupClose(); }
  virtual bool PlayDialogTyping(Source on = {}) = 0;  // until Stop
  virtual void Stop() = 0;                            // what plays on the shared source

  virtual bool IsActive() const = 0;
  virtual void SetActive(bool isActive) = 0;
};

class SoundEffectsModel : public ISoundEffectsModel {
 public:
  SoundEffectsModel(IGameSettingsModel& gameSettings, AudioSourceProvider& sources,
                    const FrameClock& clock, IRandomProvider& random);

  // Call it once, before the first sound. A second call while sounds are off would take the muted
  // level for the initial one.
  void Initialize();
  // Keeps a pointer, so the database has to stay alive until another one replaces it or this model
  // is gone.
  void ChangeAudioDatabase(const MapAudioDatabase& database) { database_ = &database; }

  bool PlayMerge(int itemLevel, Source on = {}) override;
  bool PlayFootstep(Source on = {}) override;
  bool PlayDialogTyping(Source on = {}) override;
  bool PlayNamed(const std::string& sound) override;
  bool Play(Effect effect, Source on = {}) override;
  void Stop() override;

  bool IsActive() const override { return isActive_; }
  // Apart from the player's setting: false refuses new sounds but leaves the mixer as it is, so
  // what already plays goes on.
  void SetActive(bool isActive) override { isActive_ = isActive; }

 private:
  bool CanPlay() const;
  // Does not ask CanPlay itself; the caller has to, also because database_ may still be null
  // before that.
  bool PlayOnce(const std::string& sound, SoundSource& source);
  void ApplyVolume(bool isSoundActive);

  IGameSettingsModel& gameSettings_;
  AudioSourceProvider& sources_;
  const FrameClock& clock_;
  IRandomProvider& random_;
  const MapAudioDatabase* database_ = nullptr;  // of the active map; none before the first
  // The key is the name alone, whatever the source: the same sound asked for on two sources in one
  // frame is played on the first.
  std::map<std::string, long> lastPlayed_;      // the frame
  bool isActive_ = true;
  // What the mixer had at Initialize; ApplyVolume puts it back when sounds are switched on.
  float initialVolume_ = 0;
  Subscriptions subscriptions_;
};
