#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "base/event.h"
#include "base/ref.h"
#include "config/game_session_settings.h"
#include "online/auth_types.h"
#include "online/task_order.h"

class CloudPersistence;
class DevGlobalCloudPersistence;
class DeveloperCloudPersistence;
class DeviceAccount;
class IFirebaseAuth;
class IFirebaseManager;
class IUserAuthHandler;

// What one signed-in player keeps in the cloud.
struct UserCloudSaves {
  std::shared_ptr<CloudPersistence> cloud;
  std::shared_ptr<DeveloperCloudPersistence> developer;
  std::shared_ptr<DevGlobalCloudPersistence> devGlobal;
};
using CloudSavesFactory = std::function<Task<UserCloudSaves>(std::string firebaseId)>;

// The player's account as the game sees it. It signs the player in at the start and has his cloud
// saves ready before it tells the game that he is connected.
class User : public Referable {
 public:
  // With an empty factory the player has no cloud saves.
  User(IFirebaseManager& firebaseManager, IUserAuthHandler& authHandler,
       IGameSessionSettings& gameSessionSettings, const DeviceAccount& deviceAccount,
       CloudSavesFactory cloudSaves);
  ~User();

  const std::string& FirebaseId() const;  // "" while nobody is signed in
  const std::string& UserId() const;      // then the device's id stands in
  // Who he is at the platform, whichever account he has here. "": no platform is linked.
  std::string PlayerId() const;
  AuthState FirebaseAuthState() const { return firebaseAuthState_; }
  IUserAuthHandler& AuthHandler() const { return authHandler_; }

  // Null without a signed-in player; the last one stays.
  const std::shared_ptr<::CloudPersistence>& CloudPersistence() const { return saves_.cloud; }
  const std::shared_ptr<::DeveloperCloudPersistence>& DeveloperCloudPersistence() const {
    return saves_.developer;
  }
  const std::shared_ptr<::DevGlobalCloudPersistence>& DevGlobalCloudPersistence() const {
    return saves_.devGlobal;
  }

  Event<AuthState> OnFirebaseAuthStateChange;

  // Whether the platform's account is linked unasked. None: it is.
  std::function<bool()> isLinkWanted;

 private:
  void HandleFirebaseInitialization();
  Task<> LoginInitialization();
  Task<> GameSessionLogin();
  void OnAuthStateChangeHandler(AuthState state);
  Task<> HandleNewestState();

  IFirebaseAuth& firebaseAuth_;
  IUserAuthHandler& authHandler_;
  IGameSessionSettings& gameSessionSettings_;
  const DeviceAccount& deviceAccount_;
  const CloudSavesFactory cloudSaves_;

  AuthState firebaseAuthState_ = AuthState::Disconnected;
  std::optional<AuthState> newestState_;  // not handled yet
  UserCloudSaves saves_;
  bool sessionLoggedIn_ = false;

  Task<> loginInitialization_;
  TaskLoop gameSessionLogin_;
  TaskLoop stateHandling_;
  Subscription initialization_;
  Subscriptions subscriptions_;
};
