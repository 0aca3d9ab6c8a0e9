/*
 * Keeps three maps in step, so that a name or an id leads to a place in a table, and a role leads
 * to an id. Doubles are refused while the maps are filled.
 */
#include "catalog/characters/name_index.h"

#include <fmt/core.h>

#include "base/error.h"

void NameIndex::AddEntry(const std::string& name, int id) {
  // Taken before either map grows, so that name and id share one place: the first entry gets 0,
  // the second 1.
  const size_t place = byId_.size();
  if (!byName_.Add(name, place) || !byId_.Add(id, place)) {
    throw FormatError(fmt::format("the name {} or the id {} stands twice", name, id));
  }
}

void NameIndex::AddRole(int role, int id) {
  // Only the role must be unique: one id may have several roles.
  if (!idByRole_.Add(role, id)) throw FormatError(fmt::format("the role {} stands twice", role));
}

std::optional<size_t> NameIndex::PlaceOf(std::string_view name) const {
  const size_t* place = byName_.Find(name);
  return place ? std::optional(*place) : std::nullopt;
}

std::optional<size_t> NameIndex::PlaceOf(int id) const {
  const size_t* place = byId_.Find(id);
  return place ? std::optional(*place) : std::nullopt;
}

std::optional<int> NameIndex::IdOfRole(int role) const {
  const int* id = idByRole_.Find(role);
  return id ? std::optional(*id) : std::nullopt;
}
