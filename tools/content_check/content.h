#pragma once

#include <filesystem>
#include <string>
#include <vector>

// Looks through the content under `assets` for names of sprites, sounds and texts that don't exist,
// and for texts that differ between the languages. `made` is the folder of packed pictures and
// rendered sounds. Each problem is a line that names its file.
std::vector<std::string> FindProblems(const std::filesystem::path& assets,
                                      const std::filesystem::path& made);
