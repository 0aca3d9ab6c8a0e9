/*
 * Builds the game's outermost scope on the engine, fills it, and starts the splash screen. The
 * order is fixed: pause notifier and coroutine runner come first, then the installers, then the
 * session that works on the filled scope. Language and sound are set just before the splash screen
 * is loaded, because it needs both.
 */
#include "app/app_root.h"

#include "devtools/view/debug_panel_view.h"
#include "options/game_settings_data.h"
#include "options/language_settings.h"
#include "persistence/persistence.h"
#include "platform/engine/drawing/painter_sdl.h"
#include "platform/engine/engine.h"
#include "platform/engine/shell/device.h"
#include "toolkit/view/application_pause_notifier.h"
#include "toolkit/view/localization.h"
#include "toolkit/view/splash_screen.h"

// In a wide window: its ground as the map first shows it, at night.
static void ShowTownBesideScreen(Painter& painter) {
  constexpr Rect kPlace{0, -960, 1080, 2880};
  constexpr Color kNight{0.26f, 0.3f, 0.38f, 1};
  SetSides(painter, {"Pictures/map0-ground", kPlace, kNight});
}

AppRoot::AppRoot(Engine& engine, Installers installers)
    : engine_(engine),
      installers_(std::move(installers)),
      application_("ApplicationSessionScope", &engine.scope) {
  engine_.stage.Root().SetScope(&application_);
  application_.AddExisting(application_);

  // Services that have no scene object of their own run their routines on this one.
  Object& object = engine_.stage.Root().AddChild("ApplicationSessionConfig");
  // The object carries the pause notifier and coroutine runner, so it must outlive the change of
  // scenes.
  engine_.scenes.KeepAcrossLoads(object);
  auto& pauseNotifier = object.Add<DelayedApplicationPauseNotifier>();
  application_.AddExisting<IApplicationPauseNotifier>(pauseNotifier);
  application_.AddExisting<ICoroutineRunner>(pauseNotifier);

  // The installers run in the order of their list and can already rely on the notifier and runner
  // registered above.
  for (const auto& install : installers_.application) install(application_);
  session_ = std::make_unique<ApplicationSession>(application_, installers_);
  application_.AddExisting<IApplicationSession>(*session_).As<IGameReload>().As<ISaveReloader>();
  application_.Get<DebugPanelView>();
  // The engine may have no painter; the sides are then left alone.
  if (engine_.stage.painter) ShowTownBesideScreen(*engine_.stage.painter);
  PrepareSplashScreen();
  engine_.scenes.Load("SplashScreen");
}

// What stands in the way of the services is told before they are there.
void AppRoot::PrepareSplashScreen() {
  const auto settings = application_.Get<IPersistence>().LoadSettings<GameSettingsData>();
  Languages::Show(application_.Get<LocalizationProvider>(),
                  Languages::LanguageOf(settings, Languages::GetLanguageName(Device::Language())));
  auto& splashScreen = application_.Get<SplashScreenSettings>();
  splashScreen.loadingScene = "Loading";
  splashScreen.isSoundActive = settings.isSoundActive;
}

AppRoot::~AppRoot() {
  // The session uses application_, so it goes first. The stage then gets the engine's scope back,
  // because application_ is destroyed right after this body and the stage would be left pointing
  // to it.
  session_ = nullptr;
  engine_.stage.Root().SetScope(&engine_.scope);
}
