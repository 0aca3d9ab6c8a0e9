#pragma once

#include <cstdlib>
#include <filesystem>
#include <thread>

#include "persistence/persistence.h"
#include "persistence/persistence_file_manager.h"
#include "persistence/string_cryptographer.h"
#include "platform/engine/preferences.h"
#include "toolkit/testing/manual_clock.h"

// An empty folder that is gone at the end. It lies in memory, where syncing costs nothing.
class TestFolder {
 public:
  TestFolder() {
    std::string name = std::filesystem::exists("/dev/shm") ? "/dev/shm/" : "/tmp/";
    name += "duskward-XXXXXX";
    path_ = mkdtemp(name.data());
  }
  ~TestFolder() { std::filesystem::remove_all(path_); }
  TestFolder(const TestFolder&) = delete;
  const std::string& Path() const { return path_; }

 private:
  std::string path_;
};

// A game that has nothing but its save.
class SaveMachine {
 public:
  explicit SaveMachine(const std::string& folder,
                       std::vector<std::unique_ptr<IMigration>> migrations = {})
      : files(folder, mainThread),
        preferences(folder + "/preferences"),
        migration(std::move(migrations), {0, 18, 0}, {1, 30, 0}, calendar) {
    files.Initialize();
  }

  // Runs the main thread until the task is over.
  template <class T>
  T Wait(Task<T> task) {
    while (!task.IsDone()) {
      mainThread.Drain();
      std::this_thread::yield();
    }
    return task.Get();
  }

  void Start() { Wait(persistence.Initialize()); }
  GameSaveData& Save() { return persistence.SaveFile()->model; }

  FrameClock clock;
  MainThread mainThread{clock};
  ManualDateTimeProvider calendar;
  PersistenceFileManager files;
  StringCryptographer cipher{"0123456789abcdef0123456789abcdef"};
  Preferences preferences;
  GameSaveMigration migration;
  Persistence persistence{mainThread, files, cipher, migration, preferences, calendar, {1, 30, 0}};
};
