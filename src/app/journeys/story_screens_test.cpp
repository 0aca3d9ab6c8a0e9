/*
 * Tries the screens of the story one at a time: talks in bubbles, threads, the card of a new day,
 * cutscenes, choices and the dialog box. Play writes a catalog with a single act made of the given
 * steps, starts the game and then that act, so all other assets have to be written before it.
 * Tests of choices and of the dialog box need no act: they call Start and speak to the models
 * directly. Time passes only as the tests wait, and what is on screen is read back by the names of
 * its objects.
 */
#include <gmock/gmock.h>

#include "app/testing/story_moves.h"
#include "app/testing/test_game.h"
#include "camera/camera_manager.h"
#include "economy/wallets/wallets.h"
#include "map/view/acts/act_director_view.h"
#include "map/view/map_view.h"
#include "platform/engine/input/button.h"
#include "platform/engine/motion/timeline.h"
#include "quests/choices/choices_manager.h"
#include "story/acts/act_manager_model.h"
#include "story/dialogs/dialog_manager_model.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct StoryScreens : testing::Test {
  void Start() {
    game.Start();
    player.Wait(2.1);  // until it is light
  }

  // As the act of a new day, which has no fades, or as that of Toast's birthday, which has a stage.
  void Play(const std::string& steps, ActType type = ActType::NewDayAct) {
    // Any type but NewDayAct ends up in the catalog of special orders, under the birthday's id.
    const bool isNewDay = type == ActType::NewDayAct;
    const int actId = isNewDay ? 998002 : 995802;
    // Doubled braces come out of the format as single ones, while the steps are put in untouched.
    // They can therefore be written as plain JSON, with commas between them.
    game.WriteAsset(fmt::format("Settings/Remote/{}-act-catalog-settings.json",
                                isNewDay ? "new-day" : "special-order"),
                    fmt::format(R"({{"acts": [{{"actId": {}, "steps": [{}]}}]}})", actId, steps));
    Start();
    game.Get<IActManagerModel>().Start(actId, type);
    // Gives the act two frames to begin before the test looks at it.
    player.Frames(2);
  }

  // Four seconds long, with a bubble after the first.
  void WriteScene() {
    // Tests that need another length write this same path again after WriteScene and before Play.
    game.WriteAsset("Timelines/Test.xml",
                    R"(<Timeline><Message from="1"/><Frame from="0" to="4"/></Timeline>)");
    // The 9 in the name is the timelineId that the steps ask for.
    game.WriteAsset("TimelineAnimations/TimelineAnimation_9.xml", R"(
        <TimelineAnimationView id="scene" stretch="both" zoom="3">
          <Object id="director" timeline="Test" timelineMessages="yes"/>
          <World><Object id="cameraPivot" at="540 1000"/></World>
          <SkipButton canvas="CutsceneHUDControls"/>
        </TimelineAnimationView>)");
  }

  bool EndsWithin(double seconds) {
    return player.WaitUntil([&] { return !story.IsBusy(); }, seconds);
  }

  TestGame game;
  Journey& player = game.journey;
  StoryMoves story{game};
};

TEST_F(StoryScreens, InTheBubbleATapCompletesTheLineAndTheNextGoesOn) {
  Play(
      R"({"type": "Companion", "companionId": 998007}, {"type": "Companion", "companionId": 1001})");
  player.WaitUntil([&] { return player.IsShown("nextLine"); });
  // This tap must be lost: a quarter of a second later the line is still not complete. The next
  // one completes it, and the one after that brings the other speaker.
  player.Press("nextLine");  // too early
  player.Wait(0.25);
  EXPECT_FALSE(player.IsShown("more"));
  player.Press("nextLine");
  EXPECT_TRUE(player.IsShown("more"));
  EXPECT_EQ(player.Label("namePlate"), "Quince");
  player.Press("nextLine");
  EXPECT_EQ(player.Label("speechText"), "Has anybody seen the dusk?");
  EXPECT_EQ(player.Label("namePlate"), "Pell");

  player.Press("skip");
  player.Wait(1.2);
  // Skipping ends the first talk only. The second has no name plate and no picture on the right,
  // so nothing of the first may be left there.
  EXPECT_THAT(player.Label("speechText"), testing::StartsWith("Two logs"));
  EXPECT_FALSE(player.IsShown("namePlate"));
  EXPECT_FALSE(player.IsShown("right"));
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(StoryScreens, AThreadIsReadToItsEndAndTheNextBeginsEmpty) {
  Play(R"({"type": "SMS", "smsId": 1}, {"type": "SMS", "smsId": 4}, {"type": "NewDay", "day": 4})");
  // Counts only active children with this name, whatever else the container holds.
  const auto bubbles = [&] {
    return std::ranges::count_if(player.Find("bubbles").Children(), [](const auto& child) {
      return child->IsActive() && child->name == "SMSBubbleView";
    });
  };
  player.Wait(30);  // it waits for him
  for (int i = 0; i < 3; ++i) player.Tap(player.Find("tapHint").WorldCenter());
  for (int i = 0; i < 4; ++i) story.GoOn();
  // One bubble that came by itself, three taps and four times GoOn make eight.
  EXPECT_EQ(bubbles(), 8);
  EXPECT_FALSE(player.IsShown("goOn"));
  story.GoOn();
  EXPECT_FALSE(player.IsShown("skip"));
  player.Wait(0.5);
  game.Shot("story-thread");
  player.Press("goOn");

  player.Wait(1);
  // The eight bubbles of the first thread must be gone when the second begins.
  EXPECT_EQ(bubbles(), 1);
  EXPECT_EQ(player.Label("bubbles/speech"), "We see something.");
  player.Press("skip");

  player.Wait(1);
  // The step says day 4, so the card first closes day 3 and then shows the new one. It stays until
  // he gets up.
  EXPECT_EQ(player.Label("completeDayText"), "Day 3");
  player.Wait(10);
  EXPECT_EQ(player.Label("newDayText"), "Day 4");
  EXPECT_EQ(player.Label("chapter/title"), "Friday");
  game.Shot("story-card");
  player.Press("getUp");
  EXPECT_TRUE(EndsWithin(1));
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(StoryScreens, ACutsceneWaitsForItsBubbleAndForWhoWantsToLeave) {
  WriteScene();
  Play(R"({"type": "TimelineAnimation", "timelineId": 9, "dialogIds": [1001]})");
  const auto time = [&] { return player.Find("scene/director").Get<TimelinePlayer>()->Time(); };
  player.Wait(10);
  // After ten seconds the scene still stands at its message at second 1, because the bubble has
  // not been answered.
  EXPECT_EQ(time(), 1);
  EXPECT_FALSE(player.IsShown("scene/skip"));
  // The camera follows the scene's pivot, whose height of 1000 pixels becomes a negative z in
  // units.
  EXPECT_NEAR(game.Get<ICameraManager>().WorldCamera().Position().z, -1000 / kPixelsPerUnit, 0.01);

  game.Engine().input.Key(InputKey::Back);
  player.Wait(1.5);
  player.Press("rejectButton");
  player.Wait(1);
  // Declining to leave must not set the scene going while its bubble is still open.
  EXPECT_EQ(time(), 1);

  player.Press("nextLine");
  player.Wait(1);
  EXPECT_GT(time(), 1);
  player.Press("scene/skip");
  EXPECT_TRUE(EndsWithin(1));
  EXPECT_FALSE(player.IsShown("scene"));
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(StoryScreens, WhoIsInACutsceneDoesNotStandInTownMeanwhile) {
  WriteScene();
  // One second without a message, so the scene ends by itself and the talk follows.
  game.WriteAsset("Timelines/Test.xml", R"(<Timeline><Frame from="0" to="1"/></Timeline>)");
  Play(R"({"type": "CharacterDirection", "actions": [{"character": "dara", "direction": "Arrive"}]},
          {"type": "TimelineAnimation", "timelineId": 9}, {"type": "Companion", "companionId": 1001})",
       ActType::SpecialOrderAct);
  const ActCharacterView& dara = *game.Get<MapView>().ActDirector().CharacterViews().at(4);
  ASSERT_TRUE(player.WaitUntil([&] { return player.IsShown("scene"); }, 5));
  ASSERT_TRUE(player.WaitUntil([&] { return player.IsShown("nextLine"); }, 8));
  EXPECT_TRUE(player.IsShown("scene"));  // its last picture stays behind the talk
  // The scene has ended but is still on show, so dara may not come back yet. That happens once the
  // act is over and the scene gone.
  EXPECT_FALSE(dara.IsEnabled());
  story.SkipActs();
  EXPECT_FALSE(player.IsShown("scene"));
  EXPECT_TRUE(dara.IsEnabled());
  EXPECT_THAT(game.Errors(), IsEmpty());
}

// Each of the seven steps asks for something that does not exist. Each has to log one error and
// end at once, or the act would hang; the matcher also fixes their order.
TEST_F(StoryScreens, WhatNobodyHasMadeIsLoggedAndTheActGoesOn) {
  Play(R"({"type": "Animatic", "animaticId": 1}, {"type": "SMS", "smsId": 99},
          {"type": "Restoration"}, {"type": "TimelineAnimation", "timelineId": 99},
          {"type": "Companion", "companionId": 99}, {"type": "Tutorial", "tutorialId": 99},
          {"type": "CutsceneAnimation"})",
       ActType::SpecialOrderAct);
  EXPECT_TRUE(EndsWithin(6));
  EXPECT_THAT(game.Errors(), ElementsAre("Animatic with id 1 was not found.",
                                         "Unable to start SMS, chatId 99 was not found.",
                                         testing::EndsWith("a non existent restoration"),
                                         "Timeline with id 99 was not found",
                                         "Unable to start Companion, chatId 99 was not found.",
                                         "Couldn't find settings for tutorial with id 99",
                                         "Could not play timeline because it is null."));
}

TEST_F(StoryScreens, ActsNameTheCameraOfTheirTalksAndWhoListensTheSizeOfHisPicture) {
  // Both files are written before Play, which starts the game that reads them.
  game.WriteAsset("Map/Acts.xml", R"(<ActContainerView type="SpecialOrderAct" act="995802"
      stage="shopStage" worldStage="town" defaultCamera="stallCamera"/>)");
  game.WriteAsset("Story/Companion.xml", R"(<CompanionSprite activeScale="1.1" inactiveScale="0.8">
      <Object id="bounce" animation="Story/CompanionSprite">
        <Image id="portrait" animation="Story/CompanionSprite"/>
      </Object></CompanionSprite>)");
  Play(R"({"type": "Companion", "companionId": 998007})", ActType::SpecialOrderAct);
  ASSERT_TRUE(player.WaitUntil([&] { return player.IsShown("nextLine"); }, 5));
  EXPECT_NEAR(game.Get<ICameraManager>().WorldCamera().Position().z, -870 / kPixelsPerUnit, 0.01);
  // The left one listens and has the inactive scale, the right one speaks and has the active one.
  EXPECT_FLOAT_EQ(player.Find("CompanionUIView/left").scale.x, 0.8f);
  EXPECT_FLOAT_EQ(player.Find("CompanionUIView/right").scale.x, 1.1f);
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(StoryScreens, ASceneThatIsOverBehindTheBlackStillEndsItsStep) {
  WriteScene();
  // Shorter than the black in front of it, so the end comes before anything can be seen. If it
  // were missed, the act would never finish and EndsWithin would give false.
  game.WriteAsset("Timelines/Test.xml", R"(<Timeline><Frame from="0" to="0.2"/></Timeline>)");
  // The step itself carries no id; the scene to play is named here, with the act.
  game.WriteAsset("Map/Acts.xml", R"(<ActContainerView type="SpecialOrderAct" act="995802"
      stage="shopStage" worldStage="town" cutscene="TimelineAnimations/TimelineAnimation_9"/>)");
  Play(R"({"type": "CutsceneAnimation"})", ActType::SpecialOrderAct);
  EXPECT_TRUE(EndsWithin(5));
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(StoryScreens, ACharacterArrivesAndLeaves) {
  Play(R"({"type": "CharacterDirection", "actions": [{"character": "dara", "direction": "Arrive"}],
           "reactions": [{"character": "dara", "direction": "Leave"}]},
          {"type": "Companion", "companionId": 1001})",
       ActType::SpecialOrderAct);
  const ActCharacterView& dara = *game.Get<MapView>().ActDirector().CharacterViews().at(4);
  ASSERT_TRUE(player.WaitUntil([&] { return dara.GetAnimator().State() == "Leave"; }, 4));
  // Leaving begins fully visible and fades out within the 0.85 seconds below. By the next line the
  // view is switched off as well.
  EXPECT_EQ(dara.Alpha(), 1);
  player.Wait(0.85);
  EXPECT_EQ(dara.Alpha(), 0);
  player.WaitUntil([&] { return player.IsShown("nextLine"); }, 2);
  EXPECT_FALSE(dara.IsEnabled());
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(StoryScreens, TwoDecisionsAtOncePayOnceAndThePopupWaitsForTheCoins) {
  Start();
  auto& choices = game.Get<IChoicesManagerModel>();
  int finished = 0;
  const Subscription flow = choices.OnDecisionFlowFinished.Subscribe([&] { ++finished; });
  choices.OnOpenChoiceInteract(13);
  player.Wait(0.5);
  // A tap beside the options must not close the popup.
  player.Tap({540, 1700});  // he has to decide
  game.Shot("story-choice");

  // Fetched before the decision, so that it can still be clicked after the other button has been
  // pressed.
  Button& first = *player.Find("decision0").Get<Button>();
  player.Press("decision1");
  first.Click();
  // Only the second option's 60 coins may arrive, though the first button was clicked too.
  EXPECT_EQ(game.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet().Current(), 60);
  EXPECT_EQ(player.Label("selectedDecision"), "You told them about breakfast.");

  for (int i = 0; i < 2; ++i) player.Tap({540, 1000});
  // Two taps do not end the flow while the coins are still on their way.
  EXPECT_EQ(finished, 0);
  player.Wait(3);
  EXPECT_EQ(finished, 1);
  EXPECT_FALSE(player.IsShown("choiceOverlay"));

  choices.OnOpenChoiceInteract(27);
  player.Wait(0.5);
  player.Press("decision1");  // brings nothing
  player.Tap({540, 1000});
  // With nothing to bring, one tap ends the flow without a wait; the count goes from 1 to 2.
  EXPECT_EQ(finished, 2);
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(StoryScreens, ThePageOfAnItemOpensAboveTheOutcomeThatBroughtIt) {
  Start();
  game.Get<IChoicesManagerModel>().OnOpenChoiceInteract(27);
  player.Wait(0.5);
  player.Press("decision0");
  player.Wait(0.5);
  game.Shot("story-outcome");
  player.Press("rewards/info");
  player.Wait(1);
  player.Press("closeButton");
  player.Wait(1);
  // Closing the page must leave the outcome beneath it open, still waiting for its tap.
  EXPECT_FALSE(player.IsShown("closeButton"));
  EXPECT_TRUE(player.IsShown("tapToContinue"));

  player.Tap({540, 1000});  // the socks go, and the present comes
  player.Wait(3);
  EXPECT_FALSE(player.IsShown("choiceOverlay"));
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(StoryScreens, TheDialogBoxTakesTheTapThatCompletesItsLineAndNoOther) {
  Start();
  auto& dialogs = game.Get<DialogManagerModel>();
  int complete = 0;
  const Subscription typed = dialogs.OnTypewriterEnded.Subscribe([&] { ++complete; });
  const DialogMessageSettings line = {"Main/new_day_index",
                                      "fenn",
                                      "Main/alias_fenn",
                                      "work",
                                      0.5f,
                                      {"402, and nobody has counted the nights"}};

  dialogs.ShowDialog(line);
  // The last setting fills the gap in the text after "Day". The label holds the whole line at
  // once, even while it is being typed.
  EXPECT_EQ(player.Label("speechText"), "Day 402, and nobody has counted the nights");
  // The screen is 1080 wide, so 540 is its middle: fenn's plate is on the right, pell's below on
  // the left.
  EXPECT_GT(player.Find("namePlate").WorldCenter().x, 540);
  player.Press("dialogButton");
  EXPECT_EQ(complete, 1);
  // Once the line is complete the box no longer covers this point, and taps there reach what lies
  // behind.
  EXPECT_FALSE(game.Engine().input.IsOverScreenObject({540, 1050}));

  dialogs.HideDialog();
  EXPECT_FALSE(player.IsShown("dialogContainer"));
  dialogs.ShowDialog(line);  // the same line is not typed again
  EXPECT_EQ(complete, 2);
  dialogs.ShowDialog({"Story/opening_2", "pell", "Main/alias_pell"});
  EXPECT_LT(player.Find("namePlate").WorldCenter().x, 540);
}

}  // namespace
