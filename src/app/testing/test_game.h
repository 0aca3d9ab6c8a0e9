#pragma once

#include <atomic>
#include <mutex>

#include "app/app_root.h"
#include "app/configuration.h"
#include "app/testing/full_disk.h"
#include "app/testing/test_clock.h"
#include "base/log.h"
#include "base/testing/rounds.h"
#include "base/testing/temporary_folder.h"
#include "base/testing/time_zone.h"
#include "persistence/persistence.h"
#include "persistence/testing/save_machine.h"
#include "platform/engine/engine.h"
#include "platform/engine/shell/journey.h"
#include "progress/tutorial_step_state_provider.h"

class BackendApp;

// The whole program on a folder of its own, with a calendar and a chance that the test holds:
// the same seed and the same moves give the same save, byte for byte.
class TestGame {
 public:
  explicit TestGame(uint64_t seed = 1);

  // Before the first start. Without these no lesson ever plays, and all but the storage's count as
  // learnt.
  static constexpr int kOpeningLessonsShift = 1000;  // after LeaveToLearn: lesson 100 is 1100
  void BeginAsStranger();  // the game as it is shipped, with its own prices and greetings
  void LeaveToLearn(std::set<TutorialStepId> lessons);  // these come when their moment does

  void WriteAsset(const std::string& name, const std::string& text) {
    folder.Write("assets/" + name, text);
  }

  bool WaitUntil(const std::function<bool()>& condition, double longestSeconds = 60) {
    return journey.WaitUntil(condition, longestSeconds);
  }
  void Start();   // until it can be played, and nothing greets the player any more
  void Close() {  // by the window's button
    if (!journey.Close()) throw Error("the game does not close");
  }
  bool WaitForReload();

  void Kill();
  void SaveNow();                  // and waits until it is on the disk
  std::string SaveOnDisk() const;  // its bytes; none when there is no save yet

  // A model, controller or service of the running game.
  template <class T>
  T& Get() {
    return Map()->MapScope()->Get<T>();
  }
  std::vector<std::string> Errors() const;  // logged so far, over all starts

  // Pictures are taken only where DUSKWARD_SHOTS names a folder for them.
  void Shot(const std::string& name);
  void Film(const std::string& name, int pictures, int framesApart);

  IApplicationSession& Session() { return root->Session(); }
  IGameContextModel* Map() {
    IGameSession* game = Session().GameSession();
    return game ? game->ActiveContext() : nullptr;
  }
  bool IsPlaying() {
    return Map() && Map()->IsInitialized() && !Session().isLoadingSceneLoading &&
           !Engine().scenes.Find("Loading");
  }
  ::Engine& Engine() { return journey.GetEngine(); }
  IPersistence& Save() { return root->GetScope().Get<IPersistence>(); }
  int& Karma() { return Save().SaveFile()->model.playerData->karma; }  // stands for the whole save

  // How often the game reports it when the player looks away.
  int EventsOfAPause(const std::string& event) {
    int count = 0;
    const LogListener listener([&](const LogEntry& entry) {
      if (entry.text == "Sending event " + event) ++count;
    });
    journey.GetShell().SetPaused(true);
    journey.GetShell().SetPaused(false);
    journey.Frames(5);
    return count;
  }

  TemporaryFolder folder;
  FullDisk fullDisk{folder.Path("data")};
  TestClock clock;
  std::string backendFolder;     // one that two games share; each needs a seed of its own
  bool playsOpening = false;     // else a new player begins after the picture story
  bool wantsGreetings = false;   // else they are taken before a test goes on: see greetings.h
  bool hasNetworkClock = false;  // instead of `clock`
  Installers installers = AllInstallers({});
  AppRoot* root = nullptr;        // of the running game
  BackendApp* backend = nullptr;  // as it sees it

 private:
  void WriteBalance() const;
  void HandInTimeAndChance(Scope& application, uint64_t seed);
  void HandInBackend(Scope& services, uint64_t seed);
  ShellSettings Settings() const;
  std::shared_ptr<void> MakeGame(::Engine& engine);
  void NoteLessonsAsLearnt(struct TutorialManagerData& data) const;

  std::optional<std::set<TutorialStepId>> unlearnt_ =
      std::set{TutorialStepId::Storage};  // none: all
  TestTimeZone zone_{"UTC"};              // the save counts days by the local midnight
  int starts_ = 0;
  std::atomic<bool> isDying_ = false;
  mutable std::mutex errorsMutex_;
  std::vector<std::string> errors_;
  LogListener log_;

 public:
  Journey journey;  // ends first
};
