#pragma once

#include <cerrno>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <string>
#include <string_view>
#include <system_error>

// An empty folder that is gone at the end. Where it can it lies in memory, where
// syncing costs nothing.
class TemporaryFolder {
 public:
  TemporaryFolder() {
    for (const char* place : {"/dev/shm", "/tmp"}) {
      path_ = std::string(place) + "/duskward-XXXXXX";
      if (mkdtemp(path_.data())) return;
    }
    throw std::system_error(errno, std::generic_category(), path_);
  }
  ~TemporaryFolder() { std::filesystem::remove_all(path_); }
  TemporaryFolder(const TemporaryFolder&) = delete;
  TemporaryFolder& operator=(const TemporaryFolder&) = delete;

  const std::string& Path() const { return path_; }
  std::string Path(std::string_view name) const { return path_ + "/" + std::string(name); }

  // Makes the folders on the way, too.
  void Write(std::string_view name, std::string_view text) const {
    const std::filesystem::path file = Path(name);
    std::filesystem::create_directories(file.parent_path());
    std::ofstream(file, std::ios::binary) << text;
  }
  std::string Read(std::string_view name) const {  // empty if there is no such file
    std::ifstream file(Path(name), std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
  }

 private:
  std::string path_;
};
