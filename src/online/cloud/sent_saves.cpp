/*
 * Works out whether the loaded save holds anything that the cloud lacks, and recognises texts that
 * were sent before. Load restores this knowledge from two files beside the save, or drops it
 * through Forget when it does not fit the save. From then on saveInCloud_ is the copy that later
 * states are compared with, and hasNews_ is the result, which SetNews mirrors on the disk. age_
 * ties a pending Note to the save it was started for.
 */
#include "online/cloud/sent_saves.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "base/json_value.h"
#include "base/log.h"
#include "persistence/persistence.h"
#include "persistence/save_changes.h"

static constexpr char kFile[] = "Cloud/Sent.json";
static constexpr size_t kMostSent = 100;  // each try of an outage is one

// Is there while the save on the disk has nothing that the cloud has not, and says how long it had
// been played. The first touch takes it away before anything is saved, also from a full disk.
static constexpr char kNoNewsFile[] = "Cloud/NoNews.json";

// These change with the time, in the cloud, or because a window has been seen. What the player does
// changes others, too.
constexpr std::string_view kIdleParts[] = {"metadata",
                                           "model/analyticsData",
                                           "/timeData",
                                           "/playerCategorizationBehaviourData",
                                           "/inGameTimeSinceLastPurchase",
                                           "/buyer",
                                           "/energy/energy",
                                           "/energy/lastRechargeTime",
                                           "/lastEvaluationTime",
                                           "/flashShopData/sale",  // its stock and its clock
                                           "/orderPointsPendingToShow",
                                           "/viewedItems"};
// And these within parts that are compared as a whole: generators refill, luggage opens, rivals
// run.
constexpr const char* kIdleMembers[] = {
    "currentItemCharges", "crescentRechargeTimer", "lastEvaluationTime", "currentChestState",
    "aiCompetitorDatas",  "lastDisplayedPoints",   "placement"};

// Works in place and at every depth: {"a":1,"placement":2,"b":[{"currentItemCharges":3}]} becomes
// {"a":1,"b":[{}]}. Plain values end the recursion.
static void RemoveIdleMembers(JsonValue& value) {
  if (JsonValue::Object* object = value.AsObject()) {
    for (const char* name : kIdleMembers) object->Remove(name);
    for (auto& [name, member] : *object) RemoveIdleMembers(member);
  } else if (JsonValue::List* list = value.AsList()) {
    for (JsonValue& element : *list) RemoveIdleMembers(element);
  }
}

static JsonValue WithoutIdleMembers(const std::string& part) {
  auto value = FromJson<JsonValue>(part);
  RemoveIdleMembers(value);
  return value;
}

static bool HasPlayedBetween(const GameSaveFile& before, const GameSaveFile& now) {
  const SaveChanges changes = SaveChanges::Between(before, now);
  const SaveChanges reversed = SaveChanges::Between(now, before);
  return std::ranges::any_of(changes.parts, [&](const auto& part) {
    const auto& [path, json] = part;
    const auto isIn = [&path](std::string_view idle) { return path.find(idle) != path.npos; };
    // An idle part is matched anywhere in the path, so a short new entry in kIdleParts may silence
    // more paths than intended.
    if (std::ranges::any_of(kIdleParts, isIn)) return false;
    const std::string* old = reversed.parts.Find(path);
    // A path without an earlier text counts as played. Otherwise both texts are compared without
    // their idle members, so a refilled generator alone is no news.
    return !old || WithoutIdleMembers(*old) != WithoutIdleMembers(json);
  });
}

Task<> SentSaves::Load() {
  std::vector<Sent> sent;
  std::optional<long long> secondsWithoutNews;
  // If the first file fails, the second is not read and both values stay empty. If only the second
  // fails, the list from the first is kept.
  try {
    const std::optional<std::string> text = co_await persistence_.ReadBeside(kFile);
    if (text) sent = FromJson<std::vector<Sent>>(*text);
    const std::optional<std::string> noNews = co_await persistence_.ReadBeside(kNoNewsFile);
    if (noNews) secondsWithoutNews = FromJson<long long>(*noNews);
  } catch (...) {
    LogException(std::current_exception(), "what was sent to the cloud is forgotten");
  }
  const GameSaveFile* save = persistence_.SaveFile();
  if (!save) co_return;
  const long long played = save->model.analyticsData->totalTimePlayed;
  // With 5000 seconds noted and 4200 played, the save is a backup; equal times are fine. An empty
  // optional compares as less than any number, so a missing file never makes a backup.
  const bool isBackup =
      secondsWithoutNews > played ||
      std::ranges::any_of(sent, [played](const Sent& each) { return each.secondsPlayed > played; });
  const bool isStripped = persistence_.LoadedVersion() > save->model.version;
  if (isBackup || isStripped) {
    co_await Forget();
  } else {
    sent_ = std::move(sent);
    hasNews_ = false;  // so a file that could not be read goes, too
    // As the flag is already false, NoteNoNews leaves the file on the disk as it is, while
    // SetNews(true) sees a change and deletes it.
    secondsWithoutNews ? NoteNoNews() : SetNews(true);
  }
}

Task<bool> SentSaves::Note(std::string fingerprint, long long secondsPlayed, int age) {
  if (age != age_) co_return false;
  // A text that is sent again moves to the end, so the one dropped beyond kMostSent is the one
  // noted longest ago.
  std::erase_if(sent_, [&](const Sent& each) { return each.fingerprint == fingerprint; });
  sent_.push_back({std::move(fingerprint), secondsPlayed});
  if (sent_.size() > kMostSent) sent_.erase(sent_.begin());
  const bool isWritten =
      co_await persistence_.WriteBeside(kFile, [sent = sent_] { return ToJson(sent); });
  // Forget may have run during the write. It raises age_, say from 3 to 4, and a text noted with 3
  // must no longer be sent.
  co_return isWritten&& age == age_;
}

void SentSaves::SetNews(bool hasNews) {
  // The disk is touched only when the answer changes, so frequent touches cost nothing.
  if (std::exchange(hasNews_, hasNews) == hasNews) return;
  if (hasNews) {
    (void)persistence_.DeleteBeside(kNoNewsFile);
  } else {
    // Needs saveInCloud_, so callers set it before they report that there is no news.
    const long long secondsPlayed = saveInCloud_->model.analyticsData->totalTimePlayed;
    (void)persistence_.WriteBeside(kNoNewsFile, [secondsPlayed] { return ToJson(secondsPlayed); });
  }
}

void SentSaves::NoteChoice() {
  saveInCloud_.reset();
  SetNews(true);
}

void SentSaves::NoteNoNews() {
  // A copy, because the loaded save goes on changing. A save must be loaded here.
  saveInCloud_ = std::make_shared<const GameSaveFile>(*persistence_.SaveFile());
  isStarting_ = true;
  SetNews(false);
}

void SentSaves::NoteInCloud(std::shared_ptr<const GameSaveFile> save) {
  saveInCloud_ = std::move(save);
  isStarting_ = false;
  Compare();
}

void SentSaves::NoteFlush() {
  // While there is news, isStarting_ is not even read and stays set. Without news the first flush
  // uses it up, and later flushes leave saveInCloud_ alone.
  if (!hasNews_ && std::exchange(isStarting_, false)) saveInCloud_ = persistence_.CopyOfFlush();
}

void SentSaves::ForgetIdleTouches() {
  if (hasNews_ && saveInCloud_) Compare();
}

void SentSaves::Compare() { SetNews(!IsInCloud(*persistence_.SaveFile())); }

bool SentSaves::IsInCloud(const GameSaveFile& save) const {
  return saveInCloud_ && !HasPlayedBetween(*saveInCloud_, save);
}

bool SentSaves::Knows(const std::string& fingerprint) const {
  return std::ranges::find(sent_, fingerprint, &Sent::fingerprint) != sent_.end();
}

Task<> SentSaves::Forget() {
  // All members change before the first wait, so a Note that is still writing finds the new age
  // when it resumes.
  ++age_;
  sent_.clear();
  hasNews_ = true;
  saveInCloud_.reset();
  try {
    co_await persistence_.DeleteBeside(kNoNewsFile);
    co_await persistence_.DeleteBeside(kFile);
  } catch (...) {
    LogException(std::current_exception(), "what was sent to the cloud cannot be forgotten");
  }
}
