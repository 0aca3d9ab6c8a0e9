/*
 * Checks the order in which a map is loaded, started and torn down, and what a failure leaves
 * behind. The fakes write lines to one shared MapTestLog, which the tests compare. MapBuild
 * prepares a session scope and scene files; Begin() puts a fresh context scope with a real
 * GameContextModel below it, and Frames() lets the load proceed. Setting context to nullptr ends
 * the map.
 */
#include "app/game_context_model.h"

#include <gmock/gmock.h>

#include "analytics/install.h"
#include "analytics/local_analytics.h"
#include "analytics/played_records.h"
#include "analytics/testing/analytics_machine.h"
#include "analytics/testing/fake_categories.h"
#include "app/application_session.h"
#include "app/scene_transitions.h"
#include "app/start_order.h"
#include "base/error.h"
#include "base/testing/temporary_folder.h"
#include "orders/testing/no_orders.h"
#include "platform/engine/engine.h"
#include "platform/engine/scene/component.h"
#include "quests/testing/no_quests.h"

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Declarations suffice: these types serve as keys for MapTestTurn and are not created here.
class ActController;
class BoardController;
class BottomBarController;
class CameraStartPositionController;
class ActManagerModel;
class IEnergyModel;
class ICameraManager;
class CurrencyFlowManagerModel;
class SpecialOrdersBadgeModel;
class LiveOpsManagerModel;
class TutorialController;
class IPriorityTriggerManager;
class MapView;
class TutorialTriggerModel;

namespace {

using MapTestLog = std::vector<std::string>;

// Answers with nothing; the tests use the event and the loading flag that it inherits.
struct MapTestSession : IApplicationSession {
  Task<> Initialize() override { return {}; }
  void InitializeGame() override {}
  IGameSession* GameSession() override { return nullptr; }
  void Reload() override {}
  void ReloadWithNewSave(std::optional<GameSaveFile>) override {}
  void AppRestart() override {}
  void BeginAnew() override {}
  std::string SaveFolder() const override { return ""; }
  bool IsQuitting() const override { return false; }
};

// Writes down the delay, so that a test can tell whether and when the model asked for light.
struct MapTestFade : IFadeToBlackSceneTransition {
  explicit MapTestFade(MapTestLog& log) : log(log) {}
  bool Showing() const override { return true; }
  void FadeIn(std::function<void()>) override {}
  void FadeOut(float delay, std::function<void()>) override {
    log.push_back("fade out after " + std::to_string(static_cast<int>(delay)));
  }
  void SetBlackScreen(bool) override {}
  void StopAll() override {}
  MapTestLog& log;
};

// Made from Loading.xml; it finds the log through the scope set on the stage's root.
struct MapTestBar : Component, IContextChangeTransition {
  using Component::Component;
  void SetupLoad(std::shared_ptr<const SceneLoad>) override {
    Service<MapTestLog>().push_back("bar");
  }
  void FinishLoading() override { Service<MapTestLog>().push_back("bar finished"); }
};

// Something in the map's scene that needs the map's models to its end.
struct MapTestPlace : Component {
  using Component::Component;
  void OnDestroyed() override {
    // The answer is dropped; the lookup itself is the check, as it needs a scope that still holds
    // the quests.
    Service<IQuestManagerModel>();
    Service<MapTestLog>().push_back("place gone");
  }
};

struct MapTestOrders : NoOrders {
  explicit MapTestOrders(MapTestLog& log) : log(log) { log.push_back("orders made"); }
  ~MapTestOrders() override { log.push_back("orders gone"); }
  MapTestLog& log;
};

// Its constructor takes the orders, so they are made first although the quests are registered
// first, and they end last.
struct MapTestQuests : NoQuests {
  MapTestQuests(MapTestLog& log, IOrderManagerModel&) : log(log) { log.push_back("quests made"); }
  ~MapTestQuests() override { log.push_back("quests gone"); }
  MapTestLog& log;
};

// Says only that its turn has come.
template <class T>
void MapTestTurn(Scope& map, std::string line) {
  // The line is captured by value, as the callback runs after this call has returned. T is no more
  // than the place in the order.
  map.Get<Starts>().Add<T>([line](Scope& scope) { scope.Get<MapTestLog>().push_back(line); });
}

class MapBuild : public testing::Test {
 protected:
  MapBuild() {
    machine.Start();
    engine.templates.Register<MapTestBar>("Bar");
    engine.templates.Register<MapTestPlace>("Place");
    session.AddExisting(log);
    session.AddExisting<IApplicationSession>(application);
    session.Add<MapTestFade>().As<IFadeToBlackSceneTransition>();
    engine.scope.AddExisting<IDateTimeProvider>(machine.calendar);
    session.AddExisting<IAnalyticsManager>(machine.analytics);
    session.AddExisting<IPersistence>(machine.persistence);
    session.AddExisting<ITimeProvider>(gameTime);
    session.AddExisting<ICoroutineRunner>(runner);
    session.AddExisting(sessionTime);
    session.AddExisting(*machine.Save().analyticsData);
    session.AddExisting(*machine.Save().analyticsData->engagementAnalyticsData);
    session.AddExisting(*machine.Save().analyticsData->playtimeAnalyticsData);
    AnalyticsDoor().session(session);
    session.Add<FakeCategories>().As<IPlayerCategorizationModel>();
    session.Add<Starts>();  // of the session: a map has others
    folder.Write("Scenes/Map0.xml", "<Place/>");
    folder.Write("Scenes/Map3.xml", "<Object/>");  // with nothing on it
    folder.Write("Scenes/Loading.xml", "<Bar/>");
    folder.Write("Scenes/Main.xml", "<Object/>");
    // Components look services up from the root, so it needs the session's scope before a scene
    // loads.
    engine.stage.Root().SetScope(&session);
    subscriptions +=
        application.OnInitializationPaused.Subscribe([this](InitializationPauseError error) {
          log.push_back("error " + std::to_string(int(error)));
        });
  }
  // The map ends while all that it refers to is alive. The root forgets the session, which is
  // declared after the engine and so dies before it.
  ~MapBuild() override {
    context = nullptr;
    engine.stage.Root().SetScope(nullptr);
  }

  void Begin(MapInstallers installers, MapId id = MapId::Map0) {
    // The old context refers to data, so it has to go before data is replaced.
    context = nullptr;
    data = GameContextData::New(id);
    context = std::make_unique<Scope>("context", &session);
    // The model's constructor takes a Scope, and this is the one that it gets.
    context->AddExisting(*context);
    context->AddExisting(data);
    context->Add<GameContextModel>().As<IGameContextModel>().With(std::move(installers));
    subscriptions += Map().OnInitialized.Subscribe([this] { log.push_back("ready"); });
    Map().Initialize(engine.stage.Root());
  }
  IGameContextModel& Map() { return context->Get<IGameContextModel>(); }
  void Frames(int count = 10) {
    for (int i = 0; i < count; ++i) engine.Frame();
  }

  const TemporaryFolder folder;
  AnalyticsMachine machine{folder.Path()};
  Engine engine{{folder.Path()}};
  TimeProvider gameTime{engine.clock};
  CoroutineRunner runner{engine.routines, "session"};
  SessionTimeData sessionTime;
  MapTestLog log;
  MapTestSession application;
  Scope session{"session", &engine.scope};
  GameContextData data;
  std::unique_ptr<Scope> context;
  Subscriptions subscriptions;
};

// Registered in no order of their own.
MapInstallers MapTestFeatures() {
  const auto views = [](Scope& map) { MapTestTurn<MapView>(map, "view"); };
  const auto models = [](Scope& map) {
    MapTestTurn<CurrencyFlowManagerModel>(map, "currency flow");
    MapTestTurn<Late<LiveOpsManagerModel>>(map, "live ops, late");
    MapTestTurn<Ended<IPriorityTriggerManager>>(map, "popups end");
    MapTestTurn<IOrderManagerModel>(map, "orders");
    MapTestTurn<TutorialTriggerModel>(map, "tutorial");
    MapTestTurn<IQuestManagerModel>(map, "quests");
    // No Joined turn of the orders is run, so this line must not appear in the log; that of the
    // energy does.
    MapTestTurn<Joined<IOrderManagerModel>>(map, "nobody asks for this");
    MapTestTurn<Joined<IEnergyModel>>(map, "energy is joined");
    MapTestTurn<SpecialOrdersBadgeModel>(map, "badge");
    MapTestTurn<Late<ActManagerModel>>(map, "acts");
    MapTestTurn<Ended<TutorialController>>(map, "lessons end");
    MapTestTurn<LiveOpsManagerModel>(map, "live ops");
    map.Add<MapTestQuests>().As<IQuestManagerModel>();
    map.Add<MapTestOrders>().As<IOrderManagerModel>();
  };
  const auto controllers = [](Scope& map) {
    MapTestTurn<ActController>(map, "act controller");
    MapTestTurn<CameraStartPositionController>(map, "start position");
  };
  const auto uiControllers = [](Scope& map) {
    MapTestTurn<BottomBarController>(map, "bottom bar");
    MapTestTurn<BoardController>(map, "board screen");
    MapTestTurn<ICameraManager>(map, "bounds");
    MapTestTurn<Late<ICameraManager>>(map, "drag");
  };
  return {{views}, {models}, {controllers}, {uiControllers}};
}

}  // namespace

TEST_F(MapBuild, ComesToLifeAndEndsInTheListedOrder) {
  machine.firebase.FinishCheck(DependencyStatus::Available);
  Begin(MapTestFeatures());
  EXPECT_EQ(Map().MapScope(), nullptr);
  // Falls between the request and the arrival of the scene, so the loading event reports 2
  // seconds.
  machine.calendar.Advance(TimeSpan::FromSeconds(2));
  Frames();
  EXPECT_TRUE(Map().IsInitialized());
  // The model's own steps show between the turns: Build() and Initialize() come before the fade,
  // FinishMapStart() gives the drag, then comes the event, and BeginPlay() gives tutorial and
  // acts.
  EXPECT_THAT(
      log, ElementsAre("view", "badge", "orders made", "energy is joined", "quests made", "bounds",
                       "live ops", "quests", "orders", "currency flow", "start position",
                       "act controller", "board screen", "bottom bar", "live ops, late",
                       "fade out after 1", "drag", "ready", "tutorial", "acts"));
  EXPECT_EQ(engine.scenes.Active().name, "Map0");
  EXPECT_THAT(machine.services.events,
              Contains(HasSubstr(R"(map_loading_time {"total_seconds":"2")")));

  log.clear();
  context = nullptr;
  // The ended turns run first, then the scene goes, then the models in the reverse order of their
  // making.
  EXPECT_THAT(log,
              ElementsAre("popups end", "lessons end", "place gone", "quests gone", "orders gone"));
  Frames();
  EXPECT_FALSE(engine.scenes.Find("Map0"));
  EXPECT_FALSE(engine.stage.Root().Find("GameContext"));
}

TEST_F(MapBuild, DrivesTheLoadingScreenWhichFadesOutByItself) {
  engine.scenes.Load("Loading");
  Frames();
  // With this flag the model leaves the fade alone, so no such line may follow.
  application.isLoadingSceneLoading = true;
  Begin({}, MapId::Map3);
  // No frame has passed: the bar is given the load within Initialize().
  EXPECT_THAT(log, ElementsAre("bar"));
  Frames();
  EXPECT_THAT(log, ElementsAre("bar", "bar finished", "ready"));
}

TEST_F(MapBuild, WaitsForItsOwnSceneAndMayEndBeforeItIsThere) {
  Begin({}, MapId::Map3);
  engine.Frame();
  // The load is still under way here; its end must neither reach the dead model nor leave the
  // scene behind.
  context = nullptr;
  Frames();
  EXPECT_THAT(log, IsEmpty());
  EXPECT_FALSE(engine.scenes.Find("Map3"));

  // A second load is pending, and its end must not be taken for that of the map's scene.
  engine.scenes.Load("Main", SceneMode::Beside);  // comes first
  engine.Frame();
  Begin({}, MapId::Map3);
  while (!engine.scenes.IsLoaded("Main")) engine.Frame();
  EXPECT_THAT(log, IsEmpty());
  Frames();
  EXPECT_THAT(log, Contains("ready"));
}

TEST_F(MapBuild, AFailureIsToldAndNothingBehindItStarts) {
  MapInstallers broken = MapTestFeatures();
  // Has the same key as the turn that writes "quests", and that line is missing too: the last one
  // before the error is "live ops".
  broken.models.push_back([](Scope& map) {
    map.Get<Starts>().Add<IQuestManagerModel>(
        [](Scope&) { throw InvalidOperationError("no quests"); });
  });
  Begin(std::move(broken));
  Frames();
  EXPECT_FALSE(Map().IsInitialized());
  // 400 is the number of InitializationPauseError::Exception, which Try() raises.
  EXPECT_EQ(log.back(), "error 400");
  EXPECT_EQ(log[log.size() - 2], "live ops");

  log.clear();
  // Begin() first ends the broken map, whose orders were already made; then the missing scene
  // fails within Initialize(), before a frame.
  Begin({}, MapId::Map1);  // which has no scene
  EXPECT_THAT(log, AllOf(Contains("orders gone"), Contains("error 400")));

  // Gets a fresh scope and record, so the failures before it do not keep this map from starting.
  Begin(MapTestFeatures());  // the next try
  Frames();
  EXPECT_TRUE(Map().IsInitialized());
}
