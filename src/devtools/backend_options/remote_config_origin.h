#pragma once

#include <string>

#include "base/enum_names.h"
#include "base/task.h"

class Device;
class Scope;

// Where remote settings come from; holds from the next start on.
enum class RemoteConfigOrigin { Local, Development, Production };
template <>
struct EnumNames<RemoteConfigOrigin> {
  using enum RemoteConfigOrigin;
  static constexpr EnumName all[] = {
      {"Local", Local}, {"Development", Development}, {"Production", Production}};
};

RemoteConfigOrigin GetRemoteConfigOrigin(Scope& services);
void SetRemoteConfigOrigin(Scope& services, RemoteConfigOrigin origin);

// The token itself never reaches the log.
Task<> CopyToken(Device& device, Task<std::string> token, std::string kind);
