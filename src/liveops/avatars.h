/*
 * Holds the looks of a contest's participants, one entry for the player and a list for his rivals,
 * and finds them by id. The player's id is whatever playerEntry carries, so a change there changes
 * the lookup too.
 */
#pragma once

#include <string>
#include <vector>

#include "base/fields.h"

// The face of one who takes part in a contest. Pictures are names of sprites, colours are
// "#FFE9A8".
struct LiveOpsAvatarDatabaseEntry {
  int avatarId = {};
  std::string avatarIcon = {};
  std::string avatarBigIcon = {};
  std::string backgroundIcon = {};
  std::string backgroundColor = {};
  std::string frameIcon = {};
  std::string frameColor = {};
  std::string nameTextColor = {};
  std::string pointsTextColor = {};

  bool operator==(const LiveOpsAvatarDatabaseEntry&) const = default;
  using Self = LiveOpsAvatarDatabaseEntry;
  // A new member must be added here by hand; the defaulted comparison above picks it up by itself.
  static constexpr auto fields = Fields(
      Field{"avatarId", &Self::avatarId}, Field{"avatarIcon", &Self::avatarIcon},
      Field{"avatarBigIcon", &Self::avatarBigIcon}, Field{"backgroundIcon", &Self::backgroundIcon},
      Field{"backgroundColor", &Self::backgroundColor}, Field{"frameIcon", &Self::frameIcon},
      Field{"frameColor", &Self::frameColor}, Field{"nameTextColor", &Self::nameTextColor},
      Field{"pointsTextColor", &Self::pointsTextColor});
};

// A rival who shares the player's id cannot be reached through GetById, which answers with
// playerEntry first.
struct LiveOpsAvatarDatabase {
  LiveOpsAvatarDatabaseEntry playerEntry = {};
  std::vector<LiveOpsAvatarDatabaseEntry> entries = {};  // of his rivals

  int PlayerAvatarId() const { return playerEntry.avatarId; }
  // The reference points into this database: adding to or clearing `entries` can leave it
  // dangling.
  const LiveOpsAvatarDatabaseEntry& GetById(int avatarId) const;  // throws when there is none

  bool operator==(const LiveOpsAvatarDatabase&) const = default;
  static constexpr const char* kName = "LiveOpsAvatarDatabase";
  static constexpr auto fields = Fields(Field{"playerEntry", &LiveOpsAvatarDatabase::playerEntry},
                                        Field{"entries", &LiveOpsAvatarDatabase::entries});
};
