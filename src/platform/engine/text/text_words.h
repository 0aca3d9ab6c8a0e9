#pragma once

#include <cstddef>
#include <string_view>
#include <vector>

struct WholeWord {
  std::size_t from, to;  // bytes
};

// Korean words, and the short phrases of Japanese, which has no spaces: Pango would end a line
// after any of their letters. Also a number that ends a clause, with the word before it.
std::vector<WholeWord> WordsToKeepWhole(std::string_view text);
