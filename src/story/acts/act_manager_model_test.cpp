/*
 * Plays whole acts through the schedule, the director and the popup queue, and checks the log of
 * steps, the save and the fade afterwards. A test queues acts with Start or with an event of the
 * quests or special orders, then lets time pass with Wait or FinishSteps. Kill hands the save of
 * one game to the next, which stands for a restart. In the log a step's number is its act's id
 * with the step's place behind it, so 10052 is step 2 of act 1005.
 */
#include <gmock/gmock.h>

#include "base/testing/logged_errors.h"
#include "story/testing/test_acts.h"

using testing::ElementsAre;
using testing::IsEmpty;

TEST(ActSchedule, PlaysTheLastQuestOfADayAndTheNewDayInOneTurn) {
  TestActs game;
  PriorityTrigger levelUp(PriorityTriggerType::LevelUp);
  const Subscription shown =
      levelUp.OnTriggered.Subscribe([&](PriorityTurn) { game.steps.story.push_back("level-up"); });
  std::vector<std::pair<int, int>> ended;
  const Subscription ends = game.schedule.OnActEnded.Subscribe([&](int act, int quest) {
    ended.push_back({act, quest});
  });

  // Registered before the acts and still expected last: the acts keep their turn until their queue
  // is empty, and a popup cannot come between the two.
  game.popupQueue.RegisterTrigger(levelUp);
  game.quests.OnQuestRewarded.Raise(6);  // has no trigger
  game.quests.OnQuestRewarded.Raise(5);
  // A second entry for 1005 would play its two steps again, and the four finished steps would not
  // reach the new day.
  game.schedule.Start(1005, ActType::QuestAct);  // waits already
  game.FinishSteps(4);

  EXPECT_THAT(game.steps.story,
              ElementsAre("play 10051", "play 10052", "play 9980021", "play 9980022", "level-up"));
  // Act 998002 was not queued by a quest of its own, so it ends with -1 in place of a quest id.
  EXPECT_THAT(ended, ElementsAre(std::pair(1005, 5), std::pair(998002, -1)));
  EXPECT_EQ(game.quests.endedDays, 1);
  // The saved position must be back at its default, or the next act would begin with steps
  // skipped.
  EXPECT_EQ(game.save.director, ActDirectorData());
  EXPECT_FALSE(game.fade.isBlack);
}

TEST(ActSchedule, GoesOnInTheStepInWhichItWasKilled) {
  TestActs before;
  before.quests.OnQuestRewarded.Raise(5);
  before.Wait();
  // The save must count step 10051 as done at the moment it ends. If that waited for the next
  // frame, the restarted game would play it again.
  before.steps.End();  // and not a frame more

  TestActs after(before.Kill());
  after.FinishSteps(1);
  EXPECT_THAT(after.steps.story, ElementsAre("skip 10051", "play 10052", "play 9980021"));
}

TEST(ActSchedule, AnInterruptedLessonGoesOnBeforeTheQuestThatItHasPaid) {
  // With 1 step done the restarted game skips 9990001 and needs only 2 - 1 = 1 more finish to
  // reach 10051; with 0 done it needs both.
  for (const int stepsDone : {0, 1}) {
    TestActs before;
    before.schedule.Start(999000, ActType::TutorialAct);
    before.FinishSteps(stepsDone);
    before.quests.OnQuestRewarded.Raise(5);

    TestActs after(before.Kill());
    after.FinishSteps(2 - stepsDone);
    EXPECT_THAT(after.steps.story, ElementsAre(stepsDone ? "skip 9990001" : "play 9990001",
                                               "play 9990002", "play 10051"));
    EXPECT_FALSE(after.fade.isBlack);
  }
}

TEST(ActSchedule, DropsAnUnknownActButTellsThoseWhoWaitForIt) {
  const LoggedErrors errors;
  // The saved position says that one step of a new-day act is done. As that act is dropped, its
  // position must go too, or 1005 would start by skipping 10051.
  TestActs game({.manager = {.schedule = {{998007, ActType::NewDayAct}}},
                 .director = {1, ActType::NewDayAct}});
  int pinatas = 0;
  const Subscription started =
      game.specialOrders.OnStartSpecialOrderActCompleted.Subscribe([&] { ++pinatas; });
  game.specialOrders.NotifyButtonClick(8);
  game.schedule.Start(1005, ActType::QuestAct);
  game.FinishSteps(2);

  EXPECT_THAT(errors.texts,
              ElementsAre("Act settings not found for NewDayAct with id 998007.",
                          "Act settings not found for SpecialOrderAct with id 995416."));
  // The day is reported as ended although its act never played, so whoever waits for that is not
  // left hanging. The same holds for the special order below.
  EXPECT_EQ(game.quests.endedDays, 1);
  EXPECT_EQ(pinatas, 1);
  EXPECT_THAT(game.steps.story, ElementsAre("play 10051", "play 10052"));  // not the saved step
  EXPECT_FALSE(game.schedule.IsActComplete(ActId(998007)));
  EXPECT_TRUE(game.popupQueue.IsIdle());
}

TEST(ActSchedule, TellsTheSpecialOrderOfBothItsActs) {
  TestActs game;
  std::string heard;
  Subscriptions listening;
  listening +=
      game.specialOrders.OnStartSpecialOrderActCompleted.Subscribe([&] { heard += "start "; });
  listening += game.specialOrders.OnEndSpecialOrderActCompleted.Subscribe([&] { heard += "end"; });

  game.specialOrders.NotifyButtonClick(7);
  game.FinishSteps(2);
  // The start act's id stays in the save after that act is over, and is cleared once the act of
  // the completed order has ended.
  EXPECT_EQ(game.save.manager.specialOrderActId, 995414);
  game.specialOrders.NotifySpecialOrderCompleted(7);
  game.FinishSteps(2);
  EXPECT_EQ(heard, "start end");
  EXPECT_EQ(game.save.manager.specialOrderActId, std::nullopt);
}

TEST(ActSchedule, AtAStartTheQuestsSayWhichOfTheirActsAreOver) {
  // With only quest 5 handed in, 1004 and 995414 are taken out and 1005 is appended. The new-day
  // act and the lesson keep their entries, as the quests do not decide about them.
  const TestActs game({.manager = {.completedActs = {1004, 995414, 998002, 999000}}}, {5});
  EXPECT_THAT(game.save.manager.completedActs, ElementsAre(998002, 999000, 1005));
}

TEST(ActDirector, AQuestGoesBlackBeforeItsFirstStepAndAfterItsLast) {
  for (const int stepsDone : {0, 1}) {  // also when it goes on after a restart
    TestActs game(
        {.manager = {.schedule = {{1005, ActType::QuestAct}}},
         .director = {stepsDone, stepsDone ? std::optional(ActType::QuestAct) : std::nullopt}});
    std::string seen;
    Subscriptions watching;
    const auto note = [&](const char* what) {
      // The text pointer is copied because the returned lambda outlives the parameter; captured by
      // reference it would dangle.
      return
          [&, what] { seen += std::string(what) + (game.fade.isBlack ? " black, " : " light, "); };
    };
    watching += game.director.OnActStarted.Subscribe(note("start"));
    watching += game.director.OnStepPlayed.Subscribe(note("step"));
    watching += game.director.OnActCleanUp.Subscribe(note("clean-up"));
    watching += game.director.OnAllStepsEnded.Subscribe(note("end"));
    game.FinishSteps(2 - stepsDone);
    // A skipped step does not raise OnStepPlayed, so after a restart with one step done "step" is
    // heard once.
    EXPECT_EQ(seen, stepsDone ? "start black, step light, clean-up black, end light, "
                              : "start black, step light, step light, clean-up black, end light, ");
  }
}

TEST(ActDirector, TheOpeningLeavesItsCurtainToTheActThatFollows) {
  for (const bool questWaits : {false, true}) {
    TestActs game;
    game.schedule.Start(999000, ActType::TutorialAct);
    // The clean-up must be black in both rounds. Afterwards the screen must be light, whether 1005
    // follows or nothing does.
    if (questWaits) game.schedule.Start(1005, ActType::QuestAct);
    bool wasBlack = false;
    const Subscription cleanUp =
        game.director.OnActCleanUp.Subscribe([&] { wasBlack = game.fade.isBlack; });
    game.FinishSteps(2);
    EXPECT_TRUE(wasBlack);
    EXPECT_FALSE(game.fade.isBlack);
    EXPECT_EQ(game.director.IsActPlaying(), questWaits);
  }
}

TEST(ActDirector, TheCurtainThatIsLeftToAMissingActOpens) {
  for (const bool dayFollows : {false, true}) {
    const LoggedErrors errors;
    TestActs game;
    game.schedule.Start(1005, ActType::QuestAct);
    // Counts as a quest act, since 7777 / 1000 = 7 lies below the special prefixes, but the
    // catalog lacks it. Act 1005 ends in black for a follower that never starts, so the fade has
    // to open without it.
    game.schedule.Start(7777, ActType::QuestAct);
    if (dayFollows) game.schedule.Start(998002, ActType::NewDayAct);
    game.FinishSteps(2);
    EXPECT_EQ(errors.texts.size(), 1);
    EXPECT_FALSE(game.fade.isBlack);
    EXPECT_EQ(game.director.IsActPlaying(), dayFollows);
  }
}

TEST(ActDirector, PlaysNothingBehindTheLoadingScreen) {
  TestActs game;
  game.fade.isBlack = true;
  game.schedule.Start(999000, ActType::TutorialAct);
  game.Wait(20);
  EXPECT_THAT(game.steps.story, IsEmpty());
  game.fade.isBlack = false;
  game.Wait();
  EXPECT_THAT(game.steps.story, ElementsAre("play 9990001"));
}

TEST(ActDirector, WaitsForThePlayerAsLongAsHeLikesButNotForASilentStep) {
  const LoggedErrors errors;
  TestActs game;
  game.schedule.Start(1005, ActType::QuestAct);
  game.Wait(60);
  game.steps.waitsForPlayer = false;
  game.steps.Allow(3);
  // The 60 seconds of the player's turn do not count. From here the limit lies between 3.8 and 3.8
  // + 0.5 = 4.3 seconds, the 3 allowed ones included.
  game.Wait(3.8);
  EXPECT_THAT(errors.texts, IsEmpty());

  game.Wait(0.5);
  // A step that is given up is fast-forwarded, which is why 10051 appears as played and then as
  // skipped.
  EXPECT_THAT(game.steps.story, ElementsAre("play 10051", "skip 10051", "play 10052"));
  EXPECT_EQ(errors.texts.size(), 1);
}

TEST(ActDirector, GivesASlowMachineMoreTimeForAStep) {
  constexpr double kSlowFrame = 0.3;
  TestActs game;
  game.schedule.Start(1005, ActType::QuestAct);
  game.Wait();
  game.steps.waitsForPlayer = false;
  game.steps.Allow(3);
  // Ten seconds are only about 33 frames here. At the usual frame length the step would have been
  // given up after little more than 4 seconds, so a long frame must count for less than it lasts.
  game.Wait(10, kSlowFrame);
  EXPECT_THAT(game.steps.story, ElementsAre("play 10051"));
  game.Wait(3, kSlowFrame);
  EXPECT_THAT(game.steps.story, ElementsAre("play 10051", "skip 10051", "play 10052"));
}

TEST(ActDirector, EndsAlthoughFadesStepsAndCameraAllFail) {
  TestActs game;
  game.fade.isStuck = true;
  game.steps.throws = true;
  game.cameraComesBack = false;
  game.schedule.Start(1005, ActType::QuestAct);
  // Nothing answers in this game, so the act can get to its end only because each wait has a limit
  // of its own.
  game.Wait(14);

  EXPECT_TRUE(game.schedule.IsActComplete(ActId(1005)));
  EXPECT_FALSE(game.director.IsActInCameraTransition());
  EXPECT_FALSE(game.fade.isBlack);
  EXPECT_TRUE(game.popupQueue.IsIdle());
}
