#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/event.h"
#include "base/ref.h"
#include "config/remote_record.h"

class RemoteConfigObjectBase;
using RemoteConfigObjects = std::vector<Ref<RemoteConfigObjectBase>>;

// Gives the values that the backend has for keys. Main thread only.
class IRemoteConfigProvider {
 public:
  virtual ~IRemoteConfigProvider() = default;

  // Fetched values have become current: who wants its key read again adds itself to the list.
  Event<RemoteConfigObjects*> OnFetchStart;

  // Turns true when the first values of this run have reached everybody, and stays so.
  virtual bool FetchSuccessfulDuringThisSession() const = 0;
  virtual bool IsFetchTimeOut() const = 0;

  // Settings that are loaded afterwards, mostly at the next start, stay on their defaults.
  virtual bool IgnoreRemoteConfig() const = 0;
  virtual void SetIgnoreRemoteConfig(bool isIgnored) = 0;

  virtual std::vector<std::string> AvailableParameterKeys() const = 0;
  virtual void LoadRemoteConfig() = 0;

  // Null when there is no value, or none that can be read; what is broken is logged.
  template <class T>
  std::shared_ptr<const T> TryGetValue(const std::string& key,
                                       bool succeedOnDefaultValue = false) const {
    return std::static_pointer_cast<const T>(
        TryGetRecord(kRemoteRecord<T>, key, succeedOnDefaultValue));
  }
  virtual std::shared_ptr<const void> TryGetRecord(const RemoteRecord& record,
                                                   const std::string& key,
                                                   bool succeedOnDefaultValue) const = 0;
};
