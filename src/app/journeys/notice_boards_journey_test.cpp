/*
 * Tries the notice boards on the map, once with the finger and once through their controller. The
 * fixture skips the story, so that the map can be pushed and the boards held. The second test
 * leaves the finger out and listens to a placement's own events while it gets a poster and is
 * destroyed.
 */
#include <gmock/gmock.h>

#include "ads/placements/ad_placement.h"
#include "ads/placements/anzu_manager.h"
#include "app/testing/ad_moves.h"
#include "app/testing/hud_moves.h"
#include "app/testing/story_moves.h"
#include "app/testing/test_game.h"
#include "platform/engine/input/input.h"
#include "shop/notice_boards/ad_placement_controller.h"

namespace {

class NoticeBoards : public testing::Test {
 protected:
  NoticeBoards() {
    game.Start();
    StoryMoves(game).SkipActs();
    game.journey.Wait(2.5);
  }

  // Pushes the map until the board stands where a finger reaches it.
  void GoTo(const char* board) {
    // A board at height 300 is pushed by 500, with the finger going from 710 to 1210; one at 1500
    // is pushed the other way. After eight pushes in vain the test is marked as failed, but FAIL
    // leaves only this method.
    for (int push = 0; push < 8; ++push) {
      const float height = game.journey.Find(board).WorldCenter().y;
      if (height > 500 && height < 1400) return;
      const float by = height < 500 ? 500 : -500;
      game.journey.Drag({540, 960 - by / 2}, {540, 960 + by / 2});
      game.journey.Wait(1);
    }
    FAIL() << board << " cannot be reached";
  }
  void Hold(Vec2 at, double seconds) {
    game.Engine().input.Press(0, at);
    game.journey.Wait(seconds);
    game.Engine().input.Release(0, at);
    game.journey.Wait(0.6);
  }

  TestGame game;
  AdMoves ads{game};
};

TEST_F(NoticeBoards, ShowTheirPosterFromNearWhenTheyAreHeld) {
  GoTo("riverBoard");
  game.Shot("board-river");
  const Vec2 board = game.journey.Find("riverBoard").WorldCenter();
  // A short touch must not open the poster; the longer hold below does.
  Hold(board, 0.05);
  EXPECT_FALSE(ads.IsShown());
  Hold(board, 0.4);
  game.Shot("board-near");
  ASSERT_TRUE(ads.IsShown());
  game.journey.Press("AdCardView/thanks");
  game.journey.Wait(0.6);
  EXPECT_FALSE(ads.IsShown());

  game.journey.Press("SettingsButtonUIView/button");
  EXPECT_FALSE(game.journey.IsShown("riverBoard")) << "a screen lies over it";
  HudMoves(game).Escape();
  game.journey.Wait(0.6);
  EXPECT_TRUE(game.journey.IsShown("riverBoard"));
  GoTo("signpostBoard");
  game.Shot("board-signpost");
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

TEST_F(NoticeBoards, TellWhenTheyHaveAPosterAndWhenTheyGo) {
  auto& controller = game.Get<DuskAnzuAdPlacementController>();
  const std::vector<IAnzuAdPlacement*> boards = controller.RegisteredPlacements();
  ASSERT_EQ(boards.size(), 2);
  std::string told;
  // Both listeners write into one string, so the comparison also checks the order. They must be
  // there before Initialize, or "ready" would go unheard.
  const auto ready = boards[0]->OnAdReady.Subscribe([&] { told += "ready "; });
  const auto gone = boards[0]->OnInvalid.Subscribe(
      [&](IAnzuAdPlacement& board) { told += &board == boards[0] ? "gone" : "?"; });
  game.Get<AnzuManager>().Initialize();  // pastes them anew
  boards[0]->GetObject().Destroy();
  game.journey.Frames(2);
  EXPECT_EQ(told, "ready gone");
  EXPECT_THAT(controller.RegisteredPlacements(), testing::ElementsAre(boards[1]));
}

}  // namespace
