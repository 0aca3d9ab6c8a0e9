/*
 * Checks the letter count by itself, then runs the typewriter in an engine whose frames the test
 * steps by hand, with sounds that remember whether they tick.
 */
#include "story/view/typewriter_controller.h"

#include <gtest/gtest.h>

#include "platform/engine/engine.h"
#include "sound/testing/recorded_sounds.h"

namespace {

struct TypingSounds : RecordedSounds {
  bool isTicking = false;
  bool PlayDialogTyping(Source) override { return isTicking = true; }
  void Stop() override { isTicking = false; }
};

struct BareDialogView : BaseDialogView {
  using BaseDialogView::BaseDialogView;
  // Mirrors the end indicator, which Enable clears and MoveToEnd sets.
  bool isComplete = false;
  void SetDialogueEndIndicatorActive(bool isActive) override { isComplete = isActive; }
};

TEST(Typewriter, CountsWhatIsLeftOfALineWithoutItsTags) {
  // A plain "<b>" counts as three letters, while "</b>" counts as none; "</ b" is no tag because a
  // name must follow the slash.
  const std::pair<std::string, int> cases[] = {
      {"Mrow.", 5},
      {"<color=red>Hi</color>", 3},
      {"<sprite name=Hard> 5", 3},
      {"<b>Hi</b>", 5},
      {"Alô…", 4},
      {"a </ b", 6},
      {"I <3 " + std::string(5000, 'x'), 5005},
      {"1 <2 = true", 2},
  };
  for (const auto& [line, letters] : cases) EXPECT_EQ(CountTypedLetters(line), letters) << line;
}

TEST(Typewriter, EndsOnceAndLeavesNoTickingBehind) {
  Engine engine({});
  Object& box = engine.stage.Root().AddChild("box");
  box.AddChild("speechText").Add<Text>();
  auto& view = box.Add<BareDialogView>();
  CoroutineRunner runner(engine.routines, "typing");
  TypingSounds sounds;
  TypewriterController typewriter(runner, sounds);
  int ends = 0;
  const Subscription ended = typewriter.OnEndReached.Subscribe([&] { ++ends; });

  typewriter.Enable(view, "Mrow.");  // 1, 3 and 5 letters
  // Each of the three steps waits a frame, so two frames leave the line unfinished and the third
  // ends it.
  for (int i = 0; i < 2; ++i) engine.Frame();
  EXPECT_TRUE(sounds.isTicking && !view.isComplete);
  engine.Frame();
  EXPECT_TRUE(!sounds.isTicking && view.isComplete);
  typewriter.MoveToEnd();
  EXPECT_EQ(ends, 1);

  typewriter.Enable(view, "Mrrp.");
  typewriter.Disable();
  // Five frames would be enough to finish the line had it kept typing.
  for (int i = 0; i < 5; ++i) engine.Frame();
  EXPECT_FALSE(sounds.isTicking);
  EXPECT_EQ(ends, 1);
}

}  // namespace
