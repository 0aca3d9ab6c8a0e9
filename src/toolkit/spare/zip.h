#pragma once

#include <cstddef>
#include <map>
#include <string>
#include <string_view>

using FilesByName = std::map<std::string, std::string, std::less<>>;

// The files of a zip archive, by their paths in it. Throws FormatError when it is damaged, when a
// name leads out of the archive, or when the files are longer than `longestTotal` together.
FilesByName Unzip(std::string_view archive, size_t longestTotal);
