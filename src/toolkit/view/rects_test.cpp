/*
 * Checks the helpers for rectangles, scrolling, safe areas, anchors and layout against numbers
 * that can be worked out by hand. Objects are placed under the root of one engine, frames are run
 * where something has to happen over time, and then their places are read.
 */
#include "toolkit/view/rects.h"

#include <gtest/gtest.h>

#include "platform/engine/engine.h"
#include "platform/engine/input/scroll_area.h"
#include "platform/engine/layout/layout.h"
#include "toolkit/testing/scripted_random.h"
#include "toolkit/view/safe_area.h"
#include "toolkit/view/scrolling.h"
#include "toolkit/view/spare/layout_resetter.h"
#include "toolkit/view/spare/ui_anchor.h"

namespace {

class RectTest : public testing::Test {
 protected:
  // The object's at is where its pivot stands in the parent; by default that is its upper left
  // corner.
  Object& Add(Object& parent, Vec2 at, Vec2 size, Vec2 pivot = {}) {
    Object& object = parent.AddChild("object");
    object.at = at;
    object.size = size;
    object.pivot = pivot;
    return object;
  }
  void Frames(int count) {
    // An eighth of a second is exact in binary, so the times add up without rounding.
    for (int i = 0; i < count; ++i) engine_.Frame(0.125);
  }

  Engine engine_{{}};
  Object& root_ = engine_.stage.Root();
};

TEST_F(RectTest, ExtentsAndCornersAreThoseOnTheScreen) {
  Object& outer = Add(root_, {100, 200}, {300, 300});
  outer.scale = {2, 2};
  const Object& rect = Add(outer, {50, 60}, {100, 40}, {0.25f, 0.75f});
  EXPECT_EQ(GetTopExtent(rect), 60);
  EXPECT_EQ(GetTopExtent(rect, true), 30);
  EXPECT_EQ(GetBottomExtent(rect, true), 10);
  EXPECT_EQ(GetLeftExtent(rect), 50);
  EXPECT_EQ(GetRightExtent(rect), 150);
  EXPECT_EQ(GetRelativeExtents(rect, true), (RectRelativeExtents{10, 30, 25, 75}));
  // The pivot stands at 100 + 2 * 50 = 200 and 200 + 2 * 60 = 320; less the extents of 50 to the
  // left and 60 above, that is the corner.
  EXPECT_EQ(GetTopLeftWorldCorner(rect), Vec2(150, 260));
  EXPECT_EQ(GetBottomRightWorldCorner(rect), Vec2(350, 340));
  EXPECT_EQ(GetWorldRect(rect), Rect(150, 260, 200, 80));
  EXPECT_EQ(ToScreenSpace(rect), Rect(100, 280, 200, 80));

  ScriptedRandom random{75, 10};
  EXPECT_EQ(GetRandomLocalPosition(rect, random), Vec2(75, 10));
  EXPECT_EQ(random.draws[1], (ScriptedRandom::Draw{0, 40}));
}

TEST_F(RectTest, SmoothScrollEndsExactlyAtItsTarget) {
  Object& view = Add(root_, {100, 100}, {300, 400});
  Object& content = Add(view, {0, 0}, {300, 2000});
  const Object& entry = Add(content, {20, 700}, {300, 100});
  ScrollArea& area = view.Add<ScrollArea>();
  area.scrollsX = false;
  const Vec2 target = GetPositionToScroll(area, entry);
  EXPECT_EQ(target, Vec2(0, -700));

  // With a time of 0 the content is expected to stay where it is.
  area.StartCoroutine(SmoothScrollRoutine(area, target, 0));
  Frames(2);
  EXPECT_EQ(content.at, Vec2(0, 0));

  // The time is no multiple of the frame's.
  const RunHandle run = area.StartCoroutine(SmoothScrollRoutine(area, target, 0.7f));
  // These are 0.375 of 0.7 seconds: under way but not there. The end falls between the fifth and
  // the sixth frame, so the last step has to stop at the target.
  Frames(3);
  EXPECT_LT(content.at.y, -300);
  EXPECT_GT(content.at.y, -700);
  EXPECT_TRUE(run.IsRunning());
  Frames(10);
  EXPECT_FALSE(run.IsRunning());
  EXPECT_EQ(content.at, Vec2(0, -700));
}

TEST_F(RectTest, KeepsInsideTheSafeArea) {
  struct Case {
    SafeAreaSettings settings;
    float at;  // its upper edge
    float height;
    float top;
    float bottom;
    SafeAreaMoveDirection moved;
  };
  using enum SafeAreaMoveDirection;
  const Case cases[] = {
      {SafeAreaSettings::Default, 20, 100, 100, 200, Downwards},
      {SafeAreaSettings::Default, 1800, 100, 1760, 1860, Upwards},
      {SafeAreaSettings::Default, 500, 100, 500, 600, None},
      {SafeAreaSettings::SnapTop, 500, 100, 90, 190, Top},
      {SafeAreaSettings::SnapBottom, 500, 100, 1780, 1880, Bottom},
      {SafeAreaSettings::Shrink, 0, 1920, 80, 1880, None},
  };
  // Covers 80 above and 40 below on a screen 1920 high. The first case goes from 20 down by 80 to
  // 100, the second from 1800 up by 40 to 1760, and a snap to the top ends at 80 + 10.
  SafeArea area{{0, 80, 1080, 1800}};
  engine_.scope.AddExisting(area);
  for (const Case& each : cases) {
    Object& object = Add(root_, {540, each.at + each.height / 2}, {200, each.height}, {0.5f, 0.5f});
    auto& keeper = object.Add<KeepInsideSafeArea>();
    keeper.settings = each.settings;
    Frames(2);
    const Rect place = object.WorldRect();
    EXPECT_EQ(place.Top(), each.top) << each.at;
    EXPECT_EQ(place.Bottom(), each.bottom) << each.at;
    EXPECT_EQ(keeper.MovedDirection(), each.moved) << each.at;
  }

  Object& page = Add(root_, {0, 0}, {0, 0}, {0.5f, 0.5f});
  page.anchorMax = {1, 1};
  page.Add<SafeAreaHeightAdjustment>();
  Frames(2);
  // The anchors stretch the page over all 1920, so its own height goes from 0 to -40 and it ends
  // at 1880.
  EXPECT_EQ(page.WorldRect(), Rect(0, 0, 1080, 1880));
}

TEST_F(RectTest, AnchorFollowsItsTargetUntilThatIsGone) {
  Object& far = Add(root_, {300, 400}, {0, 0});
  far.scale = {2, 2};
  Object& target = Add(far, {10, 20}, {50, 50}, {1, 1});
  Object& follower = Add(Add(root_, {100, 100}, {0, 0}), {0, 0}, {30, 30}, {0.5f, 0.5f});
  auto& anchor = follower.Add<UIAnchor>();
  anchor.Offset = {0, -5};
  anchor.SetTarget(target);
  // That is 300 + 2 * 10 and 400 + 2 * 20 - 5: the offset is not scaled with the target, and
  // SetTarget places the follower before any frame has run.
  EXPECT_EQ(GetWorldPivot(follower), Vec2(320, 435));
  Frames(2);
  target.at.x += 10;
  Frames(1);
  // 10 more in the scaled parent are 20 on the screen.
  EXPECT_EQ(GetWorldPivot(follower), Vec2(340, 435));
  target.Destroy();
  Frames(2);
  EXPECT_EQ(GetWorldPivot(follower), Vec2(340, 435));
}

TEST_F(RectTest, AResetLayoutStaysAsItStands) {
  Object& column = Add(root_, {0, 0}, {100, 0});
  column.Add<LayoutGroup>().SetKind("column");
  Object& first = Add(column, {0, 0}, {100, 40});
  const Object& second = Add(column, {0, 0}, {100, 40});
  ResetLayout(column);
  EXPECT_EQ(second.WorldRect().Top(), 40);
  Frames(1);
  first.size.y = 10;
  column.RequestLayout();
  Frames(2);
  // A column still at work would have moved it up to 10, right below the smaller first one.
  EXPECT_EQ(second.WorldRect().Top(), 40);
}

}  // namespace
