/*
 * Starts the whole program, as a player would, and checks that it comes up, reloads, recovers from
 * a failed start and closes without losing progress unasked. Each test owns a TestGame with its
 * own folder, breaks something in its files or installers, and then works the screens through the
 * journey. Most checks wait for a named part to be shown, since starting and reloading take many
 * frames.
 */
#include <gmock/gmock.h>

#include "analytics/analytics.h"
#include "app/testing/test_game.h"
#include "base/error.h"
#include "options/game_settings_model.h"
#include "persistence/persistence_file_manager.h"

// Resolves whatever somebody has registered, also what nobody asks for yet.
template <>
class ScopeRegistration<struct EveryKey> {
 public:
  // Builds the object behind each key and casts it to the type it is registered as, so a key whose
  // object cannot be made throws here. Returns the number of keys.
  static int Resolve(Scope& scope) {
    for (const auto& [type, face] : scope.faces_) face.cast(scope.Object(*face.entry));
    return static_cast<int>(scope.faces_.size());
  }
};

TEST(WholeGame, EveryRegisteredKeyResolves) {
  TestGame game;
  game.installers = AllInstallers({.hasDesktop = true});  // as players have it
  game.Start();
  int keys = 0;
  // Goes from the map's scope up through its parents and stops before the root's own scope. A
  // scope that throws adds nothing to keys, and the walk goes on with its parent.
  for (Scope* scope = game.Map()->MapScope(); scope != &game.root->GetScope();
       scope = scope->Parent()) {
    EXPECT_NO_THROW(keys += ScopeRegistration<EveryKey>::Resolve(*scope)) << scope->Name();
  }
  // Guards against a walk that passes because it found next to nothing.
  EXPECT_GT(keys, 50);
}

// Who is registered twice, has no row or a row without a class, or has outlived its stand-in is
// named in the log.
TEST(WholeGame, StartsWithoutAnError) {
  TestGame game;
  game.hasNetworkClock = true;  // it asks for the time before the backend has started
  game.Start();
  game.journey.Wait(3);
  game.Shot("first-screen");
  game.Close();
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

TEST(WholeGame, ReloadsAtAnyTime) {
  TestGame game;
  game.Start();
  // The frames between one finished reload and the next: none, then 10, then 60 before the reload
  // below the loop.
  for (const int frames : {0, 10, 60}) {
    game.Session().Reload();
    EXPECT_TRUE(game.WaitForReload());
    game.journey.Frames(frames);
  }
  game.Session().Reload();
  game.journey.Frames(20);  // the loading screen or the map is half there
  game.Session().ReloadWithNewSave({});
  EXPECT_TRUE(game.WaitForReload());
  game.Close();
}

TEST(WholeGame, BeginsAnewAfterAFailedStart) {
  TestGame game;
  const std::string broken = "Settings/Remote/game-session-settings.json";
  // An opening brace alone is not valid JSON, so reading these settings fails and the retry button
  // appears.
  game.WriteAsset(broken, "{");
  game.journey.Start();
  ASSERT_TRUE(game.WaitUntil([&] { return game.journey.IsShown("retryButton"); }));

  std::filesystem::remove(game.folder.Path() + "/assets/" + broken);
  game.journey.Press("retryButton");
  EXPECT_TRUE(game.WaitUntil([&] { return game.IsPlaying(); }));
  EXPECT_EQ(game.EventsOfAPause("playtime"), 1);  // nothing is there twice
}

TEST(WholeGame, BeginsAnewAfterAMapThatCouldNotBeBuilt) {
  TestGame game;
  bool isBroken = true;
  // The flag is captured by reference and read whenever a context is installed, so clearing it
  // below mends the next attempt without touching the installers.
  game.installers.context.push_back([&isBroken](Scope& context) {
    if (!isBroken) return;
    context.AddMadeBy<IAnalyticsManager>([]() -> std::unique_ptr<IAnalyticsManager> {
      throw Error("the map has a hole");  // when its models are there
    });
  });
  game.journey.Start();
  ASSERT_TRUE(game.WaitUntil([&] { return game.journey.IsShown("retryButton"); }));
  EXPECT_FALSE(game.IsPlaying());

  isBroken = false;
  game.journey.Press("retryButton");
  EXPECT_TRUE(game.WaitUntil([&] { return game.IsPlaying(); }));
}

TEST(WholeGame, SaysWhyItCannotOpenItsSaves) {
  TestGame game;
  const std::string folder = game.folder.Path() + "/data/GameSaves";
  const auto startInVain = [&] {
    EXPECT_TRUE(game.WaitUntil([&] { return game.journey.IsShown("AlertPopup"); }));
    // Read before the popup is closed, as the label goes away with it.
    const std::string title = game.journey.Label("AlertPopup/title");
    while (game.journey.IsShown("AlertPopup")) {
      game.journey.Wait(0.5);  // what has just appeared takes no tap
      game.journey.Press("AlertPopup/confirmButton");
    }
    return title;
  };
  std::filesystem::create_directories(game.folder.Path() + "/data");
  // The temporary stream closes at the end of the statement, leaving a plain file where the saves
  // need a folder.
  std::ofstream(folder) << "a file in its place";
  game.journey.Start();
  EXPECT_EQ(startInVain(), "The game cannot be saved");

  std::filesystem::remove(folder);
  MainThread mainThread(game.Engine().clock);
  // Held by pointer so that the test can let go of the folder midway, while the game is still
  // waiting for a retry.
  auto other = std::make_unique<PersistenceFileManager>(folder, mainThread);
  other->Initialize();
  game.journey.Press("retryButton");
  EXPECT_EQ(startInVain(), "The game is already open");

  // Written while the game is held up: the start that succeeds has to use what is on disk by then,
  // not what an earlier attempt may have read.
  Preferences others(game.folder.Path("data/preferences.json"));
  others.SetInt("volume", 3);
  others.Save();
  other = nullptr;
  game.journey.Press("retryButton");
  EXPECT_TRUE(game.WaitUntil([&] { return game.IsPlaying(); }));
  EXPECT_EQ(game.Get<Preferences>().GetInt("volume"), 3);
}

TEST(WholeGame, SpeaksThePlayersLanguageBeforeItsServicesAreThere) {
  TestGame game;
  game.Start();
  game.Get<IGameSettingsModel>().ChangeLanguage("de-DE");
  ASSERT_TRUE(game.WaitForReload());
  game.Close();

  FrameClock clock;
  MainThread mainThread(clock);
  // Occupies the save folder before the game starts, so the alert has to find its language without
  // the saves being open.
  PersistenceFileManager other(game.folder.Path("data/GameSaves"), mainThread);
  other.Initialize();
  game.journey.Start();
  ASSERT_TRUE(game.WaitUntil([&] { return game.journey.IsShown("AlertPopup"); }));
  EXPECT_EQ(game.journey.Label("AlertPopup/title"), "Das Spiel ist schon offen");
}

TEST(WholeGame, AsksBeforeItClosesUnsaved) {
  TestGame game;
  const std::string obstacle = game.folder.Path("data/GameSaves/ActiveSave.json.tmp");
  const auto closeInVain = [&] {
    // A directory that is not empty can neither be opened as a file nor deleted by a plain remove,
    // so the temporary save file cannot be written.
    std::filesystem::create_directories(obstacle + "/in the way");
    game.journey.GetShell().SetPaused(true);
    game.journey.GetShell().Close();
    return game.WaitUntil([&] { return game.journey.IsShown("UnsavedClosePopup"); });
  };
  game.Start();
  game.Karma() = 7;
  ASSERT_TRUE(closeInVain());
  game.Shot("unsaved-close");
  game.journey.Press("stayButton");
  EXPECT_EQ(game.journey.Label("AlertPopup/title"), "The game cannot be saved");
  // With the way free again, this close can save; the next start finds the karma of 7.
  std::filesystem::remove_all(obstacle);
  game.Close();

  game.Start();
  EXPECT_EQ(game.Karma(), 7);
  ASSERT_TRUE(closeInVain());
  game.journey.Press("closeAnywayButton");
  EXPECT_TRUE(game.WaitUntil([&] { return game.journey.GetShell().IsClosed(); }));
  // Closing anyway gives the progress up but does not pretend that it was saved.
  EXPECT_TRUE(game.root->Session().HasUnsavedProgress());
}

TEST(WholeGame, AsksForAnUpdateOfAnOldVersion) {
  TestGame game;
  game.WriteAsset("Settings/Remote/game-session-settings.json", R"({"minVersion": "99.0.0"})");
  // VersionValidatorView hides its buttons when there is no store address, so the test supplies
  // one.
  game.WriteAsset("Settings/application.json", R"({"storePage": "https://store.test/app?id={0}"})");
  game.journey.Start();
  ASSERT_TRUE(game.WaitUntil([&] { return game.journey.IsShown("updateButton"); }));
  EXPECT_FALSE(game.journey.IsShown("retryButton"));
  std::vector<std::string> reports;
  // Declared after reports, which it writes to, and so destroyed before it.
  const LogListener log([&](const LogEntry& entry) { reports.push_back(entry.text); });
  game.journey.Press("updateButton");
  EXPECT_THAT(reports, testing::Contains("Sending event force_update_popup_ok"));
  // Pressing the button must not let the old version into the game.
  EXPECT_FALSE(game.WaitUntil([&] { return game.IsPlaying(); }, 20));
}
