/*
 * Drives a whole engine with simulated fingers to check clicks, presses and layers on objects of
 * the world, and beside them the camera wrapper and the reload component. The fixture builds a
 * place with a solid roof and counts its clicks; the tests press, move and release through the
 * engine's input, with a frame after each step.
 */
#include "toolkit/view/spare/world_clickable.h"

#include <gtest/gtest.h>

#include "platform/engine/engine.h"
#include "platform/engine/input/touch_solid.h"
#include "platform/engine/scene/camera.h"
#include "toolkit/view/destroy_on_reload.h"
#include "toolkit/view/install.h"
#include "toolkit/view/spare/camera_wrapper.h"
#include "toolkit/view/spare/input_module.h"
#include "toolkit/view/spare/world_clickable_view.h"

namespace {

class WorldInput : public testing::Test {
 protected:
  WorldInput() {
    InstallInput(engine.scope);
    world.Add<WorldRoot>();
    place.size = {200, 200};
    Object& roof = place.AddChild("roof");
    roof.at = {100, -100};
    roof.size = {200, 200};
    // The roof is solid before the clickable is added, because the clickable collects its parts
    // when it is enabled.
    roof.Add<Solid>();
    clickable = &place.Add<WorldClickable>();
    click = clickable->OnClick.Subscribe([this] { ++clicks; });
  }
  // In the world's pixels, whose origin stands in the middle of the screen.
  void Drag(Vec2 from, Vec2 way) {
    // With the screen's middle at 540, 960, the world point 0, -190 becomes the pixel 540, 770.
    const Vec2 at = kScreenSize / 2 + from;
    engine.input.Press(0, at);
    engine.Frame();
    engine.input.Move(0, at + way);
    engine.Frame();
    engine.input.Release(0, at + way);
    engine.Frame();
  }
  void Tap(Vec2 at) { Drag(at, {}); }

  // Members are built in this order and destroyed in reverse: world and place need the engine, and
  // click lets go of its event while the engine still stands.
  Engine engine{{}};
  Object& world = engine.stage.Root().AddChild("world");
  Object& place = world.AddChild("place");
  WorldClickable* clickable = nullptr;
  Subscription click;
  int clicks = 0;
};

}  // namespace

TEST_F(WorldInput, CleanTapsOnAnyPartClickAPlaceOfTheMap) {
  Tap({0, 0});
  // The place itself reaches only 100 up from its middle, so this tap can count through the roof
  // alone.
  Tap({0, -190});  // the roof
  EXPECT_EQ(clicks, 2);
  // The finger ends 60 to the side, still within the place, and yet a drag is no click. The tap
  // after it, 190 down, misses everything.
  Drag({0, 0}, {60, 0});
  Tap({0, 190});
  EXPECT_EQ(clicks, 2);

  clickable->SetInteractable(false);
  Tap({0, 0});
  // Switching off also makes the roof no longer solid, so nothing is found there.
  EXPECT_EQ(engine.input.ObjectAt(kScreenSize / 2 + Vec2{0, -190}), nullptr);
  EXPECT_EQ(clicks, 2);
  clickable->Click();
  EXPECT_EQ(clicks, 3);
}

TEST_F(WorldInput, APlaceTellsOfAPressAndOfItsReleaseThere) {
  auto& view = place.Add<WorldClickableView>();
  std::string told;
  const Subscription down = view.OnMouseDownEvent.Subscribe([&] { told += "down "; });
  const Subscription up = view.OnMouseUpEvent.Subscribe([&] { told += "up "; });
  Tap({0, 0});
  // Taking the text out empties it for the next gesture.
  EXPECT_EQ(std::exchange(told, ""), "down up ");
  // The roof is a child of the place, so a release over it still counts as one on the place.
  Drag({0, 0}, {0, -190});  // to its roof
  EXPECT_EQ(std::exchange(told, ""), "down up ");
  Drag({0, 0}, {0, 190});
  EXPECT_EQ(std::exchange(told, ""), "down ");
  // A finger that came down outside brings no press, and its release over the place tells nothing
  // either.
  Drag({0, 190}, {0, -190});
  EXPECT_EQ(told, "");
}

TEST_F(WorldInput, PartsThatAppearLaterDoNotClickWhatIsSwitchedOff) {
  Object& mill = world.AddChild("mill");
  mill.at = {-300, 0};
  // The mill is hidden while it is built, so its parts are collected when it is first shown. The
  // sails are still hidden then and are left out.
  mill.SetActive(false);
  const auto addPart = [&mill](Vec2 at) -> Object& {
    Object& part = mill.AddChild("part");
    part.at = at;
    part.size = {100, 100};
    part.Add<Solid>();
    return part;
  };
  addPart({0, 0});
  Object& sails = addPart({0, -200});
  sails.SetActive(false);
  auto& hidden = mill.Add<WorldClickable>();
  const Subscription tapped = hidden.OnClick.Subscribe([this] { ++clicks; });

  mill.SetActive(true);
  Tap({-300, 0});
  EXPECT_EQ(clicks, 1);
  hidden.SetInteractable(false);
  EXPECT_EQ(engine.input.ObjectAt(kScreenSize / 2 + Vec2{-300, 0}), nullptr);
  // The sails were not collected, so they stay solid and do take the finger; the check in OnTap is
  // what holds the click back.
  sails.SetActive(true);
  Tap({-300, -200});
  EXPECT_EQ(clicks, 1);
}

TEST_F(WorldInput, ScreenBlocksTheWorld) {
  const auto& module = engine.scope.Get<IVantorelInputModule>();
  const auto& provider = engine.scope.Get<IInputProvider>();
  Tap({0, 0});
  EXPECT_TRUE(module.IsPointerOverLayer(0, SceneLayer::World));

  Object& popup = engine.stage.Root().AddChild("popup");
  popup.at = kScreenSize / 2;
  popup.size = {50, 50};
  popup.Add<Solid>();
  // The popup covers the middle of the place and takes the press, which is why the count is still
  // 1 at the end.
  engine.input.Press(0, kScreenSize / 2);
  engine.Frame();
  EXPECT_TRUE(module.IsPointerOverLayer(0, SceneLayer::UI));
  bool pressed = false;
  // It starts as true so that the call has to clear it.
  bool released = true;
  EXPECT_EQ(module.GetCurrentPointerEventData(0, pressed, released).entered.Get(), &popup);
  EXPECT_TRUE(pressed && !released && provider.GetMouseButtonDown(0));
  EXPECT_EQ(provider.MousePosition(), (Vec3{540, 960, 0}));
  engine.input.Release(0, kScreenSize / 2);
  engine.Frame();
  EXPECT_TRUE(provider.GetMouseButtonUp(0));
  EXPECT_EQ(clicks, 1);

  // Nothing lies in this corner, so the pointer is over neither layer.
  engine.input.Move(0, {5, 5});
  engine.Frame();
  engine.Frame();
  EXPECT_FALSE(module.IsPointerOverLayer(0, SceneLayer::UI));
  EXPECT_FALSE(module.IsPointerOverLayer(0, SceneLayer::World));
  EXPECT_THROW(provider.GetTouch(0), std::exception);

  const InputHold hold = engine.input.blockers.Block("animation");
  EXPECT_TRUE(module.IsPointerOverLayer(0, SceneLayer::UI)) << "a blocked camera is not dragged";
}

TEST_F(WorldInput, CameraTurnsPlacesAndRemembersItsPlane) {
  struct Plane : IScreenPlane {
    float distance = 4;
    float PlaneDistance() const override { return distance; }
  } plane;
  Camera& camera = world.AddChild("rig").Add<Camera>();
  camera.SetPlace({1, 0, 2});
  CameraWrapper wrapper(camera, plane);
  EXPECT_EQ(wrapper.ScreenPlaneDistance(), 4);
  plane.distance = 9;
  // The distance was taken when the wrapper was built, so the later 9 does not show.
  EXPECT_EQ(wrapper.ScreenPlaneDistance(), 4);

  // At depth 4, 192 pixels to the right are one unit, so x goes from 1 to 2. The expected values
  // put y at 10 less the depth: depth 4 gives 6, and depth 10 gives 0 in the last check.
  const Vec3 point = wrapper.ScreenToWorldPoint({540 + 192, 960, 4});
  EXPECT_EQ(point, (Vec3{2, 6, 2}));
  EXPECT_EQ(wrapper.WorldToScreenPoint(point), (Vec3{540 + 192, 960, 4}));
  EXPECT_EQ(wrapper.WorldToViewportPoint({1, 0, 7}), (Vec3{0.5f, 0, 10}));
}

TEST_F(WorldInput, ReloadDestroysWhatIsBoundToIt) {
  IReloadSource session;
  engine.scope.AddExisting(session);
  const Ref<Object> bound = engine.stage.Root().AddChild("bound");
  const Ref<Object> gone = engine.stage.Root().AddChild("gone");
  bound->Add<DestroyOnReload>();
  gone->Add<DestroyOnReload>();
  // It goes before the reload, so the last check also shows that its subscription went with it.
  gone->Destroy();
  session.OnReload.Raise();
  EXPECT_FALSE(bound);
  EXPECT_FALSE(session.OnReload.HasListeners());
}
