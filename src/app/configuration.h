#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/fields.h"

class Resources;

// What may differ from one machine or build to another.
struct Configuration {
  std::optional<bool> isReachable = {};       // absent: the machine's network interfaces answer
  std::vector<std::string> timeServers = {};  // none: the backend gives the time
  std::string dataFolder = {};                // of saves and preferences; empty: the player's own
  std::string backendFolder = {};             // empty: below the data folder
  std::string adNetworkAnswer = {};           // to the start; empty: it opens; see AdAnswer
  bool hasDesktop = {};                       // that shows reminders while nobody plays
  std::string testStoreAnswer = {};           // empty: its window asks; see StoreAnswer::Named
  bool isDeveloper = {};                      // opens the debug panel to whoever plays here

  // Not in the file, but how this game was started.
  std::vector<std::string> program = {};  // with its options: a reminder starts it again
  std::optional<int> reminder = {};       // whose click it was

  // From "Settings/application.json".
  static Configuration Load(const Resources& resources);

  bool operator==(const Configuration&) const = default;
  static constexpr auto fields = Fields(Field{"isReachable", &Configuration::isReachable},
                                        Field{"timeServers", &Configuration::timeServers},
                                        Field{"dataFolder", &Configuration::dataFolder},
                                        Field{"backendFolder", &Configuration::backendFolder},
                                        Field{"adNetworkAnswer", &Configuration::adNetworkAnswer},
                                        Field{"hasDesktop", &Configuration::hasDesktop},
                                        Field{"testStoreAnswer", &Configuration::testStoreAnswer},
                                        Field{"isDeveloper", &Configuration::isDeveloper});
};
