/*
 * Pays the gift documents of the backend and keeps a note of a paid one until the document is
 * gone. Changes of connection, sign-in and game choice all lead to FetchWhenOnline, which starts
 * one Fetch for an account; that reads, grants unless a matching note exists, saves, deletes, then
 * drops the note and saves again. Gifts and note must be in memory before the same save, or a kill
 * could separate them. Errors end in the log.
 */
#include "economy/gifts/remote_reward_model.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/log.h"
#include "catalog/board_item_settings_provider.h"
#include "economy/gifts/remote_reward_handler.h"
#include "economy/rewards/existing_rewards.h"
#include "economy/rewards/reward_manager.h"
#include "online/firebase_auth_handler.h"
#include "persistence/persistence.h"
#include "progress/game_choice.h"
#include "toolkit/connection_verifier.h"

namespace {

// Items come one by one, and at least one. Throws when there is anything that cannot be given: then
// the document waits for a version that can.
std::vector<GenericRewardSettings> GiftsOf(const RemoteRewardDocument& document,
                                           const ItemCatalog& catalog) {
  // The list is complete before the first gift is granted, so a currency of 3 followed by an
  // unknown item pays nothing at all.
  std::vector<GenericRewardSettings> gifts;
  for (const RemoteRewardSettings& entry : document.entries) {
    for (const GenericRewardSettings& reward : entry.rewards) {
      if (const auto& items = reward.itemReward) {
        if (!catalog.Contains(items->id)) {
          throw InvalidOperationError(fmt::format("there is no item {}", items->id));
        }
        // An amount of 2 becomes two gifts of one item each; 0 or less still gives one.
        gifts.insert(gifts.end(), std::max(items->amount, 1),
                     GenericRewardSettings::CreateItemRewardSettings(items->id, 1));
      } else if (const auto& currency = reward.currencyReward;
                 currency && currency->currencyAmount > 0 && CanBeGiven(*currency)) {
        gifts.push_back({.currencyReward = currency});
      } else {
        // Reached by a reward with neither item nor currency, and by a currency amount of 0 or
        // less.
        throw InvalidOperationError("No remote reward specified");
      }
    }
  }
  return gifts;
}

}  // namespace

RemoteRewardModel::RemoteRewardModel(FirestoreRemoteRewardHandler& handler,
                                     const IFirebaseAuth& auth,
                                     const IConnectionVerifier& connection,
                                     const IGameChoice& choice,
                                     const IBoardItemSettingsProvider& items,
                                     IRewardManagerModel& rewards, RemoteRewardData& data,
                                     IPersistence& persistence, Background& background)
    : handler_(handler),
      auth_(auth),
      connection_(connection),
      choice_(choice),
      items_(items),
      rewards_(rewards),
      data_(data),
      persistence_(persistence),
      background_(background) {}

void RemoteRewardModel::Initialize() {
  const auto tryAgain = [this](const auto&) { FetchWhenOnline(); };
  subscriptions_ += connection_.OnConnectionStatusChanged.Subscribe(tryAgain);
  subscriptions_ += auth_.OnAuthStateChange.Subscribe(tryAgain);
  subscriptions_ += choice_.OnSettled.Subscribe([this] { FetchWhenOnline(); });
  // Everything may be ready already, and then no event would come to start the fetch.
  FetchWhenOnline();
}

void RemoteRewardModel::FetchWhenOnline() {
  if (!connection_.HasConnection() || auth_.State() != AuthState::Connected) return;
  if (!choice_.IsSettled() || fetchedFor_ == auth_.FirebaseId()) return;
  // Set before the read begins, so that further events for the same account start nothing.
  fetchedFor_ = auth_.FirebaseId();
  // The next line calls Fetch before it replaces the old task, so the old one is dropped here
  // first.
  fetch_ = {};
  fetch_ = Fetch(fetchedFor_);
}

// Takes the id by value: the coroutine outlives the call, and it clears fetchedFor_ itself.
Task<> RemoteRewardModel::Fetch(std::string userId) {
  try {
    const RemoteRewardDocument document = co_await handler_.GetRemoteRewardAsync(userId);
    // fetchedFor_ stays set, so the account is not asked again on this map unless another one came
    // between.
    if (document.state == RemoteRewardDocument::State::Unreachable) co_return;
    if (!choice_.IsSettled()) {  // no longer: it is fetched again
      fetchedFor_.clear();
      co_return;
    }
    if (document.state == RemoteRewardDocument::State::There) {
      // Same account and same text mean that the gift is paid already, and only saving and
      // deleting remain.
      const bool isPaid = std::ranges::count(data_.paid, PaidRemoteReward{userId, document.text});
      if (!isPaid) Grant(userId, document);
      // Also for a note that was there: an earlier map may have failed to write it.
      if (!co_await Save()) co_return;
      // A kill between the save and this deletion leaves the note on disk, so the next start
      // deletes without paying again.
      co_await handler_.ConsumeRemoteReward(userId);
    }
    // From now on the same words are a new gift.
    if (ForgetNote(userId)) co_await Save();
  } catch (...) {
    LogException(std::current_exception(), "gifts from the backend");
  }
}

void RemoteRewardModel::Grant(const std::string& userId, const RemoteRewardDocument& document) {
  // May throw, and therefore comes before anything is changed.
  const std::vector<GenericRewardSettings> gifts = GiftsOf(document, items_.GetItemsFromBoardId(0));
  for (const GenericRewardSettings& gift : gifts) {
    const RewardType type = gift.itemReward ? RewardType::IAP : RewardType::Other;
    rewards_.GrantReward(gift, true, type, RewardSource::Shop);
  }
  // Keeps one note for an account, that of the document paid last.
  ForgetNote(userId);
  data_.paid.push_back({userId, document.text});
  // Raised when wallet, box and note are all up to date, so a listener sees the finished state.
  for (const GenericRewardSettings& gift : gifts) OnGiftGranted.Raise(gift);
}

// Erases all notes of this account and leaves those of other accounts alone.
bool RemoteRewardModel::ForgetNote(const std::string& userId) {
  const auto isHis = [&](const PaidRemoteReward& note) { return note.userId == userId; };
  return std::erase_if(data_.paid, isHis) > 0;
}

Task<bool> RemoteRewardModel::Save() {
  const Task<bool> saving = persistence_.Flush(false);
  background_.Detach(saving, "save of gifts");  // it goes on when the map ends
  return saving;
}
