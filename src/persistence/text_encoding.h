#pragma once

#include <string>

// The text of a file: UTF-8, unless its first bytes name another encoding. They are not part of it.
std::string DecodeFileText(std::string bytes);
