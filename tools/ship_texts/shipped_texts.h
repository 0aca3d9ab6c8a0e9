#pragma once

#include <filesystem>
#include <string>
#include <string_view>

// What Settings/VantorelFrameworkSettings.json wants to be stored otherwise than it is written:
// `minifyJsons` is about all texts of the content, `encryptSettings` about the built-in settings.
// They go into `shipped`, where the game looks first. Nothing else is left there.
void ShipTexts(const std::filesystem::path& assets, const std::filesystem::path& made,
               const std::filesystem::path& shipped);

std::string Minified(std::string_view json);  // without the spaces between its words
