#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "base/ordered_map.h"

// Finds the entries of a table by name and by id, and knows which id has which special role.
class NameIndex {
 public:
  // Both throw when the name, id or role is there already.
  void AddEntry(const std::string& name, int id);  // gets the next place
  void AddRole(int role, int id);

  std::optional<size_t> PlaceOf(std::string_view name) const;
  std::optional<size_t> PlaceOf(int id) const;
  std::optional<int> IdOfRole(int role) const;

 private:
  OrderedMap<std::string, size_t> byName_;
  OrderedMap<int, size_t> byId_;
  OrderedMap<int, int> idByRole_;
};
