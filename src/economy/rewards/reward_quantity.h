#pragma once

#include <string>
#include <string_view>

struct GenericRewardSettings;

// "1,500" behind the icon of energy, gems or coins, which is as large as `emojiSize` letters. What
// has no icon shows its bare number.
std::string GetQuantityString(const GenericRewardSettings& reward, std::string_view languageCode,
                              float emojiSize = 1);
