/*
 * Runs the settings as the game does, from the built-in assets through the start to later fetches.
 * A test writes its assets to the machine's folder first, then makes a SettingsGame on it, starts
 * it with remote JSON and fetches more to see what changes. What the machine keeps outlasts a
 * single game, so two games in one test can stand for two starts. The last test needs no game and
 * checks the bindings alone.
 */
#include "config/remote_settings.h"

#include <gmock/gmock.h>

#include "config/game_session_settings.h"
#include "config/testing/settings_game.h"

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

namespace {

// Each test gets a new machine, while games within one test share it.
class RemoteSettingsTest : public testing::Test {
 protected:
  // Returns the folder of all assets and not the file, so that a test can put it before "assets"
  // in the list of folders, where its files are preferred. Several added assets share that one
  // folder.
  std::string AddAsset(const std::string& name, const std::string& text) {
    machine.folder.Write("assets/Settings/Remote/" + name + ".json", text);
    return machine.folder.Path("assets");
  }

  SettingsMachine machine;
};

// Works for rows that nobody has bound to a record. For a bound one Get<JsonValue> throws, because
// the entry holds another type.
std::string JsonOf(SettingsGame& game, SettingsKey key) {
  return ToJson(*game.Settings().Get<JsonValue>(key).Value());
}

}  // namespace

TEST_F(RemoteSettingsTest, AllBuiltInValuesLoad) {
  SettingsGame game(machine);
  ASSERT_NO_THROW(game.Start());  // the message names the broken file

  const auto session = game.app.Get<RemoteGameSessionSettings>().Value();
  EXPECT_GT(session->disconnectTime, 0);
  EXPECT_GT(session->cloudSaveUploadTimeout, 0);
  // The whole text is compared, so a change to any member of this asset has to be made here too.
  EXPECT_EQ(JsonOf(game, "appTrackingTransparencySettings"), R"({"showPopup":false,"time":1})");
}

TEST_F(RemoteSettingsTest, ABrokenBuiltInValueStopsTheStartByNameEachTime) {
  // "soon" is no number, so reading throws and the fault is not just logged. StartWith adds the
  // name of the asset, which gives the message both parts that are checked below.
  const std::string overlay = AddAsset("game-session-settings", R"({"disconnectTime":"soon"})");
  SettingsGame game(machine, {overlay, "assets", "build/assets"});
  const Task<> first = game.Settings().Initialize();
  const Task<> second = game.Settings().Initialize();
  game.Wait();
  // Two calls before the load has ended and one after it must all show the same failure.
  for (const Task<>& start : {first, second, game.Settings().Initialize()}) {
    ASSERT_TRUE(start.IsDone());
    ASSERT_TRUE(start.Failure());
    EXPECT_THAT(Describe(start.Failure()),
                AllOf(HasSubstr("game-session-settings"), HasSubstr("disconnectTime")));
  }
}

TEST_F(RemoteSettingsTest, AChangeReachesAllSettingsBeforeAnybodyHearsOfIt) {
  SettingsGame game(machine);
  auto& session = game.app.Get<ISettings<GameSessionSettings>>();  // others get it this early
  // The entry exists and has no value yet; the facade turns that null into an exception.
  EXPECT_THROW(session.Value(), InvalidOperationError);
  game.Start();
  std::vector<std::string> heard;
  // Subscribed after the start, so only fetches can add to what is heard.
  const Subscription changes = session.OnUpdate.Subscribe([&] {
    // Reads the other setting inside the handler. If entries changed and spoke up one by one,
    // energySettings could still show its old value here.
    heard.push_back(ToJson(session->disconnectTime) + " " + JsonOf(game, "energySettings"));
  });

  const std::string changed =
      R"({"gameSessionSettings":{"disconnectTime":7.0},"energySettings":{"maxEnergy":120}})";
  game.Fetch(changed);
  EXPECT_THAT(heard, ElementsAre(R"(7.0 {"maxEnergy":120})"));
  // The same texts again make equal records, and those raise no update.
  game.Fetch(changed);
  EXPECT_EQ(heard.size(), 1u);

  // Whatever cannot be read, or is gone, leaves the last good value.
  for (const char* broken :
       {R"({"gameSessionSettings":null})", R"({"gameSessionSettings":" null"})",
        R"({"gameSessionSettings":{"disconnectTime":[]}})", R"({"gameSessionSettings":""})",
        R"({"gameSessionSettings":{"disconnectTime":8.0,"cloudSaveEnable":true}})", "{}"}) {
    // In the case with 8.0 the record is refused as a whole, so even its readable disconnectTime
    // must not get through.
    game.Fetch(broken);
    EXPECT_EQ(session->disconnectTime, 7) << broken;
  }
  // None of the six broken fetches has raised an update either.
  EXPECT_EQ(heard.size(), 1u);
}

TEST_F(RemoteSettingsTest, ATestGroupReadsItsVariantsAndFollowsThem) {
  SettingsGame game(machine);
  auto& session = game.app.Get<RemoteGameSessionSettings>();
  int updates = 0;
  const Subscription changes = session.OnUpdate.Subscribe([&] { ++updates; });
  std::string derived;  // as a catalog that was merged from two settings
  const auto& tracking = game.Settings().Get<JsonValue>("appTrackingTransparencySettings");
  // Must be in place before the start, because the switch happens during it.
  const Subscription switches =
      tracking.OnSwitched.Subscribe([&] { derived = ToJson(*tracking.Value()); });
  // The id 3 comes from the base record. The variants of appTrackingTransparencySettings go by the
  // shorter prefix appTracking, so time 0 is expected, and the 5 under the full key must stay
  // unread.
  game.Start(R"({"gameSessionSettings":{"disconnectTime":5.0,"abTestId":3},
                 "gameSessionSettings3":{"disconnectTime":9.0},
                 "energySettings":{"a":1}, "energySettings4":{"a":4},
                 "appTracking3":{"time":0}, "appTrackingTransparencySettings3":{"time":5},
                 "mirrorSettings3":{"a":3}})");
  EXPECT_EQ(session->disconnectTime, 9);
  // The move from 5 to 9 during the start is no update; whoever derives something from a setting
  // listens to OnSwitched.
  EXPECT_EQ(updates, 0);
  EXPECT_EQ(JsonOf(game, "energySettings"), R"({"a":1})");  // has no variant 3
  EXPECT_EQ(derived, R"({"time":0})");
  EXPECT_NE(JsonOf(game, "mirrorSettings"), R"({"a":3})");  // the same for everybody

  // Base and variant both change, but the entry follows only its variant: the value is 10 and
  // there is one update, not two.
  game.Fetch(R"({"gameSessionSettings":{"disconnectTime":6.0},
                 "gameSessionSettings3":{"disconnectTime":10.0}})");
  EXPECT_EQ(session->disconnectTime, 10);
  EXPECT_EQ(updates, 1);
}

TEST_F(RemoteSettingsTest, TemplatesHaveSettingsByTheirNumbers) {
  const std::string overlay = AddAsset("live-ops-template-settings-12", R"({"a":"built in"})");
  SettingsGame game(machine, {overlay, "assets", "build/assets"});
  // Template 12 is only built in and 15 is only remote. The key that ends in New has no number and
  // joins no family.
  game.Start(R"({"liveOpsTemplateSettings15":{"a":"remote"}, "liveOpsTemplateSettingsNew":{}})");

  const auto templates = game.Settings().GetFamily<JsonValue>(SettingsFamily::Template);
  // Stops the test here, before At is asked for a member that is not there.
  ASSERT_TRUE(templates.Contains(12) && templates.Contains(15));
  EXPECT_EQ(ToJson(*templates.At(12)->Value()), R"({"a":"built in"})");
  EXPECT_EQ(ToJson(*templates.At(15)->Value()), R"({"a":"remote"})");
  // Template 12 came from an asset, yet it listens to its remote key like any other setting.
  game.Fetch(R"({"liveOpsTemplateSettings12":{"a":"changed"}})");
  EXPECT_EQ(ToJson(*templates.At(12)->Value()), R"({"a":"changed"})");
}

TEST_F(RemoteSettingsTest, ABrokenTemplateCostsNoOther) {
  // The text breaks off after the colon, so reading it throws, and CreateFamily catches that for
  // 13 alone.
  AddAsset("live-ops-template-settings-13", R"({"a":)");
  const std::string overlay = AddAsset("live-ops-template-settings-12", R"({"a":"built in"})");
  SettingsGame game(machine, {overlay, "assets", "build/assets"});
  game.Start("{}");
  const auto templates = game.Settings().GetFamily<JsonValue>(SettingsFamily::Template);
  // The broken template is still a member, only without a record.
  EXPECT_EQ(templates.At(13)->Value(), nullptr);
  EXPECT_NE(templates.At(12)->Value(), nullptr);
}

TEST_F(RemoteSettingsTest, DevelopersCanPlayWithBuiltInValuesOnly) {
  {
    // The braces end this game before the next one begins; the choice has to survive on the
    // machine.
    SettingsGame game(machine);
    game.provider.SetIgnoreRemoteConfig(true);
  }
  SettingsGame game(machine);
  game.Start(R"({"energySettings":{"a":1}, "gameSessionSettings":{"abTestId":3},
                 "energySettings3":{"a":3}, "remoteConfigMetadata0":{"testGroup":"A"}})");
  // maxEnergy comes from the built-in text. Neither the remote value nor the variant for test 3
  // has replaced it.
  EXPECT_THAT(JsonOf(game, "energySettings"), testing::HasSubstr("maxEnergy"));
  // The metadata still follows the remote values, so the test group is reported.
  EXPECT_THAT(game.analytics.testGroups, ElementsAre("A"));
}

TEST(SettingsBindings, NameWhatTheTableDoesNotHave) {
  SettingsBindings bindings;
  EXPECT_NO_THROW(bindings.Bind<GameSessionSettings>("gameSessionSettings"));
  const auto refuses = [](const char* name) {
    return ThrowsMessage<InvalidOperationError>(HasSubstr(name));
  };
  // The last letter is missing. A SettingsKey takes any name that fits, so the mistake shows only
  // when it is bound.
  EXPECT_THAT([&] { bindings.Bind<GameSessionSettings>("gameSessionSetting"); },
              refuses("no row \"gameSessionSetting\""));
  // This row exists but holds another record, and the message names both the record and the key.
  EXPECT_THAT([&] { bindings.Bind<GameSessionSettings>("energySettings"); },
              refuses("EnergySettings for energySettings"));
  EXPECT_THAT([&] { bindings.Bind<GameSessionSettings>(SettingsFamily::Template); },
              refuses("LiveOpsTemplateSettings"));
}
