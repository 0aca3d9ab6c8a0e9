#include "platform/engine/scene/object.h"

#include <gmock/gmock.h>

#include "base/error.h"
#include "platform/engine/engine.h"
#include "platform/engine/scene/component.h"

using testing::ElementsAre;

namespace {

using Log = std::vector<std::string>;

class Teller : public Component {
 public:
  explicit Teller(Object& object) : Component(object) { SetUpdating(true); }
  void OnCreated() override { Tell("created"); }
  void OnEnabled() override { Tell("enabled"); }
  void OnStarted() override { Tell("started"); }
  void Update() override { Tell("update"); }
  void OnDisabled() override { Tell("disabled"); }
  void OnDestroyed() override { Tell("destroyed"); }

 private:
  void Tell(const char* what) { Service<Log>().push_back(Name() + " " + what); }
};

class SceneObjects : public testing::Test {
 protected:
  SceneObjects() { engine.scope.AddExisting(log); }

  Object& MakeFamily() {
    Object& parent = engine.stage.Root().AddUnfinished("parent");
    parent.AddUnfinished("child").Add<Teller>();
    parent.Add<Teller>();
    engine.stage.Announce(parent);
    return parent;
  }

  Log log;
  Engine engine{{}};
};

// Does at each step of its life what a test wants.
class Doer : public Component {
 public:
  using Component::Component;
  ~Doer() override {
    if (atEnd) atEnd();
  }
  void OnCreated() override { Do(onCreated); }
  void OnDisabled() override { Do(onDisabled); }
  void OnDestroyed() override { Do(onDestroyed); }

  std::function<void()> onCreated, onDisabled, onDestroyed, atEnd;

 private:
  static void Do(const std::function<void()>& what) {
    if (what) what();
  }
};

Routine CountFrames(int& frames) {
  while (true) {
    co_await NextFrame();
    ++frames;
  }
}

}  // namespace

TEST_F(SceneObjects, AreToldInTheirOrder) {
  Object& parent = MakeFamily();
  EXPECT_THAT(log,
              ElementsAre("child created", "parent created", "parent enabled", "child enabled"));
  log.clear();
  engine.Frame();
  EXPECT_THAT(log, ElementsAre("parent started", "child started", "child update", "parent update"));
  log.clear();
  parent.SetActive(false);
  parent.SetActive(true);
  parent.Destroy();
  EXPECT_THAT(
      log, ElementsAre("child disabled", "parent disabled", "parent enabled", "child enabled",
                       "child disabled", "parent disabled", "child destroyed", "parent destroyed"));
}

TEST_F(SceneObjects, DestroyingEmptiesRefsEndsRoutinesAndListeningAtOnceButKeepsTheMemory) {
  class Button : public Component {
   public:
    using Component::Component;
    Event<> OnClick;
    void ListenTo(const Event<>& event, std::function<void()> handler) {
      Listen(event.Subscribe(std::move(handler)));
    }
  };
  Object& popup = engine.stage.Root().AddChild("popup");
  Button& button = popup.AddChild("button").Add<Button>();
  int frames = 0;
  bool wasCalledAfterwards = false;
  button.StartCoroutine(CountFrames(frames));
  const Subscription click = button.OnClick.Subscribe([&] {
    popup.Destroy();
    button.GetObject().name = "still there";
  });
  Button& other = popup.AddChild("other").Add<Button>();
  other.ListenTo(button.OnClick, [&] { wasCalledAfterwards = true; });
  const Ref<Component> ref = button;

  engine.Frame();
  button.OnClick.Raise();
  EXPECT_FALSE(ref);
  engine.Frame();
  engine.Frame();
  EXPECT_EQ(frames, 1);
  EXPECT_FALSE(wasCalledAfterwards);
  EXPECT_TRUE(engine.stage.Root().Children().empty());
}

TEST_F(SceneObjects, NobodyIsShownBeforeItWasCreated) {
  Object& object = engine.stage.Root().AddUnfinished("first");
  Doer& first = object.Add<Doer>();
  first.onCreated = [&] { object.AddChild("made by it").Add<Teller>(), object.Add<Doer>(); };
  object.Add<Teller>();
  engine.stage.Announce(object);
  EXPECT_THAT(log, ElementsAre("made by it created", "made by it enabled", "first created",
                               "first enabled"));
  EXPECT_TRUE(first.IsEnabled());
}

TEST_F(SceneObjects, CallbacksMayShowAgainOrSaveWhatIsHidden) {
  Object& parent = MakeFamily();
  Object& child = *parent.Find("child");
  Doer& doer = child.Add<Doer>();
  doer.onDisabled = [&] { parent.SetActive(true); };
  int frames = 0;
  doer.StartCoroutine(CountFrames(frames));
  log.clear();
  parent.SetActive(false);
  EXPECT_THAT(log, ElementsAre("child disabled", "child enabled")) << "the parent never noticed";
  engine.Frame();
  EXPECT_EQ(frames, 0) << "what ran before ended";

  doer.onDisabled = [&] { child.SetParent(engine.stage.Root()); };
  parent.Destroy();
  engine.Frame();
  EXPECT_TRUE(doer.IsEnabled());
  EXPECT_EQ(engine.stage.Root().Children().size(), 1u);
}

TEST_F(SceneObjects, DestroyingEachOtherTellsEverybodyOnce) {
  Object& parent = MakeFamily();
  Object& child = *parent.Find("child");
  Doer& doer = child.Add<Doer>();
  child.Add<Teller>();
  doer.onDestroyed = [&] {
    parent.Destroy();
    child.SetActive(false);
    EXPECT_FALSE(child.IsActive());
  };
  // A hold that is given back may reach for what dies with it.
  const auto hold = [](Object& dying) -> Routine {
    const std::shared_ptr<void> given(nullptr, [&dying](void*) {
      for (int i = 0; i < 100; ++i) dying.AddChild("late").Add<Teller>(), dying.Add<Doer>();
    });
    co_await Seconds(9);
  };
  doer.StartCoroutine(hold(child));
  parent.Get<Teller>()->StartCoroutine(hold(parent));
  log.clear();
  child.Destroy();
  EXPECT_THAT(log, ElementsAre("child disabled", "child disabled", "child destroyed",
                               "parent disabled", "parent destroyed", "child destroyed"));
  engine.Frame();
  EXPECT_TRUE(engine.stage.Root().Children().empty());
}

TEST(EngineEnd, DyingComponentsStillReachTheEngine) {
  int calls = 0;
  {
    Engine engine({});
    Object& object = engine.scenes.AddObject("last");
    Doer& doer = object.Add<Doer>();
    doer.onDestroyed = [&] { calls += engine.scenes.IsLoaded("") && !engine.scenes.Find("none"); };
    doer.atEnd = [&] {
      object.RequestLayout();
      calls += engine.input.Fingers().empty();
    };
  }
  EXPECT_EQ(calls, 2);
}

TEST_F(SceneObjects, StandWhereTheirAnchorsAndParentsPutThem) {
  Object& panel = engine.stage.Root().AddChild("panel");
  panel.size = {200, 100};
  panel.at = {540, 960};
  panel.scale = {2, 2};
  EXPECT_EQ(panel.WorldRect(), (Rect{340, 860, 400, 200}));

  Object& corner = panel.AddChild("corner");
  corner.anchorMin = corner.anchorMax = {1, 1};
  corner.pivot = {1, 1};
  corner.size = {10, 10};
  EXPECT_EQ(corner.WorldRect(), (Rect{720, 1040, 20, 20}));

  Object& filling = panel.AddChild("filling");
  filling.anchorMax = {1, 1};
  filling.size = {-20, -20};
  EXPECT_EQ(filling.WorldRect(), (Rect{360, 880, 360, 160}));

  const Rect before = corner.WorldRect();
  corner.SetParent(engine.stage.Root(), true);
  EXPECT_EQ(corner.WorldRect(), before);
  panel.scale = {0, 0};  // as a popup that is about to grow
  corner.SetParent(panel, true);
  panel.scale = {1, 1};
  EXPECT_EQ(corner.WorldRect().Size(), before.Size());
  EXPECT_THROW(engine.stage.Root().SetParent(corner), std::exception);
}

TEST_F(SceneObjects, ShownFromBackToFrontWithWhatTheyInherit) {
  Object& root = engine.stage.Root();
  Object& lifted = root.AddChild("lifted");
  lifted.Add<Teller>();
  lifted.AddChild("its child").Add<Teller>();
  lifted.opacity = 0.5f;
  root.AddChild("dimmer").Add<Teller>();
  root.Find("dimmer")->SetLayer(5);
  lifted.SetLayer(6);

  std::vector<std::string> names;
  for (const Shown& shown : engine.stage.CollectShown()) names.push_back(shown.object->name);
  EXPECT_THAT(names, ElementsAre("dimmer", "lifted", "its child"));
  EXPECT_EQ(engine.stage.CollectShown().back().opacity, 0.5f);

  lifted.SetLayer({});
  EXPECT_EQ(engine.stage.CollectShown().back().object->name, "dimmer");
}
