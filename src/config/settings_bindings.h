#pragma once

#include <array>
#include <memory>
#include <string>

#include "base/json_value.h"
#include "config/remote_config_object.h"
#include "config/settings_table.h"

// Which row of the table holds which record. Features say so when they are installed; what nobody
// has bound stays the JSON that it is.
class SettingsBindings {
 public:
  using Factory = std::unique_ptr<RemoteConfigObjectBase> (*)(const IRemoteConfigProvider& provider,
                                                              std::string key);

  SettingsBindings() {
    rows_.fill(&Create<JsonValue>);
    families_.fill(&Create<JsonValue>);
  }

  template <class T, SettingsKey key>
  void Bind() {
    static_assert(NameOf<T>() == kSettings[key.row].record, "the row holds another record");
    rows_[key.row] = &Create<T>;
  }
  template <class T, SettingsFamily family>
  void Bind() {
    static_assert(NameOf<T>() == RowOf(family).record, "the family holds another record");
    families_[static_cast<int>(family)] = &Create<T>;
  }

  Factory Of(int row) const { return rows_[row]; }
  Factory Of(SettingsFamily family) const { return families_[static_cast<int>(family)]; }

 private:
  template <class T>
  static std::unique_ptr<RemoteConfigObjectBase> Create(const IRemoteConfigProvider& provider,
                                                        std::string key) {
    return std::make_unique<RemoteConfigObject<T>>(provider, std::move(key));
  }

  std::array<Factory, std::size(kSettings)> rows_;
  std::array<Factory, std::size(kSettingsFamilies)> families_;
};
