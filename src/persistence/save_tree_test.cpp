/*
 * Checks how a save turns into JSON and back: what a new one holds, what is made when it is
 * missing, what is carried through unread, and how older layouts are taken over. Most tests give a
 * small JSON text to ReadTree or FromJson and look at the records or at the text written from
 * them. Later tests cover maps, days, versions and the metadata that decides about conflicts with
 * the cloud.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "persistence/game_save_file.h"
#include "persistence/testing/feature_records.h"

namespace {
const DateTime kNow(2024, 5, 15, 12, 0, 0, DateTimeKind::Utc);

GameSaveData ReadTree(std::string_view model) {
  return GameSaveFile::FromText("{\"model\":" + std::string(model) + "}", kNow).model;
}

// Every member of a record that the tree only carries, with content that no record of ours has.
template <class Record>
void FillCarried(JsonValue& json) {
  Record record;
  ForEachSaved(record, [&](auto& saved, const char* name) {
    // A null boundKind means that no code in this program uses the record, so its JSON has to pass
    // through untouched. Bound records are left out here because they are read into fields, and
    // the added member is not one of theirs.
    if (!boundKind<typename std::remove_reference_t<decltype(saved)>::Record>) {
      json[name]["of a later version"] = JsonValue::List{name, 1.5, JsonValue::Object()};
    }
  });
}
}  // namespace

TEST(SaveTree, ANewSaveHoldsItsFiveRecords) {
  const GameSaveFile file = GameSaveFile::New(kNow);
  const auto json = FromJson<JsonValue>(file.ToText());
  EXPECT_EQ(json.Find("metadata"), nullptr);
  EXPECT_EQ(json.Find("model.id")->AsText()->size(), 32u);
  EXPECT_NE(GameSaveFile::New(kNow).model.id, file.model.id);
  EXPECT_EQ(json.Find("model.createdAt")->As<long long>(), kNow.ToBinary());
  EXPECT_EQ(json.Find("model.analyticsData.firstPlayTimeUtcBinary")->As<long long>(),
            kNow.ToBinary());
  // Fields that are zero are not written: xp is missing here while level, which begins with 1, is
  // there. A record that is there but all zero still appears, as the empty tutorial below does.
  EXPECT_EQ(ToJson(*json.Find("model.playerData")), R"({"level":{"level":1}})");
  EXPECT_EQ(ToJson(*json.Find("model.gameSessionData")),
            R"({"tutorial":{},"userFeedbackData":{"lastCompletedQuestId":-1}})");
  EXPECT_EQ(ToJson(*json.Find("model.gameContextsData")), "{}");
}

TEST(SaveTree, AFullTreeComesBackAsItWas) {
  auto save = FromJson<JsonValue>(GameSaveFile::New(kNow).ToText());
  JsonValue& model = save["model"];
  model["version"] = "1.2.3";
  model["versionHistory"] = JsonValue::List{"1.0.0", "1.2.3"};
  model["playerData"] = FromJson<JsonValue>(R"({"level":{"level":7,"xp":12},"karma":3})");
  model["gameSessionData"]["activeMapId"] = 2;
  // More than 32 bits can hold, so a narrower field would show up as a changed number.
  model["analyticsData"]["totalTimePlayed"] = 5'000'000'000;
  JsonValue& map = model["gameContextsData"]["map2"];
  map = FromJson<JsonValue>(
      R"({"id":2,"timeData":{"lastSessionExitTime":"2024-05-14T20:00:00.5Z","totalSessions":9,)"
      R"("dailySessions":{"2024-05-13T00:00:00":{"totalSessionsPerDay":4}}},)"
      R"("indexedBoardContextDatas":{"0":{"boardData":{"items":["wood"]},"encyclopediaData":{}},)"
      R"("12":{"encyclopediaData":{"seen":3}}}})");
  FillCarried<PlayerData>(model["playerData"]);
  FillCarried<GameSessionData>(model["gameSessionData"]);
  FillCarried<AnalyticsData>(model["analyticsData"]);
  FillCarried<GameContextData>(map);
  FillCarried<BoardContextData>(map["indexedBoardContextDatas"]["12"]);
  save["metadata"] =
      FromJson<JsonValue>(R"({"name":"a","creationTimeMillis":1,"updatedtimeMillis":2})");

  GameSaveFile file = GameSaveFile::FromText(ToJson(save), kNow);
  EXPECT_EQ(file.model.loadedVersion, SemanticVersion(1, 2, 3));
  EXPECT_EQ(file.model.playerData->level->xp, 12);
  const GameSaveFile copy = file;
  // The copy was taken before these two changes and is what gets compared below. It must still
  // hold xp 12 and the wood, which proves that copies do not share their records.
  file.model.playerData->level->xp = 13;
  file.model.gameContextsData.At(MapId::Map2).indexedBoardContextDatas.At(0).boardData->items = {};

  // The order of the members may change, their content may not.
  const std::function<void(const JsonValue&, const JsonValue&)> expectSame =
      [&](const JsonValue& a, const JsonValue& b) {
        if (!a.AsObject() || !b.AsObject()) {
          EXPECT_EQ(ToJson(a), ToJson(b));
          return;
        }
        // The loop below only visits the members of `a`, so without equal sizes an extra member in
        // `b` would go unnoticed.
        EXPECT_EQ(a.AsObject()->size(), b.AsObject()->size()) << ToJson(a) << "\n" << ToJson(b);
        for (const auto& [name, member] : *a.AsObject()) {
          const JsonValue* other = b.AsObject()->Find(name);
          ASSERT_TRUE(other) << name;
          expectSame(member, *other);
        }
      };
  expectSame(save, FromJson<JsonValue>(copy.ToText()));
  expectSame(save, FromJson<JsonValue>(copy.ToText(JsonForm::Indented)));
  EXPECT_THAT(file.ToText(), testing::HasSubstr(R"("xp":13)"));
}

TEST(SaveTree, MissingRecordsAreMadeOrStayAbsent) {
  const GameSaveData bare = ReadTree("{}");
  EXPECT_EQ(bare.playerData->level->level, 1);
  EXPECT_EQ(bare.analyticsData->firstPlayTimeUtcBinary, kNow.ToBinary());

  // Here the three records are present but empty, unlike above, where they were missing and were
  // made with their starting values. An empty one is taken as it stands: the level stays absent
  // until OrNew() makes it with 1, and the first play time is 0 instead of kNow.
  GameSaveData save = ReadTree(R"({"playerData":{},"gameSessionData":{},"analyticsData":{}})");
  EXPECT_EQ(save.playerData->level.Get(), nullptr);
  EXPECT_THROW(save.playerData->level->xp = 1, InvalidOperationError);
  EXPECT_EQ(save.playerData->level.OrNew().level, 1);
  EXPECT_EQ(save.gameSessionData->tutorial.Get(), nullptr);
  EXPECT_EQ(save.gameSessionData->userFeedbackData->lastCompletedQuestId, -1);
  EXPECT_EQ(save.gameSessionData->activeMapId, MapId::Map0);
  EXPECT_EQ(save.analyticsData->firstPlayTimeUtcBinary, 0);

  const auto board = FromJson<BoardContextData>("{}");
  EXPECT_FALSE(board.boardData.IsThere());
  EXPECT_EQ(board.encyclopediaData->seen, 0);
}

TEST(SaveTree, ABrokenRecordIsNamed) {
  try {
    ReadTree(R"({"playerData":{"level":{"xp":"many"}}})");
    FAIL();
  } catch (const JsonError& error) {
    // The error inside the record begins with "root"; SavedRecord::Finish puts the name of the
    // member in its place, which turns "root.xp" into "level.xp".
    EXPECT_STREQ(error.what(), "level.xp: expected a number, found the text many");
  }
  EXPECT_THROW(GameSaveFile::FromText("{}", kNow), InvalidOperationError);
}

TEST(SaveTree, TheMainBoardOfOldSavesBecomesBoardZero) {
  const struct {
    const char* context;
    std::optional<std::string> item;
  } cases[] = {
      {R"({"boardData":{"items":["old"]}})", "old"},
      {R"({"boardData":{"items":["old"]},)"
       R"("indexedBoardContextDatas":{"0":{"boardData":{"items":["new"]}}}})",
       "new"},
      {"{}", std::nullopt},
  };
  for (const auto& each : cases) {
    GameSaveData save =
        ReadTree("{\"gameContextsData\":{\"map0\":" + std::string(each.context) + "}}");
    // Board zero must exist in all three cases, or At(0) would have nothing to give. It takes over
    // the old board, keeps its own when it has one already, and has no boardData when the save
    // held neither.
    auto& board = save.gameContextsData.At(MapId::Map0).indexedBoardContextDatas.At(0).boardData;
    EXPECT_EQ(board.IsThere(), each.item.has_value()) << each.context;
    if (each.item) EXPECT_EQ(board->items.at(0), *each.item);
  }
}

TEST(SaveTree, MapsGetTheirContextWhenAskedFor) {
  GameSaveData save = GameSaveData::New(kNow);
  GameContextDataProvider contexts(save);
  EXPECT_EQ(contexts.GetGameContextData(MapId::Map1), nullptr);
  GameContextData& made = contexts.GetOrCreateGameContextData(MapId::Map1);
  made.timeData->totalSessions = 5;
  EXPECT_EQ(&contexts.GetOrCreateGameContextData(MapId::Map1), &made);
  EXPECT_TRUE(made.indexedBoardContextDatas.At(0).boardData.IsThere());
  // Create replaces a context that is already there: the 5 sessions are gone and the count is 0
  // again. `made` is not used after this.
  EXPECT_EQ(contexts.CreateGameContextData(MapId::Map1).timeData->totalSessions, 0);

  contexts.CreateGameContextData(MapId::Map0);
  const std::string text = ToJson(save.gameContextsData);
  // The id of Map0 is zero and therefore not written, so its text begins with timeData, while map1
  // begins with its id.
  EXPECT_THAT(text, testing::HasSubstr(R"("map0":{"timeData")"));
  EXPECT_THAT(text, testing::HasSubstr(R"("map1":{"id":1)"));
  EXPECT_THAT(text, testing::Not(testing::HasSubstr(R"("map1":{"id":1,"boardData")")));
}

TEST(SaveTree, DaysStandInTheirOrder) {
  auto times = FromJson<SessionTimeData>(
      R"({"dailySessions":{"2024-05-03T00:00:00":{},"2024-05-01T00:00:00":{}}})");
  // The text has the 3rd before the 1st, and the 2nd is added last; they must still come back as
  // 1, 2, 3.
  times.dailySessions[DateTime(2024, 5, 2)].totalSessionsPerDay = 1;
  std::vector<int> days;
  for (const auto& [day, sessions] : FromJson<SessionTimeData>(ToJson(times)).dailySessions) {
    days.push_back(day.Day());
  }
  EXPECT_THAT(days, testing::ElementsAre(1, 2, 3));
}

TEST(SaveTree, KnowsWhoHasWrittenIt) {
  BaseSaveData save = BaseSaveData::New(kNow);
  for (const char* version : {"1.2.0", "1.1.0", "1.2.0"}) {
    save.UpdateVersion(SemanticVersion(version));
  }
  EXPECT_EQ(save.version, SemanticVersion(1, 2, 0));
  // The version is that of the last call, even after a lower one. The history names each version
  // once, where it first came, so the second 1.2.0 adds nothing.
  EXPECT_EQ(ToJson(save.versionHistory), R"(["1.2.0","1.1.0"])");
}

TEST(SaveTree, ConflictsWithTheCloudByWhereItHasBeen) {
  const GameSaveFile local = GameSaveFile::New(kNow);
  GameSaveFile known = local;
  known.UpdateMetadata("CloudSave_1", kNow, kNow + TimeSpan::FromHours(1));
  EXPECT_EQ(known.metadata->UpdatedTimeUtc(), kNow + TimeSpan::FromHours(1));

  EXPECT_TRUE(local.ConflictsWithCloud(nullptr));
  EXPECT_TRUE(local.ConflictsWithCloud(&local));
  EXPECT_FALSE(known.ConflictsWithCloud(nullptr));
  EXPECT_FALSE(known.ConflictsWithCloud(&local));
  EXPECT_TRUE(known.ConflictsWithCloud(&known));
}
