/*
 * Stands between the server's settings and the game, and counts the starts that new texts do not
 * survive. ActivateAsync notes unknown texts on disk as a failure in advance and only then makes
 * them active. Prove takes that back once a map has stood for the whole probation without a pause.
 * If the game dies before, the note stays and the next start finds it.
 */
#include "config/settings_probation.h"

#include "base/json.h"
#include "base/log.h"
#include "base/task_runner.h"
#include "platform/services/secrets.h"
#include "platform/storage/preferences.h"
#include "toolkit/pause_notifier.h"
#include "toolkit/semantic_version.h"

namespace {

constexpr const char* kVersion = "version";
constexpr const char* kGood = "good";      // all texts
constexpr const char* kNewest = "newest";  // the digest of those that were tried last
constexpr const char* kFailures = "failures";

constexpr const char* kBuiltIn = "{}";

// Notes that cannot be read cost the memory of earlier starts, not this start.
std::shared_ptr<Preferences> ReadNotes(const std::string& file) {
  try {
    return std::make_shared<Preferences>(file);
  } catch (...) {
    LogException(std::current_exception(), "the notes on the settings");
    return std::make_shared<Preferences>("");
  }
}

}  // namespace

SettingsProbation::SettingsProbation(std::unique_ptr<IFirebaseRemoteConfig> server,
                                     const std::string& file, const SemanticVersion& version,
                                     IApplicationPauseNotifier& pauses, ITaskRunner& workers)
    : server_(std::move(server)), notes_(ReadNotes(file)), workers_(workers) {
  // Another version drops the good texts along with the failures. kGood then reads as "{}", so
  // holding the last good ones means no remote values at all.
  if (notes_->GetString(kVersion) != version.ToString()) notes_->DeleteAll();
  notes_->SetString(kVersion, version.ToString());
  subscriptions_ += pauses.OnPause.Subscribe([this](bool isPaused) { HandlePause(isPaused); });
  subscriptions_ += server_->OnConfigUpdateListener.Subscribe(
      [this](int errorCode) { OnConfigUpdateListener.Raise(errorCode); });
}

// An orderly end counts as a pause, so this start is not left in the notes as a failure.
SettingsProbation::~SettingsProbation() { HandlePause(true); }

// What is new must not reach the game before the disk knows of it.
Task<> SettingsProbation::ActivateAsync() {
  co_await server_->ActivateAsync();
  Texts newest;
  for (const std::string& key : server_->Keys()) newest.Add(key, server_->GetValue(key).text);
  const std::string text = ToJson(newest);
  const std::string digest = GetSHA256Hash(text);
  // The same texts again change nothing, and a running probation goes on undisturbed.
  if (digest == current_) co_return;
  current_ = digest;
  // Has to run while failures_ still belongs to the earlier texts, because it writes that count.
  EndProbation();
  // Texts that have already proved good skip the probation and become active at once.
  if (text != notes_->GetString(kGood, kBuiltIn)) {
    const bool isKnown = digest == notes_->GetString(kNewest);
    failures_ = isKnown ? notes_->GetInt(kFailures) : 0;
    // The first start notes 1 and dies, the second reads 1, notes 2 and dies, and the third reads
    // 2 and holds the last good texts.
    if (failures_ >= kMostFailures) co_return HoldLastGood();
    notes_->SetString(kNewest, digest);
    isOnProbation_ = true;
    co_await WriteNotes();
    if (digest != current_) co_return;  // newer ones were faster
  }
  active_ = std::move(newest);
  AwaitProof();
}

// Starts no probation and writes nothing, so the count stays in the notes and the next start with
// the same texts holds as well.
void SettingsProbation::HoldLastGood() {
  active_ = FromJson<Texts>(notes_->GetString(kGood, kBuiltIn));
  const Error reason("the game has failed twice with these settings: the last good ones hold");
  LogException(std::make_exception_ptr(reason), "taking the server's settings");
}

RemoteConfigValue SettingsProbation::GetValue(const std::string& key) const {
  const std::string* text = active_.Find(key);
  // A key that is not active gives an empty answer even when the server has a text for it.
  return text ? RemoteConfigValue{*text, ValueSource::RemoteValue} : RemoteConfigValue{};
}

std::vector<std::string> SettingsProbation::Keys() const {
  std::vector<std::string> keys;
  for (const auto& [key, text] : active_) keys.push_back(key);
  return keys;
}

void SettingsProbation::HandleMapBuilt() {
  isMapBuilt_ = true;
  AwaitProof();
}

void SettingsProbation::HandleFailedStart() {
  // Counted here because WriteNotes adds nothing once the probation is over. The note says 1 after
  // a first failure, just as if the game had died.
  if (isOnProbation_) ++failures_;
  EndProbation();
}

void SettingsProbation::HandleUpdateAsked() {
  // Cleared first, since EndProbation writes the count.
  failures_ = 0;
  EndProbation();
}

// Who leaves has not met a failure, even if the system ends the game behind his back.
void SettingsProbation::HandlePause(bool isPaused) {
  // A repeated report of the same state must not start the minute anew.
  if (isPaused == isPaused_) return;
  isPaused_ = isPaused;
  // Without earlier failures the note goes from 1 to 0 when the player leaves, and back to 1 when
  // he returns.
  if (isOnProbation_) writing_ = WriteNotes();
  AwaitProof();
}

void SettingsProbation::EndProbation() {
  if (!isOnProbation_) return;
  // Switched off before writing, or WriteNotes would count the running start as failed.
  isOnProbation_ = false;
  writing_ = WriteNotes();
}

void SettingsProbation::AwaitProof() {
  proof_ = {};
  // The three conditions can come true in any order; whatever changes one of them calls this
  // again.
  if (isOnProbation_ && isMapBuilt_ && !isPaused_) proof_ = Prove();
}

Task<> SettingsProbation::Prove() {
  co_await workers_.Delay(kProbation);
  // A failed start or newer texts may have ended the probation during the wait, and then active_
  // has proved nothing.
  if (!isOnProbation_) co_return;
  // The same form that ActivateAsync compares with, so these texts need no probation at the next
  // start. EndProbation saves it.
  notes_->SetString(kGood, ToJson(active_));
  failures_ = 0;
  EndProbation();
}

Task<> SettingsProbation::WriteNotes() {
  // Adds the running start as a failure in advance. With one earlier failure this writes 2 while
  // the game runs and 1 while it is paused.
  notes_->SetInt(kFailures, failures_ + (isOnProbation_ && !isPaused_ ? 1 : 0));
  // The worker shares ownership of the notes, so a save begun in the destructor can finish after
  // this object is gone.
  return workers_.Run([notes = notes_] {
    try {
      notes->Save();
    } catch (...) {
      LogException(std::current_exception(), "noting how the game does with its settings");
    }
  });
}
