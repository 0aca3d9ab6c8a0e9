#pragma once

#include "base/enum_names.h"
#include "base/event.h"
#include "base/task.h"

// Why the start is waiting. The numbers are told to the player and to support.
enum class InitializationPauseError {
  NoConnection = 100,
  ClockSyncFailure = 200,
  RemoteConfigFailure = 300,
  Exception = 400,
  BrokenSave = 500,
};
template <>
struct EnumNames<InitializationPauseError> {
  static constexpr EnumName all[] = {
      {"NoConnection", InitializationPauseError::NoConnection},
      {"ClockSyncFailure", InitializationPauseError::ClockSyncFailure},
      {"RemoteConfigFailure", InitializationPauseError::RemoteConfigFailure},
      {"Exception", InitializationPauseError::Exception},
      {"BrokenSave", InitializationPauseError::BrokenSave}};
};

// The gate that no start passes without a connection, the network's time and fetched settings.
class IInitializationRequirementsModel {
 public:
  virtual ~IInitializationRequirementsModel() = default;

  virtual Task<> Initialize() = 0;  // done when the gate is passed, however long that takes
  virtual bool IsInitializationPaused() const = 0;

  Event<InitializationPauseError> OnInitializationPaused;
  Event<> OnInitializationResumed;
};
