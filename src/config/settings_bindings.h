#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/json_value.h"
#include "config/remote_config_object.h"
#include "config/settings_key.h"
#include "config/settings_row.h"

// Which row of the table holds which record. Features say so when they are installed; what nobody
// has bound stays the JSON that it is.
class SettingsBindings {
 public:
  using Factory = std::unique_ptr<RemoteConfigObjectBase> (*)(const IRemoteConfigProvider& provider,
                                                              std::string key);

  SettingsBindings();

  // Throws, and the game does not start, when the table has no such row or another record there.
  template <class T>
  void Bind(SettingsKey key) {
    Bind(key, NameOf<T>(), &Create<T>);
  }
  template <class T>
  void Bind(SettingsFamily family) {
    Bind(family, NameOf<T>(), &Create<T>);
  }

  Factory Of(int row) const { return rows_[row]; }
  Factory Of(SettingsFamily family) const { return families_[static_cast<int>(family)]; }

 private:
  template <class T>
  static std::unique_ptr<RemoteConfigObjectBase> Create(const IRemoteConfigProvider& provider,
                                                        std::string key) {
    return std::make_unique<RemoteConfigObject<T>>(provider, std::move(key));
  }
  void Bind(SettingsKey key, std::string_view record, Factory factory);
  void Bind(SettingsFamily family, std::string_view record, Factory factory);

  std::vector<Factory> rows_;  // as in the table
  std::vector<Factory> families_;
};

// The table itself, for whoever goes through all settings.
std::span<const SettingsRow> SettingsRows();
std::span<const SettingsFamilyRow> SettingsFamilyRows();

int PlaceInTable(std::string_view key);  // throws when it has no such row
int RowsHolding(std::string_view record);
std::string_view AssetOf(SettingsKey key);  // its built-in value, in assets/Settings/Remote/
