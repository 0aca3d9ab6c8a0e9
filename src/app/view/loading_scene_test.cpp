/*
 * Drives the loading scene through a whole engine, frame by frame, while the session behind it is
 * worked by hand. The fixture waits until the scene Loading is there; each test then raises the
 * session's events, or completes or fails its start, and looks at what the player would see.
 * Handlers of events act at once, as the check right after OnInitializationResumed shows, whereas
 * the scene's waiting routines need frames to get on.
 */
#include "app/view/loading_scene.h"

#include <gmock/gmock.h>

#include "app/view/testing/loading_game.h"
#include "app/view/version_validator_view.h"
#include "base/testing/temporary_folder.h"
#include "online/testing/test_device.h"
#include "persistence/testing/save_machine.h"
#include "platform/engine/drawing/image.h"
#include "toolkit/view/scene_utils.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class LoadingSceneTest : public testing::Test {
 protected:
  using enum InitializationPauseError;

  LoadingSceneTest() {
    journey.Start();
    engine().scenes.Load("Loading");
    EXPECT_TRUE(journey.WaitUntil([this] { return engine().scenes.IsLoaded("Loading"); }));
    journey.Frames();
  }

  Engine& engine() { return journey.GetEngine(); }
  SessionByHand& session() { return game->session; }
  bool IsLoading() { return engine().scenes.Find("Loading") != nullptr; }
  float Blackness() { return journey.Find("fadeImage").opacity; }
  float Bar() { return journey.Find("loadingBar").Get<Image>()->Fill(); }

  // The usual order of a first start: the components are announced, then the start completes.
  // Tests that want only one of the two do it themselves.
  void PassStart() {
    session().OnComponentsInitialized.Raise();
    session().start.SetResult();
  }
  void FailStart(const std::exception_ptr& error) { session().start.SetError(error); }
  void Pause(InitializationPauseError error) {
    session().OnInitializationPaused.Raise(error);
    journey.Frames();
  }
  // Frames until the restart is offered; -1: it is not.
  int FramesToPrompt(double frameSeconds, int longest) {
    // Steps the shell by frames of a fixed length, so the result depends on the frame rate given
    // and not on the machine that runs the test.
    for (int frames = 1; frames <= longest; ++frames) {
      journey.GetShell().Step(frameSeconds);
      if (!journey.IsShown("confirmAppRefresh")) continue;
      journey.Frames();
      return frames;
    }
    return -1;
  }

  std::vector<std::string> opened;  // links
  std::shared_ptr<LoadingGame> game;
  // Declared after opened and game, because the functions it is given write to both: they must be
  // constructed before it and destroyed after it.
  Journey journey{Settings(),
                  [this](Engine& engine) { return game = std::make_shared<LoadingGame>(engine); }};

 private:
  ShellSettings Settings() {
    ShellSettings settings;
    settings.assetFolders = {"assets"};
    settings.device.openUrl = [this](const std::string& url) {
      opened.push_back(url);
      return true;
    };
    return settings;
  }
};

}  // namespace

TEST_F(LoadingSceneTest, ItsBarNeverStalls) {
  journey.Wait(0.5);
  // This error leaves the load waiting, and the bar has to move on behind the message.
  Pause(NoConnection);
  const float bar = Bar();
  journey.Wait(2);
  EXPECT_GT(Bar(), bar);
}

TEST_F(LoadingSceneTest, LeadsFromTheSplashScreenToTheMap) {
  engine().scenes.Load("SplashScreen");  // again, as the program does it
  ASSERT_TRUE(journey.WaitUntil([this] { return journey.IsShown("SplashScreen"); }));
  ASSERT_TRUE(journey.WaitUntil([this] { return journey.IsShown("loadingBar"); }));
  const double shownAt = engine().clock.Time();

  // Nothing is loaded yet, and still the bar gets on.
  for (float before = Bar(); engine().clock.Time() < shownAt + 4; before = Bar()) {
    journey.Wait(0.5);
    EXPECT_GT(Bar(), before);
  }
  EXPECT_LT(Bar(), 0.89f);

  PassStart();
  ASSERT_TRUE(journey.WaitUntil([this] { return session().GameSession() != nullptr; }));
  EXPECT_TRUE(session().isLoadingSceneLoading);
  EXPECT_EQ(Blackness(), 1);  // behind the loading screen
  // This is what the scene's last wait is for; a few frames later it has left.
  session().map.isReady = true;
  journey.Frames(3);
  EXPECT_FALSE(IsLoading());
  EXPECT_FALSE(session().isLoadingSceneLoading);
  // FadeOut was given a delay of one second: after 0.9 the screen is still black, at about 1.35
  // the clip is under way, and at about 1.65 it is over.
  journey.Wait(0.9);
  EXPECT_EQ(Blackness(), 1);
  journey.Wait(0.45);
  EXPECT_NEAR(Blackness(), 0.5, 0.4);
  journey.Wait(0.3);
  EXPECT_EQ(Blackness(), 0);
}

TEST_F(LoadingSceneTest, OnlyTheFirstOneStaysForTwoSeconds) {
  session().map.isReady = true;
  PassStart();
  journey.Wait(0.5);
  auto* bar = FindRootObjectOfType<IContextChangeTransition>(*engine().scenes.Find("Loading"));
  bar->SetupLoad(engine().scenes.Load("Main", SceneMode::Beside));
  bar->FinishLoading();
  // About 1.9 seconds have passed now, just short of MINIMUM_TIME; the 0.2 further down take it
  // past the two seconds.
  journey.Wait(1.4);
  EXPECT_TRUE(IsLoading());
  // FinishLoading has put the bar away although the scene itself stays.
  EXPECT_FALSE(journey.IsShown("loadingBar"));
  journey.Wait(0.2);
  EXPECT_FALSE(IsLoading());

  // The start is complete and the map ready from before, and the session remembers the first load,
  // so nothing holds this scene for long.
  engine().scenes.Load("Loading");
  ASSERT_TRUE(journey.WaitUntil([this] { return engine().scenes.IsLoaded("Loading"); }));
  journey.Wait(0.2);
  EXPECT_FALSE(IsLoading());
}

TEST_F(LoadingSceneTest, SaysWhatKeepsThePlayerFromHisGame) {
  const struct {
    InitializationPauseError error;
    const char* title;
    const char* description;
    bool canRetry;
  } cases[] = {
      {NoConnection, "The line is quiet", "We'll keep trying.", false},
      {ClockSyncFailure, "No answer yet", "We asked what time it is.\nWe'll ask again.", false},
      {RemoteConfigFailure, "No answer yet", "The morning post is late.\nWe'll wait for it.",
       false},
      {Exception, "Something is stuck", "It's probably a sock.", true},
      {BrokenSave, "The save is broken",
       "It stays in\n/home/dara/.local/share/duskward/GameSaves\nif you start over. A copy in the "
       "cloud will come back.",
       false},
  };
  // The cases follow each other in one scene, so each also shows that nothing is left over from
  // the one before. The popup keeps answering after Exception has stopped the load, since its
  // subscriptions do not depend on that routine.
  for (const auto& each : cases) {
    Pause(each.error);
    EXPECT_EQ(journey.Label("title"), each.title);
    EXPECT_EQ(journey.Label("description"), each.description);
    EXPECT_EQ(journey.IsShown("retryButton"), each.canRetry);
    // No account has been added to the scope, so there is no id to show.
    EXPECT_FALSE(journey.IsShown("userIdPanel"));
    EXPECT_EQ(journey.IsShown("beginAnewButton"), each.error == BrokenSave);
    if (each.error == BrokenSave) journey.Press("beginAnewButton");
    session().OnInitializationResumed.Raise();
    EXPECT_FALSE(journey.IsShown("title"));
  }
  EXPECT_EQ(session().newBeginnings, 1);
}

TEST_F(LoadingSceneTest, AFailedStartIsNeverSilent) {
  // The error comes out of Initialize and is caught in Load, which shows it as the session's own
  // Exception pause would be shown.
  FailStart(std::make_exception_ptr(Error("the cellar is full of water")));
  journey.Frames(2);
  EXPECT_EQ(journey.Label("title"), "Something is stuck");
  journey.Press("retryButton");
  EXPECT_EQ(session().restarts, 1);
}

TEST_F(LoadingSceneTest, AMapThatFailsStaysBehindTheMessage) {
  PassStart();
  // Longer than MINIMUM_TIME, so that the load waits for nothing but the map.
  journey.Wait(3);
  session().map.isReady = true;  // says so, and fails in its last step
  // No frame passes between the map being ready and the pause, so the load is stopped before it
  // can notice and leave.
  Pause(Exception);
  // Twice the time of the freeze watch: it would have opened its prompt by now if the pause had
  // not stopped it.
  journey.Wait(20);
  EXPECT_EQ(journey.Label("title"), "Something is stuck");
  EXPECT_FALSE(journey.IsShown("confirmAppRefresh"));
  journey.Press("retryButton");
  EXPECT_EQ(session().restarts, 1);
  EXPECT_THAT(game->analytics.names, ElementsAre("app_restart_request"));
}

TEST_F(LoadingSceneTest, AnOldVersionAsksForAnUpdateOnly) {
  // Starts the freeze watch, so that there is something for the unsupported version to stop.
  session().OnComponentsInitialized.Raise();
  game->application.Get<VersionValidatorView>().Open();
  session().isTooOld = true;
  // Has no effect on the screen, because the session is marked as too old.
  Pause(Exception);
  FailStart(std::make_exception_ptr(UnsupportedVersionException("1.2.0 is too old")));
  // Past the ten seconds after which the restart would be offered.
  journey.Wait(15);
  EXPECT_FALSE(journey.IsShown("title"));
  EXPECT_FALSE(journey.IsShown("confirmAppRefresh"));
  journey.Press("updateButton");
  EXPECT_THAT(opened, ElementsAre("https://store.test/app?id=com.duskward.game"));
}

TEST_F(LoadingSceneTest, OffersARestartWhenTheLoadDoesNotGetOn) {
  session().OnComponentsInitialized.Raise();
  // Fifty seconds at 20 frames a second, and none of the frames counts, as the rate stays below
  // 30.
  EXPECT_EQ(FramesToPrompt(1.0 / 20, 1000), -1);  // a slow machine is no frozen one
  // At 60 frames a second the goal is 600. The smoothed rate needs a few frames to climb from 20
  // past 30, and these do not count, hence the tolerance.
  EXPECT_NEAR(FramesToPrompt(1.0 / 60, 1000), 600, 10);
  journey.Press("cancelButton");
  EXPECT_FALSE(journey.IsShown("confirmAppRefresh"));
  // Cancelling has begun a new watch, with its count back at zero.
  EXPECT_NEAR(FramesToPrompt(1.0 / 60, 1000), 600, 10);
  journey.Press("confirmAppRefresh");
  EXPECT_EQ(session().restarts, 1);
  // A cold start is reported each time the prompt opens, so twice here.
  EXPECT_THAT(game->analytics.names,
              ElementsAre("session_cold_start", "session_cold_start", "app_restart_request"));
}

TEST_F(LoadingSceneTest, WatchesTheLoadAfterAReloadToo) {
  // InitializeGameSession finds its subscription still active and starts the watch itself.
  session().start.SetResult();  // the services were there: nobody announces them again
  EXPECT_NEAR(FramesToPrompt(1.0 / 60, 1000), 600, 10);
}

TEST_F(LoadingSceneTest, TellsTheSupportWhatItKnows) {
  Pause(Exception);
  journey.Press("supportButton");
  ASSERT_EQ(opened.size(), 1u);
  EXPECT_THAT(opened[0], HasSubstr("mailto:help@game.test"
                                   "?subject=%5BDuskward%5D%20Initialization%20Error"));
  // An Exception does not mark the services as there, so no user is looked up and the id is a
  // dash.
  EXPECT_THAT(opened[0], HasSubstr("Language%3A%20en-US%0AGameId%3A%20-%0AError%20Code%3A%20400"));

  const TemporaryFolder folder;
  TestDevice device(folder.Path() + "/data", folder.Path() + "/backend");
  game->application.AddExisting(device.Account());
  // Unlike the Exception before, this error lets the scene look for the user. It finds the
  // account, which is not connected yet, and listens to it.
  Pause(RemoteConfigFailure);
  EXPECT_FALSE(journey.IsShown("userIdPanel"));
  device.Start();
  const std::string id = device.Account().FirebaseId();
  ASSERT_FALSE(id.empty());
  // The panel has filled itself on the change of state, without another pause.
  EXPECT_EQ(journey.Label("userIdPanel/id"), id);
  journey.Frames();
  journey.Press("copyButton");
  EXPECT_EQ(engine().device.ClipboardText(), id);
  journey.Press("supportButton");
  EXPECT_THAT(opened.back(), HasSubstr("GameId%3A%20" + id + "%0AError%20Code%3A%20300"));
}
