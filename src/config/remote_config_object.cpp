/*
 * Keeps the current value of a setting and decides when it is replaced. Values are asked from the
 * provider, or come from an activation through Take. Take refuses a missing or equal value, so
 * OnValueChange follows only a real change.
 */
#include "config/remote_config_object.h"

#include "config/remote_config_provider.h"

void RemoteConfigObjectBase::StartFrom(std::shared_ptr<const void> defaultValue) {
  value_ = std::move(defaultValue);
  isLocal_ = provider_.IgnoreRemoteConfig();
  if (isLocal_) return;
  SetAutoRefresh(true);
  if (auto remote = provider_.TryGetRecord(record_, key_, false)) value_ = std::move(remote);
}

bool RemoteConfigObjectBase::SwitchTo(const std::string& key) {
  if (isLocal_) return false;
  auto remote = provider_.TryGetRecord(record_, key, false);
  if (!remote) return false;
  key_ = key;
  value_ = std::move(remote);
  OnSwitched.Raise();
  return true;
}

void RemoteConfigObjectBase::Refresh() {
  if (Take(key_, provider_.TryGetRecord(record_, key_, false))) OnValueChange.Raise();
}

void RemoteConfigObjectBase::SetAutoRefresh(bool isOn) {
  // Ends the old subscription first, so that turning it on twice does not list the setting twice.
  autoRefresh_ = {};
  if (!isOn) return;
  autoRefresh_ = provider_.OnFetchStart.Subscribe(
      [this](RemoteConfigObjects* objects) { objects->push_back(*this); });
}

bool RemoteConfigObjectBase::Take(const std::string& key, std::shared_ptr<const void> value) {
  // The key differs when SwitchTo ran while a worker was still reading the old one.
  if (!value || key != key_) return false;
  if (value_ && record_.areEqual(value_.get(), value.get())) return false;
  value_ = std::move(value);
  return true;
}
