#include "map/view/map_view.h"

#include <gmock/gmock.h>

#include "base/feature.h"
#include "camera/camera_manager.h"
#include "map/view/restoration_container_view.h"
#include "map/view/scenery.h"
#include "platform/engine/drawing/painter.h"
#include "platform/engine/drawing/painter_sdl.h"
#include "platform/engine/engine.h"
#include "platform/engine/input/button.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/text/text.h"
#include "toolkit/view/install.h"

Feature CameraFeature();
Feature MapFeature();

namespace {

constexpr float kLastQuest = 30;

class MapViewTest : public testing::Test {
 protected:
  MapViewTest() {
    InstallUi(engine.scope);
    InstallMotionTools(engine.scope);
    CameraFeature().application(engine.scope);
    MapFeature().application(engine.scope);
    engine.scenes.Load("Map0");
    while (!engine.scenes.IsLoaded("Map0")) engine.Frame();
    engine.Frame();
    map = engine.scenes.Active().InChildren<MapView>();
    cameras.Initialize();
    map->Initialize(cameras.WorldCamera().GetCamera());
    cameras.SetCameraBounds(
        engine.scope.Get<CameraBoundsDatabaseSettings>().GetCameraBounds(CameraBoundsId::Default));
    cameras.EnableDrag();
  }

  // The pixel of the map in the middle of the screen.
  float Height() { return -cameras.WorldCamera().Position().z * kPixelsPerUnit; }
  void Frames(int count) {
    for (int i = 0; i < count; ++i) engine.Frame();
  }
  void Drag(Vec2 from, Vec2 step, int steps) {
    engine.input.Press(0, from);
    engine.Frame();
    for (int i = 1; i <= steps; ++i) {
      engine.input.Move(0, from + step * static_cast<float>(i));
      engine.Frame();
    }
    engine.input.Release(0, from + step * static_cast<float>(steps));
    engine.Frame();
  }
  std::vector<const Object*> ShownLooks() const {
    std::vector<const Object*> shown;
    for (const RestorationLook* look : map->GetObject().Collect<RestorationLook>()) {
      if (look->GetObject().IsActive()) shown.push_back(&look->GetObject());
    }
    return shown;
  }

  Engine engine{{"assets", "build/assets"}};
  MapView* map = nullptr;
  CameraManager cameras{engine.templates, engine.stage.Root()};
};

}  // namespace

TEST_F(MapViewTest, AFingerPansTheMapWhichGlidesOnAndStaysInside) {
  EXPECT_FLOAT_EQ(Height(), 1920);
  int stops = 0;
  const Subscription stopped =
      cameras.WorldCamera().OnMovementStopped.Subscribe([&stops] { ++stops; });

  Drag({200, 900}, {30, 20}, 10);
  const float released = Height();
  EXPECT_NEAR(released, 1920 - 200, 1);  // the ground stays under the finger
  Frames(5);
  EXPECT_LT(Height(), released - 50);
  Frames(120);
  EXPECT_EQ(stops, 1);
  const float rest = Height();
  Frames(10);
  EXPECT_EQ(Height(), rest);

  for (int i = 0; i < 4; ++i) Drag({200, 300}, {0, 100}, 12);
  Frames(60);
  EXPECT_FLOAT_EQ(Height(), 960);
  for (int i = 0; i < 4; ++i) Drag({200, 1500}, {10, -100}, 12);
  Frames(60);
  EXPECT_FLOAT_EQ(Height(), 1920);
  EXPECT_FLOAT_EQ(cameras.WorldCamera().Position().x * kPixelsPerUnit, 540);
}

TEST_F(MapViewTest, NothingPansOverAButtonOrWhileSomebodyHoldsTheCamera) {
  Drag(map->GetObject().Find("board")->WorldCenter(), {0, 40}, 8);
  Frames(30);
  EXPECT_FLOAT_EQ(Height(), 1920);

  const int act = 0, popup = 0;
  cameras.LockDrag(&act);
  cameras.LockDrag(&popup);
  cameras.ReleaseDrag(&popup);
  cameras.EnableDrag();
  Drag({200, 300}, {0, 40}, 8);
  EXPECT_FLOAT_EQ(Height(), 1920);
  cameras.ReleaseDrag(&act);
  Drag({200, 300}, {0, 40}, 8);
  EXPECT_LT(Height(), 1700);
}

TEST_F(MapViewTest, EachQuestChangesALookAndAllPicturesExist) {
  EXPECT_EQ(map->Places().size(), 12u);
  const std::vector<const Object*> ruins = ShownLooks();
  std::vector<const Object*> before = ruins;
  for (int quest = 1; quest <= kLastQuest; ++quest) {
    map->ShowPlacesAfter(quest);
    const std::vector<const Object*> now = ShownLooks();
    EXPECT_NE(now, before) << "quest " << quest;
    before = now;
  }
  map->ShowPlacesAfter(0);
  EXPECT_EQ(ShownLooks(), ruins);

  const std::unique_ptr<Painter> painter = CreatePainter(
      {.hiddenSize = {270, 480}, .software = true, .assetFolders = engine.resources.Folders()});
  for (const Image* image : map->GetObject().Collect<Image>()) {
    EXPECT_TRUE(painter->Sprite(image->Sprite())) << image->Sprite();
  }
}

TEST_F(MapViewTest, WhatMovesSleepsWhileItIsNotSeen) {
  const auto playing = [this](float height) {
    cameras.WorldCamera().SetPosition({540 / kPixelsPerUnit, 0, -height / kPixelsPerUnit});
    Frames(2);
    int count = 0;
    for (const ClipPlayer* player : map->GetObject().Collect<ClipPlayer>()) {
      if (!player->IsPlaying()) continue;
      ++count;
      const SleepsUnseen* area = player->GetObject().InParents<SleepsUnseen>();
      EXPECT_TRUE(area && area->GetObject().WorldRect().Overlaps({0, 0, 1080, 1920}));
    }
    return count;
  };
  const int atTheCamp = playing(1920);
  EXPECT_GT(atTheCamp, 5);
  EXPECT_GT(playing(960), 0);
  EXPECT_EQ(playing(1920), atTheCamp);
}

TEST_F(MapViewTest, ANewPlayerSeesWhatHeHasAndHearsWhyAButtonWaits) {
  const auto label = [this](const char* id) {
    return map->GetObject().Find(id)->Get<Text>()->GetText();
  };
  EXPECT_EQ(label("energy"), "100/100");
  EXPECT_EQ(label("coins"), "0");
  EXPECT_EQ(label("gems"), "50");
  EXPECT_EQ(label("level"), "1");

  const Object* toast = map->GetObject().Find("toast");
  for (const char* button : {"quests", "shop", "storage", "board"}) {
    map->GetObject().Find(button)->Get<Button>()->Click();
    Frames(30);
    EXPECT_EQ(toast->opacity, 1);
    EXPECT_EQ(label("toastText").find("Map/"), std::string::npos) << "not translated";
    Frames(180);
    EXPECT_EQ(toast->opacity, 0);
  }
}
