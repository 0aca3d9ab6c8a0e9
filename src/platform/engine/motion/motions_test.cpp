/*
 * Tests the motions through a real engine that is driven frame by frame with chosen frame times.
 * The fixture writes small clip and timeline files to a temporary folder, and the tests start
 * motions, run frames and compare poses. Events are noted as words in a shared log, which TakeLog
 * empties, so that each check sees just what was told since the last one. Most checks ask two
 * things: which pose a given time shows, and whether an ending comes after the call that caused
 * it, in a frame.
 */
#include "platform/engine/motion/motions.h"

#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/engine.h"
#include "platform/engine/motion/animator.h"
#include "platform/engine/motion/bursts.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/motion/timeline.h"

using testing::ElementsAre;
using testing::FloatNear;

namespace {

// The third track has an unknown property and an angle that is no number. The tests expect the
// other tracks to play regardless.
constexpr const char* kCardClips = R"(<Clips>
  <Clip name="Show" length="1">
    <Track scale="0: 0; 1: 1"/>
    <Track of="icon" opacity="0: 0; 0.5: 1" sprite="0: shut; 0.5: open" tint="0: #FF0000"/>
    <Track of="icon" nonsense="0: 1" angle="much"/>
    <Marker name="open" at="0.5"/>
    <Marker name="end" at="1"/>
  </Clip>
  <Clip name="Idle" length="1" loops="yes"><Track at="0: 0 0; 0.5: 0 -8; 1: 0 0"/></Clip>
</Clips>)";

constexpr const char* kPersonClips = R"(<Clips>
  <Clip name="Idle" length="2" loops="yes"><Track angle="0: 0; 2: 0"/></Clip>
  <Clip name="Wave" length="1" next="Idle"><Track angle="0: 40; 1: 80"/></Clip>
  <Clip name="Jump" length="1" trigger="Jumped"><Track at="0: 0 0; 1: 0 -100"/></Clip>
</Clips>)";

// The two messages lie 0.05 seconds apart, so that one long frame can pass both.
constexpr const char* kIntroTimeline = R"(<Timeline length="4" clips="Card">
  <Clip of="card" name="Show" from="1"/>
  <Active of="dialog" from="2" to="3"/>
  <Message from="2"/>
  <Message from="2.05"/>
  <Music name="tuesday" from="0.5" to="3.5"/>
</Timeline>)";

// The members are built before the constructor's body runs, so the files are written when the
// engine already exists. The folder stands before the engine because the engine takes its path,
// and it is destroyed after it.
class MotionsTest : public testing::Test {
 protected:
  MotionsTest() {
    folder.Write("Clips/Card.xml", kCardClips);
    folder.Write("Clips/Person.xml", kPersonClips);
    folder.Write("Timelines/Intro.xml", kIntroTimeline);
  }

  // The caller must keep the returned subscription for as long as it wants to hear the event.
  Subscription Tell(const Event<>& event, std::string what) {
    return event.Subscribe([this, what] { log.push_back(what); });
  }
  void Run(double seconds) {
    // Eight frames make a second. An eighth is exact in binary, so sums of frame times carry no
    // rounding error and many poses can be compared with EXPECT_EQ. Other times are rounded to
    // whole frames: 0.3 would run two.
    for (int i = 0; i < std::lround(seconds * 8); ++i) engine.Frame(0.125);
  }
  std::vector<std::string> TakeLog() { return std::exchange(log, {}); }

  const TemporaryFolder folder;
  std::vector<std::string> log;
  Engine engine{{folder.Path()}};
  Object& object = engine.stage.Root().AddChild("object");
};

// Starts the move from inside a frame, before the motions are stepped, unlike a test body, which
// starts motions between frames.
Routine MoveInNextFrame(Motions& motions, Object& object) {
  co_await NextFrame();
  motions.Move(object, {8, 0}, 1, {.ease = Ease::Linear});
}

}  // namespace

TEST(Easing, RunsFromZeroToOne) {
  // The loop ends before InFlash, OutFlash and InOutFlash, which follow InOutBounce in the enum,
  // so a new family has to stand before them to be covered here.
  for (int i = 0; i <= static_cast<int>(Ease::InOutBounce); ++i) {
    const Ease ease = static_cast<Ease>(i);
    if (ease == Ease::Flash) continue;
    EXPECT_NEAR(EaseAt(ease, 0.00001f), 0, 0.01f) << i;
    EXPECT_NEAR(EaseAt(ease, 0.99999f), 1, 0.01f) << i;
  }
  // Half of the time squared is 0.25, and Out is the mirror image: 1 - 0.25 = 0.75.
  EXPECT_FLOAT_EQ(EaseAt(Ease::InQuad, 0.5f), 0.25f);
  EXPECT_FLOAT_EQ(EaseAt(Ease::OutQuad, 0.5f), 0.75f);
  EXPECT_GT(EaseAt(Ease::OutBack, 0.7f), 1);
  EXPECT_FLOAT_EQ(EaseAt(Ease::Flash, 1, 4), 0) << "four ways lead back";
  EXPECT_EQ(EaseNamed("inOutCirc"), Ease::InOutCirc);
  EXPECT_EQ(EaseNamed("quad"), std::nullopt);

  const Curve curve("0: 1; 2: 3", Curve::Beyond::BackAndForth);
  EXPECT_FLOAT_EQ(curve.At(1), 2);
  // The curve ends at 2, so 2.5 folds back to 1.5, where the value is 1 + 1.5 = 2.5.
  EXPECT_FLOAT_EQ(curve.At(2.5f), 2.5f);
  // Keys whose times run backwards are refused.
  EXPECT_THROW(Curve("1: 0; 0.5: 1"), std::exception);
}

TEST_F(MotionsTest, TweensShowTheirStartFirstAndEndOnceWhateverHappensToTheirObject) {
  Object& hidden = engine.stage.Root().AddChild("hidden");
  Object& destroyed = engine.stage.Root().AddChild("destroyed");
  const Ending ending = engine.motions.Move(object, {100, 0}, 0.5, {.ease = Ease::Linear});
  const Ending hiddenEnding = engine.motions.Fade(hidden, 0, 0.5);
  // The fade would take 100 seconds, so its early ending can only come from the destruction.
  const Ending destroyedEnding = engine.motions.Fade(destroyed, 0, 100);
  // Even a tween of no length is over only after a frame.
  const Ending immediate = engine.motions.Scale(object, {2, 2}, 0);
  const Subscription end = Tell(ending.OnOver(), "over");
  hidden.SetActive(false);
  EXPECT_FALSE(immediate.IsOver());

  engine.Frame(0.125);
  EXPECT_TRUE(immediate.IsOver());
  EXPECT_EQ(object.scale, (Vec2{2, 2}));
  // One frame of 0.125 is a quarter of 0.5 seconds, so a quarter of the way to 100.
  EXPECT_EQ(object.at.x, 25);
  destroyed.Destroy();
  engine.Frame(0.125);
  EXPECT_TRUE(destroyedEnding.IsOver());
  // With the time scale at 0 the frames go on but bring no game time, so the object stays at 50
  // after two moving frames.
  engine.clock.timeScale = 0;
  Run(3);
  EXPECT_EQ(object.at.x, 50);
  engine.clock.timeScale = 1;
  Run(1);
  EXPECT_EQ(object.at.x, 100);
  EXPECT_TRUE(hiddenEnding.IsOver());
  EXPECT_THAT(log, ElementsAre("over"));
}

TEST_F(MotionsTest, ClocksStartInTheFrameAfterTheMotionBegan) {
  CoroutineRunner runner(engine.routines, "test");
  runner.StartCoroutine(MoveInNextFrame(engine.motions, object));
  Run(0.125);
  // The move began inside this frame, so its first step takes no time. The next frame moves it by
  // 8 * 0.125 = 1.
  EXPECT_EQ(object.at.x, 0);
  Run(0.125);
  EXPECT_EQ(object.at.x, 1);

  engine.clock.timeScale = 0.5;
  engine.motions.Fade(object, 0, 1, {.ease = Ease::Linear, .isRealTime = true});
  // Two frames are 0.25 real seconds but 0.125 game seconds: the move gains 1, while the real-time
  // fade loses a quarter.
  Run(0.25);
  EXPECT_EQ(object.at.x, 2);
  EXPECT_EQ(object.opacity, 0.75f);
}

TEST_F(MotionsTest, TweensRunInRoundsAndStopAsAsked) {
  const auto make = [this](int rounds, TweenLoop loop) {
    auto tween = std::make_shared<ValueTween>(PlaceOf(object), Vec2{8, 0}, 1);
    tween->ease = Ease::Linear;
    tween->rounds = rounds;
    tween->loop = loop;
    tween->delay = 0.5;
    return tween;
  };
  const auto yoyo = make(3, TweenLoop::Yoyo);
  const Subscription told[] = {Tell(yoyo->OnStarted, "started"),
                               Tell(yoyo->OnRoundFinished, "round"),
                               Tell(yoyo->OnFinished, "finished")};
  engine.motions.Start(yoyo);
  engine.Frame(0);
  Run(0.25);
  EXPECT_TRUE(log.empty());
  Run(1.75);
  // 2 seconds less the delay of 0.5 are 1.5: one round is done and the second, which leads back,
  // is at its half.
  EXPECT_EQ(object.at.x, 4) << "on its way back";
  Run(3);
  // Five seconds are past the end at 3.5. Each round is told once, the last one before the finish.
  EXPECT_THAT(TakeLog(), ElementsAre("started", "round", "round", "round", "finished"));
  EXPECT_EQ(object.at.x, 8);

  object.at = {};
  const auto further = make(3, TweenLoop::Incremental);
  engine.motions.Start(further);
  further->Complete();
  // Each round adds the whole way of 8, so three of them end at 24, inside the call and without a
  // frame.
  EXPECT_EQ(object.at.x, 24);

  const auto endless = make(-1, TweenLoop::Restart);
  const Ending ending = engine.motions.Start(endless);
  Run(9);
  EXPECT_TRUE(endless->IsPlaying());
  // An endless tween has no last pose to go to, so completing it just ends it.
  endless->Complete();
  Run(0.125);
  EXPECT_TRUE(ending.IsOver());

  object.at = {};
  const auto manual = make(1, TweenLoop::Restart);
  manual->update = TweenUpdate::Manual;
  engine.motions.Start(manual);
  Run(1);
  EXPECT_EQ(object.at.x, 0);
  // Frames do not move a manual tween. One second less the delay of 0.5 is half the way to 8.
  manual->Advance(1);
  EXPECT_EQ(object.at.x, 4);
  manual->Rewind();
  EXPECT_EQ(object.at.x, 0);
  manual->Kill();

  object.at = {2, 0};
  const auto from = make(1, TweenLoop::Restart);
  from->isFrom = true;
  engine.motions.Start(from);
  // A tween with isFrom starts at the given value, 8, and leads to where the object was, 2.
  EXPECT_EQ(object.at.x, 8) << "jumps before its delay";
  Run(2);
  EXPECT_EQ(object.at.x, 2);
}

TEST_F(MotionsTest, ThreeTweensInASequenceCallBackInOrder) {
  auto sequence = std::make_shared<TweenSequence>();
  std::vector<Subscription> told;
  for (const float x : {10, 30, 20}) {
    // Each tween takes 0.4 seconds with its delay. With the interval of 1 a round lasts 2.2
    // seconds, and both rounds 4.4.
    auto tween = std::make_shared<ValueTween>(PlaceOf(object), Vec2{x, 0}, 0.3);
    tween->delay = 0.1;
    tween->ease = Ease::Linear;
    told.push_back(Tell(tween->OnStarted, "start"));
    told.push_back(tween->OnFinished.Subscribe(
        [this] { log.push_back("at " + std::to_string(std::lround(object.at.x))); }));
    sequence->Append(std::move(tween));
  }
  told.push_back(Tell(sequence->OnRoundFinished, "round"));
  // The interval comes before all the tweens, although it is set after they were appended.
  sequence->PrependInterval(1);
  sequence->rounds = 2;
  sequence->loop = TweenLoop::Yoyo;
  const Ending ending = engine.motions.Start(sequence);
  Run(1);
  EXPECT_TRUE(log.empty());
  Run(1.25);
  // At 2.25 seconds the first round has just ended. The tweens tell nothing more on the way back.
  EXPECT_THAT(TakeLog(),
              ElementsAre("start", "at 10", "start", "at 30", "start", "at 20", "round"));
  Run(2.25);
  EXPECT_EQ(object.at.x, 0) << "the second round leads back";
  EXPECT_TRUE(ending.IsOver());

  auto late = std::make_shared<TweenSequence>();
  for (const float x : {5, 7}) {
    late->Append(std::make_shared<ValueTween>(PlaceOf(object), Vec2{x, 0}, 1));
  }
  engine.motions.Start(late);
  Run(0.125);
  // One frame jumps over both tweens. They must be shown in order, as the second starts where the
  // first one ends.
  engine.Frame(60);
  EXPECT_EQ(object.at.x, 7) << "a late frame shows the end of the last one";
}

TEST_F(MotionsTest, ClipsPlayOnTheirPartsAndEndAlsoWhenHiddenOrMissing) {
  Image& icon = object.AddChild("icon").Add<Image>();
  ClipPlayer& player = object.Add<ClipPlayer>();
  player.SetClips("Card");
  const Subscription markers =
      player.OnMarker.Subscribe([this](const std::string& name) { log.push_back(name); });

  const Ending shown = player.Play();
  // The first pose is shown within Play, before any frame.
  EXPECT_EQ(object.scale.x, 0) << "nobody sees the old pose";
  Run(0.5);
  EXPECT_EQ(object.scale.x, 0.5f);
  EXPECT_EQ(icon.Sprite(), "open");
  EXPECT_TRUE(player.IsPlaying("Show"));
  Run(0.5);
  EXPECT_TRUE(shown.IsOver());
  EXPECT_FALSE(player.IsPlaying());
  EXPECT_THAT(TakeLog(), ElementsAre("open", "end"));

  const Ending missing = player.Play("Missing");
  EXPECT_FALSE(player.IsPlaying("Missing"));
  // A clip that is not found still gives an ending, and it comes in the next frame like the
  // others.
  EXPECT_FALSE(missing.IsOver());
  player.SetSpeed("Idle", 2);
  engine.Frame(0);
  EXPECT_TRUE(missing.IsOver());
  const Ending idle = player.Play("Idle");
  Run(0.25);
  // At double speed 0.25 seconds reach 0.5 in the clip, where its key says -8.
  EXPECT_EQ(object.at.y, -8);
  Run(5);
  EXPECT_FALSE(idle.IsOver());

  const Ending hidden = player.Play("Show");
  object.SetActive(false);
  Run(0.125);
  // Playing another clip ends the loop, and hiding the object ends the new one in its last pose,
  // with scale 1.
  EXPECT_TRUE(idle.IsOver());
  EXPECT_TRUE(hidden.IsOver());
  EXPECT_EQ(object.scale.x, 1);

  object.SetActive(true);
  const Ending destroyed = player.Play("Show");
  object.Destroy();
  Run(0.125);
  EXPECT_TRUE(destroyed.IsOver());
}

// Only a clip that loops and was not stopped resumes: a stopped loop and a clip that ends do not.
TEST_F(MotionsTest, AClipThatLoopsGoesOnWhenItsObjectIsShownAgain) {
  ClipPlayer& player = object.Add<ClipPlayer>();
  player.SetClips("Card");
  const auto playsWhenShownAgain = [&] {
    object.SetActive(false);
    Run(0.125);
    object.SetActive(true);
    return player.IsPlaying();
  };
  player.Play("Idle");
  EXPECT_TRUE(playsWhenShownAgain());
  player.Stop();
  EXPECT_FALSE(playsWhenShownAgain());
  player.Play("Show");
  EXPECT_FALSE(playsWhenShownAgain());
}

TEST_F(MotionsTest, AnimatorsTellTheStatesThatTheyEnterAndLeave) {
  Animator& animator = object.Add<Animator>();
  const Subscription entered =
      animator.OnStateEntered.Subscribe([this](const std::string& state, double length) {
        // The sign tells entering from leaving, and the number is the rounded length of the clip:
        // "+Idle2".
        log.push_back("+" + state + std::to_string(std::lround(length)));
      });
  const Subscription exited = animator.OnStateExited.Subscribe(
      [this](const std::string& state) { log.push_back("-" + state); });
  animator.SetClips("Person");
  Run(0.25);
  EXPECT_THAT(TakeLog(), ElementsAre("+Idle2"));

  const Ending wave = animator.CrossFade("Wave", 0.5);
  EXPECT_EQ(object.angle, 0);
  // The change of state is told in the next frame, not within CrossFade.
  EXPECT_TRUE(log.empty());
  Run(0.25);
  // After 0.25 seconds Wave itself is at 50, and half of the fade of 0.5 has passed, so it counts
  // for half.
  EXPECT_EQ(object.angle, 25) << "half of what the clip shows";
  Run(1.125);
  EXPECT_TRUE(wave.IsOver());
  // Wave ends after one second and its `next` leads back to Idle.
  EXPECT_THAT(TakeLog(), ElementsAre("-Idle", "+Wave1", "-Wave", "+Idle2"));

  animator.SetTrigger("Jumped");
  Run(2);
  // Jump has no `next`, so the state stays after its second is over. Hiding the object leaves it,
  // and showing it again begins with Idle.
  EXPECT_EQ(object.at.y, -100) << "stays in its last pose";
  EXPECT_EQ(animator.State(), "Jump");
  object.SetActive(false);
  EXPECT_THAT(TakeLog(), ElementsAre("-Idle", "+Jump1", "-Jump"));
  object.SetActive(true);
  EXPECT_EQ(animator.State(), "Idle");
  EXPECT_EQ(animator.CurrentClip()->length, 2);
}

TEST_F(MotionsTest, TimelinesStandStillWhereTheyArePausedAndStopOnce) {
  Object& card = object.AddChild("card");
  Object& dialog = object.AddChild("dialog");
  TimelinePlayer& player = object.Add<TimelinePlayer>();
  player.SetTimeline("Intro");
  const Subscription began = player.OnSpanBegan.Subscribe([&](const TimelineSpan* span) {
    log.push_back(span->kind);
    // Pausing from inside the event must hold the time at the start of the message.
    if (span->kind == "Message") player.Pause();
  });
  const Subscription ended = player.OnSpanEnded.Subscribe([this](const TimelineSpan* span) {
    if (span->kind == "Music") log.push_back("no music");
  });

  const Ending ending = player.Play();
  const Subscription over = Tell(ending.OnOver(), "over");
  EXPECT_FALSE(dialog.IsActive());
  Run(1.5);
  EXPECT_EQ(card.scale.x, 0.5f);
  // This frame leads from 1.5 to 2.25 and would pass both messages, but the pause at the first
  // keeps the second back.
  engine.Frame(0.75);
  Run(1);
  EXPECT_THAT(TakeLog(), ElementsAre("Music", "Clip", "Active", "Message"));
  EXPECT_EQ(player.Time(), 2) << "the second message waits";
  EXPECT_TRUE(dialog.IsActive());
  player.Resume();
  Run(0.125);
  // The time would go to 2.125, so the message at 2.05 begins and pauses the player again.
  EXPECT_THAT(TakeLog(), ElementsAre("Message"));

  // The jump to the end shows the last poses at once. The events follow in a frame, and the pause
  // does not hold them back.
  player.SetTime(player.Length());
  EXPECT_EQ(card.scale.x, 1);
  EXPECT_FALSE(dialog.IsActive());
  Run(0.25);
  EXPECT_THAT(TakeLog(), ElementsAre("no music", "over")) << "also while it is paused";

  const Ending second = player.Play();
  Run(1);
  TakeLog();
  object.Destroy();
  // Destroying the object ends the spans that began within the call, but the ending still waits
  // for a frame.
  EXPECT_THAT(TakeLog(), ElementsAre("no music"));
  Run(0.125);
  EXPECT_TRUE(second.IsOver());
}

TEST_F(MotionsTest, BurstsTellEachArrivalAlsoWhenNobodySeesThem) {
  // A Ref, because the target is destroyed while some are still on their way to it.
  const Ref<Object> target = engine.stage.Root().AddChild("target");
  std::vector<Subscription> told;
  const auto make = [&](int count) -> Bursts& {
    Bursts& bursts = engine.stage.Root().AddChild("bursts").Add<Bursts>();
    bursts.SetTarget(target);
    bursts.SetBurst(0, 0, count);
    bursts.spread = 0.5;
    bursts.flight = 1;
    told.push_back(Tell(bursts.OnFirstArrived, "first"));
    told.push_back(Tell(bursts.OnArrived, "each"));
    told.push_back(Tell(bursts.OnLastArrived, "last"));
    return bursts;
  };

  target->SetActive(false);
  Bursts& whole = make(2);
  const Ending ending = whole.Play();
  Run(1);
  // The target is hidden, and later gone, but each arrival is still told at its time.
  EXPECT_THAT(TakeLog(), ElementsAre("first", "each"));
  target->Destroy();
  Run(1);
  EXPECT_THAT(TakeLog(), ElementsAre("each", "last"));
  EXPECT_TRUE(ending.IsOver());

  const Ending hidden = whole.Play();
  whole.GetObject().SetActive(false);
  EXPECT_TRUE(log.empty());
  Run(0.125);
  // Hiding tells nothing within the call; the next frame tells all arrivals together.
  EXPECT_THAT(TakeLog(), ElementsAre("first", "each", "each", "last"));
  EXPECT_TRUE(hidden.IsOver());

  Bursts& destroyed = make(1);
  destroyed.Play();
  destroyed.GetObject().Destroy();
  // No frame runs in between: on destruction everything is told within the call.
  EXPECT_THAT(TakeLog(), ElementsAre("first", "each", "last"));

  Bursts& stopped = make(5);
  const Ending stoppedEnding = stopped.Play();
  stopped.Stop();
  Run(2);
  // Stop is the one way out that tells no arrivals, yet the ending comes.
  EXPECT_TRUE(log.empty());
  EXPECT_TRUE(stoppedEnding.IsOver());
  make(0).Play();
  Run(0.125);
  EXPECT_THAT(TakeLog(), ElementsAre("first", "last")) << "whoever waits for the last goes on";
}
