/*
 * Builds a small town in a temporary folder, lets CheckTown read it and compares the complete list
 * of problems. Sound entries stand beside entries that each lack something, so an expected line
 * can be traced back to the file that causes it. ElementsAre compares in order, so the order in
 * which quests, looks and acts are reported is tested too.
 */
#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "checks.h"

TEST(TownCheck, NamesWhatQuestsActsAndLooksLack) {
  const TemporaryFolder folder;
  folder.Write("made/sprites.txt", "");
  // Both languages describe ids 1001 and 1002 only, which leaves quest 3, whose id is 2001,
  // without a description.
  for (const std::string language : {"en", "pt"}) {
    folder.Write("assets/Texts/" + language + "/quests.json",
                 R"({"Dynamic/quest_description_1001": "", "Dynamic/quest_description_1002": "",
                     "ok": ""})");
  }
  // Quest 2 has no rewards, and its id 1002 is the endQuest of the day below. Id 2001 lies outside
  // that day, which runs from 1001 to 1002.
  folder.Write(
      "made/Settings/Remote/quest-settings.json",
      R"({"quests": [{"uid": 1, "id": 1001, "rewards": [{"itemReward": {"itemId": 112002}}]}, {"uid": 2, "id": 1002}, {"uid": 3, "id": 2001}]})");
  folder.Write("made/Settings/Remote/quest-day-settings.json",
               R"({"days": [{"beginQuest": 1001, "endQuest": 1002}]})");
  folder.Write("made/Settings/Remote/quest-act-catalog-settings.json", R"({"acts": [
      {"actId": 1001, "steps": [{"hasCustomization": true}]},
      {"actId": 1003, "steps": [{"hasCustomization": true}]}]})");
  folder.Write("assets/Settings/Remote/deliverable-source-settings.json", R"({"entries": [
      {"requirements": [{"value": 2}], "deliverableSources": [103002, 112002]}]})");
  // The entry has a picture but no price, the reverse of look 1001.
  folder.Write("assets/Databases/CustomizationDatabase.json",
               R"({"premiumEntries": [{"customizationUid": 9901, "sprite": "flamingos"}]})");
  folder.Write("assets/Map/Camp.xml", R"(<RestorationContainerView id="camp">
      <Object since="1" confirm="ok"><Object option="1"/><Object option="1" premium="yes"/></Object>
    </RestorationContainerView>)");
  // The two safe objects span 0 to 2880 in height: act 1001 at 900 fits, act 1002 at 3000 doesn't.
  // The second act 1002 repeats an id and names a stage, hill, that no ActStageView has.
  folder.Write("assets/Map/Acts.xml", R"(<Object>
      <Object id="safeBottom" at="0 2880"/><Object id="safeTop" at="1080 0"/>
      <ActStageView id="camp"><ActCameraView/></ActStageView>
      <ActContainerView act="1001" quest="1" at="500 900" stage="camp" restores="camp"/>
      <ActContainerView act="1002" quest="2" at="500 3000" stage="camp" restores="camp"/>
      <ActContainerView type="NewDayAct" act="1002" quest="3" stage="hill"/>
      <ActContainerView act="1003" quest="4" stage="camp" timelineRestores="camp"/>
    </Object>)");

  Content content(folder.Path("assets"), folder.Path("made"));
  CheckTown(content);
  using testing::EndsWith;
  using testing::HasSubstr;
  EXPECT_THAT(
      content.Problems(),
      testing::ElementsAre(
          EndsWith("quest 2 ends a day and gives no item"),
          EndsWith(R"("Dynamic/quest_description_2001")"), EndsWith("quest 3 has no place"),
          EndsWith("quest 3 has no day"),
          EndsWith("quest 1 brings generator 103002 and doesn't say so"),
          EndsWith("look 1001 has no picture"), EndsWith("look 9901 has no price"),
          EndsWith("1002: Quest Indicator Projection on Z-axis is outside of Camera Bounds."),
          HasSubstr("1002: Restoration is not well defined.\nActRestorationView is null"),
          EndsWith("the same id found. ID: 1002"),
          EndsWith("NewDayAct with id 1002: Stage is not set."),
          HasSubstr("1003: Timeline Restoration is not well defined.\nActTimelineRestorationView"),
          HasSubstr("1003: Restoration Customization is not well defined.\nCheck for")));
}
