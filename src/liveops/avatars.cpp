/*
 * Finds a contestant's avatar by id, trying the player's own entry first and then the rivals, and
 * logs before it throws when neither has it.
 */
#include "liveops/avatars.h"

#include <fmt/core.h>

#include <algorithm>

#include "base/error.h"
#include "base/log.h"

const LiveOpsAvatarDatabaseEntry& LiveOpsAvatarDatabase::GetById(int avatarId) const {
  if (avatarId == PlayerAvatarId()) return playerEntry;
  // Of rivals with the same id the first wins.
  const auto found = std::ranges::find(entries, avatarId, &LiveOpsAvatarDatabaseEntry::avatarId);
  if (found != entries.end()) return *found;
  const std::string message = fmt::format("Could not find Avatar for id: {}.", avatarId);
  LogError("Exception caused when using First! Log Info: {}", message);
  throw InvalidOperationError(message);
}
