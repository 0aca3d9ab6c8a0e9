#pragma once

#include <optional>
#include <vector>

#include "config/game_session_settings.h"
#include "online/cloud/cloud_persistence.h"

class IAnalyticsManager;
class ISaveReloader;
class User;
enum class AuthState;

// Decides when the game talks to its copy in the cloud: at sign-in, and with every flush. When
// another device has been there, the player chooses which game goes on; until then nothing is
// uploaded. One for the game session.
class CloudSaveModel {
 public:
  CloudSaveModel(User& user, IPersistence& persistence, CloudSaveStart& start,
                 IGameSessionSettings& settings, IAnalyticsManager& analytics,
                 ISaveReloader& reloader);

  void Initialize();

  // Offers a save; with `debug` also one that would not conflict. A choice that is open stays.
  void ValidateIncomingCloudSave(GameSaveFile gameSave, bool debug);
  void ApplyCloudSave();    // the player takes it: the game begins again with it
  void DiscardCloudSave();  // he keeps his own, which replaces it

  // Where the player has to choose; null: nowhere.
  const GameSaveFile* PendingSave() const { return pendingSave_ ? &*pendingSave_ : nullptr; }

  Event<const GameSaveFile&> OnCloudSaveConflict;
  Event<bool> OnCloudSaveUploaded;  // after a flush; false: nothing was uploaded
  Event<> OnNewerGameFound;         // once in a start

 private:
  bool MayStart() const;
  void HandleState(AuthState state);
  void HandleFlush(bool forceUpload);
  void StartLook(CloudFetch fetch);
  Task<> Look(std::shared_ptr<CloudPersistence> cloud, CloudFetch fetch);
  Task<> Upload(std::shared_ptr<CloudPersistence> cloud, bool forceUpload);
  void Offer(GameSaveFile save);

  User& user_;
  IPersistence& persistence_;
  CloudSaveStart& start_;
  IGameSessionSettings& settings_;
  IAnalyticsManager& analytics_;
  ISaveReloader& reloader_;

  std::optional<GameSaveFile> pendingSave_;
  Task<> look_;
  std::vector<Task<>> uploads_;
  Subscription waitingForSettings_;
  Subscriptions subscriptions_;
};
