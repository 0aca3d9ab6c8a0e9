#pragma once

#include <cstddef>
#include <string_view>
#include <vector>

struct WholeWord {
  std::size_t from, to;  // bytes
};

// Korean words, and the short phrases of Japanese, which has no spaces: Pango would end a line
// after any of their letters.
std::vector<WholeWord> WordsToKeepWhole(std::string_view text);
