/*
 * Runs tweens, sequences, particles, a scrolled texture and clips in an engine whose time is
 * stepped by hand. The fixture installs the motion tools and a random provider before it creates
 * the card, because the card's components and random starts depend on them. Events write words
 * into log, which the tests take out and compare in order. Where drawing matters, a painter that
 * notes rectangles is put on the stage.
 */
#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "platform/engine/drawing/testing/blind_painter.h"
#include "platform/engine/engine.h"
#include "platform/engine/motion/animator.h"
#include "platform/engine/motion/clip_player.h"
#include "toolkit/random.h"
#include "toolkit/view/animation_manager.h"
#include "toolkit/view/animation_waits.h"
#include "toolkit/view/install.h"
#include "toolkit/view/spare/sequence_manager.h"
#include "toolkit/view/spare/texture_scroller.h"
#include "toolkit/view/spare/tween_components.h"
#include "toolkit/view/spare/ui_particle_image_manager.h"

using testing::ElementsAre;

namespace {

constexpr const char* kCard = R"(<Object id="card" at="0 0" size="100 100" opacity="0">
  <FadeTween id="fadeIn" to="1" duration="0.5" ease="linear"/>
  <Object id="coin"/>
  <SequenceManager id="bounce" delay="0.5">
    <MoveTween to="8 0" duration="0.5" ease="linear"/>
    <ScaleTween of="coin" to="2" duration="0.5" delay="0.5" ease="linear"/>
    <RotateTween to="10" turns="add" duration="0.5" ease="linear"/>
  </SequenceManager>
  <UIParticleImageManager id="coins" count="3" spread="0.5" flight="0.5"/>
  <Object id="bird" animation="Bird" autoplay="yes" randomClipStart="yes" clipSpeed="2"/>
  <Object id="person" animator="Bird" randomStateStart="yes"/>
  <Object id="rays" rotation="80" at="50 50" size="10 10"/>
  <Object id="pulse" sizeCurve="0: 1; 1: 3"/>
</Object>)";

constexpr const char* kBirdClips = R"(<Clips>
  <Clip name="Fly" length="1" loops="yes"><Track at="0: 0 0; 1: 100 0"/></Clip>
  <Clip name="Land" length="1"/>
</Clips>)";

// Makes random starts repeatable. The int range leaves out its upper end, so it gives to - 1,
// while the float range gives the end itself.
class HighestNumbers : public IRandomProvider {
 public:
  float Value() override { return 1; }
  int Range(int, int to) override { return to - 1; }
  float Range(float, float to) override { return to; }
};

// Keeps the visible part of every picture that was drawn.
class NotingPainter : public BlindPainter {
 public:
  struct Square : Picture {
    Vec2 Size() const override { return {100, 100}; }
  };
  std::shared_ptr<const Picture> Sprite(std::string_view) override {
    return std::make_shared<Square>();
  }
  using BlindPainter::Draw;
  // The part is in fractions of the picture: one that starts at 0.25 and is 0.75 wide is, at a
  // size of 400 and a scale of 1, noted 100 from the pose's corner and 300 wide.
  void Draw(const Picture&, const Pose& pose, Vec2 size, const DrawStyle& style) override {
    const Vec2 corner = pose.Apply(style.part.Corner() * size);
    const Vec2 extent = style.part.Size() * size * pose.scale;
    drawn.push_back({corner.x, corner.y, extent.x, extent.y});
  }

  std::vector<Rect> drawn;
};

class MotionTools : public testing::Test {
 protected:
  MotionTools() {
    folder.Write("Card.xml", kCard);
    folder.Write("Clips/Bird.xml", kBirdClips);
    InstallMotionTools(engine.scope);
    engine.scope.Add<HighestNumbers>().As<IRandomProvider>();
    card = engine.templates.Create("Card", engine.stage.Root());
  }

  template <class T>
  T& Part(std::string_view id) {
    return *card->Find(id)->Get<T>();
  }
  // A flight of 1000 s lets a test pick the point of the flight with the length of a frame, and
  // without spread the coins leave together. The template gives the card an opacity of 0, so it is
  // made visible first.
  UIParticleImageManager& SlowCoins() {
    UIParticleImageManager& coins = Part<UIParticleImageManager>("coins");
    card->opacity = 1;
    coins.Particles().SetSprite("coin");
    coins.Particles().spread = 0;
    coins.Particles().flight = 1000;
    return coins;
  }
  void Tell(const Event<>& event, std::string what) {
    subscriptions += event.Subscribe([this, what] { log.push_back(what); });
  }
  // Eighths of a second are exact in binary, so many values can be compared without a tolerance.
  void Run(double seconds) {
    for (int i = 0; i < std::lround(seconds * 8); ++i) engine.Frame(0.125);
  }
  std::vector<std::string> TakeLog() { return std::exchange(log, {}); }

  const TemporaryFolder folder;
  std::vector<std::string> log;
  Engine engine{{folder.Path()}};
  Ref<Object> card;
  // Declared last so that it is destroyed first, while the engine and the log still exist.
  Subscriptions subscriptions;
};

// Takes the routine by value, so it lives in this coroutine's own frame; log is a reference and
// must outlive it.
Routine TellWhenOver(Routine routine, std::vector<std::string>& log) {
  co_await std::move(routine);
  log.push_back("over");
}

}  // namespace

TEST_F(MotionTools, TweenComponentsPlayOneTweenAtATimeAndTellWhatHappens) {
  FadeTween& fade = Part<FadeTween>("fadeIn");
  fade.StopTween();
  EXPECT_FALSE(fade.IsTweenPlaying());
  Run(1);
  EXPECT_EQ(card->opacity, 0) << "nothing moves unasked";

  Tell(fade.TweenSettings.OnTweenPlayed, "loop");
  Tell(fade.TweenSettings.OnTweenFinished, "finished");
  fade.TweenSettings.LoopAmount = 3;
  fade.TweenSettings.Loop = TweenLoop::Yoyo;
  const Ending first = fade.PlayTween();
  Run(0.25);
  EXPECT_EQ(card->opacity, 0.5f);
  fade.TweenSettings.AutoKillCompleteLastTween = true;
  const Ending second = fade.PlayTween();
  // Starting the second tween carries the first to its end: 0 to 1, back to 0 and to 1 again.
  EXPECT_EQ(card->opacity, 1);
  EXPECT_THAT(TakeLog(), ElementsAre("loop", "loop", "loop", "finished"));
  Run(0.125);
  EXPECT_TRUE(first.IsOver());
  EXPECT_TRUE(fade.IsTweenPlaying());

  fade.RestartTween();
  Run(1.5);
  EXPECT_TRUE(second.IsOver());
  EXPECT_FALSE(fade.IsTweenPlaying());
  EXPECT_THAT(TakeLog(), ElementsAre("loop", "loop", "loop", "finished"));

  const Ending third = fade.PlayTween();
  card->Destroy();
  Run(0.125);
  EXPECT_TRUE(third.IsOver());
  EXPECT_TRUE(log.empty());
}

TEST_F(MotionTools, ASequenceOfThreeTweensCallsBackInOrder) {
  SequenceManager& bounce = Part<SequenceManager>("bounce");
  ASSERT_EQ(bounce.tweenManagers.size(), 3u);
  for (int i = 0; i < 3; ++i) {
    Tell(bounce.tweenManagers[i]->TweenSettings.OnTweenFinished, std::to_string(i));
  }
  Tell(bounce.sequenceSettings.OnSequenceFinished, "finished");
  bounce.CallSequence();
  Run(0.75);
  EXPECT_EQ(card->at.x, 4);
  Run(1);
  // At 1.75 s the move has been over since 1.0 and the delay since 1.5, so the scale is half of
  // the way from 1 to 2.
  EXPECT_EQ(card->Find("coin")->scale.x, 1.5f);
  Run(0.75);
  EXPECT_EQ(card->angle, 10);
  EXPECT_THAT(TakeLog(), ElementsAre("0", "1", "2", "finished"));

  SequencePlayer& player = card->Add<SequencePlayer>();
  player.Stop();
  card->at = {};
  player.Play();
  player.Stop();
  // Stop carries the sequence to its end at once, and turns="add" puts 10 more on the 10 from
  // before.
  EXPECT_EQ(card->at.x, 8);
  EXPECT_EQ(card->angle, 20);
  EXPECT_THAT(TakeLog(), ElementsAre("0", "1", "2", "finished"));
}

TEST_F(MotionTools, TheLastParticleComesOnce) {
  UIParticleImageManager& coins = Part<UIParticleImageManager>("coins");
  Tell(coins.OnParticleSystemStarted, "started");
  Tell(coins.OnFirstParticleFinished, "first");
  Tell(coins.OnAnyParticleFinished, "any");
  Tell(coins.OnLastParticleFinished, "last");
  coins.SetAttractorTarget(*card->Find("coin"));
  coins.Play();
  coins.Play(false);
  Run(0.25);
  coins.SetMainBurst(2);
  const Ending ending = coins.Play();
  EXPECT_THAT(TakeLog(), ElementsAre("started", "started"));
  Run(3);
  // The burst of two replaces the coins that were in the air, so only two arrivals are told, not
  // those of the earlier bursts.
  EXPECT_THAT(TakeLog(), ElementsAre("first", "any", "any", "last"));
  EXPECT_TRUE(ending.IsOver());
}

TEST_F(MotionTools, ParticlesFlyFromTheirOriginToTheirTarget) {
  NotingPainter painter;
  engine.stage.painter = &painter;
  UIParticleImageManager& coins = SlowCoins();
  coins.SetMainBurst(1);
  coins.SetSize(20);
  coins.SetOriginPosition({100, 100});
  coins.SetAttractorTarget(*card->Find("coin"));
  // Moved after it became the target, so the coins must go to where it is now.
  card->Find("coin")->SetWorldCenter({500, 900});
  coins.Play();
  engine.Frame(0.001);
  ASSERT_EQ(painter.drawn.size(), 1u);
  EXPECT_NEAR(painter.drawn[0].Center().x, 100, 1);
  EXPECT_NEAR(painter.drawn[0].Center().y, 100, 1);
  engine.Frame(999.99);
  // The painter keeps the squares of all frames and one coin is drawn a frame, so index 1 is from
  // the second, at 999.991 of 1000 s.
  EXPECT_NEAR(painter.drawn[1].Center().x, 500, 1);
  EXPECT_NEAR(painter.drawn[1].Center().y, 900, 1);
  EXPECT_EQ(painter.drawn[1].width, 20);
}

TEST_F(MotionTools, ParticlesWithoutATargetStayWithTheirOrigin) {
  NotingPainter painter;
  engine.stage.painter = &painter;
  UIParticleImageManager& coins = SlowCoins();
  coins.Particles().scatter = 50;
  coins.SetOriginPosition({500, 900});
  coins.Play();
  for (int i = 0; i < 9; ++i) engine.Frame(100);
  ASSERT_FALSE(painter.drawn.empty());
  for (const Rect& coin : painter.drawn) {
    EXPECT_LE(Length(coin.Center() - Vec2{500, 900}), 51);
  }
}

TEST_F(MotionTools, AScrolledTextureFillsItsObject) {
  NotingPainter painter;
  engine.stage.painter = &painter;
  Object& sky = engine.stage.Root().AddChild("sky");
  sky.pivot = {};
  sky.size = {400, 100};
  Attributes attributes;
  attributes.Set("sprite", "clouds");
  attributes.Set("scrollSpeed", "0.25 0");
  sky.Add<TextureScroller>().Read(attributes);
  engine.Frame(5);
  // 0.25 a second for 5 s is 1.25 pictures; the whole one drops out and 0.25 of 400 is 100, so the
  // last 300 come first and the first 100 follow.
  EXPECT_THAT(painter.drawn, ElementsAre(Rect{0, 0, 300, 100}, Rect{300, 0, 100, 100}));
}

TEST_F(MotionTools, RoutinesWaitForClipsAndStates) {
  CoroutineRunner runner(engine.routines, "test");
  ClipPlayer& bird = Part<ClipPlayer>("bird");
  Animator& person = Part<Animator>("person");

  runner.StartCoroutine(TellWhenOver(PlayAndWait(Ref(bird), "Missing"), log));
  EXPECT_THAT(TakeLog(), ElementsAre("over")) << "a missing clip does not play";
  bird.SetSpeed(1);
  runner.StartCoroutine(TellWhenOver(PlayAndWait(Ref(bird), "Land"), log));
  Run(1);
  EXPECT_TRUE(log.empty());
  Run(0.125);
  EXPECT_THAT(TakeLog(), ElementsAre("over"));

  runner.StartCoroutine(TellWhenOver(PlayAndDisable(Ref(person), "Land"), log));
  Run(1);
  EXPECT_TRUE(log.empty());
  Run(0.375);
  EXPECT_THAT(TakeLog(), ElementsAre("over"));
  EXPECT_FALSE(person.IsOn());

  runner.StartCoroutine(TellWhenOver(PlayAndDisable(Ref(person), "Missing"), log));
  Run(0.25);
  EXPECT_THAT(TakeLog(), ElementsAre("over"));
  EXPECT_FALSE(person.IsOn());

  // Fly is 1 s long and loops, so after 0.25 s only the destroyed card can have ended the wait.
  runner.StartCoroutine(TellWhenOver(PlayAndWait(Ref(bird), "Fly"), log));
  card->Destroy();
  Run(0.25);
  EXPECT_THAT(TakeLog(), ElementsAre("over"));
}

TEST_F(MotionTools, SmallAnimationsStartAnywhereAndRunWhileTheyShould) {
  EXPECT_FLOAT_EQ(card->Find("person")->at.x, 90);
  Run(0.125);
  // The clip loops, so its end is also its beginning; 0.125 s at speed 2 is 0.25 of the way to
  // 100.
  EXPECT_FLOAT_EQ(card->Find("bird")->at.x, 25) << "from the end, at twice the speed";

  Object& rays = *card->Find("rays");
  EXPECT_EQ(rays.angle, 10);
  rays.at = {-5000, 0};
  Run(0.125);
  EXPECT_EQ(rays.angle, 10) << "out of sight";
  rays.Get<RotationAnimation>()->alwaysAnimate = true;
  card->SetActive(false);
  Run(0.25);
  // At 80 a second it turned 10 in the first eighth, nothing while out of sight, and 20 more in
  // the last 0.25 s.
  EXPECT_EQ(rays.angle, 30);
  EXPECT_EQ(card->Find("pulse")->scale.x, 2) << "goes on while it is hidden";
  card->Destroy();
  Run(0.125);
}
