/*
 * Checks the order of calls within Engine::Frame() and what becomes of routines when their owner
 * is hidden. Component, routines, motion, key and callback write into one log, whose order is then
 * compared.
 */
#include "platform/engine/engine.h"

#include <gmock/gmock.h>

#include "platform/engine/drawing/painter_sdl.h"
#include "platform/engine/scene/component.h"

namespace {

using Log = std::vector<std::string>;

class FrameWitness : public Component {
 public:
  FrameWitness(Object& object, Log& log) : Component(object), log_(log) { SetUpdating(true); }

  void Update() override { log_.push_back("component"); }
  void LateUpdate() override { log_.push_back("late update"); }
  void Draw(Painter&, const Shown&) override { log_.push_back("draw"); }

 private:
  Log& log_;
};

Routine SayWhenRunning(Log& log) {
  for (;;) {
    co_await NextFrame();
    log.push_back("routine");
  }
}
Routine SayAtFixedSteps(Log& log) {
  for (;;) {
    co_await FixedStep();
    log.push_back("fixed step");
  }
}
Routine SayAtEndOfFrame(Log& log) {
  for (;;) {
    co_await EndOfFrame();
    log.push_back("end of frame");
  }
}

// A local object of a routine: what it holds is given back, whatever ends the routine.
struct WitnessOfEnd {
  Log& log;
  ~WitnessOfEnd() { log.push_back("given back"); }
};
// `held` lives in the suspended routine, which does not end by itself, so the log gets its line
// when the routine is destroyed from outside.
Routine HoldForever(Log& log) {
  const WitnessOfEnd held{log};
  for (;;) co_await NextFrame();
}

}  // namespace

TEST(EngineFrame, RunsInTheOrderThatTheGameReliesOn) {
  Log log;
  // A hidden picture, a fortieth of the 1080 x 1920 screen, is enough for the stage to draw on.
  const auto painter = CreatePainter({.hiddenSize = {27, 48}});
  Engine engine({});
  engine.stage.painter = painter.get();
  auto& witness = engine.stage.Root().AddChild("witness").Add<FrameWitness>(log);
  witness.StartCoroutine(SayWhenRunning(log));
  witness.StartCoroutine(SayAtFixedSteps(log));
  witness.StartCoroutine(SayAtEndOfFrame(log));
  engine.motions.Change({[] { return Vec2(); }, [&](Vec2) { log.push_back("motion"); }, {}}, {1, 0},
                        10);
  const Subscription key = engine.input.OnKey.Subscribe([&](InputKey) { log.push_back("input"); });
  engine.Frame(Engine::kFixedStep);

  // The first frame's entries are dropped; the second is compared, with routines and motion under
  // way.
  log.clear();
  engine.input.Key(InputKey::Enter);
  engine.mainThread.ScheduleAfter(0, [&] { log.push_back("callback"); });
  // The countdown falls from 0.02 to 0, which is due already: one fixed step.
  engine.Frame(Engine::kFixedStep);
  EXPECT_THAT(log, testing::ElementsAre("input", "callback", "fixed step", "component", "routine",
                                        "motion", "late update", "draw", "end of frame"));
}

TEST(EngineFrame, HidingAnOwnerEndsItsRoutines) {
  Log log;
  Engine engine({});
  Object& popup = engine.stage.Root().AddChild("popup");
  auto& owner = popup.AddChild("owner").Add<Component>();
  owner.StartCoroutine(HoldForever(log));
  engine.Frame();
  EXPECT_TRUE(log.empty());
  // The routine belongs to a child, so hiding a parent counts too. Its local is given back within
  // this call, as no frame runs before the check.
  popup.SetActive(false);
  EXPECT_EQ(log, Log{"given back"});
  EXPECT_FALSE(owner.StartCoroutine(HoldForever(log)).IsRunning()) << "nor does a new one begin";
}
