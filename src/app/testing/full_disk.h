#pragma once

#include <filesystem>
#include <string>

#include "base/coroutine_runner.h"

// A game's disk that has no room, for as long as a test wants. What lies there can still be read,
// and new text only gets as far as the file beside its place: that one is full.
class FullDisk {
 public:
  explicit FullDisk(std::string folder) : folder_(std::move(folder)) {}

  bool IsFull() const { return isFull_; }
  void Fill() {
    isFull_ = true;
    Refuse();
  }
  void MakeRoom() {
    isFull_ = false;
    for (const char* file : kNewFiles) {
      if (std::filesystem::is_symlink(Path(file))) std::filesystem::remove(Path(file));
    }
  }

  // Each write that has failed takes its file away.
  static Routine Follow(FullDisk& self) {
    while (true) {
      co_await NextFrame();
      if (self.isFull_) self.Refuse();
    }
  }

 private:
  static constexpr const char* kNewFiles[] = {"GameSaves/ActiveSave.json.tmp",
                                              "GameSaves/ActiveSave.json.bak.tmp",
                                              "GameSaves/ActiveSave.json.old.tmp",
                                              "GameSaves/Cloud/CloudSave.json.tmp",
                                              "GameSaves/Cloud/Sent.json.tmp",
                                              "preferences.json.new",
                                              "test-store.json.new"};

  std::filesystem::path Path(const char* file) const { return folder_ + "/" + file; }
  void Refuse() const {
    for (const char* file : kNewFiles) {
      const bool isThere = std::filesystem::symlink_status(Path(file)).type() !=
                           std::filesystem::file_type::not_found;
      if (isThere || !std::filesystem::exists(Path(file).parent_path())) continue;
      std::filesystem::create_symlink("/dev/full", Path(file));
    }
  }

  const std::string folder_;
  bool isFull_ = false;
};
