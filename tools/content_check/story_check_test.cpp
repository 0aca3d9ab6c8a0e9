/*
 * Runs CheckStory on a tiny story in which references lead nowhere, ids are repeated and lines are
 * too long. As the checks look names up across files, one file often holds what another gets
 * wrong. The files must be written before Content is built and the story is read.
 */
#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "checks.h"

TEST(StoryCheck, NamesWhatNobodyHasWritten) {
  const TemporaryFolder folder;
  const auto settings = [&](const std::string& name, const char* text) {
    folder.Write("assets/Settings/Remote/" + name + "-settings.json", text);
  };
  folder.Write("made/sprites.txt", "");
  // "Story/tall" has four rows where three are allowed. "Story/wide" just fits: "é" and 59 times
  // "o" are 60 letters, though 61 bytes, and the "b" is on a row of its own.
  folder.Write("assets/Texts/en/story.json",
               R"({"ok": "", "Story/tall": "a\nb\nc\nd", "Story/wide": "é)" + std::string(59, 'o') +
                   "\\nb\"}");
  // Here it is the other way round: three rows fit, and 61 letters don't.
  folder.Write(
      "assets/Texts/pt/story.json",
      R"({"ok": "", "Story/tall": "a\nb\nc", "Story/wide": ")" + std::string(61, 'o') + "\"}");
  folder.Write("assets/Databases/CharactersDatabase.json",
               R"({"entries": [{"name": "pell", "id": 1}]})");
  // Act 1001 has no type and so counts as a QuestAct. Its quest 2 contradicts the trigger below,
  // which says 1, and it has no `restores` for its Restoration step. Nothing below has settings
  // for 998003.
  folder.Write("assets/Map/Acts.xml", R"(<Object>
      <ActContainerView act="1001" quest="2"/><ActContainerView type="NewDayAct" act="998003"/>
    </Object>)");
  settings("quest", R"({"quests": [{"uid": 1, "id": 1001}, {"uid": 2, "id": 1002}]})");
  settings("quest-day", R"({"days": [{"day": 1, "endQuest": 1002}]})");
  // Day 1 ends with quest 1002, whose uid is 2, and only quest 1 has a trigger.
  settings("quest-act-trigger", R"({"actTriggers": [{"questId": 1, "actId": 1001}]})");
  // "1" passes as the id of pell; bob is unknown. The one talk below is 8, not 7.
  settings("quest-act-catalog", R"({"acts": [{"actId": 1001, "startingCharacters": ["1", "bob"],
      "steps": [{"type": "Restoration"}, {"type": "Companion", "companionId": 7}]}]})");
  // This act satisfies the end of day 1 but has no container on the map.
  settings("new-day-act-catalog", R"({"acts": [{"actId": 998002, "steps": [
      {"type": "SMS", "smsId": 1}, {"type": "TimelineAnimation", "timelineId": 5}]}]})");
  settings("sms", R"({"sms": [{"chatId": 1}, {"chatId": 1, "messages": [
      {"alias": "ok", "reaction": "smug", "imageAfter": "goat"}]}]})");
  settings("narrative", R"({"settings": [{"id": 8, "speechSettings": [{"speechTerm": "gone"}]}]})");
  settings("choices-catalog", R"({"choices": [
      {"id": 1, "questId": 3002, "character": "pell", "choiceSummaryTerm": "ok"}]})");

  Content content(folder.Path("assets"), folder.Path("made"));
  CheckStory(content);
  using testing::EndsWith;
  using testing::HasSubstr;
  // The list must be complete, while the order is left open.
  EXPECT_THAT(content.Problems(),
              testing::UnorderedElementsAre(
                  EndsWith("thread 1 stands twice"), EndsWith("no character bob"),
                  HasSubstr("1001: Restoration is not well defined.\nActRestorationView is null"),
                  EndsWith("no talk 7"), EndsWith("No act container found for Act with id 998002"),
                  EndsWith("no cut-scene TimelineAnimations/TimelineAnimation_5"),
                  EndsWith("998003: No settings found for this act."),
                  EndsWith("1001: Its quest is not that of its trigger."),
                  EndsWith("no trigger of quest 2"), EndsWith("no reaction smug"),
                  EndsWith(R"("SMSImages/goat")"), EndsWith(R"("gone")"), EndsWith("no quest 3002"),
                  EndsWith(R"(en/story.json: "Story/tall" is too long for a bubble)"),
                  EndsWith(R"(pt/story.json: "Story/wide" is too long for a bubble)")));
}
