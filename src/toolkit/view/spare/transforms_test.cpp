/*
 * Checks the conversions on a panel of double scale, then on a child that has to allow for that
 * scale.
 */
#include "toolkit/view/spare/transforms.h"

#include <gtest/gtest.h>

#include "platform/engine/engine.h"

TEST(Transforms, GiveModelsThePlacesOfObjects) {
  Engine engine{{}};
  Object& panel = engine.scenes.AddObject("panel");
  panel.size = {200, 100};
  panel.at = {384, 192};
  panel.scale = {2, 2};
  const ReadOnlyRectTransform area(panel);
  // 384 and 192 pixels are 2 and 1 units, at 192 pixels each.
  EXPECT_EQ(area.Position(), (Vec3{2, 0, -1}));
  EXPECT_EQ(area.GetRect(), (Rect{-100, -50, 200, 100}));
  // 96 local pixels are 192 at double scale, one unit more.
  EXPECT_EQ(area.TransformPoint({96, 0}), (Vec3{3, 0, -1}));
  EXPECT_EQ(area.InverseTransformPoint({3, 0, -1}), (Vec2{96, 0}));

  VantoTransform& moved = panel.AddChild("item").Add<VantoTransform>();
  moved.SetPosition({3, 0, -1});
  EXPECT_EQ(moved.Position(), (Vec3{3, 0, -1}));
  moved.SetRotation(90);
  EXPECT_FLOAT_EQ(moved.Rotation(), 90);

  panel.Destroy();
  EXPECT_THROW(area.Position(), std::exception);
}
