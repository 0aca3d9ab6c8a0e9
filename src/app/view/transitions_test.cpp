/*
 * Checks the timing of a fade, a loading bar and an interpolation by stepping the engine in frames
 * of 0.05 seconds. The fixtures build a LoadingGame on an engine and take the view under test from
 * its scope or from a scene template. The tests then alternate between calls and waits, and
 * compare what is shown with what the callbacks have told.
 */
#include <gmock/gmock.h>

#include <set>

#include "app/view/context_change_transition.h"
#include "app/view/fade_to_black_scene_transition.h"
#include "app/view/testing/loading_game.h"
#include "toolkit/view/localization.h"

namespace {

class TransitionsTest : public testing::Test {
 protected:
  void Wait(double seconds) {
    // Wait(0.5) makes ten frames. Ten times 0.05 adds up to slightly less than 0.5 in floating
    // point, so without the 0.001 an eleventh frame would run.
    for (double passed = 0; passed < seconds - 0.001; passed += 0.05) engine.Frame(0.05);
  }

  Engine engine{{"assets"}};
  LoadingGame game{engine};
};

class FadeTest : public TransitionsTest {
 protected:
  float Blackness() { return fade.FindPart("fadeImage").opacity; }

  FadeToBlackSceneTransition& fade = game.application.Get<FadeToBlackSceneTransition>();
  std::string log;
};

class LoadingBarTest : public TransitionsTest {
 protected:
  float Shown() { return view.FindPart("loadingBar").Get<Image>()->Fill(); }
  std::string Tip() { return view.FindPart("textTips").Get<Text>()->GetText(); }

  Object& scene = engine.templates.Create("Scenes/Loading", engine.stage.Root());
  ContextChangeTransition& view = *scene.InChildren<ContextChangeTransition>();
};

}  // namespace

TEST_F(FadeTest, GoesToBlackAndBack) {
  fade.FadeIn([this] { log += "black "; });
  EXPECT_TRUE(fade.Showing());
  Wait(0.2);
  EXPECT_EQ(log, "");
  Wait(0.3);
  EXPECT_EQ(Blackness(), 1);
  fade.FadeOut(0.3, [this] { log += "clear "; });
  EXPECT_FALSE(fade.Showing());
  // 0.25 is still inside the delay of 0.3, so nothing has faded yet. The next wait ends at 0.45,
  // with the fade under way, and the last at 1.55, when it is over.
  Wait(0.25);
  EXPECT_EQ(Blackness(), 1);
  EXPECT_TRUE(fade.IsDark());
  Wait(0.2);
  EXPECT_FALSE(fade.IsDark());
  EXPECT_TRUE(fade.IsInUse());
  Wait(1.1);
  EXPECT_EQ(Blackness(), 0);
  EXPECT_EQ(log, "black clear ");
}

TEST_F(FadeTest, ShowsTheTitleOnceAndThenCloudsThatLeaveNoGap) {
  fade.SetBlackScreen(true);
  EXPECT_TRUE(fade.FindPart("titlePicture").IsActive());
  EXPECT_FALSE(fade.FindPart("clouds").IsActive());
  fade.FadeOut(0);
  Wait(1);

  fade.SetBlackScreen(true);
  EXPECT_EQ(fade.FindPart("fadeImage").Children().size(), 1);
  EXPECT_TRUE(fade.FindPart("clouds").IsActive());
  EXPECT_TRUE(
      fade.FindPart("leftClouds").WorldRect().Overlaps(fade.FindPart("rightClouds").WorldRect()));
}

TEST_F(FadeTest, AReplacedOrHiddenOneIsNeverHeardOfAgain) {
  fade.FadeIn([this] { log += "replaced "; });
  Wait(0.2);
  fade.FadeOut(0, [this] { log += "done "; });
  // Long enough for both fades, so a callback of the replaced one would have shown up in the log.
  Wait(3);
  EXPECT_EQ(log, "done ");
  EXPECT_EQ(Blackness(), 0);

  fade.GetObject().SetActive(false);
  // A fade asked for while the object is inactive is dropped, not put off: activating the object
  // afterwards must not bring it back.
  fade.FadeIn([this] { log += "hidden "; });
  EXPECT_FALSE(fade.Showing());
  fade.GetObject().SetActive(true);
  Wait(2);
  EXPECT_EQ(log, "done ");
}

TEST_F(FadeTest, JumpsOutOfAFadeUnderWay) {
  fade.SetBlackScreen(true);
  fade.FadeOut(0);
  Wait(0.5);
  fade.SetBlackScreen(true);
  // Had the interrupted fade gone on, the screen would be clear by now.
  Wait(2);
  EXPECT_EQ(Blackness(), 1);
  EXPECT_TRUE(fade.Showing());
  fade.StopAll();
  EXPECT_FALSE(fade.FindPart("fadeImage").IsActive());
  fade.FadeIn();
  Wait(2);
  EXPECT_TRUE(fade.FindPart("fadeImage").IsActive());
}

TEST_F(LoadingBarTest, ShowsEachTipOnceInTheOrderOfTheBar) {
  std::set<std::string> tips;
  std::string last;
  int changes = 0;
  const auto load = engine.scenes.Load("Main", SceneMode::Beside);
  for (int i = 0; i < 400; ++i) {
    if (Tip() != last) {
      // The counter goes up after the comparison: the first tip may come at 0, the second not
      // before 0.25, the fourth not before 0.75.
      EXPECT_GE(Shown(), 0.25f * static_cast<float>(changes++));
      tips.insert(last = Tip());
    }
    // The bar runs for 200 frames, or 10 seconds, without a load to follow, and has another 10
    // seconds to finish with it.
    if (i == 200) view.SetupLoad(load);
    engine.Frame(0.05);
  }
  // Four changes and four different tips together mean that no tip came back.
  EXPECT_EQ(changes, 4);
  EXPECT_EQ(tips.size(), 4u);
  EXPECT_NEAR(Shown(), 1, 0.0001);
  EXPECT_EQ(view.FindPart("progressText").Get<Text>()->GetText(), "100%");
}

// The longer the player has waited, the calmer the bar catches up; but never a whole minute.
TEST_F(LoadingBarTest, CatchesUpWithTheLoad) {
  const auto load = engine.scenes.Load("Main", SceneMode::Beside);
  Wait(70.5);
  EXPECT_LT(Shown(), 0.89f);
  view.SetupLoad(load);
  // After a wait of 70.5 seconds, catching up has to take more than 9 seconds and be over by 10.5.
  Wait(9);
  EXPECT_LT(Shown(), 1);
  Wait(1.5);
  EXPECT_NEAR(Shown(), 1, 0.0001);
}

TEST_F(LoadingBarTest, FollowsTheLanguageAndEndsWithItsLoad) {
  Wait(1);
  const std::string english = Tip();
  game.application.Get<LocalizationProvider>().SetCurrentLanguage("pt-BR");
  // No frame has passed since the language was set, so the tip has to change within that call.
  EXPECT_NE(Tip(), english);
  view.FinishLoading();
  const float shown = Shown();
  Wait(2);
  EXPECT_EQ(Shown(), shown);
  EXPECT_FALSE(view.FindPart("loadingBarContainer").IsActive());
}

TEST_F(TransitionsTest, InterpolationFollowsItsSetupAndTellsOnlyWhatIsNew) {
  CoroutineRunner runner(engine.routines, "test");
  InterpolationUtils value(runner, engine.clock);
  std::vector<float> told;
  const Subscription subscription =
      value.OnValueChanged.Subscribe([&](float each) { told.push_back(each); });
  value.UpdateInterpolationValues(0, 1, 1);
  value.StartInterpolation();
  Wait(0.5);
  EXPECT_NEAR(value.InterpolatedValue(), 0.5, 0.1);
  // New values given during a run apply to that run, without another start.
  value.UpdateInterpolationValues(0, 10, 1);
  Wait(1);
  EXPECT_EQ(value.InterpolatedValue(), 10);
  EXPECT_FALSE(value.IsRunning());

  told.clear();
  // Start and end are equal and there is no time to pass: the run has to end without telling a
  // value that listeners already have.
  value.UpdateInterpolationValues(10, 10, 0);
  value.StartInterpolation();
  Wait(0.2);
  EXPECT_TRUE(told.empty());
  EXPECT_FALSE(value.IsRunning());
}
