/*
 * Plays the early quests in a running TestGame and checks what the player then finds on the
 * screen. A test brings a game of its own to a starting point, acts through the helper moves, and
 * lets time pass before it looks, since changes on the screen need frames to arrive. Pictures are
 * taken on the way for the eye.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include <string>
#include <utility>

#include "app/testing/board_screen_moves.h"
#include "app/testing/hud_moves.h"
#include "app/testing/lesson_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "board/cells/board_item_model.h"
#include "board_screen/cells/board_entry_view.h"
#include "board_screen/cells/cell_effect_view.h"
#include "economy/level/level.h"
#include "hud/bottom_bar_model.h"
#include "hud/restoration_selection_ui_model.h"
#include "platform/engine/drawing/image.h"
#include "progress/quest_progress.h"
#include "ui/fade_to_black.h"

using testing::IsEmpty;

namespace {

// Counts how often the clouds close.
struct Curtains {
  explicit Curtains(TestGame& game) : game(game) {}

  // Counts only the step from open to closed, so it has to be called again and again while the
  // game runs: open, closed, closed, open, closed gives 2. A closing that begins and ends between
  // two calls is missed.
  void Look() {
    const bool isClosed = game.Get<IFadeToBlackSceneTransition>().Showing();
    // The exchange runs only while the clouds are closed. The line below records the open state,
    // without which a second closing would not count.
    if (isClosed && !std::exchange(wasClosed, isClosed)) ++count;
    wasClosed = isClosed;
  }

  TestGame& game;
  bool wasClosed = false;
  int count = 0;
};

TEST(FirstEvening, TheCloudsCloseBeforeAndAfterTheActOfAQuest) {
  TestGame game;
  TownMoves town(game);
  StoryMoves story(game);
  town.StartAfter(2);
  town.EarnCoins(1000);
  const auto& quests = game.Get<IQuestProgress>();
  Curtains curtains(game);
  for (int frame = 0; quests.CompletedQuestCount() < 3 || story.IsBusy(); ++frame) {
    ASSERT_LT(frame, 3000);
    // Touches come on one pass in 12, the first included. Once the third quest is complete they
    // only lead the story on, which keeps TapOnward from going on to another quest. The cast gives
    // both branches of the conditional the type void.
    if (frame % 12 == 0) quests.CompletedQuestCount() < 3 ? town.TapOnward() : void(story.GoOn());
    game.journey.Frames();
    curtains.Look();
    if (quests.CompletedQuestCount() == 3 && frame % 12 == 0) {
      game.Shot(fmt::format("evening-quest-{:03}", frame / 12));
    }
  }
  EXPECT_EQ(curtains.count, 2);
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(FirstEvening, TheCloudsCloseOnceBetweenTheFireAndTheTent) {
  TestGame game;
  game.BeginAsStranger();
  game.Start();
  LessonMoves lessons(game);
  const auto& quests = game.Get<IQuestProgress>();
  Curtains curtains(game);
  int frames = 0;
  // Declared after the objects that its callback refers to, and so destroyed before them. Nothing
  // is counted until the second quest is complete.
  const Subscription watch = lessons.stranger.OnFrame.Subscribe([&] {
    if (quests.CompletedQuestCount() < 2) return;
    curtains.Look();
    if (frames++ % 20 == 0) game.Shot(fmt::format("evening-tent-{:03}", frames / 20));
  });
  ASSERT_TRUE(lessons.stranger.PlayUntil(
      [&] { return quests.CompletedQuestCount() == 2 && !StoryMoves(game).IsBusy(); }, 300));
  EXPECT_EQ(curtains.count, 2);  // and when the tent stands
}

TEST(FirstEvening, EscapeLeavesTheLooksAndNotTheGame) {
  TestGame game;
  TownMoves(game).StartAfter(9);
  auto& looks = game.Get<IBottomBarModel>().RestorationSelection();
  game.journey.Press("looks");
  game.journey.Wait(1);
  ASSERT_TRUE(looks.VisibleSelections());
  game.Shot("evening-looks");
  HudMoves(game).Escape();
  game.journey.Wait(1);
  EXPECT_FALSE(looks.VisibleSelections());
  EXPECT_EQ(HudMoves(game).OpenScreens(), "");
  // With no screen left the same key has to open one, so the first press must have been used up by
  // the looks.
  HudMoves(game).Escape();
  game.journey.Wait(1);
  EXPECT_NE(HudMoves(game).OpenScreens(), "");
}

TEST(FirstEvening, ADarkCellSaysHowItOpens) {
  TestGame game;
  game.Start();
  BoardScreenMoves board(game);
  board.Open();
  for (const BoardEntryModel& cell : game.Get<BoardGrid>()) {
    // HasItem comes first because an empty cell has no item to ask.
    if (!cell.HasItem() || !cell.Item()->IsHidden()) continue;
    board.Tap(cell.Position());
    break;
  }
  game.Shot("evening-dark-cell");
  EXPECT_EQ(game.journey.Label("invitation"), "It opens when you merge beside it.");
}

TEST(FirstEvening, EveryCopyOfAWantedThingIsMarked) {
  constexpr int kLamp = 102002;  // the first order wants one
  TestGame game;
  game.Start();
  BoardScreenMoves board(game);
  board.Open();
  for (const Vec2Int cell : {Vec2Int{4, 0}, {4, 1}, {4, 4}}) board.Put(cell, kLamp);
  game.journey.Wait(1);
  game.Shot("evening-wanted");
  for (const Vec2Int cell : {Vec2Int{4, 0}, {4, 1}, {4, 4}}) {
    CellEffectView& ground = board.ViewAt(cell).Effect(CellEffect::QuestItemBackground);
    EXPECT_EQ(ground.FindPart("ground").Get<Panel>()->Skin(), "cell-wanted");
    EXPECT_TRUE(board.ViewAt(cell).IsEffectShown(CellEffect::QuestItemCheck));
  }
}

TEST(FirstEvening, AClosedPopupFades) {
  TestGame game;
  TownMoves(game).StartAfter(3);
  TownMoves(game).OpenQuest();
  game.journey.Wait(1);
  game.journey.Press("closeButton");
  game.Film("evening-closing", 12, 1);
}

TEST(FirstEvening, ALevelComesWhenItsLastStarHasLanded) {
  TestGame game;
  TownMoves(game).StartAfter(3);
  BoardScreenMoves board(game);
  board.Open();
  constexpr int kStars = 903002;
  for (int column = 0; column < 4; ++column) board.Put({4, column}, kStars);
  // Stops as soon as the level is no longer 1, so the remaining stars stay on the board. The model
  // can reach the new level before the stars have landed, hence the film runs before the button is
  // expected.
  for (int column = 0; column < 4 && game.Get<ILevelModel>().Level() == 1; ++column) {
    board.Tap({4, column});
    board.Tap({4, column});
  }
  game.Film("evening-level", 24, 6);
  EXPECT_TRUE(game.journey.IsShown("takeRewards"));
}

}  // namespace
