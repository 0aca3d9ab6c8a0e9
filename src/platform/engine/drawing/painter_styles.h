#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/error.h"
#include "base/geometry.h"

// One look of a file in assets/Styles, as it stands there.
struct StyleEntry {
  std::string_view name;
  std::string_view like;  // the look above it that it starts from
  std::vector<std::pair<std::string_view, std::string_view>> attributes;  // the others
};

// A missing file has no entries. What `read` refuses with a FormatError is logged and skipped.
void ReadStyleFile(const std::string& path, const std::function<void(const StyleEntry&)>& read);

template <class Look>
using NamedLooks = std::map<std::string, Look, std::less<>>;

// Each starts from the one it is like; then `read` takes its attributes one by one.
template <class Look>
NamedLooks<Look> ReadLooks(const std::vector<std::string>& assetFolders, const std::string& file,
                           void (*read)(Look&, std::string_view name, std::string_view value)) {
  NamedLooks<Look> looks;
  const auto add = [&](const StyleEntry& entry) {
    Look look;
    if (!entry.like.empty()) {
      const auto other = looks.find(entry.like);
      if (other == looks.end()) {
        throw FormatError("there is no " + std::string(entry.like) + " above it");
      }
      look = other->second;
    }
    for (const auto& [name, value] : entry.attributes) read(look, name, value);
    looks.emplace(entry.name, std::move(look));
  };
  for (const std::string& folder : assetFolders) ReadStyleFile(folder + "/Styles/" + file, add);
  return looks;
}

// These throw FormatError.
float NumberIn(std::string_view text);
Color ColorIn(std::string_view text);
