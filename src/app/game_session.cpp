/*
 * Keeps one loaded save in play: a session scope inside the services scope, and within it a
 * shorter-lived scope for the map being played. The constructor registers the save's data and runs
 * the session installers; Initialize then builds and starts the session and opens the map that the
 * save names as active. A change of map throws the context scope away and fills a new one. The
 * destructor ends the session first, then drops the context, the scene objects and last what must
 * outlive the screens.
 */
#include "app/game_session.h"

#include "ads/local_notification_manager.h"
#include "analytics/analytics.h"
#include "analytics/local_analytics.h"
#include "analytics/played_records.h"
#include "analytics/player_wallet_analytics_model.h"
#include "analytics/playtime_analytics_model.h"
#include "analytics/session_time_model.h"
#include "analytics/system_events.h"
#include "app/installers.h"
#include "app/pause_manager.h"
#include "app/scene_transitions.h"
#include "app/session_order.h"
#include "app/start_order.h"
#include "base/log.h"
#include "devtools/vitals/game_vitals_manager_model.h"
#include "economy/super_charge/super_charge_analytics_model.h"
#include "persistence/persistence.h"
#include "platform/engine/scene/component.h"
#include "platform/engine/scene/scenes.h"
#include "platform/engine/scene/stage.h"

GameSession::GameSession(Scope& services, const Installers& installers)
    : installers_(installers), scope_("GameSessionScope", &services) {
  Scenes& scenes = scope_.Get<Scenes>();
  object_ = scenes.AddObject("GameSession");
  scenes.KeepAcrossLoads(*object_);
  object_->anchorMax = {1, 1};  // all screens stretch with it
  object_->pivot = {};
  object_->SetScope(&scope_);

  scope_.AddExisting(scope_);
  scope_.AddExisting(*object_);
  scope_.AddExisting<ICoroutineRunner>(object_->Add<Component>());
  scope_.AddExisting<IGameSession>(*this).As<IGameContextProvider>();
  // Within the session IDateTimeProvider means the network's clock, while the application scope
  // has the device's under the same interface.
  scope_.AddExisting<IDateTimeProvider>(services.Get<IRemoteDateTimeProvider>());
  // Must come before the installers run, because InstallSessionStart fetches Starts from this
  // scope while it registers.
  scope_.Add<Starts>();
  InstallSave();
  for (const auto& install : installers_.session) install(scope_);
}

// The save is changed in place. It is never replaced while a session runs.
void GameSession::InstallSave() {
  // Dereferenced without a check, here and below, so a save must be loaded before a session is
  // constructed.
  GameSaveData& save = scope_.Get<IPersistence>().SaveFile()->model;
  scope_.AddExisting(save);
  scope_.AddExisting(*save.playerData);
  scope_.AddExisting(*save.analyticsData);
  scope_.AddExisting(*save.gameSessionData);
  scope_.AddExisting(save.gameContextsData);
  scope_.AddExisting(*save.analyticsData->engagementAnalyticsData);
  scope_.AddExisting(*save.analyticsData->playtimeAnalyticsData);
  scope_.Add<GameContextDataProvider>().As<IGameContextDataProvider>();

  const MapId map = save.gameSessionData->activeMapId;
  GameContextData& context = scope_.Get<IGameContextDataProvider>().GetOrCreateGameContextData(map);
  if (!context.timeData) context.timeData.emplace();
  scope_.AddExisting(*context.timeData);
}

void GameSession::Initialize() {
  pauses_ = scope_.Get<IPauseManagerModel>().OnPause.Subscribe(
      [this](bool isPaused) { HandlePause(isPaused); });
  BuildSession(scope_);
  // Set between building and starting: if StartSession throws, the destructor still runs
  // EndSession, but after a failed BuildSession it does not.
  isInitialized_ = true;
  StartSession(scope_);
  scope_.Get<Scenes>().SetActive("Main");
  ChangeGameContext(scope_.Get<GameSessionData>().activeMapId);
  FinishSessionStart(scope_);
}

void GameSession::ChangeGameContext(MapId mapId) {
  // Cleared first because it points into the scope that is destroyed next. That scope is gone
  // before the new one is made; a plain assignment would build the new one while the old still
  // lived.
  activeContext_ = nullptr;
  contextScope_ = nullptr;
  contextScope_ = std::make_unique<Scope>("GameContextScope", &scope_);
  contextScope_->AddExisting(*contextScope_);
  contextScope_->AddExisting(
      scope_.Get<IGameContextDataProvider>().GetOrCreateGameContextData(mapId));
  contextScope_->AddMadeBy<MapInstallers>(
      [this] { return std::make_unique<MapInstallers>(installers_.map); });
  for (const auto& install : installers_.context) install(*contextScope_);

  // Set before Initialize, so that code called from there can already reach the context through
  // ActiveContext(). The event comes last, when the context is initialized.
  activeContext_ = &contextScope_->Get<IGameContextModel>();
  ChooseSessionMap(*contextScope_);
  activeContext_->Initialize(*object_);
  OnGameContextChange.Raise();
}

IFadeToBlackSceneTransition& GameSession::FadeToBlack() {
  return scope_.Get<IFadeToBlackSceneTransition>();
}

void GameSession::HandlePause(bool isPaused) {
  if (isPaused) SendAnalytics();
  scope_.Get<ISessionTimeModel>().HandlePause(isPaused);
  if (!isPaused) return;
  // A failure here is logged and goes no further, so it does not reach whoever raised the pause
  // event.
  try {
    scope_.Get<ILocalNotificationManager>().ScheduleAll();
  } catch (...) {
    LogError("Error while scheduling notifications!");
    LogException(std::current_exception(), "notifications");
  }
}

void GameSession::SendAnalytics() {
  const auto& counters = scope_.Get<IAnalytics>();
  scope_.Get<IPlaytimeAnalyticsModel>().SendAnalytics(
      counters.FirstPlayTimeUtc(), counters.TotalAdsWatched(), counters.IAPBought());
  scope_.Get<IPlayerWalletAnalyticsModel>().SendAnalytics();
  scope_.Get<SuperChargeAnalyticsModel>().SendSourceTapsAnalytics();
  const auto& vitals = scope_.Get<GameVitalsManagerModel>();
  SystemEvents::GameVitals(scope_.Get<IAnalyticsManager>(), vitals.AverageBoardClosedFps(),
                           vitals.AverageBoardOpenFps(), vitals.ReservedMemoryInMb(),
                           vitals.AllocatedMemoryInMb());
}

GameSession::~GameSession() {
  // Dropped first, so that no pause reaches a session that is being taken down.
  pauses_ = {};
  // Runs an end step only if the session was built, and logs what it throws. An exception that
  // left the destructor would terminate the program, and the later steps have to run in any case.
  const auto run = [this](void (*ends)(Scope&)) {
    try {
      if (isInitialized_) ends(scope_);
    } catch (...) {
      LogException(std::current_exception(), "the end of the game session");
    }
  };
  run(EndSession);
  activeContext_ = nullptr;
  contextScope_ = nullptr;
  // What is seen asks the scope: it goes first.
  Scenes& scenes = scope_.Get<Scenes>();
  if (Object* main = scenes.Find("Main")) main->Destroy();
  if (object_) object_->Destroy();
  // Frees the destroyed objects now, while scope_ still exists and before EndSessionAfterScreens
  // runs.
  scope_.Get<Stage>().FreeDestroyed();
  run(EndSessionAfterScreens);
}
