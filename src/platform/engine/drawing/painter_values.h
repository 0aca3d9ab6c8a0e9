#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "base/geometry.h"

// Values as styles and tags write them. They read the same in every locale.
std::optional<float> ReadNumber(std::string_view text);
std::optional<Color> ReadColor(std::string_view text);  // #RRGGBB, #RRGGBBAA, or a plain name
std::vector<std::string_view> SplitWords(std::string_view text);
