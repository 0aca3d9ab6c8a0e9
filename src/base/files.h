#pragma once

#include <optional>
#include <string>
#include <string_view>

// Whole files. What the system refuses is thrown as a std::system_error that names the path.

std::optional<std::string> ReadFile(const std::string& path);  // none: there is no such file

// The file holds the old text or the new one, whatever happens meanwhile, a power cut included, and
// only its owner may read it. It is written beside its place first, under its name with `ending`.
void ReplaceFile(const std::string& path, std::string_view text, std::string_view ending = ".new");

// Moves a file to another name in its folder, for good.
void MoveFile(const std::string& from, const std::string& to);
// A file that was renamed or removed may come back after a power cut until its folder is synced.
void SyncFolderOf(const std::string& path);
