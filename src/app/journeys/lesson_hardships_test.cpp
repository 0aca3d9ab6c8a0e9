/*
 * Plays tutorial lessons with a simulated player while something gets in the way, then checks that
 * the lesson was learnt, that nothing of it is still held and, in most cases, which errors were
 * logged. A hardship is a plain function, which Trouble hangs on the player's touches and
 * LearnDespite runs through one lesson from its starting moment to its end. The later tests begin
 * a lesson at an awkward time, or feed the game lesson settings and triggers written by the test
 * itself. Those settings have to be written before the town starts. Random choices come from a
 * seed, so a failing run can be repeated.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include <random>
#include <set>
#include <string>
#include <utility>

#include "app/testing/hud_moves.h"
#include "app/testing/pupil.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "board/discovery/item_progression_model.h"
#include "board/reward_box/reward_inventory_model.h"
#include "hud/bottom_bar_model.h"
#include "hud/restoration_selection_ui_model.h"
#include "map/view/looks/restoration_selection_manager.h"
#include "map/view/world_ui_view.h"
#include "persistence/persistence_file_manager.h"
#include "progress/quest_progress.h"
#include "story/acts/act_manager_model.h"
#include "story/lesson_player.h"
#include "tutorial/sub_step_settings.h"
#include "tutorial/tutorial_manager_data.h"
#include "tutorial/tutorial_progress.h"
#include "tutorial/view/tutorial_view.h"

using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

// The clock jumps first and the wait comes after it, so the game has time to act on the five hours
// before the next touch.
void Dawdle(SimulatedPlayer& he, std::mt19937&) {
  he.game.clock.Advance(TimeSpan::FromHours(5));
  he.game.journey.Wait(2);
}

// Raises the disk-full event itself, so no disk has to be full. The alert must be confirmed here,
// or it would still cover the screen when the player makes his touch.
void GetAnAlert(SimulatedPlayer& he, std::mt19937&) {
  he.game.Get<PersistenceFileManager>().OnDiskFull.Raise();
  he.game.journey.Wait(1);
  he.game.journey.Press("confirmButton");
}

// Taps, drags and Escape all over the screen, and from what the hand points at.
void Fidget(SimulatedPlayer& he, std::mt19937& random) {
  // A fixed point near the lower left corner of the 1080 by 1920 screen, where a drag from the
  // hand can drop what it holds.
  constexpr Vec2 kStorage = {90, 1829};
  Journey& child = he.game.journey;
  const auto anywhere = [&] {
    // Gives x from 0 to 1079 and y from 0 to 1919. The braces make x drawn before y, so a seed
    // yields the same points with any compiler.
    return Vec2{static_cast<float>(random() % 1080), static_cast<float>(random() % 1920)};
  };
  // The sub-step is asked for again before each touch, because the last touch may have ended the
  // lesson. From then on there is nothing left to disturb.
  for (int touch = 0; touch < 12 && he.SubStep(); ++touch) {
    const bool hasHand = child.IsShown("lessonHand/pointer");
    // Without a hand on the screen this is one more random point, so cases 2 and 3 become drags
    // from anywhere.
    const Vec2 shown = hasHand ? child.Find("lessonHand/pointer").WorldCenter() : anywhere();
    const Vec2 place = anywhere();
    const unsigned what = random() % 5;
    if (what == 0) child.Tap(place);
    if (what == 1) child.Drag(place, anywhere(), 0.1);
    if (what == 2) child.Drag(shown, place, 0.1);
    if (what == 3) child.Drag(shown, kStorage, 0.1);
    if (what == 4) HudMoves(he.game).Escape();
  }
}

using LessonHardship = void (*)(SimulatedPlayer&, std::mt19937&);

// Before his first touch in each sub-step, and before every touch in free play.
Subscription Trouble(SimulatedPlayer& he, LessonHardship hardship, int seed) {
  // The handler keeps its own generator and last sub-step between touches, hence mutable. It holds
  // the player by reference, so he must outlive the subscription; callers declare him first.
  return he.OnTouching.Subscribe(
      [&he, hardship, random = std::mt19937(seed), last = -1](const Habit*) mutable {
        // Touches outside a lesson pass undisturbed. The check also guards the pointer that is
        // read below.
        if (!he.SubStep()) return;
        const int now = he.game.Get<TutorialManagerData>().subStep;
        // The exchange stands first so that the sub-step is remembered even when helpers are on.
        // Starting from -1, sub-step 0 counts as new: touches at sub-steps 0, 0, 1 without helpers
        // bring hardship at the first and third, and with helpers at all three.
        if (std::exchange(last, now) != now || he.SubStep()->enableHelpers) hardship(he, random);
      });
}

// The trouble is hung on before the moment is brought about, so touches made on the way there
// suffer too. One seed drives both the pupil and the hardship.
void LearnDespite(LessonHardship hardship, const LessonMoment& moment, int seed) {
  SCOPED_TRACE(fmt::format("{}, seed {}", NameOf(moment.lesson), seed));
  Pupil he({moment.lesson}, moment.questsDone, seed);
  const int gems = he.Gems();
  const Subscription trouble = Trouble(he.lessons.stranger, hardship, seed);
  moment.bringAbout(he);
  ASSERT_TRUE(he.lessons.stranger.PlayUntil([&] { return he.Knows(moment.lesson); }, 90));
  // A lesson may lend gems for what it has the player buy, so the balance has to end where it
  // began, neither richer nor poorer.
  EXPECT_EQ(he.Gems(), gems);
  EXPECT_THAT(he.lessons.WhatIsStillHeld(), IsEmpty());
  EXPECT_THAT(he.game.Errors(), IsEmpty());
}

TEST(LessonHardships, WhatALessonIsAboutWaitsForTheSlowestReader) {
  using enum TutorialStepId;
  for (const TutorialStepId lesson : {Energy, SourceRecharge, Bubble, Chest}) {
    LearnDespite(Dawdle, MomentOf(lesson), 1);
  }
}

TEST(LessonHardships, NeitherAChildNorAnAlertLosesALesson) {
  for (const LessonMoment& moment : LessonMoments()) {
    LearnDespite(GetAnAlert, moment, 1);
    // Fidget differs with its seed and is worth repeating. GetAnAlert ignores its generator, so
    // one run for each lesson is enough.
    for (int seed = 1; seed <= Rounds(1, 30); ++seed) LearnDespite(Fidget, moment, seed);
  }
}

TEST(LessonHardships, AChildGetsThroughTheOpening) {
  for (int seed = 1; seed <= Rounds(1, 60); ++seed) {
    SCOPED_TRACE(seed);
    TestGame game(seed);
    game.BeginAsStranger();
    game.Start();
    LessonMoves lessons(game);
    const Subscription trouble = Trouble(lessons.stranger, Fidget, seed);
    // Two completed quests mark the end of the opening. A lesson may still be running then, which
    // is why FinishLessons follows before anything held is looked for.
    const auto hasTent = [&] { return game.Get<IQuestProgress>().CompletedQuestCount() == 2; };
    ASSERT_TRUE(lessons.stranger.PlayUntil(hasTent, 400));
    ASSERT_TRUE(lessons.stranger.FinishLessons());
    EXPECT_THAT(lessons.WhatIsStillHeld(), IsEmpty());
    EXPECT_THAT(game.Errors(), IsEmpty());
  }
}

TEST(LessonHardships, WhatHasPassedWhileTheGameWasClosedCostsItsLessonAndNoGem) {
  using enum TutorialStepId;
  for (const TutorialStepId lesson : {SourceRecharge, Chest}) {  // what it shows has become free
    SCOPED_TRACE(NameOf(lesson));
    Pupil he({lesson}, MomentOf(lesson).questsDone);
    const int gems = he.Gems();
    MomentOf(lesson).bringAbout(he);
    // More gems than at the start means that the lesson has lent some and they are not yet spent.
    const auto isLent = [&] { return he.Gems() > gems; };
    ASSERT_TRUE(
        he.lessons.stranger.PlayUntil([&] { return he.game.journey.WaitUntil(isLent, 1); }, 60));
    // The save has to hold the lent gems, so it is made after they arrive and before the game is
    // killed. The five hours then pass while nothing runs.
    he.game.SaveNow();
    he.game.Kill();
    he.game.clock.Advance(TimeSpan::FromHours(5));

    he.game.Start();
    ASSERT_TRUE(he.game.journey.WaitUntil([&] { return he.Knows(lesson); }, 5));
    // The lent gems must be taken back on loading, though they were never spent.
    EXPECT_EQ(he.Gems(), gems);
    EXPECT_THAT(he.lessons.WhatIsStillHeld(), IsEmpty());
    // Here an error is expected: the lesson is given up because its validation fails on loading,
    // and the log must say so.
    EXPECT_THAT(he.game.Errors(), Contains(HasSubstr("Validation failed on tutorial")));
  }
}

// A hen can fill the board at any time.
TEST(LessonHardships, OneThatBeginsWhileLooksAreChangedBringsTheBarsBack) {
  using enum TutorialStepId;
  for (const TutorialStepId lesson : {Storage, RestorationCustomization}) {
    // The two lessons meet the looks at different depths: for Storage a marker is also clicked,
    // for the other the selection is merely open.
    const bool isChoosing = lesson == Storage;
    Pupil he({}, 9);
    // The pupil starts with no lesson left to learn, so no other one interferes. Taking this one
    // off the completed list lets it be learnt again.
    std::erase(he.game.Get<TutorialManagerData>().completedTutorials, lesson);
    he.game.Get<IBottomBarModel>().RestorationSelection().Open();
    he.game.journey.Wait(1);
    const auto& markers = he.game.Get<RestorationSelectionWorldUIManager>();
    if (isChoosing) markers.GetClosestActiveMarkerFromPoint({})->GetButton().Click();

    // Started directly as an act, without its usual trigger, so that it falls in the middle of the
    // selection.
    he.game.Get<IActManagerModel>().Start(GetTutorialStepActId(lesson), ActType::TutorialAct);
    ASSERT_TRUE(he.lessons.stranger.PlayUntil([&] { return he.Knows(lesson); }, 60));
    EXPECT_TRUE(MomentOf(lesson).hasBeenDone(he));
    EXPECT_THAT(he.game.Errors(), IsEmpty());
  }
}

// Counts what the stage really shows. An object faded to zero opacity is not counted, though it
// may still be active, and two objects with the same name count twice.
int Seen(TestGame& game, const std::set<std::string>& names) {
  int seen = 0;
  for (const Shown& shown : game.Engine().stage.CollectShown()) {
    seen += shown.opacity > 0 && names.contains(shown.object->name);
  }
  return seen;
}

TEST(LessonHardships, ALessonStepsAsideForAPopupAndComesBack) {
  Pupil he({TutorialStepId::SourceUpgrade}, 3);
  Journey& player = he.game.journey;
  he.GetSecond(Pupil::kToolbox);
  ASSERT_TRUE(player.WaitUntil([&] { return player.IsShown("lessonHand"); }, 10));

  // The popup opens over a running lesson. While it is up, the hand and speech must vanish and the
  // lifted object must go back, or they would lie across the popup.
  he.game.Get<ItemProgressionModel>().Open(Pupil::kHammer);
  player.Wait(1);
  he.game.Shot("lesson-aside");
  EXPECT_EQ(Seen(he.game, {"lessonHand", "speechText"}), 0);
  EXPECT_THAT(he.lessons.WhatIsStillHeld(), Not(Contains("something lifted")));
  player.Press("closeButton");
  player.Wait(1);
  // One hand and one speech text make 2. The lesson goes on where it stopped, and must still be
  // possible to finish.
  EXPECT_EQ(Seen(he.game, {"lessonHand", "speechText"}), 2);
  EXPECT_THAT(he.lessons.WhatIsStillHeld(), Contains("something lifted"));
  ASSERT_TRUE(he.lessons.stranger.FinishLessons());
  EXPECT_TRUE(MomentOf(TutorialStepId::SourceUpgrade).hasBeenDone(he));
}

// Lessons that settings may ask for, though none of ours does.
struct OtherLesson : testing::Test {
  // The sub-steps are spliced into the catalog as the whole content of step 50, so they are passed
  // as comma-separated JSON objects without the outer brackets. Start relies on the same id.
  void Load(const std::string& subSteps) {
    game.WriteAsset("Settings/Remote/tutorial-catalog-settings.json",
                    R"({"steps": [{"id": 50, "subSteps": [)" + subSteps + "]}]}");
    TownMoves(game).StartAfter(0);
  }
  void Start() {
    game.Get<ILessonPlayer>().StartTutorial(50);
    game.journey.Wait(1);
  }
  void FillBoardWithLastLevels() {
    constexpr int kBeaver = 100005;
    // Writes over whatever lies in the cells, so a test puts its own items down after this call.
    for (const BoardEntryModel& entry : game.Get<BoardGrid>()) board.Put(entry.Position(), kBeaver);
  }
  bool IsRunning() const { return lessons.stranger.SubStep() != nullptr; }

  // The other two members are built from the game, so it must be declared before them.
  TestGame game;
  LessonMoves lessons{game};
  BoardScreenMoves board{game};
};

TEST_F(OtherLesson, AButtonThatIsLeftInTheDarkCanBePressedAndNothingElse) {
  Load(R"({"type": "PressOpenBoard", "isOpenAction": true, "enableBlackoutOverlay": true,
           "enableOverlay": true, "enableHighlight": true},
          {"type": "PressOpenBoard", "enableOverlay": true})");
  Start();
  const TutorialView& view = game.Get<TutorialView>();
  game.Shot("lesson-blackout");
  // The first sub-step asks for both overlays, and the blackout has to win. The second asks for
  // the plain one alone, so the two must change places after the first press.
  EXPECT_TRUE(view.blackoutOverlay->IsShown() && !view.overlay->IsShown());
  // The middle of the screen belongs to the blackout, which catches touches there, while the
  // button below still answers.
  EXPECT_EQ(game.Engine().input.ObjectAt({540, 960}), &view.blackoutOverlay->GetObject());
  game.journey.Press("openBoard");
  game.journey.Wait(1);
  EXPECT_TRUE(view.overlay->IsShown() && !view.blackoutOverlay->IsShown());
  game.journey.Press("openBoard");
  game.journey.Wait(1);
  EXPECT_FALSE(IsRunning());
  EXPECT_THAT(lessons.WhatIsStillHeld(), IsEmpty());
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(OtherLesson, RoomIsAskedOnlyOfHimWhoCanMakeIt) {
  Load(R"({"type": "OpenBoard"}, {"type": "ExpectAvailableEntry"})");
  FillBoardWithLastLevels();
  Start();
  EXPECT_FALSE(IsRunning());
  // The refused lesson has left its errors in the log, so the second half compares the count
  // instead of expecting an empty log.
  const size_t errors = game.Errors().size();
  EXPECT_THAT(game.Errors(), Contains(HasSubstr("Nothing on the full board")));

  constexpr int kBolt = 101000;
  // Two equal bolts can be merged, and that leaves {4, 3} empty. Now the player can make room, so
  // the same lesson may start, and the merge fulfils it.
  board.Put({4, 3}, kBolt);
  board.Put({4, 4}, kBolt);
  Start();
  EXPECT_TRUE(IsRunning());
  board.Drag({4, 3}, {4, 4});
  board.Settle();
  EXPECT_FALSE(IsRunning());
  EXPECT_THAT(lessons.WhatIsStillHeld(), IsEmpty());
  EXPECT_EQ(game.Errors().size(), errors);
}

TEST_F(OtherLesson, ATapIsNoLongerAskedWhenTheLastFreeCellIsTaken) {
  Load(R"({"type": "OpenBoard"}, {"type": "TapSource", "sourceId": 100002})");
  FillBoardWithLastLevels();
  board.Put({4, 3}, Pupil::kToolbox);
  // One free cell is left for what the source would give, so the tap can be asked for. Filling it
  // below must end the lesson without any tap.
  board.Clear({4, 4});
  Start();
  EXPECT_TRUE(IsRunning());
  board.Put({4, 4}, Pupil::kHammer);
  game.journey.Frames(2);
  EXPECT_FALSE(IsRunning());
  EXPECT_THAT(lessons.WhatIsStillHeld(), IsEmpty());
}

TEST(LessonTriggers, ARewardCountsAsReceivedWhenSomethingLeavesTheBoxWhileItLiesFree) {
  TestGame game;
  game.LeaveToLearn({TutorialStepId::InfoButton});
  game.WriteAsset("Settings/Remote/tutorial-trigger-settings.json", R"({"triggerSettings": [
      {"tutorialStepId": "InfoButton",
       "trackerEvents": [{"trackerEventId": "RewardReceived", "value": 101003}]}]})");
  TownMoves(game).StartAfter(0);
  BoardScreenMoves board(game);
  board.Open();
  // Puts a reward into the box and presses the box, so that the item leaves it for the board.
  const auto take = [&](int itemId) {
    game.Get<RewardInventoryModel>().Add(itemId, true, RewardSource::Quests);
    game.journey.Wait(1);
    game.journey.Press("rewardBox");
    game.journey.Wait(1);
  };
  const auto hasBegun = [&] {
    return game.Get<ITutorialStepStateProvider>().WasStepTriggered(TutorialStepId::InfoButton);
  };
  // Three cases in turn: something leaves the box while the hammer is locked, a free hammer
  // appears without the box, and a hammer comes out of the box to lie free. Only the last may
  // begin the lesson.
  board.PutLocked({0, 0}, Pupil::kHammer);
  take(Pupil::kHammer - 1);
  board.Put({0, 1}, Pupil::kHammer);
  game.journey.Wait(1);
  EXPECT_FALSE(hasBegun());
  // Removes the free hammer, so that the one taken next is the one that counts.
  board.Clear({0, 1});
  take(Pupil::kHammer);
  EXPECT_TRUE(hasBegun());
}

}  // namespace
