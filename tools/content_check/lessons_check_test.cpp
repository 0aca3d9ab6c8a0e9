/*
 * Breaks the real lesson settings one passage at a time and checks that CheckLessons notices. For
 * each case a temporary folder gets the ten settings files that the loop names, read from the real
 * assets, and one of them is altered on the way. CheckLessons then runs on that folder, and only
 * what it adds to the problems is compared. A case passes when there is just one new problem and
 * it ends with the expected words.
 */
#include <gmock/gmock.h>

#include <string>

#include "base/testing/temporary_folder.h"
#include "checks.h"

namespace {

// The game's own lessons, with one passage of one file changed.
std::vector<std::string> LessonProblemsWith(const std::string& changed, const std::string& from,
                                            const std::string& to) {
  const Content real(std::string(MADE_ASSETS) + "/../../assets", MADE_ASSETS);
  const TemporaryFolder folder;
  folder.Write("made/sprites.txt", "");
  for (const std::string name :
       {"board-item", "dialog-catalog", "first-board", "quest", "quest-act-catalog", "rigged-item",
        "rigged-order", "tutorial-act-catalog", "tutorial-catalog", "tutorial-trigger"}) {
    // Serializing yields JSON without spaces or line breaks, so the passages in the cases must be
    // written the same way, with the members in the order of the file.
    std::string text = boost::json::serialize(real.Settings(name + "-settings"));
    // Only the first occurrence is replaced. If the passage is not there, find gives npos and
    // replace throws std::out_of_range, so a case that no longer fits the real settings fails
    // instead of testing nothing.
    if (name == changed) text.replace(text.find(from), from.size(), to);
    folder.Write("assets/Settings/Remote/" + name + "-settings.json", text);
  }
  Content content(folder.Path("assets"), folder.Path("made"));
  // What was reported before CheckLessons ran does not belong to the case; the returned list
  // starts behind it.
  const size_t known = content.Problems().size();
  CheckLessons(content);
  return {content.Problems().begin() + static_cast<long>(known), content.Problems().end()};
}

TEST(LessonsCheck, NamesWhatWouldLoseALessonOrLockThePlayerIn) {
  struct Case {
    const char *file, *from, *to, *problem;
  };
  // Where a passage is taken out, its comma goes with it, so that the text stays valid JSON and
  // the lesson rule is what fails.
  const Case cases[] = {
      {"tutorial-catalog", R"("dialogId":201)", R"("dialogId":299)", "no line 299"},
      {"tutorial-catalog", R"("itemId":103002)", R"("itemId":103099)", "no item 103099"},
      {"tutorial-catalog", R"("orderId":2)", R"("orderId":77)", "no order 77"},
      {"tutorial-catalog", R"("isOpenAction":true,)", "", "it closes the board"},
      {"tutorial-catalog", R"("dialogId":504,)", "", "it needs a line"},
      {"tutorial-catalog", R"("dialogId":504,"enableOverlay":true)", R"("dialogId":504)",
       "can be closed"},
      {"tutorial-catalog", R"("DeliverQuest")", R"("DeliverQuest","dialogId":1)",
       "can have no line"},
      {"tutorial-catalog", R"("type":"Dialog","dialogId":17)", R"("type":"GiftGems","dialogId":17)",
       "a kill would double"},
      {"tutorial-trigger", R"("tutorialStepId":"Chest")", R"("tutorialStepId":"Bubble")",
       "8: nothing starts it"},
      {"first-board", R"("entryPos":31,"id":102000)", R"("entryPos":31,"id":101000)",
       "at the origin"},
      {"tutorial-catalog", R"("maxSourceTaps":9)", R"("maxSourceTaps":2)", "of what has dropped"},
      {"rigged-order", "[102002]", "[102001]", "asks for something else"},
      {"rigged-order", R"("currencyAmount":30)", R"("currencyAmount":29)", "do not pay its quest"},
  };
  for (const Case& each : cases) {
    // ElementsAre with one matcher also fails when a change brings a second problem, so each
    // passage has to break one rule alone.
    EXPECT_THAT(LessonProblemsWith(each.file, each.from, each.to),
                testing::ElementsAre(testing::EndsWith(each.problem)));
  }
}

}  // namespace
