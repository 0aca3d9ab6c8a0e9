/*
 * Checks with a small pool that counts its initializations how a single component is found, made,
 * kept and replaced. Each test has an engine of its own, to which the fixture adds the service
 * that remembers the components.
 */
#include "toolkit/view/singleton_component.h"

#include <gtest/gtest.h>

#include "platform/engine/engine.h"

namespace {

class LampPool : public SingletonComponent<LampPool> {
 public:
  static constexpr const char* kName = "LampPool";
  using SingletonComponent::SingletonComponent;
  int initialized = 0;

 private:
  void Initialize() override { ++initialized; }
};

class Singletons : public testing::Test {
 protected:
  Singletons() { engine.scope.Add<SingletonComponents>(); }
  LampPool& Pool() { return LampPool::Instance(engine.scope); }

  Engine engine{{}};
};

}  // namespace

TEST_F(Singletons, AreMadeOnceAndOutlastTheirScene) {
  engine.scenes.CreateEmpty("Town");
  LampPool& pool = Pool();
  EXPECT_EQ(pool.GetObject().name, "LampPool");
  const Ref<LampPool> kept = pool;
  engine.scenes.Unload("Town");
  engine.Frame();
  engine.Frame();
  ASSERT_TRUE(kept);
  EXPECT_EQ(&Pool(), &pool);
  EXPECT_EQ(pool.initialized, 1);

  pool.GetObject().Destroy();
  // The count belongs to the component, so a new pool starts at 0 and ends at 1, not 2.
  EXPECT_EQ(Pool().initialized, 1);  // a new one
}

TEST_F(Singletons, TheFirstOfSeveralInScenesStays) {
  Object& town = engine.scenes.CreateEmpty("Town");
  LampPool& first = town.AddChild("lamps").Add<LampPool>();
  // Standing in a scene does not initialize it; the first request does.
  EXPECT_EQ(first.initialized, 0);
  EXPECT_EQ(&Pool(), &first);
  EXPECT_EQ(first.initialized, 1);

  const Ref<Object> second = town.AddChild("more lamps");
  second->Add<LampPool>();
  // The slot already holds the first, so the second destroys its own object as it is added.
  // Without the request above, the slot would still be empty.
  EXPECT_FALSE(second);
  EXPECT_EQ(&Pool(), &first);
}
