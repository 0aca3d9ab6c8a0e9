/*
 * Checks the pools on an engine whose one template is written to a temporary folder. Spark counts
 * its OnSpawn and OnDespawn calls, and the tests compare addresses to tell a copy that is used
 * again from a new one.
 */
#include "toolkit/view/object_pool.h"

#include <gmock/gmock.h>

#include "base/log.h"
#include "base/testing/temporary_folder.h"
#include "platform/engine/engine.h"

namespace {

class Spark : public PoolableObject {
 public:
  using PoolableObject::PoolableObject;
  void OnSpawn() override { ++spawned; }
  void OnDespawn() override {
    ++despawned;
    if (endsTwice) Despawn();
  }
  int spawned = 0;
  int despawned = 0;
  bool endsTwice = false;
};
// No template here makes one, so asking a pool for it fails the cast.
class OtherSpark : public Spark {
  using Spark::Spark;
};

class Pools : public testing::Test {
 protected:
  Pools() {
    engine.scope.Add<SingletonComponents>();
    engine.templates.Register<Spark>("Spark");
    folder.Write("SparkView.xml", "<Spark size='40 40'/>");
  }

  ObjectPoolManager& Manager() { return ObjectPoolManager::Instance(engine.scope); }

  // Stands before the engine, which is built from its path: members are initialised in this order.
  const TemporaryFolder folder;
  Engine engine{{folder.Path()}};
  Object& board = engine.stage.Root().AddChild("board");
};

}  // namespace

TEST_F(Pools, GiveBackWhatCameLast) {
  ObjectPool& pool = Manager().GetOrCreatePool("Sparks", "SparkView");
  EXPECT_EQ(&Manager().GetOrCreatePool("Sparks", "Another", 7), &pool);
  const Object& idle = *Manager().GetObject().Find("Sparks");
  EXPECT_TRUE(idle.Children().empty());

  auto& first = pool.GetElement<Spark>();
  auto& second = pool.GetElement<Spark>();
  EXPECT_EQ(first.spawned, 1);
  first.GetObject().SetParent(board);
  first.GetObject().at = {300, 500};
  second.Despawn();
  first.Despawn();
  EXPECT_EQ(first.GetObject().Parent(), &idle);
  EXPECT_EQ(first.GetObject().at, Vec2());
  EXPECT_FALSE(first.GetObject().IsActive());
  EXPECT_LT(first.GetObject().WorldRect().x, -900);

  // It came back last and would be next; its Ref is now empty, so the pool goes on to second.
  first.GetObject().Destroy();
  EXPECT_EQ(&pool.GetElement(), &second);
  EXPECT_EQ(second.spawned, 2);
}

TEST_F(Pools, IgnoreACopyThatIsGivenBackTwice) {
  ObjectPool& pool = Manager().CreatePool("Sparks", "SparkView", 1);
  std::vector<std::string> errors;
  const LogListener listener([&](const LogEntry& entry) { errors.push_back(entry.text); });
  auto& spark = pool.GetElement<Spark>();
  spark.Despawn();
  spark.Despawn();
  EXPECT_THAT(errors, testing::ElementsAre("SparkView was given back twice"));
  EXPECT_EQ(spark.despawned, 1);
  EXPECT_EQ(&pool.GetElement(), &spark);
  // Had the second return been listed too, the same copy would be lent out twice.
  EXPECT_NE(&pool.GetElement(), &spark);

  spark.endsTwice = true;
  spark.Despawn();
  // Up from 1 by one: the inner Despawn finds the copy idle already and does not reach OnDespawn.
  EXPECT_EQ(spark.despawned, 2);
}

TEST_F(Pools, RefuseWhatDoesNotFit) {
  ObjectPool& pool = Manager().CreatePool("Sparks", "SparkView");
  EXPECT_THROW(Manager().CreatePool("Sparks", "SparkView"), ArgumentError);
  EXPECT_THROW(Manager().GetPool("Smoke"), ArgumentError);
  EXPECT_THROW(pool.GetElement<OtherSpark>(), InvalidOperationError);

  // One that outlives its pool stays with whoever has it.
  auto& spark = pool.GetElement<Spark>();
  spark.GetObject().SetParent(board);
  // The failed cast above gave this very copy back, which counted one.
  spark.despawned = 0;
  Manager().GetObject().Destroy();
  // With its pool or the pool's parent gone, giving back does nothing, before the frame as after
  // it.
  spark.Despawn();
  engine.Frame();
  spark.Despawn();
  EXPECT_EQ(spark.GetObject().Parent(), &board);
  EXPECT_EQ(spark.despawned, 0);
}
