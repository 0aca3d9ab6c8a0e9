/*
 * Holds the list of player ids that count as developers, which can be supplied as remote settings
 * under the name given at the end.
 */
#pragma once

#include <string>
#include <vector>

#include "base/fields.h"
#include "config/remote_facade.h"

struct DeveloperSettings {
  std::vector<std::string> developerIds = {};  // by which the backend knows them

  bool operator==(const DeveloperSettings&) const = default;
  static constexpr auto fields = Fields(Field{"developerIds", &DeveloperSettings::developerIds});
};

using RemoteDeveloperSettings = RemoteFacade<DeveloperSettings, "developerSettings">;
