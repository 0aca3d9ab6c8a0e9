/*
 * Tests how views made from templates live and end: lazily or directly from a scope, together with
 * their parent, as a closeable screen, and when the template is missing or of the wrong type. The
 * fixture writes two small templates to a temporary folder, points an engine at it and puts a log
 * into its scope. The view and its controller write to that log as they come and go, which is how
 * the order of events is checked. The last test needs no engine and looks at LazyWrapper alone.
 */
#include "toolkit/view/view_registration.h"

#include <gmock/gmock.h>

#include "base/error.h"
#include "base/testing/temporary_folder.h"
#include "platform/engine/engine.h"
#include "platform/engine/scene/view.h"
#include "toolkit/closeable.h"

using testing::ElementsAre;

namespace {

using ViewLog = std::vector<std::string>;

class LanternView : public View {
 public:
  using View::View;
  void OnCreated() override { Service<ViewLog>().push_back("view"); }
  // The first test expects a log without this entry, which shows that a lazy view is inactive from
  // its creation and not hidden after a first showing.
  void OnEnabled() override { Service<ViewLog>().push_back("shown"); }
  void OnDestroyed() override { Service<ViewLog>().push_back("~view"); }
};

class LanternScreen : public View, public ICloseable {
 public:
  using View::View;
  std::string UIId() const override { return "lantern"; }
  bool CanClose() const override { return true; }
  bool IsOpen() const override { return GetObject().IsActive(); }
  // Counts only and leaves the object as it is, so that a test can tell Close from
  // SetActive(false).
  void Close() override { ++closed; }
  void OnClosed() override {}
  int closed = 0;
};

struct LanternController {
  LanternController(ViewLog& log, const ILazy<Ref<LanternView>>& view) : log(log), view(view) {
    log.push_back("controller");
  }
  ~LanternController() {
    // Reads the view while the controller ends: the plain entry is written only if the view was
    // made and still lives then.
    log.push_back(view.IsValueCreated() && view.Value() ? "~controller" : "~controller, no view");
  }
  ViewLog& log;
  const ILazy<Ref<LanternView>>& view;
};

class ViewRegistration : public testing::Test {
 protected:
  ViewRegistration() {
    engine.scope.AddExisting(log);
    engine.templates.Register<LanternView>("LanternView");
    engine.templates.Register<LanternScreen>("LanternScreen");
    folder.Write("Lantern.xml", "<LanternView/>");
    folder.Write("Screen.xml", "<LanternScreen/>");
  }

  // The order matters: the engine needs the folder's path, and the log has to outlive the engine,
  // whose scope refers to it.
  const TemporaryFolder folder;
  ViewLog log;
  Engine engine{{folder.Path()}};
  Object& canvas = engine.stage.Root().AddChild("canvas");
};

}  // namespace

TEST_F(ViewRegistration, ALazyViewExistsFromItsFirstReadToTheEndOfTheScope) {
  {
    Scope map("map", &engine.scope);
    RegisterComponentInResourcesLazy<LanternView>(map, "Lantern", canvas);
    map.Add<LanternController>();
    const auto& controller = map.Get<LanternController>();
    EXPECT_TRUE(canvas.Children().empty());
    EXPECT_FALSE(controller.view.IsValueCreated());

    LanternView& view = *controller.view.Value();
    EXPECT_FALSE(view.GetObject().IsActive());
    // The scope's own lazy answers with the same view, so a second reader makes no second one.
    EXPECT_EQ(map.Get<ILazy<Ref<LanternView>>>().Value().Get(), &view);
    EXPECT_EQ(canvas.Children().size(), 1u);
  }
  EXPECT_THAT(log, ElementsAre("controller", "view", "~controller", "~view"));
  EXPECT_TRUE(canvas.Children().empty());
}

TEST_F(ViewRegistration, AViewMayEndBeforeItsScope) {
  Scope map("map", &engine.scope);
  RegisterComponentInResources<LanternView>(map, "Lantern", canvas);
  RegisterComponentInResourcesLazy<LanternView>(map, "Lantern", canvas);
  map.Add<LanternController>();
  EXPECT_FALSE(map.Get<LanternView>().GetObject().IsActive());
  const auto& lazy = map.Get<LanternController>().view;
  EXPECT_TRUE(lazy.Value());
  // The scope is still open here. Its deleters run later and find the views gone, which
  // DestroyView accepts.
  canvas.Destroy();
  engine.Frame();
  EXPECT_FALSE(lazy.Value());
}

TEST_F(ViewRegistration, AScreenClosesInItsOwnWay) {
  const auto& screen = ResourceInstantiate<LanternScreen>("Screen", canvas);
  EXPECT_EQ(screen.closed, 1);
  // Close does not deactivate anything in this class, so the screen was already inactive when it
  // was made.
  EXPECT_FALSE(screen.IsOpen());

  // A missing template is told at every read, and leaves nothing behind.
  const auto missing = LazyInstantiate<LanternView>("Nowhere", canvas);
  EXPECT_THROW(missing.Value(), ArgumentError);
  EXPECT_THROW(missing.Value(), ArgumentError);
  const auto wrong = LazyInstantiate<LanternView>("Screen", canvas);
  EXPECT_THROW(wrong.Value(), InvalidOperationError);
  EXPECT_EQ(canvas.Children().size(), 1u);
}

TEST(LazyWrapper, AValueThatNeedsItselfIsAnErrorAndNoStandstill) {
  const ILazy<int>* self = nullptr;
  // Captured by reference, since the address of the wrapper is known only after it has been built.
  const LazyWrapper<int> lazy([&self] { return self->Value() + 1; });
  self = &lazy;
  EXPECT_THROW(lazy.Value(), InvalidOperationError);
  EXPECT_THROW(lazy.Value(), InvalidOperationError);
}
