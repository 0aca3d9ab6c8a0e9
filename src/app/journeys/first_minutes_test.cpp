/*
 * Plays the opening lessons as a player who has never seen the game, and checks that they lead to
 * the same end however he behaves: with restarts, stray touches, merges the other way round or too
 * many taps. Newcomer starts such a game, and its PlayTo lets a scripted stranger play up to a
 * given sub-step. From there a test makes its own moves and may hand back to the stranger, until
 * IsLeftAlone says that the lessons are over.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <memory>
#include <string>

#include "app/testing/board_moves.h"
#include "app/testing/board_screen_moves.h"
#include "app/testing/lesson_moves.h"
#include "app/testing/order_moves.h"
#include "app/testing/story_moves.h"
#include "app/testing/test_game.h"
#include "base/testing/rounds.h"
#include "board/board.h"
#include "board/cells/board_grid.h"
#include "economy/energy/energy.h"
#include "hints/helper_indicator_manager.h"
#include "orders/view/order_view.h"
#include "progress/quest_progress.h"
#include "tutorial/sub_step_settings.h"
#include "tutorial/tutorial_manager_data.h"
#include "tutorial/view/tutorial_view.h"
#include "ui/closeable_ui_manager.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The two helpers take the game by reference, so it is declared before them. All three exist
// before the constructor body runs, and the body makes the player a stranger before the game
// starts.
struct Newcomer {
  explicit Newcomer(uint64_t seed = 1) : game(seed) {
    game.BeginAsStranger();
    game.Start();
  }

  // False when there is no sub-step at all, which the first half tests before the type is read.
  bool IsAt(TutorialSubStepType type) const {
    return lessons.stranger.SubStep() && lessons.stranger.SubStep()->type == type;
  }
  // An exception ends the whole test, where a failed ASSERT in a helper would only leave the
  // helper and let the test go on from the wrong sub-step.
  void PlayTo(TutorialSubStepType type) {
    if (!lessons.stranger.PlayUntil([&] { return IsAt(type); }, 200))
      throw Error("he never gets there");
  }
  // Both halves are needed, since the second quest can count as complete while its story is still
  // playing.
  bool IsLeftAlone() {
    return game.Get<IQuestProgress>().CompletedQuestCount() == 2 && !StoryMoves(game).IsBusy();
  }

  TestGame game;
  LessonMoves lessons{game};
  BoardMoves board{game};
};

TEST(FirstMinutes, AStrangerGetsFromTheFirstPictureToTheToolCabinet) {
  constexpr int kToolCabinet = 100003;
  for (int seed = 1; seed <= Rounds(1, 20); ++seed) {
    // Each seed gets a fresh game, and the seed is printed on failure so that the same run can be
    // repeated.
    Newcomer he(seed);
    const auto hasCabinet = [&] { return !he.board.FreeCellsWith(kToolCabinet).empty(); };
    ASSERT_TRUE(he.lessons.Play(hasCabinet, LessonMoves::Interruption::None, "first")) << seed;
    EXPECT_LT(he.game.Engine().clock.Time(), 300) << seed;
    EXPECT_THAT(he.game.Errors(), IsEmpty());
  }
}

TEST(FirstMinutes, WhoTapsTheToolboxOnAndOnSeesWhatBoltsBecome) {
  Newcomer he;
  he.PlayTo(TutorialSubStepType::TapSource);
  he.game.journey.Wait(0.5);
  const Vec2 toolbox = BoardScreenMoves(he.game).PixelOf({5, 4});
  const auto isShown = [&] { return he.game.journey.IsShown("itemProgressionBubble"); };
  const auto tap = [&](int times) {
    for (; times > 0; --times) {
      he.game.journey.Tap(toolbox);
      he.game.journey.Wait(0.3 - 2.0 / 60);
    }
  };
  // The card must come within 20 taps, outlast two more, and be gone after at most another three.
  // Energy is read only then, so the last two taps show that tapping on just after it has closed
  // costs nothing.
  for (int taps = 0; taps < 20 && !isShown(); ++taps) tap(1);
  tap(2);
  EXPECT_TRUE(isShown());
  for (int taps = 0; taps < 3 && isShown(); ++taps) tap(1);
  EXPECT_FALSE(isShown()) << "he has seen it";
  const int energy = he.game.Get<IEnergyModel>().CurrentEnergy();
  tap(2);
  EXPECT_EQ(he.game.Get<IEnergyModel>().CurrentEnergy(), energy) << "he still means the card";
}

TEST(FirstMinutes, ClosedOrKilledInEverySubStepHeEndsTheSame) {
  using enum LessonMoves::Interruption;
  std::string undisturbed;
  // None has to come first, since its outcome is the measure for the two interrupted runs.
  for (const auto interruption : {None, KillBeforeTouch, CloseAfterTouch}) {
    Newcomer he;
    std::vector<std::string> reports;
    const LogListener log([&](const LogEntry& entry) {
      if (entry.text.starts_with("Sending event tuto_")) reports.push_back(entry.text);
    });
    ASSERT_TRUE(he.lessons.Play([&] { return he.IsLeftAlone(); }, interruption));
    he.game.journey.Wait(3);  // until the rewards of the quest have landed
    if (interruption == None) undisturbed = he.lessons.Outcome();
    EXPECT_EQ(he.lessons.Outcome(), undisturbed);
    // Without this lower bound the interrupted runs could pass though hardly anything was
    // interrupted.
    EXPECT_GE(he.lessons.restarts, interruption == None ? 0 : 21);
    EXPECT_THAT(reports, ElementsAre("Sending event tuto_begin", "Sending event tuto_complete"));
    EXPECT_THAT(he.lessons.WhatIsStillHeld(), IsEmpty());
    EXPECT_THAT(he.game.Errors(), IsEmpty());
    EXPECT_LE(he.lessons.longestResume, 1);  // in the act of a quest the clouds open first
  }
}

TEST(FirstMinutes, ATapWhileALineIsTypedOnlyCompletesIt) {
  Newcomer he;
  Journey& player = he.game.journey;
  he.PlayTo(TutorialSubStepType::Dialog);
  // A reference, so it follows the running lesson, while the copy in the next line keeps the
  // starting number: if that is 3, the checks below expect 4 and then 5.
  const int& subStep = he.game.Get<TutorialManagerData>().subStep;
  const int first = subStep;
  const Vec2 words = player.Find("speechText").WorldCenter();
  player.Wait(1);
  player.Tap(words);
  ASSERT_EQ(player.Label("speechText"), "The sun's back, Fenn.");
  player.Tap(words);
  player.Frames(2);
  EXPECT_EQ(subStep, first + 1);
  player.Tap(words);
  EXPECT_EQ(subStep, first + 2);

  // The hand must still be absent after two seconds of waiting, and be there after four.
  player.Wait(2);
  EXPECT_FALSE(player.IsShown("lessonHand"));
  player.Wait(2);
  he.game.Shot("waiting-line");
  EXPECT_TRUE(player.IsShown("lessonHand"));  // for him who does not know how to go on
}

// Before each of his own touches a child taps and drags all over the screen, and presses Escape.
TEST(FirstMinutes, WhatIsNotLitDoesNothing) {
  Newcomer he;
  Journey& player = he.game.journey;
  // Gathers what a stray touch could change into one value, so that a single comparison covers it
  // all.
  const auto state = [&] {
    return std::tuple(he.board.Ids(), he.lessons.Outcome(),
                      he.game.Get<ICloseableUIManager>().Closeables(),
                      he.game.Get<IEnergyModel>().CurrentEnergy());
  };
  const auto isLit = [&](Vec2 place) {
    return Length(place - player.Find("lessonHand/pointer").WorldCenter()) < 300;
  };
  int tried = 0;
  const Subscription child = he.lessons.stranger.OnTouching.Subscribe([&](const Habit*) {
    // Dialogs are left out because a tap there rightly moves the lesson on.
    if (!player.IsShown("lessonHand") || he.IsAt(TutorialSubStepType::Dialog)) return;
    EXPECT_FALSE(player.IsShown("closeButton")) << "a cross, too";
    const bool isMerge = he.IsAt(TutorialSubStepType::Merge);
    he.game.Get<ICloseableUIManager>().SetHandleBackButton(true);  // as a reconnect does
    he.game.Engine().input.Key(InputKey::Back);
    const auto before = state();
    for (Vec2 place : {Vec2{166, 64},
                       {668, 64},
                       {90, 194},
                       {90, 1829},
                       {962, 1802},
                       {880, 560},
                       {256, 1222},
                       {540, 1506}}) {
      // A touch near the pointer may be the wanted one, so it is spared: with the pointer at {540,
      // 1300}, the place {540, 1506} is 206 pixels away and skipped. In a Merge step the near
      // places are tried as well.
      if (!isMerge && isLit(place)) continue;
      player.Tap(place);
      player.Tap(place);
      player.Drag(place, {540, 938}, 0.1);
    }
    // Gives late effects half a second to show before the states are compared.
    player.Wait(0.5);
    EXPECT_EQ(state(), before) << NameOf(he.lessons.stranger.SubStep()->type);
    ++tried;
  });
  ASSERT_TRUE(he.lessons.stranger.PlayUntil([&] { return he.IsLeftAlone(); }, 200));
  // Guards against a run in which the callback returned early nearly every time and so proved
  // little.
  EXPECT_GE(tried, 12);
  EXPECT_THAT(he.game.Errors(), IsEmpty());
}

TEST(FirstMinutes, TheLitCardIsHandedOverWhereverItIsTapped) {
  Newcomer he;
  he.PlayTo(TutorialSubStepType::DeliverOrder);
  he.game.journey.Wait(1);
  OrderMoves bar(he.game);
  // Kept in a variable, so that the wait below asks about this order even if another has moved to
  // the front.
  const OrderPtr lamp = bar.Orders().front();
  he.game.journey.Tap(bar.CardOf(*lamp).Items().front()->GetObject().WorldCenter());
  EXPECT_TRUE(he.game.journey.WaitUntil([&] { return lamp->IsDelivered(); }, 2));
}

TEST(FirstMinutes, WhoMergesTheOtherWayAndOnlyTapsIsLedOnAllTheSame) {
  constexpr Vec2Int kToolbox = {5, 1};
  Newcomer he;
  const auto dragBackwards = [&](Vec2Int from, Vec2Int to) {
    he.PlayTo(TutorialSubStepType::Merge);
    he.board.Drag(from, to);
    he.board.Settle();
  };
  dragBackwards({4, 3}, {4, 2});
  he.PlayTo(TutorialSubStepType::DeliverOrder);
  he.game.journey.Wait(1);
  he.board.Tap({6, 3});  // the lamp that he is to hand over, not the card
  EXPECT_TRUE(
      he.game.journey.WaitUntil([&] { return !he.IsAt(TutorialSubStepType::DeliverOrder); }, 5));
  he.PlayTo(TutorialSubStepType::PressOpenBoard);
  EXPECT_TRUE(
      he.game.journey.WaitUntil([&] { return he.game.journey.IsShown("level/lowFill"); }, 2))
      << "the fire has paid experience";
  // The merged item ends up where the drag ends, so the taps further down go to kToolbox and not
  // to {5, 4}.
  dragBackwards({5, 4}, kToolbox);
  he.PlayTo(TutorialSubStepType::ExpectMerge);
  // Two seconds of waiting bring no hint here. It is the tap on the locked button that calls one
  // up, and a second tap that brings the hand.
  he.game.journey.Wait(2);
  EXPECT_FALSE(he.game.Get<HelperIndicatorManager>().Shown());
  he.game.journey.Tap(he.game.journey.Find("openBoard").WorldCenter());
  he.game.journey.Wait(1.2);
  he.game.Shot("not-yet");
  EXPECT_TRUE(he.game.Get<HelperIndicatorManager>().Shown()) << "so a locked button answers";
  he.game.journey.Tap(he.game.journey.Find("openBoard").WorldCenter());
  EXPECT_TRUE(he.game.Get<HelperIndicatorManager>().HandMergeIndicatorActive());

  const int energy = he.game.Get<IEnergyModel>().CurrentEnergy();
  he.board.Tap(kToolbox);
  he.board.Settle();
  he.game.journey.Wait(1.2);
  EXPECT_FALSE(he.game.Get<HelperIndicatorManager>().Shown()) << "the next hint takes its time";
  // Nine taps here and the one above make ten, yet exactly nine energy may be gone.
  for (int tap = 1; tap < 10; ++tap) {
    he.board.Tap(kToolbox);
    he.board.Settle();
  }
  EXPECT_EQ(he.game.Get<IEnergyModel>().CurrentEnergy(), energy - 9);
  he.game.journey.Wait(1);
  he.game.Shot("tapped-enough");
  EXPECT_TRUE(he.game.journey.Label("speechText").starts_with("That's plenty."));
  EXPECT_TRUE(he.game.journey.WaitUntil([&] { return he.game.journey.IsShown("finger"); }, 15));
  EXPECT_TRUE(he.lessons.stranger.PlayUntil([&] { return he.IsLeftAlone(); }, 100));
  EXPECT_THAT(he.game.Errors(), IsEmpty());
}

}  // namespace
