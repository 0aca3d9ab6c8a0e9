#pragma once

#include <cstddef>
#include <string_view>

// The number of bytes of the character at the start of the text; 0 when it is no valid UTF-8.
size_t CharacterLength(std::string_view text);

bool IsUtf8(std::string_view text);
