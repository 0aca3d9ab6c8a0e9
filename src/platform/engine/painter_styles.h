#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/geometry.h"

// One look of a file in assets/Styles, as it stands there.
struct StyleEntry {
  std::string_view name;
  std::string_view like;  // the look above it that it starts from
  std::vector<std::pair<std::string_view, std::string_view>> attributes;  // the others
};

// A missing file has no entries. What `read` refuses with a FormatError is logged and skipped.
void ReadStyleFile(const std::string& path, const std::function<void(const StyleEntry&)>& read);

// These throw FormatError.
float NumberIn(std::string_view text);
Color ColorIn(std::string_view text);
