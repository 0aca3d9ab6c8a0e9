/*
 * Fetches a player's gift document from the backend and turns it into entries, or deletes it. The
 * constructor registers the handler with Firestore; the database arrives through Initialize, and
 * until then both calls fail. Reading tries the current form first and the plain list second, and
 * a backend out of reach becomes a state instead of an error.
 */
#include "economy/gifts/remote_reward_handler.h"

#include <fmt/ranges.h>

#include "base/json.h"
#include "base/log.h"
#include "platform/services/backend_app.h"
#include "platform/services/documents_service.h"

namespace {

constexpr const char* kGiftCollection = "remoteReward";
constexpr int kDeadlineExceeded = 4;

struct RemoteRewardValues {
  // Optional, so that a missing key differs from an empty list: {"values": []} is a valid document
  // without gifts, while {"valuse": []} goes on to the older form and fails there.
  std::optional<std::vector<RemoteRewardSettings>> values = {};

  static constexpr auto fields = Fields(Field{"values", &RemoteRewardValues::values});
};

// A slip of the hand must not cost the player his gift: it waits until somebody mends it.
template <class Gifts>
Gifts ReadWithCare(const std::string& text) {
  Gifts gifts;
  JsonSlips slips;
  FromJson(DescriptionOf<Gifts>(), text, &gifts, &slips);
  // One slip refuses the whole text; the message joins them all.
  if (!slips.wrong.empty()) throw FormatError(fmt::to_string(fmt::join(slips.wrong, "; ")));
  return gifts;
}

std::optional<std::vector<RemoteRewardSettings>> ReadCurrentForm(const std::string& text) {
  try {
    return ReadWithCare<RemoteRewardValues>(text).values;
  } catch (const JsonError&) {
    // The error is dropped because the older form gets its turn next; if that fails too, its error
    // is the one that leaves.
    return {};
  }
}

// Older documents are a plain list of rewards.
std::vector<RemoteRewardSettings> ReadGiftEntries(const std::string& text) {
  if (auto entries = ReadCurrentForm(text)) return *std::move(entries);
  LogWarning("Reward format does not fit new remote reward method! Using old method instead.");
  // The whole list becomes a single entry, whose id stays 0.
  return {{.rewards = ReadWithCare<std::vector<GenericRewardSettings>>(text)}};
}

RemoteRewardDocument ReadGiftDocument(const JsonValue& fields) {
  const JsonValue* rewards = fields.Find("rewards");
  if (!rewards) throw FormatError("Expected key: rewards not found in remote rewards");
  const std::string* text = rewards->AsText();
  if (!text) throw FormatError("the remote rewards are no text");
  // The raw text goes along because the model compares it with its notes.
  return {RemoteRewardDocument::State::There, *text, ReadGiftEntries(*text)};
}

}  // namespace

FirestoreRemoteRewardHandler::FirestoreRemoteRewardHandler(IFirebaseFirestore& firestore)
    : firestore_(firestore) {
  firestore_.SetupFirestoreHandler(*this);
}

FirestoreRemoteRewardHandler::~FirestoreRemoteRewardHandler() {
  firestore_.RemoveFirestoreHandler(*this);
}

Task<RemoteRewardDocument> FirestoreRemoteRewardHandler::GetRemoteRewardAsync(
    std::string firebaseId) {
  using enum RemoteRewardDocument::State;
  if (firebaseId.empty()) throw ArgumentError("'firebaseId' cannot be null or empty.");
  try {
    const std::optional<JsonValue> fields = co_await Database().Get(kGiftCollection, firebaseId);
    co_return fields ? ReadGiftDocument(*fields) : RemoteRewardDocument{Absent};
  } catch (const BackendError& error) {
    // These two codes end as Unreachable below; other backend errors go on to the caller.
    if (error.code != kDeadlineExceeded && error.code != kUnavailable) throw;
  }
  co_return RemoteRewardDocument{Unreachable};
}

Task<> FirestoreRemoteRewardHandler::ConsumeRemoteReward(std::string firebaseId) {
  co_await Database().Delete(kGiftCollection, firebaseId);
}

IDocumentsService& FirestoreRemoteRewardHandler::Database() const {
  if (!db_) throw InvalidOperationError("there is no database yet");
  return *db_;
}
