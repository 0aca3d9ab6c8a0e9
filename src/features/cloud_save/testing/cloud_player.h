/*
 * Puts together by hand what saves a game and copies it to the cloud, around a TestDevice that
 * supplies time, accounts and the backend. Start loads the save, makes the model and only then
 * starts the device; after that a test changes the save and lets time pass until the work is done.
 * When the model wants another save, ReloadWithNewSave merely keeps it in next, and nothing
 * changes until the test calls FinishReload.
 */
#pragma once

#include "analytics/testing/analytics_machine.h"
#include "features/cloud_save/cloud_save_model.h"
#include "online/cloud/cloud_storage_handler.h"
#include "online/cloud/firebase_cloud_storage.h"
#include "online/cloud/sent_saves.h"
#include "online/testing/test_device.h"
#include "persistence/save_reloader.h"
#include "toolkit/pause_notifier.h"
#include "toolkit/testing/quiet_application.h"

class PausesByHand : public IApplicationPauseNotifier {
 public:
  void ForcePause(bool isPaused) override { OnPause.Raise(isPaused); }
};

// One device of a player: an account, a save and its copy in the cloud, without a game. Devices
// that share the backend's folder are the same player's.
class CloudPlayer : public ISaveReloader {
 public:
  static constexpr double kLongEnough = 8;  // seconds, for whatever the network has to do

  CloudPlayer(const std::string& dataFolder, const std::string& backendFolder,
              ManualDateTimeProvider& calendar, SemanticVersion version = {1, 30, 0},
              bool hasThreads = false)
      : calendar(calendar),
        device(
            dataFolder, backendFolder,
            [this](std::string id) -> Task<UserCloudSaves> {
              // start is still null while device is being built; the constructor's body fills it,
              // so this must not run sooner.
              UserCloudSaves saves;
              saves.cloud = std::make_shared<CloudPersistence>(std::move(id), *start);
              co_await saves.cloud->Initialize();
              co_return saves;
            },
            &calendar),
        files(dataFolder + "/GameSaves", device.time.mainThread),
        migration({}, {0, 18, 0}, version, calendar),
        persistence(device.time.mainThread, files, cipher, migration, device.store, calendar,
                    entropy, version),
        analytics(device.time.mainThread, persistence, events, firebaseEvents, calendar, version) {
    device.settings.Set(
        {.cloudSaveEnable = true, .socialLoginEnabled = true, .cloudSaveUploadTimeout = 30});
    // Time passes faster here than threads work.
    device.time.mainThread.doesWorkersJobs = !hasThreads;
    // The backend tells the time by the same calendar as the devices, so they agree on when a file
    // was written.
    Backend().clock = [&calendar] { return calendar.UtcNow(); };
    start.reset(new CloudSaveStart{.persistence = persistence,
                                   .storage = storage,
                                   .analytics = device.reports,
                                   .settings = device.settings,
                                   .clock = calendar,
                                   .backend = device.Manager(),
                                   .authHandler = device.AuthHandler(),
                                   .workers = device.time.workers,
                                   .sent = sent});
  }
  // The model goes first, since it refers to most of the members, and the backups are dropped
  // before the device ends.
  ~CloudPlayer() override {
    model = nullptr;
    start->backups.clear();
    device.End();
  }

  // The order matters: sent is built over persistence and loads after it, and the model is there
  // before the device starts, so it misses nothing of what that brings.
  void Start() {
    files.Initialize();
    Wait(persistence.Initialize());
    Wait(sent.Load());
    BeginSession();
    device.Start();
    Pass(kLongEnough);
  }

  // Time moves only through this loop, an eighth of a second at a time, so the task must be one
  // that passing time can finish.
  template <class T>
  T Wait(Task<T> task) {
    while (!task.IsDone()) device.time.Pass(0.125);
    return task.Get();
  }
  void Pass(double seconds) { device.time.Pass(seconds); }

  // What the player does is a number that grows.
  int& Progress() { return persistence.SaveFile()->model.playerData->karma; }
  // The result is that of Flush alone. What an upload achieves in the seconds after it has to be
  // looked up in the backend.
  bool Save(bool forceUpload = false) {
    const bool isWritten = Wait(persistence.Flush(forceUpload));
    Pass(kLongEnough);
    return isWritten;
  }
  void Play(int steps, bool forceUpload = false) {
    model->NotePlay();
    Progress() += steps;
    Save(forceUpload);
  }
  // Time changes a save, too.
  void GoAway() {
    ++persistence.SaveFile()->model.analyticsData->totalTimePlayed;
    pauses.ForcePause(true);
    Save();
  }
  void ComeBack() {
    pauses.ForcePause(false);
    Pass(kLongEnough);
  }
  bool IsAsked() const { return model->PendingSave(); }

  BackendApp& Backend() { return device.backend.DefaultApp(); }
  // Needs an account that has its CloudPersistence already.
  std::string CloudFile() {
    return device.Account().CloudPersistence()->DefaultFilePath() + ".json.gzip";
  }

  // As the program does it.
  void ReloadWithNewSave(std::optional<GameSaveFile> save) override { next = std::move(save); }
  // The old model must be gone before the save beneath it is replaced, and the new one begins only
  // when the save has been written and read back. If isPossible is true, next must hold a save; it
  // is empty afterwards. If it is false, the old save goes on and next stays as it was.
  void FinishReload(bool isPossible = true) {
    model = nullptr;
    Wait(sent.Forget());
    if (isPossible) {
      Wait(persistence.Overwrite(*std::exchange(next, std::nullopt)));
      Wait(persistence.Initialize());
    }
    BeginSession();
    Pass(kLongEnough);
  }
  // Called by Start and FinishReload, never by the constructor, so a derived device can add its
  // own parts to each session.
  virtual void BeginSession() {
    model = std::make_unique<CloudSaveModel>(device.Account(), persistence, *start, device.settings,
                                             analytics, *this, pauses, application);
    model->Initialize();
  }

  ManualDateTimeProvider& calendar;
  // Declared before device, whose lambda reads it, and therefore destroyed after it.
  std::unique_ptr<CloudSaveStart> start;
  TestDevice device;
  PersistenceFileManager files;
  SystemEntropy entropy;
  StringCryptographer cipher{"0123456789abcdef0123456789abcdef", entropy};
  GameSaveMigration migration;
  Persistence persistence;
  SentSaves sent{persistence};
  CloudStorageHandler storage{device.Manager().GetModule<FirebaseCloudStorage>(),
                              device.time.workers};
  RecordedAnalytics events;
  FirebaseAnalyticsManager firebaseEvents{events};
  AnalyticsManager analytics;
  PausesByHand pauses;
  QuietApplication application;
  std::optional<GameSaveFile> next;  // with which the game begins anew
  std::unique_ptr<CloudSaveModel> model;
};
