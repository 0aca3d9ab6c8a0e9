/*
 * Puts the persistence classes together over one folder, with a calendar set by hand and a main
 * thread that runs only while Wait drains it. Start has to come before Save is used.
 */
#pragma once

#include <thread>

#include "base/testing/temporary_folder.h"
#include "persistence/persistence.h"
#include "persistence/persistence_file_manager.h"
#include "persistence/string_cryptographer.h"
#include "platform/storage/preferences.h"
#include "toolkit/testing/manual_clock.h"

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
    // The task may need work done on the main thread, which is this one, so blocking here instead
    // of draining would hang. A task that never ends keeps the loop running.
    while (!task.IsDone()) {
      mainThread.Drain();
      std::this_thread::yield();
    }
    return task.Get();
  }

  void Start() { Wait(persistence.Initialize()); }
  GameSaveData& Save() { return persistence.SaveFile()->model; }

  // Members are built in this order, and later ones take references to earlier ones: mainThread
  // needs clock, files needs mainThread, and persistence needs nearly all of them.
  FrameClock clock;
  MainThread mainThread{clock};
  ManualDateTimeProvider calendar;
  PersistenceFileManager files;
  SystemEntropy entropy;
  StringCryptographer cipher{"0123456789abcdef0123456789abcdef", entropy};
  Preferences preferences;
  GameSaveMigration migration;
  Persistence persistence{mainThread,  files,    cipher,  migration,
                          preferences, calendar, entropy, {1, 30, 0}};
};
