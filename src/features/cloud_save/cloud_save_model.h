#pragma once

#include <optional>
#include <vector>

#include "config/game_session_settings.h"
#include "online/cloud/cloud_persistence.h"
#include "progress/game_choice.h"

class IAdManager;
class IAnalyticsManager;
class IApplication;
class IApplicationPauseNotifier;
class IRewardManagerModel;
class ISaveReloader;
class RemoteRewardModel;
class User;
enum class AuthState;

// Decides when the game talks to its copy in the cloud: at sign-in, after an absence, and with
// every flush. When another device has been there, its game goes on here if this one has nothing
// new, or else the player chooses; until then nothing is uploaded. What he has paid for is his in
// either game. One for the game session.
class CloudSaveModel : public IGameChoice {
 public:
  CloudSaveModel(User& user, IPersistence& persistence, CloudSaveStart& start,
                 IGameSessionSettings& settings, IAnalyticsManager& analytics,
                 ISaveReloader& reloader, const IApplicationPauseNotifier& pauses,
                 const IApplication& application);

  void Initialize();
  void NotePlay();      // the player does or gets something that the cloud has not
  void NotePurchase();  // and this goes there with the next flush
  // What he gets counts when he gets it, for that may be after his last touch.
  void CountGains(const RemoteRewardModel& gifts, const IAdManager& ads,
                  const IRewardManagerModel& rewards);

  // Offers a save; with `debug` also one that would not conflict. A choice that is open stays.
  void ValidateIncomingCloudSave(GameSaveFile gameSave, bool debug);
  void ApplyCloudSave();    // the player takes it: the game begins again with it
  void DiscardCloudSave();  // he keeps his own, which replaces it

  bool IsSettled() const override;
  // Where the player has to choose; null: nowhere.
  const GameSaveFile* PendingSave() const { return pendingSave_ ? &*pendingSave_ : nullptr; }
  bool IsLooking() const { return look_.IsSet() && !look_.IsDone(); }
  DateTime LastPlayedUtc() const { return lastPlayed_; }  // on this device

  Event<const GameSaveFile&> OnCloudSaveConflict;
  Event<bool> OnCloudSaveUploaded;  // after a flush; false: nothing was uploaded
  Event<> OnNewerGameFound;         // once in a start

 private:
  bool MayStart() const;
  void HandleState(AuthState state);
  void HandleReward();
  void HandlePause(bool isPaused);
  void LookAgainAfter(TimeSpan pause);
  void HandleFlush(bool forceUpload);
  Task<> HoldBackClose(std::shared_ptr<const std::string> hold);
  void StartLook();
  Task<> Look(std::shared_ptr<CloudPersistence> cloud);
  Task<> Upload(std::shared_ptr<CloudPersistence> cloud, CloudPersistenceUploadOptions options);
  Task<> TakeOverOrOffer(std::shared_ptr<CloudPersistence> cloud, GameSaveFile save);
  void Offer(GameSaveFile save);
  void GoOnWith(GameSaveFile save, bool isHis);

  User& user_;
  IPersistence& persistence_;
  CloudSaveStart& start_;
  IGameSessionSettings& settings_;
  IAnalyticsManager& analytics_;
  ISaveReloader& reloader_;
  const IApplicationPauseNotifier& pauses_;
  const IApplication& application_;

  std::optional<GameSaveFile> pendingSave_;
  bool isPendingHis_ = false;  // also when he gets another account before he answers
  DateTime lastPlayed_;
  DateTime lookedAt_;
  bool isAway_ = false;
  bool isUpdateSent_ = false;
  bool isPurchaseUnsent_ = false;
  Task<> look_;
  std::vector<Task<>> uploads_;
  Task<> close_;
  Subscriptions waitingForSettings_;
  Subscriptions subscriptions_;
};
