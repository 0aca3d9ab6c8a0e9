/*
 * Plays fingers, wheel and keys into an engine without a window and checks what components hear of
 * them, frame by frame. Reports take effect in engine.Frame(), so the tests are about how many
 * frames pass and in which of them something arrives. InputTest offers boxes that log their
 * touches under their names. NewThings adds a list with a button and measures how long the button
 * stays deaf after something new has appeared, which depends on its cost and on where the last tap
 * was.
 */
#include "platform/engine/input/input.h"

#include <fmt/core.h>
#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "platform/engine/engine.h"
#include "platform/engine/input/button.h"
#include "platform/engine/input/touch_dimmer.h"
#include "platform/engine/input/touch_solid.h"
#include "platform/engine/scene/camera.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using TouchLog = std::vector<std::string>;

// Writes down what fingers do to it.
class Touched : public Component, public Touchable {
 public:
  using Component::Component;

  bool takesPress = true;
  bool takesDrag = false;
  float padding = 0;

  // Logs first and then answers. False passes the press on to the parents, true keeps it here.
  bool OnPress(const Touch&) override { return Tell("press"), takesPress; }
  void OnRelease(const Touch&) override { Tell("release"); }
  void OnClick(const Touch&) override { Tell("click"); }
  void OnExit(const Touch&) override { Tell("exit"); }
  bool OnDragBegin(const Touch&) override { return Tell("drag?"), takesDrag; }
  // A drag is told in frames without movement too; these are logged as "rest".
  void OnDrag(const Touch& touch) override { Tell(touch.moved == Vec2() ? "rest" : "drag"); }
  void OnDragEnd(const Touch&) override { Tell("drag end"); }
  float TouchPadding() const override { return padding; }

 private:
  // The log is found by its type in the engine's scope, where the fixture has put it.
  void Tell(const char* what) { Service<TouchLog>().push_back(Name() + " " + what); }
};

class InputTest : public testing::Test {
 protected:
  InputTest() { engine.scope.AddExisting(log); }

  Object& AddBox(Object& parent, const char* name, Rect area) {
    Object& box = parent.AddChild(name);
    // With the pivot in the corner, `at` is the corner of the box, counted from that of its
    // parent.
    box.pivot = {};
    box.at = area.Corner();
    box.size = area.Size();
    return box;
  }
  Touched& AddTouched(Object& parent, const char* name, Rect area) {
    return AddBox(parent, name, area).Add<Touched>();
  }
  void Tap(Vec2 at) {
    // Both are reported at once, but the release is held back for a frame; hence the two frames.
    input.Press(0, at);
    input.Release(0, at);
    engine.Frame();
    engine.Frame();
  }
  // Empties the log, so that the next check sees only what came after this one.
  TouchLog TakeLog() { return std::exchange(log, {}); }

  TouchLog log;
  Engine engine{{}};
  Input& input = engine.input;
  Object& root = engine.stage.Root();
};

}  // namespace

TEST_F(InputTest, TapWithinOneFrameArrivesAsTwo) {
  AddTouched(root, "box", {0, 0, 100, 100});
  // Two whole taps before the first frame: they have to come out as four frames, not melt into
  // one.
  for (int tap = 0; tap < 2; ++tap) {
    input.Press(0, {50, 50});
    input.Release(0, {52, 50});
  }
  // Runs a frame and tells the pointer's phase, or nothing when no pointer is left.
  const auto next = [&] {
    engine.Frame();
    return input.Pointer() ? std::optional(input.Pointer()->phase) : std::nullopt;
  };
  EXPECT_EQ(next(), FingerPhase::Began);
  EXPECT_THAT(TakeLog(), ElementsAre("box press"));
  EXPECT_EQ(next(), FingerPhase::Ended);
  EXPECT_THAT(TakeLog(), ElementsAre("box release", "box click"));
  // The second press has waited for the ended finger to leave the list.
  EXPECT_EQ(next(), FingerPhase::Began);
  EXPECT_EQ(next(), FingerPhase::Ended);
  EXPECT_THAT(TakeLog(), ElementsAre("box press", "box release", "box click"));
  EXPECT_EQ(next(), std::nullopt);
  // The place outlives the pointer.
  EXPECT_EQ(input.PointerPlace(), (Vec2{52, 50}));
}

TEST_F(InputTest, WaitsWhileTheGameIsPaused) {
  AddTouched(root, "box", {0, 0, 100, 100});
  engine.clock.isPaused = true;
  // The two frames in here pass without effect, but the reports stay in the queue and need two
  // more once the pause is over.
  Tap({50, 50});
  EXPECT_THAT(log, IsEmpty());
  engine.clock.isPaused = false;
  engine.Frame();
  engine.Frame();
  EXPECT_THAT(log, ElementsAre("box press", "box release", "box click"));
}

TEST_F(InputTest, TouchesTheFrontmostAndThenItsParents) {
  AddTouched(root, "behind", {0, 0, 400, 400});
  Touched& panel = AddTouched(root, "panel", {100, 100, 200, 200});
  Touched& inner = AddTouched(panel.GetObject(), "inner", {150, 150, 100, 100});
  inner.takesPress = false;
  // Tells who heard the press, from the front to the parents. Releases and clicks are filtered
  // out.
  const auto touchedAt = [&](Vec2 at) {
    input.Press(0, at);
    engine.Frame();
    input.Release(0, at);
    engine.Frame();
    TouchLog presses = TakeLog();
    std::erase_if(presses, [](const std::string& line) { return !line.ends_with("press"); });
    return presses;
  };
  // `inner` lies at 250 to 350, counted from the screen. It declines the press, so its parent is
  // asked next.
  EXPECT_THAT(touchedAt({260, 260}), ElementsAre("inner press", "panel press"));
  EXPECT_THAT(touchedAt({95, 200}), ElementsAre("behind press"));
  panel.padding = 10;
  // The panel begins at 100; a padding of 10 brings 95 within its reach.
  EXPECT_THAT(touchedAt({95, 200}), ElementsAre("panel press"));
  // Beyond the panel, which ends at 300, but still on `inner`. As soon as the panel clips, that
  // part can't be touched.
  EXPECT_THAT(touchedAt({345, 345}), ElementsAre("inner press", "panel press"));
  panel.GetObject().clips = true;
  EXPECT_THAT(touchedAt({345, 345}), ElementsAre("behind press"));
  panel.GetObject().isInteractable = false;
  EXPECT_THAT(touchedAt({200, 200}), IsEmpty()) << "what is switched off still covers";
  panel.GetObject().opacity = 0;
  // What is fully transparent does not cover, other than what is switched off.
  EXPECT_THAT(touchedAt({200, 200}), ElementsAre("behind press"));
  panel.GetObject().opacity = 1;
  panel.GetObject().scale = {0, 0};
  // The corner is where a panel of scale zero has shrunk to, and even there it is not hit.
  EXPECT_THAT(touchedAt({100, 100}), ElementsAre("behind press"));
}

TEST_F(InputTest, WhatIsLostUnderTheFingerIsNotClicked) {
  // Lives outside the loop, so that the block set by the last case is still there when the frame
  // runs.
  InputHold hold;
  const std::pair<const char*, std::function<void(Object&)>> losses[] = {
      {"hidden", [](Object& box) { box.SetActive(false); }},
      {"parent switched off", [](Object& box) { box.Parent()->isInteractable = false; }},
      {"moved away", [](Object& box) { box.at.x += 500; }},
      {"covered",
       [&](Object&) {
         // Comes later than the popup and so lies in front of it; being solid it takes the finger.
         AddBox(root, "cover", {0, 0, 900, 900}).Add<Solid>();
       }},
      {"blocked", [&](Object&) { hold = input.blockers.Block("test"); }},
  };
  for (const auto& [name, lose] : losses) {
    Object& popup = AddBox(root, "popup", {0, 0, 100, 100});
    Touched& box = AddTouched(popup, "box", {0, 0, 100, 100});
    input.Press(0, {50, 50});
    engine.Frame();
    lose(box.GetObject());
    engine.Frame();
    // The exit comes in the frame of the loss, while the finger is still down.
    EXPECT_THAT(TakeLog(), ElementsAre("box press", "box exit")) << name;
    input.Release(0, {50, 50});
    engine.Frame();
    // Who has heard a press hears its release as well, but there is no click any more.
    EXPECT_THAT(TakeLog(), ElementsAre("box release")) << name;
    while (!root.Children().empty()) root.Children().back()->Destroy();
    hold = {};
  }
}

TEST_F(InputTest, ParentTakesTheDragFromWhatWasPressed) {
  Touched& list = AddTouched(root, "list", {0, 0, 400, 400});
  Touched& cell = AddTouched(list.GetObject(), "cell", {0, 0, 200, 200});
  list.takesDrag = true;
  input.Press(0, {50, 50});
  engine.Frame();
  // 5 away from the start is too little for a drag; the 40 of the next move are enough.
  input.Move(0, {55, 50});
  engine.Frame();
  EXPECT_THAT(TakeLog(), ElementsAre("cell press")) << "a trembling finger does not drag";
  input.Move(0, {50, 90});
  engine.Frame();
  // A frame without a report, for the "list rest" in the log.
  engine.Frame();
  input.Release(0, {50, 90});
  engine.Frame();
  // The pressed cell is asked first and declines, then its parent takes the drag. The cell loses
  // the finger by that, yet hears the release at the end, without a click.
  EXPECT_THAT(TakeLog(), ElementsAre("cell drag?", "list drag?", "cell exit", "list drag",
                                     "list rest", "list drag end", "cell release"));

  cell.GetObject().isInteractable = false;  // a list of switched off buttons scrolls all the same
  input.Press(0, {50, 50});
  engine.Frame();
  input.Move(0, {50, 90});
  engine.Frame();
  list.GetObject().SetActive(false);
  engine.Frame();
  // No press is logged, since the switched off cell covers the list, but the drag is still offered
  // to the list. Hiding the list ends its drag with the finger still down.
  EXPECT_THAT(TakeLog(), ElementsAre("list drag?", "list drag", "list drag end"));
}

TEST_F(InputTest, ButtonMayDestroyItsPopup) {
  Object& popup = AddBox(root, "popup", {0, 0, 100, 100});
  Button& button = AddBox(popup, "close", {0, 0, 100, 100}).Add<Button>();
  // Added last it would lie in front; as the first child it is behind the popup.
  AddTouched(root, "behind", {0, 0, 50, 50}).GetObject().SetSiblingIndex(0);
  int clicks = 0;
  const Subscription click = button.OnClick.Subscribe([&] {
    ++clicks;
    // The popup goes, and the button with it, in the middle of the button's own event.
    popup.Destroy();
  });
  Tap({50, 50});
  // Now nothing covers `behind`. The log holds this second tap alone, as the first one ended at
  // the button.
  Tap({40, 40});
  EXPECT_EQ(clicks, 1);
  EXPECT_THAT(log, ElementsAre("behind press", "behind release", "behind click"));
}

// A list with a button that may cost something.
class NewThings : public InputTest {
 protected:
  NewThings() {
    list.takesDrag = true;
    // Each test starts after two quiet seconds.
    Wait(2);
  }
  void Wait(double seconds) {
    for (double passed = 0; passed < seconds; passed += 1.0 / 60) engine.Frame();
  }
  // Goes down 8 per frame, about 480 in a second, which stays on the list when it starts at kSpot.
  void Drag(Vec2 from, double seconds) {
    input.Press(0, from);
    for (double passed = 0; passed < seconds; passed += 1.0 / 60) {
      engine.Frame();
      input.Move(0, from += Vec2{0, 8});
    }
    input.Release(0, from);
    engine.Frame();
  }
  // Taps to find out, so asking is itself a tap and takes two frames. On the way it checks that
  // the button is pale exactly when it is deaf.
  bool IsHeard() {
    const int before = clicks;
    const bool isPale = button.GetObject().opacity <= 0.6f;
    Tap(kSpot);
    EXPECT_EQ(isPale, clicks == before);
    return clicks > before;
  }
  // Taps at this interval until a click arrives or kNever has passed. The two frames of a tap are
  // taken off the pause: 0.15 s leaves about 0.117 s of waiting.
  double SecondsUntilHeard(double between) {
    const double start = engine.clock.Time();
    const auto passed = [&] { return engine.clock.Time() - start; };
    while (passed() < kNever && !IsHeard()) Wait(between - 2.0 / 60);
    return passed();
  }

  // Long enough to stand for "as long as he goes on tapping", and the point where
  // SecondsUntilHeard() gives up.
  static constexpr double kNever = 6;
  static constexpr Vec2 kSpot = {150, 150};
  // Outside the list, which ends at 1200.
  static constexpr Vec2 kElsewhere = {900, 1500};
  Touched& list = AddTouched(root, "list", {0, 0, 1080, 1200});
  Button& button = AddBox(list.GetObject(), "button", {0, 0, 400, 300}).Add<Button>();
  int clicks = 0;
  Subscription click = button.OnClick.Subscribe([this] { ++clicks; });
};

TEST_F(NewThings, HearATapWhenTheyCanHaveBeenSeen) {
  const auto come = [this] { input.MarkNew(button.GetObject()); };
  const auto uncover = [this] { input.MarkNew(); };
  const struct {
    const char* name;
    bool costs;
    Vec2 lastTap;
    std::function<void()> happen;
    double deafSeconds;
  } cells[] = {
      {"a price comes where he taps", true, kSpot, come, kNever},
      {"a price comes elsewhere", true, kElsewhere, come, 0.7},
      {"something free comes where he taps", false, kSpot, come, 1},
      {"something free comes elsewhere", false, kElsewhere, come, 0},
      {"a price is uncovered where he taps", true, kSpot, uncover, 1.4},
      {"a price is uncovered elsewhere", true, kElsewhere, uncover, 0},
  };
  for (const auto& cell : cells) {
    // With a price that comes where he taps, even 1.2 s between taps are no rest: it stays deaf
    // for the whole six seconds. The 1.4 s waited further down are one.
    for (const double between : {0.15, 0.3, 1.2}) {
      SCOPED_TRACE(fmt::format("{}, a tap every {} s", cell.name, between));
      button.SetCosts(cell.costs);
      Tap(cell.lastTap);
      cell.happen();
      engine.Frame();
      const double seconds = SecondsUntilHeard(between);
      EXPECT_GE(seconds, cell.deafSeconds);
      // The button is tried only now and then, so the click may come up to one interval late: deaf
      // for 0.7 s with a tap every 0.3 s gives 0.7 to 1.1 s.
      EXPECT_LE(seconds, cell.deafSeconds + between + 0.1);
      Wait(1.4);
      EXPECT_TRUE(IsHeard()) << "he has rested";
      // Another rest, so that this round's taps do not count in the next.
      Wait(1.4);
    }
  }
}

TEST_F(NewThings, MayBeDraggedAtOnceAndAreNotNewForLongerByThat) {
  button.SetCosts(true);
  Tap(kSpot);
  input.MarkNew(button.GetObject());
  TakeLog();
  // Begins on the button itself. Tapping there would have kept it deaf, but after a second of
  // dragging the next tap is heard.
  Drag(kSpot, 1);
  EXPECT_THAT(TakeLog(), testing::Contains("list drag"));
  EXPECT_TRUE(IsHeard());
}

TEST_F(NewThings, AreNotClickedByAFingerThatWasDownBeforeThem) {
  button.SetCosts(true);
  input.Press(0, kSpot);
  engine.Frame();
  // Marked between press and release. Input asks once more at the release whether the tap is an
  // echo, and that keeps the click away.
  input.MarkNew(button.GetObject());
  input.Release(0, kSpot);
  engine.Frame();
  EXPECT_EQ(clicks, 0);
}

TEST_F(NewThings, StayPaleWhenTheyAreSwitchedOffMeanwhile) {
  button.SetDims(true);
  Tap(kSpot);
  input.MarkNew();
  engine.Frame();
  button.SetInteractable(false);
  Wait(2);
  // After two seconds the button would be bright again; what is left is the paleness of being
  // switched off.
  EXPECT_EQ(button.GetObject().opacity, 0.6f);
  button.SetInteractable(true);
  // Switching on shows at once, without the slow brightening.
  EXPECT_EQ(button.GetObject().opacity, 1);
}

TEST_F(NewThings, TurnBrightGentlyOnceTheyHear) {
  button.SetCosts(true);
  input.MarkNew(button.GetObject());
  // Deaf for 0.7 s, then 0.1 s of the 0.2 s it takes to brighten: 0.6 + 0.4 / 2 = 0.8, in the
  // middle of the two limits.
  Wait(0.8);
  EXPECT_GT(button.GetObject().opacity, 0.7f);
  EXPECT_LT(button.GetObject().opacity, 0.9f);
  Wait(0.2);
  EXPECT_EQ(button.GetObject().opacity, 1);
}

TEST_F(NewThings, ArePaleAlsoWhileSomethingHidesACornerOfThem) {
  Tap(kElsewhere);
  // Hides the button from 300, 200 to its far corner at 400, 300. kSpot stays free, so the tap is
  // not refused because of the cat.
  AddTouched(root, "cat", {300, 200, 200, 200});
  button.SetCosts(true);
  input.MarkNew(button.GetObject());
  engine.Frame();
  EXPECT_FALSE(IsHeard());
}

TEST_F(NewThings, ArePaleAlsoWhereTheirListShowsOnlyAnEdgeOfThem) {
  Tap(kElsewhere);
  list.GetObject().clips = true;
  // Of the button's height of 300 only 40 can be seen, and not its middle.
  list.GetObject().size.y = 40;
  button.SetCosts(true);
  input.MarkNew(button.GetObject());
  engine.Frame();
  EXPECT_EQ(button.GetObject().opacity, 0.6f);
}

TEST_F(NewThings, AreNotSeenWhileTheMachineStands) {
  Tap(kSpot);
  input.MarkNew();
  // One single frame of three seconds. It must not count as three seconds in which he could look.
  engine.Frame(3);
  EXPECT_FALSE(IsHeard());
}

TEST_F(InputTest, ButtonGivesWayAndIsClickedOnceAFrame) {
  Button& button = AddBox(root, "button", {100, 100, 200, 100}).Add<Button>();
  button.SetSound("pop");
  int clicks = 0;
  TouchLog sounds;
  const Subscription click = button.OnClick.Subscribe([&] { ++clicks; });
  const Subscription sound =
      input.OnSound.Subscribe([&](const std::string& name) { sounds.push_back(name); });

  // At 0.93 of its size the button ends at 286, 193, so the finger no longer lies on what is
  // drawn.
  input.Press(1, {299, 199});  // at its very edge, which shrinks away from the finger
  input.Press(2, {150, 150});
  // Ten frames are 0.17 s, more than the 0.06 s of sinking; the twenty below are 0.33 s, more than
  // the 0.22 s of coming back.
  for (int i = 0; i < 10; ++i) engine.Frame();
  EXPECT_LT(button.GetObject().scale.x, 0.95f);
  input.Release(1, {299, 199});
  input.Release(2, {150, 150});
  for (int i = 0; i < 20; ++i) engine.Frame();
  // Both fingers are lifted in the same frame, which makes one click and one sound.
  EXPECT_EQ(clicks, 1);
  EXPECT_THAT(sounds, ElementsAre("pop"));
  // Equal without tolerance: the bounce ends by setting its target itself, whatever the sine has
  // left over.
  EXPECT_EQ(button.GetObject().scale, (Vec2{1, 1}));

  input.Press(1, {150, 150});
  for (int i = 0; i < 10; ++i) engine.Frame();
  button.GetObject().SetActive(false);
  EXPECT_EQ(button.GetObject().scale, (Vec2{1, 1})) << "hidden while it was pressed";
  button.GetObject().SetActive(true);
  input.Release(1, {150, 150});
  engine.Frame();
  // The finger went down before the button was hidden, so its release means nothing to the button
  // that is shown again.
  EXPECT_EQ(clicks, 1);
  button.SetDims(true);
  button.SetInteractable(false);
  EXPECT_EQ(button.GetObject().opacity, 0.6f);
  Tap({150, 150});
  EXPECT_EQ(clicks, 1);
}

TEST_F(InputTest, DimmerLetsFingersThroughItsHolesAndToWhatIsLifted) {
  Touched& button = AddTouched(root, "button", {0, 0, 100, 100});
  Object& cover = AddBox(root, "dimmer", {0, 0, 1080, 1920});
  Dimmer& dimmer = cover.Add<Dimmer>();
  // Above the button, which has no layer of its own yet.
  cover.SetLayer(5);
  int clicks = 0;
  const Subscription click = dimmer.OnClick.Subscribe([&] { ++clicks; });

  Tap({50, 50});
  EXPECT_EQ(clicks, 1);
  EXPECT_THAT(log, IsEmpty());

  // One above the dimmer's 5. The empty layer further down puts it back under the dimmer.
  button.GetObject().SetLayer(6);
  Tap({50, 50});
  EXPECT_THAT(TakeLog(), ElementsAre("button press", "button release", "button click"));
  button.GetObject().SetLayer({});

  // The hole spans 40 to 60 both ways: 50, 50 falls through it, 30, 50 hits the dimmer.
  dimmer.SetHoles({{40, 40, 20, 20}});
  Tap({50, 50});
  EXPECT_THAT(TakeLog(), ElementsAre("button press", "button release", "button click"));
  Tap({30, 50});
  // The two taps that reached the button were no clicks for the dimmer.
  EXPECT_EQ(clicks, 2);
  EXPECT_THAT(log, IsEmpty());
}

TEST_F(InputTest, EveryBlockHasToBeGivenBack) {
  Touched& allowed = AddTouched(root, "allowed", {0, 0, 100, 100});
  AddTouched(root, "other", {100, 0, 100, 100});
  const auto tapBoth = [&] {
    Tap({50, 50});
    Tap({150, 50});
    TouchLog clicks = TakeLog();
    std::erase_if(clicks, [](const std::string& line) { return !line.ends_with("click"); });
    return clicks;
  };
  {
    // Refuses everything but one object. Together with the full block below nothing gets through,
    // since all blocks have to agree.
    const InputHold tutorial = input.blockers.BlockWhere(
        [&](const Object& object) { return &object != &allowed.GetObject(); }, "tutorial");
    {
      const InputHold animation = input.blockers.Block("animation");
      EXPECT_THAT(input.blockers.Reasons(), ElementsAre("tutorial", "animation"));
      EXPECT_THAT(tapBoth(), IsEmpty());
      // Nothing lies there, but while the input is blocked the root answers for empty places, and
      // that belongs to the screen.
      EXPECT_TRUE(input.IsOverScreenObject({800, 800}));
    }
    // The inner hold ended with its braces; the tutorial's block still keeps "other" out.
    EXPECT_THAT(tapBoth(), ElementsAre("allowed click"));
  }
  EXPECT_THAT(tapBoth(), ElementsAre("allowed click", "other click"));
  EXPECT_FALSE(input.IsOverScreenObject({800, 800}));
}

TEST_F(InputTest, WheelIsAPinchOfTwoFingersThatTouchNothing) {
  AddTouched(root, "box", {0, 0, 1000, 1000});
  std::vector<float> distances;
  const auto step = [&] {
    engine.Frame();
    // Frames without a pinch add no distance, such as the last one, when both fingers are gone.
    if (input.Fingers().size() != 2) return;
    distances.push_back(Length(input.Fingers()[0].at - input.Fingers()[1].at));
  };
  input.Wheel({500, 500}, 1);
  step();
  EXPECT_EQ(input.Fingers()[1].phase, FingerPhase::Began);
  step();
  input.Wheel({500, 500}, -2);
  step();
  step();
  EXPECT_EQ(input.Fingers()[1].phase, FingerPhase::Ended);
  step();
  // 60 to each side at first, 75 after one notch up, 45 after two down. The last frame lifts the
  // fingers where they are.
  EXPECT_THAT(distances, ElementsAre(120, 150, 90, 90));
  EXPECT_THAT(log, IsEmpty());
}

TEST_F(InputTest, KeysAreToldInTheirOrder) {
  TouchLog told;
  Subscriptions subscriptions;
  subscriptions += input.OnBack.Subscribe([&] { told.push_back("first back"); });
  subscriptions += input.OnBack.Subscribe([&] { told.push_back("second back"); });
  subscriptions += input.OnType.Subscribe([&](const std::string& text) { told.push_back(text); });
  subscriptions += input.OnKey.Subscribe(
      [&](InputKey key) { told.push_back(key == InputKey::Enter ? "enter" : "?"); });
  input.Type("ä");
  input.Key(InputKey::Enter);
  input.Key(InputKey::Back);
  // Keys are queued like fingers and raised in the next frame. Text and keys share one queue,
  // which keeps their order.
  EXPECT_THAT(told, IsEmpty());
  engine.Frame();
  EXPECT_THAT(told, ElementsAre("ä", "enter", "first back", "second back"));
}

TEST(InputTemplates, NameEverythingThatIsTouched) {
  const TemporaryFolder folder;
  // The house gets its button through the attribute, as it is an element of another kind; the bar
  // and the last button lie outside the world.
  folder.Write("Map.xml", R"(<Object>
      <World id="world"><Object id="house" at="192 0" size="100 100" button="yes"/></World>
      <Camera orthographic="2.5"/>
      <Object id="bar" size="2160 200" solid="yes"/>
      <Dimmer id="dimmer" stretch="both" active="no"/>
      <Button id="off" dims="yes" interactable="no"/></Object>)");
  Engine engine{{folder.Path()}};
  Object& map = engine.templates.Create("Map", engine.stage.Root());

  Object* house = map.Find("house");
  EXPECT_EQ(engine.input.ObjectAt(house->WorldCenter()), house);
  // The camera shows the world at twice its size here: 100 become 200.
  EXPECT_EQ(house->WorldRect().width, 200);
  EXPECT_FALSE(engine.input.IsOverScreenObject(house->WorldCenter()));
  // The solid bar lies there, which has no world among its parents.
  EXPECT_TRUE(engine.input.IsOverScreenObject({50, 50}));
  EXPECT_TRUE(map.Find("dimmer")->Get<Dimmer>());
  // Paled while the template was read: Button::Read() looks whether the object is switched off
  // already.
  EXPECT_EQ(map.Find("off")->opacity, 0.6f);
}
