#include "app/testing/player/player_kind.h"

#include <string>

#include "base/error.h"

// Shopper and customer come only when called by name; an empty name keeps the other three, and an
// unknown one throws instead of returning nobody.
std::vector<PlayerKind> PlayerKindsNamed(std::string_view name) {
  if (name == kShopper.name) return {kShopper};
  if (name == kCustomer.name) return {kCustomer};
  std::vector<PlayerKind> kinds = {kCarefulPlayer, kCarelessPlayer, kSlowPlayer};
  std::erase_if(kinds, [&](const PlayerKind& kind) { return !name.empty() && name != kind.name; });
  if (kinds.empty()) throw ArgumentError("no player is " + std::string(name));
  return kinds;
}
