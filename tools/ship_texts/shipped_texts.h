#pragma once

#include <filesystem>
#include <string>
#include <string_view>

// Writes the texts of the game into `shipped` as players get them, without spaces and with the
// built-in settings enciphered; Settings/VantorelFrameworkSettings.json says so there.
void ShipTexts(const std::filesystem::path& assets, const std::filesystem::path& made,
               const std::filesystem::path& shipped);

std::string Minified(std::string_view json);  // without the spaces between its words
