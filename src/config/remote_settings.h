#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/error.h"
#include "base/ordered_map.h"
#include "base/task.h"
#include "config/remote_metadata.h"
#include "config/settings_key.h"

class IRemoteConfigProvider;
class ITaskRunner;
class RemoteSettingsUtils;
class SettingsBindings;

// Holds every tunable value of the game. The settings exist from the beginning, so that others can
// listen to them; they have values after Initialize.
class RemoteSettings {
 public:
  RemoteSettings(const IRemoteConfigProvider& provider, const SettingsBindings& bindings,
                 const RemoteSettingsUtils& defaults, ITaskRunner& workers);
  ~RemoteSettings();

  // Once; whoever asks again gets the same answer. Fails when a built-in value is missing or
  // broken, with its name.
  Task<> Initialize();

  // After the first fetch: players in a test group switch to its variants, and the settings of
  // single templates are made. Keys that come later are not seen before the next start.
  void LateInitialize();

  template <class T>
  RemoteConfigObject<T>& Get(SettingsKey key) const {
    return As<T>(EntryOf(key));
  }
  // Those of all templates, by their numbers.
  template <class T>
  OrderedMap<int, RemoteConfigObject<T>*> GetFamily(SettingsFamily family) const {
    OrderedMap<int, RemoteConfigObject<T>*> members;
    for (const auto& [id, entry] : families_[static_cast<int>(family)]) {
      members.Add(id, &As<T>(*entry));
    }
    return members;
  }
  const RemoteMetadata& Metadata() const { return remoteMetadata_; }

  // By the number behind the prefix: the texts of built-in values, and the names of remote keys.
  OrderedMap<int, std::string> GetAllLocalSettingsWithPrefix(std::string_view prefix) const;
  OrderedMap<int, std::string> GetAllRemoteSettingsWithPrefix(std::string_view prefix) const;

 private:
  using Entry = std::shared_ptr<RemoteConfigObjectBase>;

  template <class T>
  static RemoteConfigObject<T>& As(RemoteConfigObjectBase& entry) {
    if (auto* object = dynamic_cast<RemoteConfigObject<T>*>(&entry)) return *object;
    throw InvalidOperationError(entry.Key() + " was not bound to the record that is asked for");
  }

  RemoteConfigObjectBase& EntryOf(std::string_view key) const;
  Task<> LoadEntries();
  void SwitchToVariants(int testId);
  void CreateFamily(SettingsFamily family);

  const IRemoteConfigProvider& provider_;
  const SettingsBindings& bindings_;
  const RemoteSettingsUtils& defaults_;
  ITaskRunner& workers_;

  std::vector<Entry> entries_;  // as in the table
  std::vector<OrderedMap<int, Entry>> families_;
  RemoteMetadata remoteMetadata_;
  OrderedMap<std::string, std::string> settings_;  // the built-in texts, by asset
  std::vector<std::string> firebaseKeys_;
  Task<> initialization_;
};
