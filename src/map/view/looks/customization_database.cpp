/*
 * Finds the button picture of a look by its uid, in the simple or the premium list.
 */
#include "map/view/looks/customization_database.h"

#include <algorithm>

#include "base/error.h"

static const std::string& PatternOf(const std::vector<CustomizationDatabaseEntry>& entries,
                                    int uid) {
  // The first entry with the uid wins. The returned reference points into the list, so it holds
  // only while the entries stay unchanged.
  const auto found = std::ranges::find(entries, uid, &CustomizationDatabaseEntry::customizationUid);
  if (found != entries.end()) return found->sprite;
  throw InvalidOperationError("the look " + std::to_string(uid) + " has no picture");
}

const std::string& CustomizationDatabase::GetSimpleCustomizationButtonPattern(int uid) const {
  return PatternOf(simpleEntries, uid);
}

const std::string& CustomizationDatabase::GetPremiumCustomizationButtonPattern(int uid) const {
  return PatternOf(premiumEntries, uid);
}
