#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/task.h"
#include "online/firebase_firestore.h"
#include "values/generic_reward_settings.h"

struct RemoteRewardSettings {
  int id = {};  // for whoever has written it
  std::vector<GenericRewardSettings> rewards = {};

  bool operator==(const RemoteRewardSettings&) const = default;
  static constexpr auto fields = Fields(Field{"id", &RemoteRewardSettings::id},
                                        Field{"rewards", &RemoteRewardSettings::rewards});
};

// What the backend holds for one player.
struct RemoteRewardDocument {
  enum class State { There, Absent, Unreachable };

  State state = {};
  std::string text;  // as it was written; tells one document from the next
  std::vector<RemoteRewardSettings> entries;
};

// Reads and deletes the document in which the people who run the game leave gifts for a player.
class FirestoreRemoteRewardHandler : public IFirestoreHandler {
 public:
  explicit FirestoreRemoteRewardHandler(IFirebaseFirestore& firestore);
  ~FirestoreRemoteRewardHandler() override;

  void Initialize(IDocumentsService& db) override { db_ = &db; }

  // Fails for a broken document, and for every error that does not pass by itself.
  Task<RemoteRewardDocument> GetRemoteRewardAsync(std::string firebaseId);
  Task<> ConsumeRemoteReward(std::string firebaseId);

 private:
  IDocumentsService& Database() const;

  IFirebaseFirestore& firestore_;
  IDocumentsService* db_ = nullptr;  // null until the backend has started
};
