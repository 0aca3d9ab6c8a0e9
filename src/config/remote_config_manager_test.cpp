/*
 * Tests the loading through SettingsGame: a test writes config.json, lets time pass with Wait and
 * looks at the values the provider gives. The machine outlives the games made on it, so a later
 * game can start with what an earlier one kept. Attempts to fetch are counted by their line in the
 * log.
 */
#include "config/remote_config_manager.h"

#include <gmock/gmock.h>

#include "base/log.h"
#include "config/testing/settings_game.h"

using testing::ElementsAre;

namespace {

class RemoteConfigTest : public testing::Test {
 protected:
  RemoteConfigTest()
      : log_([this](const LogEntry& entry) {
          // Has to match the text in FetchUntilSuccessful. It is logged before the request, so
          // failed attempts count too; the hourly fetches do not log it.
          if (entry.text == "Fetching remote config...") ++fetches;
        }) {}

  // Gives -1 where there is no value, so the tests write only positive numbers.
  static int NumberIn(const SettingsGame& game, const std::string& key) {
    const auto number = game.provider.TryGetValue<int>(key);
    return number ? *number : -1;
  }

  // Activates at once like the default strategy; only the ways of fetching are up to the test.
  class ChosenWays final : public BaseRemoteConfigLoadingStrategyModel {
   public:
    explicit ChosenWays(AutomaticFetchStrategy ways) { options_.automaticFetchStrategy = ways; }
    const RemoteConfigLoadingOptions& LoadingOptions() const override { return options_; }
    void HandleRemoteFetch() override { DoActivate(); }

   private:
    RemoteConfigLoadingOptions options_;
  };

  SettingsMachine machine;
  std::atomic<int> fetches = 0;

 private:
  // Declared last, so it stops listening before the counter it writes to is gone.
  LogListener log_;
};

}  // namespace

TEST_F(RemoteConfigTest, StartsWithOneFetchAndRepeatsItEveryHour) {
  SettingsGame game(machine);
  // The groups are out of order and one is empty: the report below is expected sorted by number
  // and without the empty one.
  game.backend.Write("config.json", R"({"number":1, "remoteConfigMetadata1":{"testGroup":"B"},
                                        "remoteConfigMetadata0":{"testGroup":"A"},
                                        "remoteConfigMetadata2":{"testGroup":""}})");
  EXPECT_EQ(NumberIn(game, "number"), -1);
  game.provider.LoadRemoteConfig();
  game.Wait();
  EXPECT_TRUE(game.provider.FetchSuccessfulDuringThisSession());
  EXPECT_EQ(fetches, 1);
  EXPECT_EQ(NumberIn(game, "number"), 1);
  EXPECT_THAT(game.analytics.testGroups, ElementsAre("A", "B"));

  game.backend.Write("config.json", R"({"number":2})");
  // The timer first fires 3600 seconds after the start: not yet at 3590, but by 3605. The second
  // time, at about 7200, is covered by the wait up to 7205.
  game.Wait(3590);
  EXPECT_EQ(NumberIn(game, "number"), 1);
  game.Wait(15);
  EXPECT_EQ(NumberIn(game, "number"), 2);
  game.backend.Write("config.json", R"({"number":3})");
  game.Wait(3600);
  EXPECT_EQ(NumberIn(game, "number"), 3);
}

struct TollSettings {
  int toll = {};

  static constexpr auto fields = Fields(Field{"toll", &TollSettings::toll, AtLeast(1)});
  bool operator==(const TollSettings&) const = default;
};

TEST_F(RemoteConfigTest, RefusesAPriceThatIsMissingOrTooLow) {
  SettingsGame game(machine);
  // One key for each way to fail: a toll below the limit, a misspelt name and no field at all. The
  // fair one sits exactly on the limit of 1.
  game.Fetch(R"({"free":{"toll":0}, "misspelt":{"tolls":5}, "empty":{}, "fair":{"toll":1}})");
  for (const char* key : {"free", "misspelt", "empty"}) {
    EXPECT_EQ(game.provider.TryGetValue<TollSettings>(key), nullptr) << key;
  }
  EXPECT_NE(game.provider.TryGetValue<TollSettings>("fair"), nullptr);
}

TEST_F(RemoteConfigTest, WaitsForAConnectionWithoutTimingOut) {
  SettingsGame game(machine);
  game.connection.Set(false);
  game.provider.LoadRemoteConfig();
  // Longer than the default limit of 60 seconds, so this would time out if the start of the wait
  // did not move along.
  game.Wait(100);
  EXPECT_EQ(fetches, 0);
  EXPECT_FALSE(game.provider.IsFetchTimeOut());

  game.connection.Set(true);
  // As long as the pause between two attempts, so the next one falls into this wait.
  game.Wait(0.5);
  EXPECT_TRUE(game.provider.FetchSuccessfulDuringThisSession());
}

TEST_F(RemoteConfigTest, ABackendThatFailsTimesOutAndIsAskedAgainUntilItAnswers) {
  SettingsGame game(machine);
  game.backend.isFailing = true;
  game.provider.LoadRemoteConfig();
  // The limit is 60 seconds: 59 stay below it, and the 2 that follow make 61.
  game.Wait(59);
  EXPECT_FALSE(game.provider.IsFetchTimeOut());
  game.Wait(2);
  EXPECT_TRUE(game.provider.IsFetchTimeOut());
  // An attempt every half second gives about 120 in 61 seconds. They all fail in the same way, so
  // the analytics hear of it once.
  EXPECT_GT(fetches, 100);
  EXPECT_THAT(game.analytics.errors, ElementsAre(kNetworkRequestFailed));

  game.backend.isFailing = false;
  game.backend.Write("config.json", R"({"number": )");  // somebody is still typing
  // Text that is cut off must not end the loop: the attempts go on and find the complete one
  // later.
  game.Wait(1);
  EXPECT_FALSE(game.provider.FetchSuccessfulDuringThisSession());
  game.backend.Write("config.json", R"({"number": 4})");
  game.Wait(1);
  EXPECT_TRUE(game.provider.FetchSuccessfulDuringThisSession());
  EXPECT_EQ(NumberIn(game, "number"), 4);
}

TEST_F(RemoteConfigTest, KeepsValuesForTheNextStartButNotForAnotherVersion) {
  const SemanticVersion older(1, 29, 0);
  const SemanticVersion current(1, 30, 0);
  {
    // This game ends with the block and leaves its fetched values on the machine for the next
    // ones.
    SettingsGame game(machine);
    game.Start(R"({"number":1})");
  }
  // Without a connection the first pass reads the kept 1, as the versions match. The second finds
  // another version and gets -1 until a fetch has finished.
  for (const SemanticVersion& loaded : {current, older}) {
    SettingsGame game(machine);
    game.connection.Set(false);
    game.provider.LoadRemoteConfig();
    game.cache.EvaluateVersions(current, loaded);
    game.Wait();
    EXPECT_EQ(NumberIn(game, "number"), loaded == current ? 1 : -1);

    game.connection.Set(true);
    game.Wait(1);
    EXPECT_EQ(NumberIn(game, "number"), 1);
    // The fetch has already finished, so a difference in versions that is noticed this late
    // discards nothing.
    game.cache.EvaluateVersions(current, older);  // the save was slower than the network
    EXPECT_EQ(NumberIn(game, "number"), 1);
  }
}

TEST_F(RemoteConfigTest, ListensToTheBackendWhereTheStrategySaysSo) {
  for (const auto ways : {AutomaticFetchStrategy::None, AutomaticFetchStrategy::All}) {
    SettingsGame game(machine, {"assets", "build/assets"}, std::make_unique<ChosenWays>(ways));
    game.Start(R"({"number":1})");
    game.backend.Write("config.json", R"({"number":2})");
    // Fetches past the manager: the new text has arrived, but nobody has activated it. The task is
    // held while the game waits for it.
    const Task<> pushed = game.service.FetchAsync();
    game.Wait();
    // A code other than 0 is an error and activates nothing. The 0 below does, but only where the
    // strategy made the manager subscribe.
    game.service.OnConfigUpdateListener.Raise(1);
    game.Wait();
    EXPECT_EQ(NumberIn(game, "number"), 1);
    game.service.OnConfigUpdateListener.Raise(0);
    game.Wait();
    EXPECT_EQ(NumberIn(game, "number"), ways == AutomaticFetchStrategy::All ? 2 : 1);
  }
}

TEST_F(RemoteConfigTest, EndsInTheMiddleOfAFetch) {
  SettingsGame game(machine);
  // The answer takes 5 seconds and the game ends after 1, so the manager is destroyed with a fetch
  // still under way.
  game.backend.delay = 5;
  game.provider.LoadRemoteConfig();
  game.Wait(1);
  EXPECT_FALSE(game.provider.FetchSuccessfulDuringThisSession());
}
