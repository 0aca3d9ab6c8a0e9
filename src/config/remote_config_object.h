#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "base/event.h"
#include "base/ref.h"
#include "config/remote_record.h"

class IRemoteConfigProvider;

// The part of a setting that does not depend on its record.
class RemoteConfigObjectBase : public Referable {
 public:
  virtual ~RemoteConfigObjectBase() = default;

  const std::string& Key() const { return key_; }
  const RemoteRecord& Record() const { return record_; }

  // Takes the built-in value, or the remote one where there is one, and follows it from then on.
  // Throws when the text does not fit the record.
  void Start(std::string_view defaultJson, JsonSlips* slips = nullptr) {
    StartFrom(record_.read(defaultJson, slips));
  }
  void Start() { StartFrom(nullptr); }  // without a built-in value

  // Follows another key from now on. Nobody is told of the new value but those who keep something
  // made from the old one. False: there is no such value, nothing changed.
  bool SwitchTo(const std::string& key);

  void Refresh();  // reads the key once more
  void SetAutoRefresh(bool isOn);

  // Stores what was read for a key. False: the value is the same, or the key no longer ours.
  bool Take(const std::string& key, std::shared_ptr<const void> value);

  Event<> OnValueChange;
  Event<> OnSwitched;

 protected:
  RemoteConfigObjectBase(const IRemoteConfigProvider& provider, const RemoteRecord& record,
                         std::string key)
      : provider_(provider), record_(record), key_(std::move(key)) {}
  void StartFrom(std::shared_ptr<const void> defaultValue);

  std::shared_ptr<const void> value_;

 private:
  const IRemoteConfigProvider& provider_;
  const RemoteRecord& record_;
  std::string key_;
  bool isLocal_ = true;  // remote values are ignored for good
  Subscription autoRefresh_;
};

// One setting: the value that the backend has for its key, else the built-in one. A value never
// changes; another one takes its place. Hold the pointer while you work with it.
template <class T>
class RemoteConfigObject final : public RemoteConfigObjectBase {
 public:
  RemoteConfigObject(const IRemoteConfigProvider& provider, std::string key)
      : RemoteConfigObjectBase(provider, kRemoteRecord<T>, std::move(key)) {}
  RemoteConfigObject(const IRemoteConfigProvider& provider, std::string key, T defaultValue)
      : RemoteConfigObject(provider, std::move(key)) {
    StartFrom(std::make_shared<const T>(std::move(defaultValue)));
  }

  // Null before Start, and while there is neither a remote nor a built-in value.
  std::shared_ptr<const T> Value() const { return std::static_pointer_cast<const T>(value_); }
};
