#pragma once

#include <memory>

#include "base/event.h"

// How features read their settings. A record never changes; when new values come, another one takes
// its place. Hold the pointer while you work with it: `settings->maxEnergy` for one value,
// `const auto energy = settings.Value();` for several, or for a worker. Main thread only.
template <class T>
class ISettings {
 public:
  virtual ~ISettings() = default;
  virtual std::shared_ptr<const T> Value() const = 0;  // never null
  std::shared_ptr<const T> operator->() const { return Value(); }

  Event<> OnUpdate;  // there is a new record
};
