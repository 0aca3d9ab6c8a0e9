/*
 * Checks how a Scope makes, shares and destroys objects, and what it says when it cannot. The
 * small classes here write into a shared Log when they are built and destroyed, so a test can
 * compare the whole order of events as a list of words. Each such Log is declared before the
 * scopes and objects that write to it, because their destructors still use it.
 */
#include "base/scope.h"

#include <gmock/gmock.h>

#include "base/error.h"
#include "base/log.h"

using testing::ElementsAre;

namespace {

using Log = std::vector<std::string>;

struct IFire {
  virtual ~IFire() = default;
  virtual int Warmth() const = 0;
};
struct Wood {
  explicit Wood(Log& log) : log(log) { log.push_back("wood"); }
  ~Wood() { log.push_back("~wood"); }
  Log& log;
};
// The two ints weigh differently, so a mix-up shows: 40 and 1 give 40 + 2 * 1 = 42, swapped they
// would give 1 + 2 * 40 = 81.
struct Fire : IFire {
  Fire(Log& log, const Wood&, int warmth, std::string name, int more)
      : log(log), warmth(warmth + 2 * more) {
    log.push_back(name);
  }
  ~Fire() override { log.push_back("~fire"); }
  int Warmth() const override { return warmth; }
  Log& log;
  int warmth;
};
struct Camp {
  Camp(IFire& fire, Log& log) : fire(fire), log(log) { log.push_back("camp"); }
  ~Camp() { log.push_back("~camp"); }
  IFire& fire;
  Log& log;
};

// Neither copied nor moved, and asked for by its interface.
struct Ember : IFire {
  explicit Ember(int warmth) : warmth(warmth) {}
  Ember(const Ember&) = delete;
  int Warmth() const override { return warmth; }
  int warmth;
};
struct Stove {
  Stove(IFire& left, IFire& right) : left(left), right(right) {}
  IFire& left;
  IFire& right;
};

// Hen and Egg each need the other in their constructor, so neither can be made first.
struct Egg;
struct Hen {
  explicit Hen(Egg&) {}
};
struct Egg {
  explicit Egg(Hen&) {}
};
// Declared and never defined: it serves only as a type that no scope has registered.
struct Lost;
struct Need {
  explicit Need(Lost&) {}
};

std::string MessageOf(const std::function<void()>& action) {
  try {
    action();
  } catch (const InvalidOperationError& e) {
    return e.what();
  }
  return "";
}

}  // namespace

TEST(Scope, MakesOnFirstUseFindsArgumentsByTypeAndDestroysInReverse) {
  Log log;
  {
    Scope session("session");
    session.AddExisting(log);
    session.Add<Wood>();
    // Declared after its parent and so destroyed before it: Camp and Fire are gone when the
    // session ends its Wood.
    Scope map("map", &session);
    map.Add<Camp>();
    map.Add<Fire>().As<IFire>().With(40).With(std::string("fire")).With(1);
    EXPECT_TRUE(log.empty());
    // Camp asks for a fire and Fire asks for Wood, so getting Camp alone builds all three, the
    // deepest need first.
    EXPECT_EQ(map.Get<Camp>().fire.Warmth(), 42);
    EXPECT_EQ(&map.Get<Camp>().fire, &map.Get<IFire>());
    EXPECT_FALSE(session.Has<IFire>());
  }
  EXPECT_THAT(log, ElementsAre("wood", "fire", "camp", "~camp", "~fire", "~wood"));
}

TEST(Scope, WhatEndsMayStillAskForWhatWasThereBeforeIt) {
  struct Lodge {
    Lodge(Scope& scope, Wood&) : scope(scope) {}
    ~Lodge() {
      // Runs while the scope is ending. A Wood made anew would add a second "wood" to the log.
      scope.Get<Log>().push_back(&scope.Get<Wood>() == wood ? "same wood" : "other wood");
    }
    Scope& scope;
    Wood* wood = &scope.Get<Wood>();
  };
  Log log;
  {
    Scope scope("test");
    scope.AddExisting(log);
    scope.AddExisting(scope);
    scope.Add<Wood>();
    scope.Add<Lodge>();
    scope.Get<Lodge>();
  }
  EXPECT_THAT(log, ElementsAre("wood", "same wood", "~wood"));
}

TEST(Scope, NewEachTimeAndMadeByAFunction) {
  Log log;
  Scope scope("test");
  scope.AddExisting(log);
  scope.Add<Wood>().NewEachTime();
  EXPECT_NE(&scope.Get<Wood>(), &scope.Get<Wood>());
  scope
      .AddMadeBy<Fire>(
          [&](Scope& s) { return std::make_unique<Fire>(log, s.Get<Wood>(), 5, "made", 0); })
      .As<IFire>();
  EXPECT_EQ(scope.Get<IFire>().Warmth(), 5);
}

TEST(Scope, GivesOneClassArgumentsOfItsOwnInTheirOrder) {
  Ember outside(3), left(1), right(2);
  Scope scope("test");
  scope.AddExisting(outside).As<IFire>();
  // Both parameters of Stove are an IFire, so only the order of the two calls tells left from
  // right. `outside`, registered for everybody, is passed over.
  scope.Add<Stove>().WithExisting<IFire>(left).WithExisting<IFire>(right).NewEachTime();
  for (int time = 0; time < 2; ++time) {
    const Stove& stove = scope.Get<Stove>();
    EXPECT_EQ(stove.left.Warmth(), 1);
    EXPECT_EQ(stove.right.Warmth(), 2);
  }
  EXPECT_EQ(scope.Get<IFire>().Warmth(), 3);
}

TEST(Scope, ObjectsMayEndInTheirOwnWay) {
  Log log;
  Wood wood(log);
  {
    Scope scope("test");
    // `wood` lives on the stack and must not be deleted, so the pointer's deleter only writes to
    // the log.
    scope.AddMadeBy<Wood>([&] {
      return std::shared_ptr<Wood>(&wood, [](Wood* held) { held->log.push_back("let go"); });
    });
    EXPECT_EQ(&scope.Get<Wood>(), &wood);
  }
  EXPECT_THAT(log, ElementsAre("wood", "let go"));
}

TEST(Scope, ErrorsNameTheChain) {
  Scope scope("test");
  scope.Add<Hen>();
  scope.Add<Egg>();
  scope.Add<Need>();
  // The same Get is asked twice: a failed one must leave nothing behind that changes the next
  // answer.
  EXPECT_THAT(MessageOf([&] { scope.Get<Hen>(); }), testing::HasSubstr("Hen -> "));
  EXPECT_THAT(MessageOf([&] { scope.Get<Hen>(); }), testing::StartsWith("circle: "));
  EXPECT_THAT(MessageOf([&] { scope.Get<Need>(); }), testing::StartsWith("nobody registered "));
  EXPECT_THAT(MessageOf([&] { scope.Get<Need>(); }), testing::HasSubstr("Need -> "));
  EXPECT_EQ(scope.TryGet<Lost>(), nullptr);
  scope.AddMadeBy<Ember>([] { return std::unique_ptr<Ember>(); });
  EXPECT_THAT(MessageOf([&] { scope.Get<Ember>(); }), testing::StartsWith("nothing was made for "));
}

TEST(Scope, NamesWhatIsRegisteredTwiceAndAStandInNeverWins) {
  struct Flame : IFire {
    int Warmth() const override { return 9; }
  };
  struct Ash : IFire {
    int Warmth() const override { return 0; }
  };
  Log log;
  const LogListener listener([&](const LogEntry& entry) { log.push_back(entry.text); });
  Scope before("before"), after("after"), inner("inner", &after), twice("twice");
  before.AddStandIn<Ash, IFire>();
  EXPECT_EQ(before.Get<IFire>().Warmth(), 0);
  before.Add<Flame>().As<IFire>();
  after.Add<Flame>().As<IFire>();
  inner.AddStandIn<Ash, IFire>();
  for (Scope* scope : {&before, &inner}) EXPECT_EQ(scope->Get<IFire>().Warmth(), 9);
  twice.Add<Flame>().As<IFire>();
  twice.Add<Ash>().As<IFire>();
  using testing::HasSubstr;
  EXPECT_THAT(log, ElementsAre(HasSubstr("IFire is left over"), HasSubstr("IFire is left over"),
                               HasSubstr("IFire is registered twice in twice")));
}
