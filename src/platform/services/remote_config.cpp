/*
 * Fetches key and text pairs from the backend and holds them in two steps: FetchAsync fills
 * fetched_, and ActivateAsync makes that the active_ set which GetValue and Keys read. A
 * successful fetch also writes the raw text to the cache file, from which ActivateAsync fills
 * fetched_ when this run has fetched nothing yet.
 */
#include "platform/services/remote_config.h"

#include <filesystem>

#include "base/files.h"
#include "base/json_value.h"
#include "base/log.h"
#include "platform/services/backend_app.h"

namespace {

using ConfigValues = OrderedMap<std::string, std::string>;

ConfigValues ParseConfig(const std::string& text) {
  ConfigValues values;
  for (const auto& [key, value] : FromJson<OrderedMap<std::string, JsonValue>>(text)) {
    // Texts lose their quotes, other values stay JSON: both "5" and 5 become the text 5.
    values.Add(key, value.AsText() ? *value.AsText() : ToJson(value));
  }
  return values;
}

// The cache only saves the next start a wait: whatever is wrong with it is logged and forgotten.
void WriteCache(const std::string& file, const std::string& text) try {
  if (file.empty()) return;
  std::filesystem::create_directories(std::filesystem::absolute(file).parent_path());
  ReplaceFile(file, text);
} catch (...) {
  LogException(std::current_exception(), "keeping the remote configuration");
}

ConfigValues ReadCache(const std::string& file) try {
  const auto text = ReadFile(file);
  return text ? ParseConfig(*text) : ConfigValues();
} catch (...) {
  LogException(std::current_exception(), "reading the kept remote configuration");
  return {};
}

ConfigValues FetchConfig(const BackendApp& app, const std::string& cacheFile) {
  // Without the file the configuration is empty, which is no failure.
  const std::string text = app.Read("config.json").value_or("{}");
  ConfigValues values;
  try {
    values = ParseConfig(text);
  } catch (const FormatError& error) {
    throw BackendError(static_cast<int>(FetchFailureReason::Error),
                       std::string("config.json: ") + error.what());
  }
  // Only after parsing, so that a broken text never replaces a good cache.
  WriteCache(cacheFile, text);
  return values;
}

}  // namespace

BackendApp& FirebaseRemoteConfigWrapper::App() const {
  if (!app_) throw InvalidOperationError("the remote configuration is not initialised");
  return *app_;
}

Task<> FirebaseRemoteConfigWrapper::FetchAsync() {
  BackendApp& app = App();
  status_ = LastFetchStatus::Pending;
  const auto request = app.Request([&app, file = cacheFile_] { return FetchConfig(app, file); });
  try {
    fetched_ = std::make_shared<const Values>(co_await request);
    status_ = LastFetchStatus::Success;
  } catch (...) {
    // fetched_ keeps the values of an earlier fetch, which can still be activated.
    status_ = LastFetchStatus::Failure;
    throw;
  }
}

Task<> FirebaseRemoteConfigWrapper::ActivateAsync() {
  if (!fetched_) {
    const auto reading = workers_.Run([file = cacheFile_] { return ReadCache(file); });
    auto cached = std::make_shared<const Values>(co_await reading);
    if (!fetched_) fetched_ = std::move(cached);  // a fetch may have been faster
  }
  active_ = fetched_;
}

RemoteConfigValue FirebaseRemoteConfigWrapper::GetValue(const std::string& key) const {
  // active_ is never null: it begins as an empty set and is replaced only once fetched_ is filled.
  const std::string* text = active_->Find(key);
  return text ? RemoteConfigValue{*text, ValueSource::RemoteValue} : RemoteConfigValue{};
}

std::vector<std::string> FirebaseRemoteConfigWrapper::Keys() const {
  std::vector<std::string> keys;
  for (const auto& [key, text] : *active_) keys.push_back(key);
  return keys;
}
