/*
 * Holds the table of button pictures, one list for simple looks and one for premium ones, with the
 * field descriptions that tie its names to its members. A uid is searched only in the list asked
 * for, so a premium look listed among the simple ones is not found.
 */
#pragma once

#include <string>
#include <vector>

#include "base/fields.h"

struct CustomizationDatabaseEntry {
  int customizationUid = {};
  std::string sprite = {};

  // A new member needs its own line here, or it is left out of the description.
  static constexpr auto fields =
      Fields(Field{"customizationUid", &CustomizationDatabaseEntry::customizationUid},
             Field{"sprite", &CustomizationDatabaseEntry::sprite});
};

// The pictures on the buttons of the looks. Both throw for a look without one.
struct CustomizationDatabase {
  static constexpr const char* kName = "CustomizationDatabase";
  std::vector<CustomizationDatabaseEntry> simpleEntries = {};
  std::vector<CustomizationDatabaseEntry> premiumEntries = {};

  const std::string& GetSimpleCustomizationButtonPattern(int uid) const;
  const std::string& GetPremiumCustomizationButtonPattern(int uid) const;

  static constexpr auto fields =
      Fields(Field{"simpleEntries", &CustomizationDatabase::simpleEntries},
             Field{"premiumEntries", &CustomizationDatabase::premiumEntries});
};
