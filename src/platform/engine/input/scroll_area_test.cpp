/*
 * Drives a ScrollArea through a whole Engine, with simulated touches and wheel turns and frames
 * run by hand, and checks where the content ends up. The fixture shows 400 of 1000 pixels and
 * scrolls only along y, so `at.y` runs from 0 at the top to -600 at the bottom. Tests that need
 * other sizes or a hard edge change them on the way.
 */
#include "platform/engine/input/scroll_area.h"

#include <gtest/gtest.h>

#include "platform/engine/engine.h"
#include "platform/engine/input/button.h"

namespace {

class ScrollTest : public testing::Test {
 protected:
  ScrollTest() {
    for (Object* object : {&view_, &content_}) object->pivot = {};
    view_.at = {100, 100};
    view_.size = {300, 400};
    content_.size = {300, 1000};
    area_.scrollsX = false;
    Frames(2);
  }

  void Frames(int count) {
    for (int i = 0; i < count; ++i) engine_.Frame();
  }
  // Ten frames of the same speed.
  void Drag(Vec2 from, Vec2 step) {
    engine_.input.Press(0, from);
    engine_.Frame();
    for (int i = 0; i < 10; ++i) {
      from += step;
      engine_.input.Move(0, from);
      engine_.Frame();
    }
    engine_.input.Release(0, from);
    engine_.Frame();
  }

  // The order matters: each member is made from one above it, and `content` has to be the first
  // child of `view` to be what scrolls.
  Engine engine_{{}};
  Object& view_ = engine_.stage.Root().AddChild("view");
  Object& content_ = view_.AddChild("content");
  ScrollArea& area_ = view_.Add<ScrollArea>();
};

TEST_F(ScrollTest, NormalizedPositionCountsFromTheBottom) {
  EXPECT_EQ(area_.NormalizedPosition(), Vec2(0, 1));
  area_.SetNormalizedPosition({1, 0});
  EXPECT_EQ(content_.at, Vec2(0, -600));
  area_.SetNormalizedPosition({0, 0.25f});
  EXPECT_EQ(content_.at, Vec2(0, -450));
  // The room drops to 0, so the old -450 is now beyond the edge and the spring takes it back.
  content_.size.y = 200;  // all of it is seen: it comes back to the start
  Frames(120);
  EXPECT_EQ(content_.at, Vec2(0, 0));
}

TEST_F(ScrollTest, ShowsWhatIsOutside) {
  Object& entry = content_.AddChild("entry");
  entry.pivot = {};
  entry.size = {300, 100};
  entry.at = {0, 700};
  area_.Show(entry);
  EXPECT_EQ(content_.at.y, -400);
  entry.at = {0, 450};  // it is seen already
  area_.Show(entry);
  EXPECT_EQ(content_.at.y, -400);
  // With the content at -400 the entry begins 50 above the view, so it moves down by just these
  // 50.
  entry.at = {0, 350};
  area_.Show(entry);
  EXPECT_EQ(content_.at.y, -350);
}

TEST_F(ScrollTest, FollowsTheFingerGoesOnAndSpringsBack) {
  Drag({200, 300}, {10, 0});
  EXPECT_EQ(content_.at, Vec2(0, 0)) << "a drag to the side is not for it";

  Drag({200, 400}, {0, -10});
  const float released = content_.at.y;
  // The finger goes 100 pixels, but the content follows only from the place where the drag was
  // accepted.
  EXPECT_NEAR(released, -70, 11) << "it moves as the finger does, once that is no tremble";
  Frames(600);
  const float far = content_.at.y;
  EXPECT_LT(far, released - 50);
  EXPECT_GT(far, -600);
  engine_.Frame();
  EXPECT_EQ(content_.at.y, far) << "it stands";

  area_.SetPosition({0, 0});
  engine_.input.Press(0, {200, 150});
  engine_.Frame();
  engine_.input.Move(0, {200, 180});
  engine_.Frame();
  engine_.input.Move(0, {200, 380});
  engine_.Frame();
  // Pulling 200 pixels beyond the edge of a view of 400 gives about 86.
  EXPECT_GT(content_.at.y, 20);
  EXPECT_LT(content_.at.y, 100) << "it follows less beyond its edge";
  // The finger is still down here. Disabling has to end the drag, or LateUpdate would go on
  // measuring it and never spring back.
  view_.SetActive(false);
  view_.SetActive(true);
  Frames(120);
  EXPECT_EQ(content_.at.y, 0);
}

TEST_F(ScrollTest, WhoStopsItClicksNothingThatPasses) {
  // Long enough that the coasting does not meet an edge before the tap.
  content_.size.y = 10'000;
  auto& all = content_.AddChild("button");
  all.pivot = {};
  all.size = content_.size;
  int clicks = 0;
  const Subscription click = all.Add<Button>().OnClick.Subscribe([&] { ++clicks; });
  const auto tap = [&] {
    engine_.input.Press(0, {200, 300});
    engine_.Frame();
    engine_.input.Release(0, {200, 300});
    engine_.Frame();
  };
  Drag({200, 400}, {0, -20});
  Frames(10);
  tap();
  EXPECT_EQ(clicks, 0);
  const float stopped = content_.at.y;
  Frames(10);
  EXPECT_EQ(content_.at.y, stopped);
  tap();
  EXPECT_EQ(clicks, 1);

  area_.isElastic = false;
  // This is 200 pixels before the end at -9600; the drag and the coasting after it cover them.
  // Meeting the edge clears the speed, so the next tap clicks.
  area_.SetPosition({0, -9400});
  Drag({200, 400}, {0, -15});
  Frames(10);
  EXPECT_EQ(content_.at.y, -9600);
  tap();
  EXPECT_EQ(clicks, 2) << "it stands at its edge";
}

TEST_F(ScrollTest, TheWheelStopsAtTheEdges) {
  // This point lies outside the view, which begins at 100, 100.
  engine_.input.Wheel({50, 50}, -1);
  EXPECT_EQ(content_.at.y, 0);
  engine_.input.Wheel({200, 200}, -1);
  EXPECT_LT(content_.at.y, 0);
  engine_.input.Wheel({200, 200}, -100);
  EXPECT_EQ(content_.at.y, -600);
}

}  // namespace
