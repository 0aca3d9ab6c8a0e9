#pragma once

#include <string>
#include <string_view>

// Texts as gzip data and back. Damaged data, and data that would grow beyond the limit, is refused
// with a FormatError.
std::string Compress(std::string_view text);
std::string Decompress(std::string_view gzip, size_t largestText = 64 << 20);
