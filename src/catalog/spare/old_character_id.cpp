/*
 * Gives the localization term for an old character number, or an empty text when there is none.
 * The bandits are handled first as a range; the others are looked up in a table of aliases, whose
 * text is added to a common prefix.
 */
#include "catalog/spare/old_character_id.h"

#include <algorithm>

#include "base/enum_names.h"

std::string GetLocalizationTag(OldCharacterId id) {
  using enum OldCharacterId;
  // Each alias becomes the end of a term, so changing one changes which text is found: "dara"
  // gives "Main/alias_dara". Noodle and MCMixamo have no line here and therefore get an empty
  // result.
  static constexpr EnumName kAliases[] = {{"mc", MC},
                                          {"fenn", Fenn},
                                          {"toast", Toast},
                                          {"dara", Dara},
                                          {"tully", Tully},
                                          {"marlow", Marlow},
                                          {"hesper", Hesper},
                                          {"quince", Quince},
                                          {"static", Static},
                                          {"odd", Odd},
                                          {"bo", Bo},
                                          {"ivy", Ivy},
                                          {"kip", Kip},
                                          {"rue", Rue},
                                          {"sol", Sol},
                                          {"nura", Nura},
                                          {"amir", Amir},
                                          {"mossy", Mossy},
                                          {"pickle", Pickle},
                                          {"dumpling", Dumpling},
                                          {"neighbour", Neighbour},
                                          {"child", Child},
                                          {"zombie", Zombie},
                                          {"unknown", Unknown}};

  // All seven bandits, 800 to 806, share one term. The test relies on their numbers being
  // consecutive, so no other character may be put between them.
  if (id >= Bandit1 && id <= Bandit7) return "Main/alias_bandit";
  // Compared as a number, so a value cast from outside the enum simply finds nothing.
  const auto* alias = std::ranges::find(kAliases, static_cast<long long>(id), &EnumName::value);
  return alias == std::end(kAliases) ? "" : "Main/alias_" + std::string(alias->name);
}
