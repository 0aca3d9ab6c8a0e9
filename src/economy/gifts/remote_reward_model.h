#pragma once

#include <string>

#include "base/event.h"
#include "base/task.h"
#include "economy/gifts/remote_reward_data.h"
#include "values/generic_reward_settings.h"

class Background;
class FirestoreRemoteRewardHandler;
class IBoardItemSettingsProvider;
class IConnectionVerifier;
class IFirebaseAuth;
class IGameChoice;
class IPersistence;
class IRewardManagerModel;
struct RemoteRewardDocument;

// Pays the gifts that wait for the player at the backend, each exactly once, to the game with which
// he goes on; it looks once on each map, and again for another account. The gifts and a note of
// their document reach the disk together, and only then is the document deleted: wherever the game
// stops, the next start knows what is left to do.
class RemoteRewardModel {
 public:
  RemoteRewardModel(FirestoreRemoteRewardHandler& handler, const IFirebaseAuth& auth,
                    const IConnectionVerifier& connection, const IGameChoice& choice,
                    const IBoardItemSettingsProvider& items, IRewardManagerModel& rewards,
                    RemoteRewardData& data, IPersistence& persistence, Background& background);

  void Initialize();  // waits until it is clear who plays, and which game

  // One amount of currency, or one item. The player owns it already.
  Event<GenericRewardSettings> OnGiftGranted;

 private:
  void FetchWhenOnline();
  Task<> Fetch(std::string userId);
  void Grant(const std::string& userId, const RemoteRewardDocument& document);
  bool ForgetNote(const std::string& userId);  // false: there was none
  Task<bool> Save();

  FirestoreRemoteRewardHandler& handler_;
  const IFirebaseAuth& auth_;
  const IConnectionVerifier& connection_;
  const IGameChoice& choice_;
  const IBoardItemSettingsProvider& items_;
  IRewardManagerModel& rewards_;
  RemoteRewardData& data_;  // of the save
  IPersistence& persistence_;
  Background& background_;
  std::string fetchedFor_;  // the last account
  Task<> fetch_;            // ends with the map, so that two never overlap
  Subscriptions subscriptions_;
};
