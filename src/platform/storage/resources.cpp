/*
 * Looks up files by relative name in a list of root folders, in the order given. Path and List
 * first put the name through IsResourceName, and Read relies on Path for it. Nothing is remembered
 * between calls.
 */
#include "platform/storage/resources.h"

#include <filesystem>
#include <set>

#include "base/files.h"

bool IsResourceName(std::string_view name) {
  if (name.empty() || name.front() == '/' || name.find('\0') != name.npos) return false;
  // Runs up to and including the size, so that a closing slash leaves an empty last part: "a/"
  // gives "a" and then "", which is refused.
  for (size_t start = 0; start <= name.size();) {
    const size_t end = std::min(name.find('/', start), name.size());
    const std::string_view part = name.substr(start, end - start);
    if (part.empty() || part == "." || part == "..") return false;
    start = end + 1;
  }
  return name.find('\\') == name.npos;
}

Resources::Resources(std::vector<std::string> folders) : folders_(std::move(folders)) {}

std::optional<std::string> Resources::Path(std::string_view name) const {
  if (!IsResourceName(name)) return {};
  for (const std::string& folder : folders_) {
    const std::filesystem::path path = std::filesystem::path(folder) / name;
    // With an error code, a folder that cannot be examined counts as not having the file, and the
    // search goes on.
    std::error_code error;
    if (std::filesystem::is_regular_file(path, error)) return path.string();
  }
  return {};
}

std::optional<std::string> Resources::Read(std::string_view name) const {
  const std::optional<std::string> path = Path(name);
  if (!path) return {};
  return ReadFile(*path);
}

std::vector<std::string> Resources::List(std::string_view folder, std::string_view ending) const {
  if (!IsResourceName(folder)) return {};
  // Sorts the names and keeps one of each when several roots have the same file.
  std::set<std::string> names;
  for (const std::string& root : folders_) {
    std::error_code error;
    for (const auto& entry :
         std::filesystem::directory_iterator(std::filesystem::path(root) / folder, error)) {
      const std::string name = entry.path().filename().string();
      if (entry.is_regular_file(error) && name.ends_with(ending)) names.insert(name);
    }
  }
  return {names.begin(), names.end()};
}
