#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Everything that is not code, by its path below the asset folders: "Popups/NoConnection.xml".
// A name that is missing, or that leaves the folders, is none and asked for again next time.
class Resources {
 public:
  explicit Resources(std::vector<std::string> folders);  // the first that has it answers

  std::optional<std::string> Path(std::string_view name) const;  // where the file lies
  std::optional<std::string> Read(std::string_view name) const;
  // Names of the files directly in a folder, sorted; `ending` such as ".json".
  std::vector<std::string> List(std::string_view folder, std::string_view ending = "") const;

  const std::vector<std::string>& Folders() const { return folders_; }

 private:
  std::vector<std::string> folders_;
};

// Letters, digits and the like in folders and file; no "..", no leading slash.
bool IsResourceName(std::string_view name);
