/*
 * Runs single save steps on small JSON texts and checks the document that comes out. The fixture
 * picks a step from AllMigrations by its version, so a step runs alone and not after the ones
 * before it, and InSession and InMap wrap the given members in the paths where the steps look.
 * Settings are read from a temporary folder, so a test that needs some writes them there before it
 * migrates. One table covers plain rewrites; the steps with settings, time zones, limits or
 * exceptions have tests of their own.
 */
#include "persistence/migrations/migrations.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include "base/testing/temporary_folder.h"
#include "base/testing/time_zone.h"
#include "platform/storage/resources.h"
#include "toolkit/compression.h"
#include "toolkit/cryptographer.h"

namespace {

class MigrationsTest : public testing::Test {
 protected:
  // One step on a whole file.
  JsonValue Migrate(const SemanticVersion& version, const std::string& json) const {
    auto save = FromJson<JsonValue>(json);
    // A version without a row runs nothing, and the save comes back as it was parsed.
    for (const auto& migration : AllMigrations({assets, entropy})) {
      if (migration->Version() == version) migration->Migrate(save);
    }
    return save;
  }
  // The version is there for step 0.28.0, which reads model.version when it throws. What is passed
  // in is the inside of an object, without its braces.
  static std::string InSession(const std::string& members) {
    return R"({"model":{"version":"0.20.0","gameSessionData":{)" + members + "}}}";
  }
  static std::string InMap(const std::string& members) {
    return R"({"model":{"gameContextsData":{"map0":{)" + members + "}}}}";
  }

  // Tests that put settings in the folder call this first. The catalog test encrypts its files
  // with the same key.
  void WriteFramework() {
    folder.Write("Settings/VantorelFrameworkSettings.json",
                 std::string(R"({"encryptSettings":false,"cryptographerSettings":{"key":")") +
                     kKey + "\"}}");
  }

  // The folder must be declared before assets, which is built from its path. Members are destroyed
  // in reverse, so the folder also outlasts assets.
  TemporaryFolder folder;
  Resources assets{{folder.Path()}};
  SystemEntropy entropy;
  static constexpr const char* kKey = "0123456789abcdef";
};

}  // namespace

// At 0.23.0, for example, quest 5 with option 2 becomes 9900, as it is among the quests with a
// premium look; quest 3 with the same option becomes 1002, and option 4 of quest 0 becomes 1004. A
// list with looks in it turns into [9900], an empty one stays empty.
TEST_F(MigrationsTest, EachStepChangesWhatItIsForAndNothingElse) {
  // For the 1.15.0 case no surprise box settings are written, so the boxes lose their data instead
  // of being filled, inside a backpack too.
  const struct {
    SemanticVersion version;
    std::string before;
    std::string after;
  } cases[] = {
      {{0, 23, 0},
       InSession(R"("actManagerData":{"selectedRestorationOption":{"5":2,"3":2,"0":4}},
                    "restorationCustomizationData":{"unlockedRestorationsId":{"5":[1,2],"3":[]}})"),
       InSession(R"("actManagerData":{"selectedRestorationOption":{"5":9900,"3":1002,"0":1004}},
                    "restorationCustomizationData":{"unlockedRestorationsId":{"5":[9900],"3":[]}})")},
      {{0, 28, 0},
       InSession(R"("actManagerData":{"selectedRestorationOption":{"5":9900},
                      "schedule":[{"actId":7}]},"actDirectorData":{"step":3},
                    "restorationCustomizationData":{"unlockedRestorationsId":{"5":[9900]}})"),
       InSession(R"("actManagerData":{"selectedRestorationOption":{"5":1000},
                      "schedule":[{"actId":7}]},"actDirectorData":{"step":0},
                    "restorationCustomizationData":{"unlockedRestorationsId":{"5":[]}})")},
      {{1, 4, 0},
       InSession(R"("eventHistoryData":{"zidezadePassEvents":{"202425":{"a":1},"7":{"a":1}}})"),
       InSession(R"("eventHistoryData":{"zidezadePassEvents":{"202425":{"a":1,"eventStatus":3},
                                                              "7":{"a":1}}})")},
      {{1, 5, 0},
       InSession(R"("eventHistoryData":{"zidezadePassEvents":{"7":{"pendingEventRewardsData":
                      {"rewards":[{"reward":1,"rewards":[2,3]},{"premiumReward":4}]}}},
                    "dashEvents":{"8":{"pendingEventRewardsData":{"rewards":[{"reward":5}]}},
                                  "9":{}}})"),
       InSession(R"("eventHistoryData":{"zidezadePassEvents":{"7":{"pendingEventRewardsData":
                      {"rewards":[{"reward":1,"rewards":[2,3,1]},
                                  {"premiumReward":4,"premiumRewards":[4]}]}}},
                    "dashEvents":{"8":{"pendingEventRewardsData":{"rewards":
                                    [{"reward":5,"rewards":[5]}]}},"9":{}}})")},
      {{1, 8, 0},
       InMap(R"("orderDifficultySectionManagerData":{"difficultySections":{
                  "easy":{"activeOrderSlots":[{"id":1},null,{"id":2}]},"hard":{},
                  "medium":{"activeOrderSlots":[{"id":3}]}}},
                "orderManagerData":{"activeOrders":{"orderPool":[{"id":9}]}})"),
       InMap(R"("orderDifficultySectionManagerData":{"difficultySections":{
                  "easy":{},"hard":{},"medium":{}}},
                "orderManagerData":{"activeOrders":{"orderPool":
                  [{"id":9},{"id":1},{"id":2},{"id":3}]}})")},
      {{1, 13, 0},
       R"({"model":{"gameSessionData":{"liveOpsManagerData":{"activeLiveOps":{"4":{"a":1}}}},
           "gameContextsData":{"map0":{"featureUnlockData":{"saleEnabled":true,
             "liveOpsEvents":{"1300":true}}}}}})",
       R"({"model":{"gameSessionData":{"liveOpsManagerData":{"activeLiveOps":
             {"4":{"a":1,"templateId":1300}}}},
           "gameContextsData":{"map0":{"featureUnlockData":{"saleEnabled":true}}}}})"},
      {{1, 15, 0},
       InMap(R"("boardData":{"entries":[[{"item":{"id":804000,"surpriseBoxItemData":{}}},{}]]},
                "storageInventoryData":{"items":[{"id":5,"backpackItemData":{"items":
                  [{"id":804000,"surpriseBoxItemData":{}}]}}]})"),
       InMap(R"("boardData":{"entries":[[{"item":{"id":804000}},{}]]},
                "storageInventoryData":{"items":[{"id":5,"backpackItemData":{"items":
                  [{"id":804000}]}}]})")},
      {{1, 16, 2},
       InSession(R"("liveOpsManagerData":{"activeLiveOps":{"1":{},"2":{"liveOpsStatus":1},
                                                           "3":{"liveOpsStatus":3}}})"),
       InSession(R"("liveOpsManagerData":{"activeLiveOps":{"1":{},
                      "2":{"liveOpsStatus":1,"hasParticipated":true},
                      "3":{"liveOpsStatus":3,"hasParticipated":true}}})")},
      {{1, 18, 0},
       InSession(R"("eventHistoryData":{"zidezadePassEvents":{
                      "1":{"pendingEventRewardsData":{"hasPremiumRewards":true}},
                      "2":{"pendingEventRewardsData":{}},"3":{}}})"),
       InSession(R"("eventHistoryData":{"zidezadePassEvents":{
                      "1":{"pendingEventRewardsData":{"hasPremiumRewards":true,
                                                      "premiumPassType":1}},
                      "2":{"pendingEventRewardsData":{}},"3":{}}})")},
      {{1, 28, 0},
       InSession(R"("playerCategorizationBehaviourData":{"a":1},"activeMapId":0)"),
       InSession(R"("activeMapId":0)")},
  };
  for (const auto& each : cases) {
    // Both sides are written out by ToJson, so line breaks and spaces in the literals do not
    // count.
    EXPECT_EQ(ToJson(Migrate(each.version, each.before)), ToJson(FromJson<JsonValue>(each.after)))
        << each.version.ToString();
  }
}

// Parts of the paths are missing at two depths: no session and no maps at all, then both there but
// empty. A step that creates a member before it has checked for its parent fails here.
TEST_F(MigrationsTest, WhatAnOldSaveLacksIsLeftAlone) {
  for (const auto& migration : AllMigrations({assets, entropy})) {
    for (const char* json : {R"({"model":{}})", R"({"model":{"gameSessionData":{},
             "gameContextsData":{}},"metadata":{"name":"a"}})"}) {
      auto save = FromJson<JsonValue>(json);
      migration->Migrate(save);
      EXPECT_EQ(save, FromJson<JsonValue>(json)) << migration->Version().ToString();
    }
  }
}

// The front entry of tutorialSchedule decides: with act 999000 there the step throws, though
// another act follows; with 999001 there it runs through.
TEST_F(MigrationsTest, WhoWasStillInTheFirstLessonBeginsAnew) {
  EXPECT_THROW(Migrate({0, 28, 0}, InSession(R"("actManagerData":{"tutorialSchedule":
                                                  [{"actId":999000},{"actId":7}]})")),
               MigrationAbortAndWipeSaveException);
  EXPECT_NO_THROW(Migrate({0, 28, 0}, InSession(R"("actManagerData":{"tutorialSchedule":
                                                     [{"actId":999001}]})")));
}

TEST_F(MigrationsTest, KeepsNinetyQuestsOfMore) {
  // 89 is just under the limit of 90, so nothing is touched. 120 is over it: ids 0 to 119 go in,
  // and 90 to 119 are dropped along with the active quest and the trackers.
  for (const int done : {89, 120}) {
    JsonValue::List ids;
    for (int id = 0; id < done; ++id) ids.push_back(id);
    const JsonValue save =
        Migrate({0, 28, 0}, InMap(R"("questData":{"completedQuestCount":)" + std::to_string(done) +
                                  R"(,"completedQuestIds":)" + ToJson(JsonValue(ids)) +
                                  R"(,"activeQuestId":121,"trackers":[{}]})"));
    const JsonValue& quests = *save.Find("model.gameContextsData.map0.questData");
    const bool isCut = done > 90;
    EXPECT_EQ(quests.Find("completedQuestCount")->As<int>(), isCut ? 90 : done);
    EXPECT_EQ(quests.Find("completedQuestIds")->AsList()->size(), isCut ? 90u : 89u);
    EXPECT_EQ(quests.Find("activeQuestId") == nullptr, isCut);
    EXPECT_EQ(quests.Find("trackers") == nullptr, isCut);
    // A save from InMap has no gameSessionData, so the step has to create the whole path to this
    // member. It holds 89, the last id kept; under the limit the path is not created, and the 0
    // below stands for that.
    const JsonValue* last =
        save.Find("model.gameSessionData.userFeedbackData.lastCompletedQuestId");
    EXPECT_EQ(last ? last->As<int>() : 0, isCut ? 89 : 0);
  }
}

TEST_F(MigrationsTest, TheLastMorningBecomesALocalOne) {
  // The step converts to the local zone, so the test fixes one with a known offset: Berlin is an
  // hour ahead of UTC in January, which takes 23:30 on the 5th to 00:30 on the 6th.
  const TestTimeZone zone("Europe/Berlin");
  const auto migrate = [this](const std::string& time) {
    const JsonValue save =
        Migrate({1, 12, 1}, InMap(R"("dailyRewardsData":{"lastCollectedTime":")" + time + R"("})"));
    return *save.Find("model.gameContextsData.map0.dailyRewardsData.lastCollectedTime")->AsText();
  };
  EXPECT_EQ(migrate("2024-01-05T23:30:00Z"), "2024-01-06T00:30:00+01:00");
  // The default date is not converted and gets no offset.
  EXPECT_EQ(migrate("0001-01-01T00:00:00"), "0001-01-01T00:00:00");
}

TEST_F(MigrationsTest, OldSurpriseBoxesAreFilledWhereTheTableKnowsThem) {
  WriteFramework();
  // Item 206000 has rewards too, yet only 804000 is filled. The first group of 804000 has no
  // chance and so weighs 0, which leaves [3,4] as the result for every seed.
  folder.Write("Settings/Remote/surprise-box-settings.json", R"({"itemProperties":[
      {"itemId":206000,"possibleRewards":[{"chance":1,"rewards":[1]}]},
      {"itemId":804000,"possibleRewards":[{"rewards":[2]},{"chance":1,"rewards":[3,4]}]}]})");
  const JsonValue save = Migrate(
      {1, 15, 0}, InMap(R"("storageInventoryData":{"items":[{"id":804000},{"id":206000}]})"));
  EXPECT_EQ(ToJson(*save.Find("model.gameContextsData.map0.storageInventoryData.items")),
            R"([{"id":804000,"surpriseBoxItemData":{"rewards":[3,4]}},{"id":206000}])");
}

TEST_F(MigrationsTest, EventsGetTheirSettingsFromTheFrozenCatalogs) {
  // Event 4 will find an entry in each catalog. Event 7 shares its balance and template, but no
  // schedule has uid 7, so it must keep its old settings rather than get a mix.
  const std::string before = InSession(
      R"("liveOpsManagerData":{"activeLiveOps":{"4":{"liveOpsId":4,"balanceId":5,"templateId":6},
         "7":{"liveOpsId":7,"balanceId":5,"templateId":6,"settingsData":{"old":1}}}})");
  EXPECT_EQ(Migrate({1, 17, 0}, before), FromJson<JsonValue>(before));  // there are none

  WriteFramework();
  const AESCryptographer cipher(kKey);
  const auto write = [&](const char* kind, const char* json) {
    // Packed in the order that loading has to undo backwards: compressed, turned into base64, then
    // encrypted.
    folder.Write(fmt::format("MigrationSettings/live-ops-{}-catalog-settings-1_17_0.json", kind),
                 cipher.Encrypt(ToBase64(Compress(json))));
  };
  write("schedule", R"({"entries":[{"uid":4,"balanceId":5}]})");
  write("balance", R"({"entries":[{"balanceId":1},{"balanceId":5,"b":2}]})");
  write("template", R"({"entries":[{"templateId":6,"c":3}]})");
  const JsonValue save = Migrate({1, 17, 0}, before);
  const JsonValue& events = *save.Find("model.gameSessionData.liveOpsManagerData.activeLiveOps");
  EXPECT_EQ(ToJson(*events.Find("4.settingsData")),
            R"({"scheduleSettings":{"$type":"LiveOpsScheduleSettings, Duskward","uid":4,)"
            R"("balanceId":5},"balanceSettings":{"$type":"LiveOpsBalanceSettings, Duskward",)"
            R"("balanceId":5,"b":2},"templateSettings":{"$type":"LiveOpsTemplateSettings, )"
            R"(Duskward","templateId":6,"c":3}})");
  EXPECT_EQ(ToJson(*events.Find("7.settingsData")), R"({"old":1})");
}

TEST_F(MigrationsTest, TheMainBoardMovesAndTheLargestGemIsExchanged) {
  // The cells are a loose gem, a backpack with the gem in front, one with the gem behind another
  // item, and an empty cell.
  const JsonValue save = Migrate({1, 30, 0}, InMap(R"(
      "boardData":{"entries":[[
          {"item":{"id":900004}},
          {"item":{"id":1,"backpackItemData":{"items":[{"id":900004},{"id":3}]}}},
          {"item":{"id":1,"backpackItemData":{"items":[{"id":3},{"id":900004}]}}},
          {}]],
        "cachedEntries":[{"id":900004},{"id":8}]},
      "itemDiscoveryData":{"a":1},
      "rewardInventoryData":{"queues":{"tutorial":[900004,5,900004]}},
      "storageInventoryData":{"items":[{"id":900004}]})"));
  const JsonValue& map = *save.Find("model.gameContextsData.map0");
  for (const char* member : {"boardData", "rewardInventoryData", "itemDiscoveryData"}) {
    EXPECT_FALSE(map.Find(member)) << member;
  }
  const JsonValue& board = *map.Find("indexedBoardContextDatas.0");
  EXPECT_EQ(ToJson(*board.Find("itemDiscoveryData")), R"({"a":1})");
  // The front item decides for a whole backpack: in the second cell item 3 becomes 900003 along
  // with the gem, in the third the gem behind item 3 stays 900004. The cached gem is taken out of
  // its list, not changed.
  EXPECT_EQ(ToJson(*board.Find("boardData")),
            R"({"entries":[[{"item":{"id":900003}},)"
            R"({"item":{"id":1,"backpackItemData":{"items":[{"id":900003},{"id":900003}]}}},)"
            R"({"item":{"id":1,"backpackItemData":{"items":[{"id":3},{"id":900004}]}}},{}]],)"
            R"("cachedEntries":[{"id":8}]})");
  EXPECT_EQ(ToJson(*map.Find("storageInventoryData.items")), R"([{"id":900003}])");
  EXPECT_EQ(ToJson(*board.Find("rewardInventoryData.queues.tutorial")), "[900003,5,900003]");
  // Two from the box, one from the storage, one from the board, two from the backpack; one cached.
  JsonValue::List paid;
  // Six changed gems add two ids each and the cached one adds three, so the queue holds 15, the
  // cached one's last.
  for (int gem = 0; gem < 6; ++gem) paid.insert(paid.end(), {900003, 900000});
  paid.insert(paid.end(), {900003, 900003, 900000});
  EXPECT_EQ(*board.Find("rewardInventoryData.queues.migration"), JsonValue(paid));
}
