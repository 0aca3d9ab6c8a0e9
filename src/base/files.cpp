/*
 * Reads and writes whole files through descriptors that OpenFile closes when it goes out of scope,
 * also when an exception passes. ReplaceFile writes and syncs a file beside the target, closes it,
 * and only then renames it and syncs the folder; in another order a power cut could leave the name
 * on incomplete text.
 */
#include "base/files.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <filesystem>
#include <system_error>

namespace {

// Takes the reason from errno, so nothing that could change errno may run between the failed call
// and this one.
[[noreturn]] void ThrowSystemError(const std::string& path) {
  throw std::system_error(errno, std::generic_category(), path);
}

class OpenFile {
 public:
  OpenFile(const std::string& path, int flags)
      : path_(path), number_(open(path.c_str(), flags | O_CLOEXEC, 0600)) {
    if (number_ < 0) ThrowSystemError(path_);
  }
  ~OpenFile() { close(number_); }
  OpenFile(const OpenFile&) = delete;

  std::string ReadAll() {
    std::string bytes;
    size_t length = 0;
    // The count starts at 1 just to enter the loop, and a read of 0 bytes ends it. The buffer has
    // 65536 bytes until twice the length is more, so each read has room.
    for (ssize_t count = 1; count > 0; length += count) {
      bytes.resize(std::max<size_t>(length * 2, 64 << 10));
      count = read(number_, bytes.data() + length, bytes.size() - length);
      if (count < 0) ThrowSystemError(path_);
    }
    bytes.resize(length);
    return bytes;
  }
  void Write(std::string_view text) {
    while (!text.empty()) {
      // A write may take only part of the text; the rest goes round again.
      const ssize_t count = write(number_, text.data(), text.size());
      if (count < 0 && errno == EINTR) continue;
      if (count < 0) ThrowSystemError(path_);
      text.remove_prefix(count);
    }
  }
  void Sync() {
    // Some file systems have nothing to sync for folders and say that the call is invalid.
    if (fsync(number_) != 0 && errno != EINVAL) ThrowSystemError(path_);
  }

 private:
  const std::string path_;
  const int number_;
};

}  // namespace

std::optional<std::string> ReadFile(const std::string& path) {
  try {
    return OpenFile(path, O_RDONLY).ReadAll();
  } catch (const std::system_error& error) {
    if (error.code() == std::errc::no_such_file_or_directory) return std::nullopt;
    throw;
  }
}

void ReplaceFile(const std::string& path, std::string_view text, std::string_view ending) {
  const std::string unfinished = path + std::string(ending);
  try {
    // O_TRUNC empties whatever an interrupted attempt left under this name.
    OpenFile file(unfinished, O_WRONLY | O_CREAT | O_TRUNC);
    file.Write(text);
    file.Sync();
  } catch (...) {
    unlink(unfinished.c_str());  // half a file only takes room
    throw;
  }
  MoveFile(unfinished, path);
}

void MoveFile(const std::string& from, const std::string& to) {
  if (rename(from.c_str(), to.c_str()) != 0) ThrowSystemError(to);
  SyncFolderOf(to);
}

void SyncFolderOf(const std::string& path) {
  const std::string folder = std::filesystem::path(path).parent_path();
  // A bare file name has an empty parent path, which stands for the current folder.
  OpenFile(folder.empty() ? "." : folder, O_RDONLY | O_DIRECTORY).Sync();
}
