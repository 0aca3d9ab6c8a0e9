/*
 * Drives a camera through a real engine frame by frame, with simulated fingers and programmed
 * flights, and checks where the view ends up. The fixture builds engine and manager, then its
 * helpers press, move and release fingers and render a frame after each step. Those frames all go
 * through one helper that also checks the view against the map's edges, so each gesture or flight
 * tests that rule as well. One plain test at the end works out the bounds arithmetic without an
 * engine.
 */
#include <gmock/gmock.h>

#include <cmath>

#include "base/feature.h"
#include "camera/camera_manager.h"
#include "platform/engine/engine.h"
#include "platform/engine/input/button.h"
#include "toolkit/random.h"

Feature CameraDoor();

namespace {

// Pixels count downwards from the map's top left corner while the ground's z falls, hence the
// minus: with 192 pixels to a unit, pixel (540, 1920) is (2.8125, 0, -10).
Vec3 AtPixel(float x, float y) { return {x / kPixelsPerUnit, 0, -y / kPixelsPerUnit}; }

class CameraTest : public testing::Test {
 protected:
  // The order matters: the application part adds the bounds settings that are read two steps
  // later, and bounds are set before dragging is enabled, as in the game's own start.
  CameraTest() {
    CameraDoor().application(engine.scope);
    cameras.Initialize();
    cameras.SetCameraBounds(
        engine.scope.Get<CameraBoundsDatabaseSettings>().GetCameraBounds(CameraBoundsId::Default));
    cameras.EnableDrag();
  }

  ICameraDrag& Eye() { return cameras.WorldCamera(); }
  Vec2 Middle() { return Eye().GetCamera().View().center; }  // a pixel of the map

  // No frame of any test may show what lies beside the map.
  void Frames(int count) {
    for (int i = 0; i < count; ++i) {
      engine.Frame();
      const GroundView view = Eye().GetCamera().View();
      // Half of what the window shows, in map pixels, less a hundredth so that rounding at the
      // very edge does not fail.
      const Vec2 half = kScreenSize / 2 / view.zoom - Vec2{0.01f, 0.01f};
      // A failed ASSERT leaves only this helper, not the test that called it; long loops have to
      // ask HasFatalFailure themselves.
      ASSERT_GE(view.center.x - half.x, 0);
      ASSERT_GE(view.center.y - half.y, 0);
      ASSERT_LE(view.center.x + half.x, 1080);
      ASSERT_LE(view.center.y + half.y, 2880);
    }
  }
  // The count stands for time, since a flight of one second takes about 60 frames. A flight that
  // never ended would keep this loop going.
  int FramesOfFlight(const CameraMove& move) {
    Eye().AnimateToPosition(move);
    int frames = 0;
    for (; Eye().IsAnimating(); ++frames) Frames(1);
    return frames;
  }
  void Drag(Vec2 from, Vec2 step, int steps) {
    engine.input.Press(0, from);
    Frames(1);
    // Positions are reckoned from the start, not added up, and a frame follows each move so that
    // the camera sees the steps one by one.
    for (int i = 1; i <= steps; ++i) {
      engine.input.Move(0, from + step * static_cast<float>(i));
      Frames(1);
    }
    engine.input.Release(0, from + step * static_cast<float>(steps));
    Frames(1);
  }
  void Pinch(float fromReach, float toReach) {
    // The fingers lie at equal distances from x = 540, so their middle stays put and a pinch alone
    // gives no reason to pan.
    const auto at = [](float reach) { return Vec2{540 + reach, 900}; };
    engine.input.Press(0, at(-fromReach));
    engine.input.Press(1, at(fromReach));
    Frames(1);
    for (int i = 1; i <= 5; ++i) {
      const float reach = Lerp(fromReach, toReach, static_cast<float>(i) / 5);
      engine.input.Move(0, at(-reach));
      engine.input.Move(1, at(reach));
      Frames(1);
    }
    engine.input.Release(1, at(toReach));
    Frames(1);
    engine.input.Move(0, {100, 100});  // the finger that stays does not drag
    Frames(1);
    engine.input.Release(0, {100, 100});
    Frames(2);
  }

  Engine engine{{"assets", "build/assets"}};
  // Built from the engine's parts, so it must stay declared after the engine: members are made in
  // this order and destroyed in reverse.
  CameraManager cameras{engine.templates, engine.stage.Root()};
};

}  // namespace

TEST_F(CameraTest, AFingerPansTheMapWhichGlidesOnAndComesToRestOnce) {
  int stops = 0;
  const Subscription stopped = Eye().OnMovementStopped.Subscribe([&stops] { ++stops; });
  // Ten steps of 20 pixels down pull the view 200 up. The 300 sideways change nothing, because at
  // zoom 5 the view is as wide as the map.
  Drag({200, 900}, {30, 20}, 10);
  const float released = Middle().y;
  EXPECT_NEAR(released, 1920 - 200, 1);  // the ground stays under the finger
  Frames(5);
  EXPECT_LT(Middle().y, released - 50);
  Frames(130);
  EXPECT_EQ(stops, 1);
  EXPECT_NEAR(Middle().x, 540, 0.01);
}

TEST_F(CameraTest, WhoComesCloserCanLookSideways) {
  // Spreading the fingers to four times their distance asks for more than is allowed, so the zoom
  // stops at 3, the near end, where NormalizedZoom is 0.
  Pinch(100, 400);
  EXPECT_FLOAT_EQ(Eye().CurrentZoom(), 3);
  EXPECT_EQ(Eye().NormalizedZoom(), 0);
  EXPECT_NEAR(Middle().y, 1920, 0.01);
  Drag({200, 1500}, {80, -120}, 10);
  Frames(60);
  // At zoom 3 half the view is 3 * 192 = 576 pixels high and 324 wide. The drag goes further than
  // the map allows, so the view rests in the bottom left corner.
  EXPECT_NEAR(Middle().x, 324, 0.01);
  EXPECT_NEAR(Middle().y, 2880 - 576, 0.01);

  Pinch(400, 100);
  EXPECT_FLOAT_EQ(Eye().CurrentZoom(), 5);
  // Zooming out to the full width leaves x = 540 as the only place, so the camera is pushed back
  // from the side.
  EXPECT_NEAR(Middle().x, 540, 0.01);
}

TEST_F(CameraTest, NothingMovesItOverAButtonOrWhileSomebodyHoldsIt) {
  Object& button = engine.stage.Root().AddChild("button");
  button.at = {440, 900};
  button.size = {100, 100};
  button.Add<Button>();
  Drag(button.at, {0, 40}, 8);
  // The first finger lands at 540 - 100 = 440, on the button's own position, which is enough to
  // keep the whole pinch from zooming.
  Pinch(100, 400);
  EXPECT_EQ(Middle(), (Vec2{540, 1920}));
  EXPECT_EQ(Eye().CurrentZoom(), 5);

  {
    // Neither the end of the inner lock nor EnableDrag nor the end of a flight frees the camera
    // while this one lives. Flights still move it; fingers do not.
    const CameraDragLock act(cameras);
    { const CameraDragLock popup(cameras); }
    cameras.EnableDrag();
    FramesOfFlight({.position = AtPixel(540, 1800)});
    Drag({200, 300}, {0, 40}, 8);
    EXPECT_NEAR(Middle().y, 1800, 0.01);
  }
  Drag({200, 300}, {0, 40}, 8);
  // Free again: 8 steps of 40 take the view from 1800 to about 1480.
  EXPECT_LT(Middle().y, 1500);
}

TEST_F(CameraTest, IsFreeWhenTheLastHolderLetsGoWhoeverCameFirst) {
  // Optional, so that the first lock can be let go before the second, against the usual order of
  // scopes.
  std::optional<CameraDragLock> board(cameras);
  {
    const CameraDragLock act(cameras);
    board.reset();
    EXPECT_FALSE(Eye().Enabled());
    FramesOfFlight({.position = AtPixel(540, 1800), .enableDragOnEnd = false});
  }
  EXPECT_TRUE(Eye().Enabled());
}

TEST_F(CameraTest, AFlightEndsWhereItCanAndReturnsToThePlayersZoom) {
  Pinch(100, 180);
  const float chosen = Eye().CurrentZoom();
  ASSERT_THAT(chosen, testing::AllOf(testing::Gt(3), testing::Lt(5)));

  // A flight may go closer than the 3 at which a pinch stops. Half the view is then 2.3 * 192 =
  // 441.6 pixels high, so the wanted 2560 is cut to 2438.4.
  FramesOfFlight({.position = AtPixel(300, 2560), .zoom = 2.3f, .enableDragOnEnd = false});
  EXPECT_NEAR(Eye().CurrentZoom(), 2.3, 0.001);
  EXPECT_NEAR(Middle().x, 300, 0.01);
  EXPECT_NEAR(Middle().y, 2880 - 2.3 * 192, 0.01);
  EXPECT_FALSE(Eye().Enabled());

  // Without a zoom of its own the flight goes back to what the pinch chose, and by default it
  // enables dragging at its end.
  FramesOfFlight({.position = AtPixel(600, 0)});
  EXPECT_FLOAT_EQ(Eye().CurrentZoom(), chosen);
  EXPECT_TRUE(Eye().Enabled());
}

TEST_F(CameraTest, AFlightIsShortenedWhenItCannotGetMuchCloser) {
  CameraMove move = {.duration = 1, .skipIfCloseToTarget = true, .delayBeforeSkipping = 0.5f};
  move.position = AtPixel(100, 2800);  // far away, but the camera is at the map's end already
  // At zoom 5 the target is cut to (540, 1920), where the camera stands already, so the flight
  // ends after the delay of 0.5 seconds, 30 frames. The next one has 420 pixels to go and takes
  // its full second.
  EXPECT_NEAR(FramesOfFlight(move), 30, 2);
  move.position = AtPixel(540, 1500);
  EXPECT_NEAR(FramesOfFlight(move), 60, 2);
}

TEST_F(CameraTest, FollowsATargetUntilItIsGone) {
  Object& target = engine.stage.Root().AddChild("target");
  target.at = {540, 1200};
  Eye().FollowTarget(target);
  Frames(6);
  // After six frames it is on its way but not there: following is gradual, not a jump.
  EXPECT_THAT(Middle().y, testing::AllOf(testing::Gt(1250), testing::Lt(1900)));
  Frames(120);
  EXPECT_NEAR(Middle().y, 1200, 1);
  target.Destroy();
  Frames(2);
  EXPECT_FALSE(Eye().IsAnimating());
  EXPECT_FALSE(Eye().Enabled());
}

TEST_F(CameraTest, NoMixOfMovesShowsWhatLiesBesideTheMap) {
  const auto shakes = LoadRecord<CameraShakeEffectDatabase>(
      engine.resources, "Databases/CameraShakeEffectDatabase.json");
  // A fixed seed, so that a failing mix can be run again.
  RandomProvider random(3);
  const auto between = [&random](float low, float high) { return random.Range(low, high); };
  for (int i = 0; i < 60 && !HasFatalFailure(); ++i) {
    if (i % 3 == 0) Eye().Shake().FireOnce(*shakes->GetByName("Default"));
    // Targets lie up to 500 pixels or more beside the map and zooms go beyond the 5 that fits.
    // Flights of up to 0.4 seconds are often cut short by the fingers that follow.
    Eye().AnimateToPosition({.position = AtPixel(between(-500, 1500), between(-500, 3500)),
                             .zoom = between(1, 8),
                             .duration = between(0, 0.4f)});
    Frames(static_cast<int>(between(1, 30)));
    Drag({500, 900}, {between(-90, 90), between(-90, 90)}, 4);
    Pinch(between(50, 400), between(50, 400));
  }
}

TEST(CameraBounds, ATallWindowLeavesLessRoomToStand) {
  const CameraBounds bounds = {{0, 0, -15}, {5.625f, 0, 0}};
  // Half the view is 5 deep and 5 * 0.5625 = 2.8125 wide, which leaves z from -10 to -5 and a
  // single x. A window 1.25 times as tall takes 6.25 of depth at either end instead, with the same
  // width.
  EXPECT_EQ(bounds.PlacesAt(5), (CameraBounds{{2.8125f, 0, -10}, {2.8125f, 0, -5}}));
  EXPECT_EQ(bounds.PlacesAt(5, 1.25f), (CameraBounds{{2.8125f, 0, -8.75f}, {2.8125f, 0, -6.25f}}));
  const CameraBounds low = {{0, 0, -10}, {9, 0, 0}};
  // Depth decides here: 10 / 2 = 5, while the width would allow 4.5 / 0.5625 = 8. The taller
  // window brings it to 5 / 1.25 = 4.
  EXPECT_EQ(low.LargestZoom(), 5);
  EXPECT_EQ(low.LargestZoom(1.25f), 4);
}

TEST_F(CameraTest, AShakeSwingsWithinItsMagnitudeAndEnds) {
  // Far enough from both ends, 960 and 1920, that the bounds do not cut the swing short.
  Eye().SetPosition(AtPixel(540, 1400));
  Eye().Shake().FireOnce({});
  float furthest = 0;
  for (int i = 0; i < 40; ++i) {
    Frames(1);
    furthest = std::max(furthest, std::abs(Middle().y - 1400));
  }
  EXPECT_THAT(furthest, testing::AllOf(testing::Gt(20), testing::Le(0.3f * kPixelsPerUnit)));
  EXPECT_NEAR(Middle().y, 1400, 3);
}
