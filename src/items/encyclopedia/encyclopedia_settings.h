/*
 * Describes a board's encyclopedia as sections of entries, with rewards on three levels: the
 * entry, the section and the whole list. The field lists tie each member to its key in the
 * configuration, and some keys differ from the member names. The alias at the end makes the whole
 * available as a remote setting.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "config/remote_facade.h"
#include "values/generic_reward_settings.h"

struct EncyclopediaEntrySettings {
  int itemId = {};
  // An entry that leaves this empty is dropped by the model when the list is loaded.
  std::vector<GenericRewardSettings> rewards = {};

  bool operator==(const EncyclopediaEntrySettings&) const = default;
  // The key is "id", not the member's name.
  static constexpr auto fields = Fields(Field{"id", &EncyclopediaEntrySettings::itemId},
                                        Field{"rewards", &EncyclopediaEntrySettings::rewards});
};

struct EncyclopediaSectionSettings {
  std::string name = {};  // a term
  std::vector<EncyclopediaEntrySettings> entries = {};
  // Unset means that completing the section pays nothing extra. An empty list that is set still
  // counts as a reward, and its event is raised.
  std::optional<std::vector<GenericRewardSettings>> rewards = {};  // for all of them

  bool operator==(const EncyclopediaSectionSettings&) const = default;
  static constexpr auto fields = Fields(Field{"name", &EncyclopediaSectionSettings::name},
                                        Field{"entries", &EncyclopediaSectionSettings::entries},
                                        Field{"rewards", &EncyclopediaSectionSettings::rewards});
};

// The list of a board: what can be found on it, and what each find pays.
struct EncyclopediaSettings {
  static constexpr bool mayBeNull = true;

  bool isEnabled = {};
  std::string title = {};                                          // a term
  // Paid once by the claim that completes the last section; unset, that claim raises no final
  // event.
  std::optional<std::vector<GenericRewardSettings>> rewards = {};  // for all sections
  std::vector<EncyclopediaSectionSettings> sections = {};

  bool operator==(const EncyclopediaSettings&) const = default;
  // The key of isEnabled is "enabled".
  static constexpr auto fields = Fields(Field{"enabled", &EncyclopediaSettings::isEnabled},
                                        Field{"title", &EncyclopediaSettings::title},
                                        Field{"rewards", &EncyclopediaSettings::rewards},
                                        Field{"sections", &EncyclopediaSettings::sections});
};

using RemoteEncyclopediaSettings = RemoteFacade<EncyclopediaSettings, "encyclopediaSettings">;
