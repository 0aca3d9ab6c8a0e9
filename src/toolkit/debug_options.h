#pragma once

#include <functional>
#include <string>

// A switch that the debug panel shows.
struct DebugToggle {
  std::string category;
  std::string name;
  std::function<bool()> read;
  std::function<void(bool)> write;
};

// Where services offer their switches to the debug panel.
class IDebugOptionRegistry {
 public:
  virtual ~IDebugOptionRegistry() = default;
  virtual void Add(DebugToggle toggle) = 0;
};
