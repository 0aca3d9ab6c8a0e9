#pragma once

#include "config/remote_settings.h"
#include "config/settings.h"

// The settings of one row of the table. A feature names its own beside the record:
//   using RemoteEnergySettings = RemoteFacade<EnergySettings, "energySettings">;
// and installs them with AddSettings.
template <class T, SettingsKey key>
class RemoteFacade final : public ISettings<T> {
 public:
  using Record = T;
  static constexpr SettingsKey kKey = key;

  explicit RemoteFacade(const RemoteSettings& settings)
      : entry_(settings.Get<T>(key)),
        changes_(entry_.OnValueChange.Subscribe([this] { this->OnUpdate.Raise(); })) {}

  std::shared_ptr<const T> Value() const override {
    auto value = entry_.Value();
    if (!value) throw InvalidOperationError(entry_.Key() + " is read before it is loaded");
    return value;
  }

 private:
  const RemoteConfigObject<T>& entry_;
  Subscription changes_;
};
