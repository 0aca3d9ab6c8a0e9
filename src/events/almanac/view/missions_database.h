/*
 * Declares the data that gives each card format its background and each mission type its icon. The
 * structs list their members in a static table of names and member pointers, and the enum has a
 * table of names beside it. These tables are kept by hand: a new member or enumerator has to be
 * entered there too.
 */
#pragma once

#include <string>
#include <vector>

#include "base/enum_names.h"
#include "base/fields.h"
#include "events/almanac/almanac_data.h"

enum class ZidezadePassMissionVisualFormat { Daily, PremiumDaily, Monthly };
template <>
struct EnumNames<ZidezadePassMissionVisualFormat> {
  using enum ZidezadePassMissionVisualFormat;
  // A format without a row here has no name in this table, and the compiler does not point it out.
  static constexpr EnumName all[] = {
      {"Daily", Daily}, {"PremiumDaily", PremiumDaily}, {"Monthly", Monthly}};
};

struct ZidezadePassBaseMissionEntry {
  ZidezadePassMissionVisualFormat missionVisualFormat = {};
  std::string background = {};

  // Pairs a name with each member; one that is left out cannot be reached through this table.
  static constexpr auto fields =
      Fields(Field{"missionVisualFormat", &ZidezadePassBaseMissionEntry::missionVisualFormat},
             Field{"background", &ZidezadePassBaseMissionEntry::background});
};

struct ZidezadePassIconMissionEntry {
  ZidezadePassMissionType missionType = {};
  std::string icon = {};

  static constexpr auto fields =
      Fields(Field{"missionType", &ZidezadePassIconMissionEntry::missionType},
             Field{"icon", &ZidezadePassIconMissionEntry::icon});
};

// The cards of tasks, and their pictures. Those for certain items show the item instead.
struct ZidezadePassMissionsDatabase {
  static constexpr const char* kName = "ZidezadePassMissionsDatabase";
  std::vector<ZidezadePassBaseMissionEntry> missionEntries = {};
  std::vector<ZidezadePassIconMissionEntry> missionIcons = {};

  // Both log and throw when there is none.
  const std::string& GetBaseMissionVisualByFormatType(ZidezadePassMissionVisualFormat format) const;
  // The result refers to a string inside the lists, so it must not be kept beyond a change to them
  // or the end of the database.
  const std::string& GetIconMissionVisualByMissionType(ZidezadePassMissionType type) const;

  static constexpr auto fields =
      Fields(Field{"missionEntries", &ZidezadePassMissionsDatabase::missionEntries},
             Field{"missionIcons", &ZidezadePassMissionsDatabase::missionIcons});
};
