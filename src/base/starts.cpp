/*
 * Keeps one start function for each type, together with a name for messages.
 */
#include "base/starts.h"

#include "base/log.h"

void Starts::Add(TypeKey type, std::string_view name, Start start) {
  // The error does not stop the second way to start: it replaces the first.
  if (starts_.contains(type)) LogError("{} is given two ways to start", name);
  starts_[type] = {name, std::move(start)};
}

const Starts::Start* Starts::Find(TypeKey type) const {
  const auto entry = starts_.find(type);
  return entry == starts_.end() ? nullptr : &entry->second.start;
}

std::vector<std::string_view> Starts::Forgotten(const std::function<bool(TypeKey)>& hasRow) const {
  std::vector<std::string_view> names;
  for (const auto& [type, entry] : starts_) {
    if (!hasRow(type)) names.push_back(entry.name);
  }
  return names;
}
