#include "platform/engine/scene/scenes.h"

#include <gmock/gmock.h>

#include "base/error.h"
#include "base/testing/temporary_folder.h"
#include "platform/engine/engine.h"
#include "platform/engine/scene/component.h"

using testing::ElementsAre;

namespace {

class Marker : public Component {
 public:
  using Component::Component;
  void OnEnabled() override { Service<std::vector<std::string>>().push_back(Name() + " shown"); }
  void OnStarted() override { Service<std::vector<std::string>>().push_back(Name() + " started"); }
  void OnDestroyed() override { Service<std::vector<std::string>>().push_back(Name() + " gone"); }
};

class SceneLoading : public testing::Test {
 protected:
  SceneLoading() {
    engine.scope.AddExisting(log);
    engine.templates.Register<Marker>("Marker");
    folder.Write("Roads.xml", "<Marker id='roads'/>");
    folder.Write("Scenes/Houses.xml", "<Marker id='houses'/>");
    folder.Write("Scenes/Map.xml", "<Scene><Roads/><Houses/><Missing/></Scene>");
    folder.Write("Scenes/Loading.xml", "<Marker id='loading'/>");
    folder.Write("Scenes/Wrong.xml", "<Scene><Roads id='x'/></Scene>");
  }

  void Frames(int count) {
    for (int i = 0; i < count; ++i) engine.Frame();
  }
  std::vector<std::string> RootObjects(std::string_view scene) {
    std::vector<std::string> names;
    for (const auto& object : engine.scenes.Find(scene)->Children()) names.push_back(object->name);
    return names;
  }

  const TemporaryFolder folder;
  std::vector<std::string> log;
  Engine engine{{folder.Path()}};
};

}  // namespace

TEST_F(SceneLoading, BuildsInPartsAndWaitsForItsActivation) {
  const Subscription loaded = engine.scenes.OnSceneLoaded.Subscribe(
      [this](const std::string& name) { log.push_back(name + " loaded"); });
  const auto load = engine.scenes.Load("Map", SceneMode::Beside);
  load->allowsActivation = false;
  EXPECT_EQ(load->Progress(), 0);
  EXPECT_FALSE(engine.scenes.IsLoaded("Map"));
  EXPECT_TRUE(engine.scenes.Find("Map"));
  Frames(1);
  EXPECT_FLOAT_EQ(load->Progress(), 0.3f);
  Frames(100);
  EXPECT_FLOAT_EQ(load->Progress(), 0.9f);
  EXPECT_TRUE(log.empty());

  load->allowsActivation = true;
  Frames(2);
  EXPECT_TRUE(load->IsDone());
  EXPECT_EQ(load->Progress(), 1);
  EXPECT_THAT(log, ElementsAre("roads shown", "houses shown", "Map loaded", "roads started",
                               "houses started"));
  EXPECT_THAT(RootObjects("Map"), ElementsAre("roads", "houses"));
}

TEST_F(SceneLoading, ReplacesAllOthersButWhatIsKept) {
  engine.scenes.Load("Map");
  Frames(10);
  engine.scenes.CreateEmpty("Reload");
  EXPECT_TRUE(engine.scenes.SetActive("Reload"));
  Object& music = engine.scenes.AddObject("music");
  EXPECT_THAT(RootObjects("Reload"), ElementsAre("music"));
  engine.scenes.KeepAcrossLoads(music);
  const Ref<Object> kept = music;
  const Ref<Object> lost = engine.scenes.AddObject("lost");

  engine.scenes.Load("Loading");
  Frames(10);
  EXPECT_TRUE(kept);
  EXPECT_FALSE(lost);
  EXPECT_FALSE(engine.scenes.Find("Map"));
  EXPECT_EQ(&engine.scenes.Active(), engine.scenes.Find("Loading"));
  EXPECT_FALSE(engine.scenes.SetActive("Map"));
}

TEST_F(SceneLoading, UnloadsAndTellsWhenItIsDone) {
  engine.scenes.Load("Loading");
  Frames(5);
  log.clear();
  engine.scenes.Unload("Loading", [this] { log.push_back("done"); });
  EXPECT_FALSE(engine.scenes.Find("Loading"));
  EXPECT_TRUE(log.empty());
  Frames(2);
  EXPECT_THAT(log, ElementsAre("loading gone", "done"));

  // One that is unloaded before it was shown ends its load, too.
  const auto load = engine.scenes.Load("Map");
  Frames(1);
  engine.scenes.Unload("Map");
  Frames(5);
  EXPECT_TRUE(load->IsDone());
  EXPECT_FALSE(engine.scenes.IsLoaded("Map"));
}

TEST_F(SceneLoading, RefusesWhatItCannotLoad) {
  for (const char* name : {"Nowhere", "../Roads", ""}) {
    EXPECT_THROW(engine.scenes.Load(name), ArgumentError) << name;
  }
  EXPECT_THROW(engine.scenes.Load("Wrong"), FormatError);
  EXPECT_TRUE(engine.stage.Root().Children().empty());
}
