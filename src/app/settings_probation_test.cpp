/*
 * Starts, closes and kills whole games to see which settings the next start uses after a failure.
 * Offer writes a disconnectTime as the backend's config, Setting reads the one in force, and
 * SettingOfNextStart makes one start with an orderly end. The tests expect two failures to bring
 * back the last good settings, and a run of 61 seconds to make settings good. Close and Kill are
 * not interchangeable: one ends a run in order, the other plays a death.
 */
#include <gmock/gmock.h>

#include <filesystem>

#include "analytics/analytics.h"
#include "app/testing/test_game.h"
#include "config/game_session_settings.h"
#include "config/remote_config_provider.h"

namespace {

constexpr int kWithoutMap = 13;  // nothing can be built with this setting

class SettingsProbationTest : public testing::Test {
 protected:
  SettingsProbationTest() {
    game.installers.context.push_back([](Scope& context) {
      // With other settings the context is left as it is, so the same game can fail with one offer
      // and start with the next.
      if (context.Get<IGameSessionSettings>()->disconnectTime != kWithoutMap) return;
      context.AddMadeBy<IAnalyticsManager>(
          []() -> std::unique_ptr<IAnalyticsManager> { throw Error("the map has a hole"); });
    });
  }

  void Offer(int setting) {
    game.folder.Write("data/Backend/config.json",
                      fmt::format(R"({{"gameSessionSettings":{{"disconnectTime":{}}}}})", setting));
  }
  double Setting() { return game.Get<IGameSessionSettings>()->disconnectTime; }
  double SettingOfNextStart() {
    game.Start();
    const double setting = Setting();
    game.Close();
    return setting;
  }
  bool FailsToStart() {
    return game.WaitUntil([this] { return game.journey.IsShown("retryButton"); });
  }

  TestGame game;
};

}  // namespace

TEST_F(SettingsProbationTest, TheLastGoodOnesHoldWhenNoMapCanBeBuiltWithTheNewOnes) {
  Offer(7);
  game.Start();
  // One second more than the first minute, so that 7 counts as good before the broken offer comes.
  game.journey.Wait(61);
  game.Close();

  Offer(kWithoutMap);
  game.journey.Start();
  ASSERT_TRUE(FailsToStart());
  game.Close();
  game.journey.Start();
  ASSERT_TRUE(FailsToStart());
  // Two starts have failed by now, so this third attempt is the one that goes back to 7.
  game.journey.Press("retryButton");
  ASSERT_TRUE(game.WaitUntil([this] { return game.IsPlaying(); }));
  EXPECT_EQ(Setting(), 7);
  EXPECT_THAT(game.Errors(), testing::Contains(testing::HasSubstr("the last good ones hold")));
  game.Close();
  EXPECT_EQ(SettingOfNextStart(), 7);

  // A new offer gets its own chance, although the one before it was given up.
  Offer(8);
  EXPECT_EQ(SettingOfNextStart(), 8);
}

TEST_F(SettingsProbationTest, NotesThatCannotBeReadStopNobody) {
  // A folder where the notes' file belongs makes it impossible to read or write them.
  std::filesystem::create_directories(game.folder.Path("data/settings-probation.json"));
  Offer(7);
  EXPECT_EQ(SettingOfNextStart(), 7);
}

TEST_F(SettingsProbationTest, WhoeverIsAskedToUpdateTheGameIsAskedAgain) {
  game.folder.Write("data/Backend/config.json",
                    R"({"gameSessionSettings":{"minVersion":"99.0.0"}})");
  // Four starts are more than the two failures that would bring other settings back, and each is
  // killed early.
  for (int start = 0; start < 4; ++start) {
    game.journey.Start();
    std::vector<InitializationPauseError> errors;
    const Subscription subscription = game.Session().OnInitializationPaused.Subscribe(
        [&](InitializationPauseError error) { errors.push_back(error); });
    EXPECT_TRUE(game.WaitUntil([this] { return game.journey.IsShown("VersionValidatorView"); }));
    game.journey.Frames(3);
    EXPECT_THAT(errors, testing::ElementsAre(InitializationPauseError::Exception));
    EXPECT_FALSE(game.journey.IsShown("retryButton"));
    game.Kill();
  }
}

TEST_F(SettingsProbationTest, OnlyADeathInTheFirstMinuteIsAFailure) {
  // Read before the first offer, while there is nothing but the built-in value.
  const double builtIn = SettingOfNextStart();
  Offer(9);
  const auto die = [this](double seconds, bool isMinimised) {
    game.Start();
    EXPECT_EQ(Setting(), 9);
    game.journey.Wait(seconds);
    game.journey.GetShell().SetPaused(isMinimised);
    game.journey.Frames();
    game.Kill();
  };
  // Three deaths in the first second would be enough to fail, but a minimised game may be ended by
  // the system.
  for (int i = 0; i < 3; ++i) {
    die(1, true);
    EXPECT_EQ(SettingOfNextStart(), 9);
  }
  die(1, false);
  die(1, false);
  EXPECT_EQ(SettingOfNextStart(), builtIn);

  // Another version of the game may do better with them.
  game.installers.application.push_back([](Scope& application) {
    application.Remove<SemanticVersion>();
    application.AddMadeBy<SemanticVersion>(
        [] { return std::make_unique<SemanticVersion>(99, 0, 0); });
  });
  die(1, false);
  // This run outlives the first minute and makes 9 itself the last good value, so the two early
  // deaths after it lead back to 9 and not to the built-in one.
  die(61, false);
  die(1, false);
  die(1, false);
  EXPECT_EQ(SettingOfNextStart(), 9);
}

TEST_F(SettingsProbationTest, NewOnesThatComeWhilePlayingAreOnProbationToo) {
  Offer(7);
  game.Start();
  game.journey.Wait(61);
  for (int i = 0; i < 2; ++i) {
    Offer(9);
    game.Get<IRemoteConfigProvider>().LoadRemoteConfig();
    game.journey.Wait(1);
    EXPECT_EQ(Setting(), 9);
    game.Kill();
    // The second round needs a running game again; after the last one SettingOfNextStart does the
    // starting.
    if (i == 0) game.Start();
  }
  EXPECT_EQ(SettingOfNextStart(), 7);
}
