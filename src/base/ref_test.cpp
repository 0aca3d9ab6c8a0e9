/*
 * Checks that a Ref and its copies turn empty together when the object dies, and that using one
 * then throws.
 */
#include "base/ref.h"

#include <gtest/gtest.h>

#include <memory>

#include "base/error.h"

namespace {
struct Lamp : Referable {
  int light = 7;
};
}  // namespace

TEST(Ref, TurnsEmptyWithItsObjectAndThenRefuses) {
  auto lamp = std::make_unique<Lamp>();
  Ref<Lamp> ref = lamp.get();
  { Ref<const Lamp> shortLived = ref; }
  Ref<Lamp> copy;
  copy = ref;
  EXPECT_EQ(copy->light, 7);
  lamp.reset();
  EXPECT_FALSE(copy);
  EXPECT_EQ(ref.Get(), nullptr);
  // Both give null, and equality compares just that.
  EXPECT_EQ(ref, Ref<Lamp>());
  EXPECT_THROW(copy->light = 1, InvalidOperationError);
}
