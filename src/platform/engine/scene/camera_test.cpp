/*
 * Checks the camera through a real Engine: where the ground lands on the screen, that the view
 * keeps up with whatever moves the camera, and how presses on world objects count as clicks. The
 * fixture hangs a house on a WorldRoot and the camera on a separate rig beside it, so moving one
 * leaves the other alone.
 */
#include "platform/engine/scene/camera.h"

#include <gtest/gtest.h>

#include "platform/engine/engine.h"
#include "platform/engine/input/button.h"

namespace {

class CameraTest : public testing::Test {
 protected:
  CameraTest() {
    world.Add<WorldRoot>();
    house.size = {192, 192};
    SetGroundPlace(house, {2, 0, 3});
  }

  // Must stay the first member: the references below are initialised in this order, from its
  // stage.
  Engine engine{{}};
  Object& world = engine.stage.Root().AddChild("world");
  Object& house = world.AddChild("house");
  Object& rig = engine.stage.Root().AddChild("rig");
  Camera& camera = rig.Add<Camera>();
};

}  // namespace

TEST_F(CameraTest, ShowsTheGroundFlatOnTheScreen) {
  // 2 * 192 = 384 to the right, and 3 * 192 = 576 up, which is negative in pixels.
  EXPECT_EQ(house.at, (Vec2{384, -576}));
  EXPECT_EQ(house.WorldCenter(), (Vec2{540 + 384, 960 - 576}));
  camera.SetPlace({2, 0, 3});
  EXPECT_EQ(house.WorldCenter(), (Vec2{540, 960}));

  camera.SetOrthographicSize(2.5f);  // twice as near
  EXPECT_EQ(house.WorldRect(), (Rect{540 - 192, 960 - 192, 384, 384}));
  // Half a unit from the centre is 96 pixels, doubled by the zoom to 192. The height of 7 changes
  // nothing.
  EXPECT_EQ(camera.ToScreen({2.5f, 7, 3.5f}), (Vec2{540 + 192, 960 - 192}));
  EXPECT_EQ(camera.ToGround({540 + 192, 960 - 192}), (Vec3{2.5f, 0, 3.5f}));
}

TEST_F(CameraTest, FollowsWhatItHangsOnInTheSameFrame) {
  Object& pivot = world.AddChild("pivot");
  rig.SetParent(pivot);
  camera.SetPlace({1, 0, 0});
  pivot.at = {-192, -192};
  engine.Frame();
  engine.Frame();
  // The pivot went 192 pixels left and up, so the camera goes from (1, 0) to (0, 1) on the ground.
  EXPECT_EQ(camera.Place(), (Vec3{0, Camera::kHeight, 1}));
  EXPECT_EQ(house.WorldCenter(), (Vec2{540 + 384, 960 - 384}));

  // Also when it is moved last of all.
  class Pusher : public Component {
   public:
    explicit Pusher(Object& object) : Component(object) { SetUpdating(true); }
    void LateUpdate() override { GetObject().at.x += 192; }
  };
  pivot.Add<Pusher>();
  engine.Frame();
  engine.Frame();
  // ToScreen reckons with the camera's place now, WorldCenter with the root as last set. They
  // agree only if the sight looked again after LateUpdate.
  EXPECT_EQ(camera.ToScreen({2, 0, 3}), house.WorldCenter());

  Object& later = engine.stage.Root().AddChild("another scene of the world");
  later.Add<WorldRoot>();
  // No frame runs in between: a new root takes the present view on its creation.
  EXPECT_EQ(later.World(), world.World());
}

TEST_F(CameraTest, DragOnTheGroundMovesTheMapAndClicksNothing) {
  int clicks = 0;
  const Subscription click = house.Add<Button>().OnClick.Subscribe([&] { ++clicks; });
  camera.SetPlace({2, 0, 3});
  EXPECT_FALSE(engine.input.IsOverScreenObject({540, 960}));
  // The house reaches 96 pixels to each side, so a release 60 away is still over the button. Only
  // the press that did not move may click.
  for (const float way : {0.0f, 60.0f}) {
    engine.input.Press(0, {540, 960});
    engine.Frame();
    engine.input.Move(0, {540 + way, 960});
    engine.Frame();
    engine.input.Release(0, {540 + way, 960});
    engine.Frame();
  }
  EXPECT_EQ(clicks, 1);
}
