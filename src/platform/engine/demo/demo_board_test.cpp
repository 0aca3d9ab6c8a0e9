/*
 * Plays the demo board through a Journey, which drags, presses and lets time pass. One test
 * follows a merge from the drop to the closed popup; the other checks that a game with a hidden
 * display and one without any run alike and do not affect each other.
 */
#include "platform/engine/demo/demo_board.h"

#include <gtest/gtest.h>

#include "base/error.h"
#include "platform/engine/shell/journey.h"

namespace {

// Starts a game and keeps a pointer to its board, which the callback sets when the engine opens
// the demo.
class DemoGame {
 public:
  explicit DemoGame(ShellSettings::Display display = ShellSettings::Display::None)
      : journey(Settings(display), [this](Engine& engine) {
          board = &OpenDemo(engine);
          return std::shared_ptr<void>();
        }) {
    journey.Start();
  }

  static ShellSettings Settings(ShellSettings::Display display) {
    ShellSettings settings;
    settings.assetFolders = {"assets", "build/assets"};
    settings.device.cacheFolder = "build/cache";
    settings.display = display;
    return settings;
  }

  void Drag(const DemoCell& from, const DemoCell& to) {
    journey.Drag(from.GetObject().WorldCenter(), to.GetObject().WorldCenter());
  }

  // Declared before journey, so that the null is in place before the callback can assign the
  // board.
  DemoBoard* board = nullptr;
  Journey journey;
};

}  // namespace

TEST(DemoBoard, TwoEqualItemsBecomeTheNextOne) {
  DemoGame game;
  Journey& journey = game.journey;
  // Row 2 of the start is "#k.ctt#": columns 4 and 5 hold tomatoes, column 3 a carrot.
  DemoCell& from = game.board->Cell(2, 4);
  DemoCell& to = game.board->Cell(2, 5);
  const std::string tomato = to.Item();
  const Object& picture = *to.GetObject().Find("item");

  game.Drag(from, game.board->Cell(2, 3));  // a carrot
  // Longer than the 0.2 seconds of the flight home.
  journey.Wait(0.5);
  EXPECT_EQ(from.Item(), tomato);
  EXPECT_EQ(from.GetObject().Find("piece")->at, Vec2()) << "it flies home";

  game.Drag(from, to);
  EXPECT_EQ(from.Item(), "");
  EXPECT_EQ(to.Item(), "1f33d");
  EXPECT_TRUE(journey.WaitUntil([&] { return picture.scale.x > 1.1f; }, 1)) << "it bounces";

  // The stars are on their way; counting starts when the first is there.
  Bursts& reward = *journey.Find("reward").Get<Bursts>();
  EXPECT_EQ(journey.Label("stars"), "7");
  // Once the flight time has passed, the first star is there; a little later the counter must be
  // between 7 and 7 + 30 = 37.
  journey.WaitUntil([&] { return reward.Time() >= reward.flight; });
  journey.Wait(0.2);
  const int counted = std::stoi(journey.Label("stars"));
  EXPECT_TRUE(counted > 7 && counted < 37) << counted;
  EXPECT_FALSE(journey.IsShown("ok"));

  // The popup lies over everything, its button over the dimmer.
  ASSERT_TRUE(journey.WaitUntil([&] { return journey.IsShown("ok"); }));
  journey.Wait(0.5);
  EXPECT_EQ(journey.Label("stars"), "37");
  // The popup covers the button, so pressing it has to fail until "ok" has closed the popup.
  EXPECT_THROW(journey.Press("map"), Error);
  journey.Press("ok");
  EXPECT_FALSE(journey.IsShown("ok"));
  journey.Press("map");
}

TEST(DemoBoard, TwoGamesPlaySideBySideWithAndWithoutAPicture) {
  DemoGame rules;
  DemoGame drawn(ShellSettings::Display::Hidden);
  // Row 3 starts with two seedlings, so both games make the same merge.
  for (DemoGame* game : {&rules, &drawn})
    game->Drag(game->board->Cell(3, 0), game->board->Cell(3, 1));
  for (int frame = 0; frame < 200; ++frame) {
    rules.journey.Frames();
    drawn.journey.Frames();
    // Compared after every frame, so that a difference in timing shows up and not just one in the
    // final number.
    ASSERT_EQ(rules.journey.Label("stars"), drawn.journey.Label("stars")) << frame;
  }
  EXPECT_TRUE(drawn.journey.IsShown("ok"));
  drawn.journey.Press("ok");
  // Closing the popup in one game must leave the other's open.
  EXPECT_TRUE(rules.journey.IsShown("ok"));
}
