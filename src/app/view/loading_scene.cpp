/*
 * Takes the player from the loading screen into the game, or says what is in the way. OnStarted
 * makes the popups and subscribes to the session before it starts Load, which initializes the
 * session, loads the scene Main beside this one, waits for the active context and leaves. A second
 * routine watches the time and offers a restart. A pause stops that watch and shows the failure
 * popup; errors that are final stop the load too. The retry of either popup ends in
 * PerformAppReload, which stops both routines before the session restarts.
 */
#include "app/view/loading_scene.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <utility>

#include "analytics/system_events.h"
#include "app/game_context.h"
#include "base/log.h"
#include "online/user.h"
#include "options/addresses.h"
#include "platform/engine/scene/scenes.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"
#include "platform/engine/shell/device.h"
#include "toolkit/localized_text.h"
#include "toolkit/view/localization.h"
#include "toolkit/web_text.h"

namespace {

struct FailureTexts {
  InitializationPauseError error;
  const char* title;
  const char* description;
};

// The last one also stands for whatever has no row of its own.
constexpr FailureTexts kFailureTexts[] = {
    {InitializationPauseError::BrokenSave, "Main/broken_save_title",
     "Main/broken_save_description"},
    {InitializationPauseError::NoConnection, "Main/generic_no_internet",
     "Main/generic_no_internet_text"},
    {InitializationPauseError::ClockSyncFailure, "Main/generic_server_error_title",
     "Main/generic_server_error_description"},
    {InitializationPauseError::RemoteConfigFailure, "Main/generic_server_error_title",
     "Main/generic_server_firebase_error"},
    {InitializationPauseError::Exception, "Main/generic_initialization_error_title",
     "Main/generic_initialization_error_description"},
};

const FailureTexts& TextsOf(InitializationPauseError error) {
  const auto* texts = std::ranges::find(kFailureTexts, error, &FailureTexts::error);
  return texts == std::end(kFailureTexts) ? std::end(kFailureTexts)[-1] : *texts;
}

}  // namespace

LoadingScene::LoadingScene(Object& object)
    : View(object), session_(Service<IApplicationSession>()) {}

void LoadingScene::SetupLoad(std::shared_ptr<const SceneLoad> load) {
  contextChangeTransition_->SetupLoad(std::move(load));
}

void LoadingScene::FinishLoading() { contextChangeTransition_->FinishLoading(); }

void LoadingScene::OnStarted() {
  loadStartTime_ = GetStage().Clock().Time();
  CreatePopups();
  Listen(session_.OnInitializationPaused.Subscribe(
      [this](InitializationPauseError error) { HandleInitializationPaused(error); }));
  Listen(session_.OnInitializationResumed.Subscribe([this] { HandleInitializationResumed(); }));
  // Held apart from the other subscriptions because it is dropped after its first use, and because
  // InitializeGameSession reads from it whether the event has come yet.
  componentsInitialized_ =
      session_.OnComponentsInitialized.Subscribe([this] { StartLoadFreezeRoutine(); });
  loadRoutine_.Start(Load());
}

void LoadingScene::CreatePopups() {
  auto& templates = Service<Templates>();
  initializationFailurePopup_ = templates.Create<InitializationFailurePopupUIView>(
      "Popups/InitializationFailurePopupUIView", *canvas_, false);
  Listen(initializationFailurePopup_->OnContactSupportClick.Subscribe(
      [this] { HandleContactSupportClicked(); }));
  Listen(initializationFailurePopup_->OnRetryClick.Subscribe([this] { PerformAppReload(); }));
  Listen(initializationFailurePopup_->OnBeginAnewClick.Subscribe([this] { session_.BeginAnew(); }));

  loadFreezeRestartPrompt_ = templates.Create<LoadFreezeRestartPromptUIView>(
      "Popups/LoadFreezeRestartPromptUIView", *canvas_, false);
  Listen(loadFreezeRestartPrompt_->OnRetryClicked.Subscribe([this] { PerformAppReload(); }));
  // Closing the prompt only puts it off: the watch begins anew and may offer the restart again.
  Listen(loadFreezeRestartPrompt_->OnClosed.Subscribe([this] { StartLoadFreezeRoutine(); }));
}

Routine LoadingScene::Load() {
  try {
    co_await session_.Initialize();
    co_await InitializeGameSession();
  } catch (const UnsupportedVersionException&) {
    loadFreezeRoutine_.Stop();  // the player is asked to update, not to start again
  } catch (...) {
    LogException(std::current_exception(), "the game could not be loaded");
    HandleInitializationPaused(InitializationPauseError::Exception);
  }
}

Routine LoadingScene::InitializeGameSession() {
  if (componentsInitialized_.IsActive()) StartLoadFreezeRoutine();  // they were there already
  const auto main = Service<Scenes>().Load("Main", SceneMode::Beside);
  // The lambda may refer to main, which lives in this routine's frame for as long as the wait
  // lasts.
  co_await Until([&main] { return main->IsDone(); });
  session_.InitializeGame();
  // Without a game there is nothing to go to, so the loading screen stays.
  if (!session_.GameSession()) co_return;
  // Done while the loading screen still hides it, so that Leave has a black screen to fade out
  // from.
  session_.GameSession()->FadeToBlack().SetBlackScreen(true);

  if (!session_.loadingSceneLoadedOnce) {
    // Waits only for what is left: started at 10 and now at 11.5, that is 0.5 seconds.
    co_await Seconds(loadStartTime_ + MINIMUM_TIME - GetStage().Clock().Time());
  }
  // Kept in the session, which outlives this scene, so the next loading scene skips the minimum
  // time.
  session_.loadingSceneLoadedOnce = true;
  co_await Until([this] { return IsGameContextInitialized(); });
  Leave();
}

bool LoadingScene::IsGameContextInitialized() const {
  IGameSession* game = session_.GameSession();
  return game && game->ActiveContext() && game->ActiveContext()->IsInitialized();
}

void LoadingScene::Leave() {
  // The delay of one second keeps the screen black while this scene is unloaded beneath it.
  session_.GameSession()->FadeToBlack().FadeOut(1);
  Service<Scenes>().Unload("Loading");
  session_.isLoadingSceneLoading = false;
}

void LoadingScene::HandleInitializationPaused(InitializationPauseError error) {
  if (session_.isTooOld) return;  // the player sees what to do
  const bool isBroken = error == InitializationPauseError::BrokenSave;
  const bool isOver = isBroken || error == InitializationPauseError::Exception;
  if (isOver) {
    loadRoutine_.Stop();  // only another start can help
  } else {
    // The load goes on waiting, as such a pause may pass. From here on FindUser and
    // PerformAppReload may ask for services.
    areServicesThere_ = true;
  }
  // The message takes the place of the restart prompt, which must not open over it later.
  loadFreezeRoutine_.Stop();
  loadFreezeRestartPrompt_->GetObject().SetActive(false);
  // Goes into the support mail as the error code.
  lastTriggeredError_ = static_cast<int>(error);

  const auto& texts = Service<LocalizationProvider>();
  InitializationFailurePopupUIView& popup = *initializationFailurePopup_;
  popup.SetTitleText(texts.GetTranslation(TextsOf(error).title));
  const LocalizedText description(texts, TextsOf(error).description);
  popup.SetDescriptionText(description.Format(session_.SaveFolder()));
  // Retry is offered for an exception alone and a new beginning for a broken save alone; the other
  // errors get at most the support button.
  popup.SetButtonsActive(!Service<Addresses>().supportMail.empty(), isOver && !isBroken, isBroken);
  UpdateUserIdPanel();
  popup.GetObject().SetActive(true);
}

void LoadingScene::HandleInitializationResumed() {
  initializationFailurePopup_->GetObject().SetActive(false);
}

User* LoadingScene::FindUser() const {
  return areServicesThere_ ? GetObject().GetScope().TryGet<User>() : nullptr;
}

void LoadingScene::UpdateUserIdPanel() {
  UserIdPanel& panel = initializationFailurePopup_->UserIdPanel();
  User* user = FindUser();
  const bool isConnected = user && user->FirebaseAuthState() == AuthState::Connected;
  if (isConnected) panel.SetId(user->FirebaseId());
  panel.GetObject().SetActive(isConnected);
  // This method runs at each pause and again at each change of the user's state, yet must
  // subscribe once. Without a user the flag is left untouched, so that a later pause can still
  // subscribe.
  if (!user || std::exchange(listensToUser_, true)) return;
  Listen(user->OnFirebaseAuthStateChange.Subscribe([this](AuthState) { UpdateUserIdPanel(); }));
}

void LoadingScene::HandleContactSupportClicked() {
  const User* user = FindUser();
  const std::string id = user ? user->FirebaseId() : "";
  const std::string body =
      fmt::format("\n\nVersion: {}\nDevice: {}\nOS: {}\nLanguage: {}\nGameId: {}\nError Code: {}\n",
                  Device::Version(), Device::Model(), Device::OperatingSystem(),
                  Service<LocalizationProvider>().CurrentLanguage(), id.empty() ? "-" : id,
                  lastTriggeredError_);
  Service<Device>().OpenUrl(
      GetEmailString(Service<Addresses>().supportMail, "[Duskward] Initialization Error", body));
}

void LoadingScene::StartLoadFreezeRoutine() {
  // Whichever comes first, the event or InitializeGameSession, starts the watch, and the empty
  // subscription keeps the other from starting it again.
  componentsInitialized_ = {};
  areServicesThere_ = true;
  loadFreezeRoutine_.Start(LoadFreezePreventionRoutine());
}

Routine LoadingScene::LoadFreezePreventionRoutine() {
  co_await WaitLoadForSecondsFrameDependent();
  SystemEvents::OnColdStartDetected(Service<IAnalyticsManager>());
  loadFreezeRestartPrompt_->Open();
}

// Counts frames instead of seconds, so that a machine that is merely slow is not taken for a
// frozen one. The goal follows the present frame rate: at 60 frames a second it is 600 counted
// frames. At 20 no frame is counted, and the goal stays at 30 * 10 = 300.
Routine LoadingScene::WaitLoadForSecondsFrameDependent() {
  constexpr double kNewestFrame = 0.2;  // its share of the smoothed frame time
  constexpr double kShortestFrame = 0.001;
  const FrameClock& clock = GetStage().Clock();
  double frameTime = clock.RealDeltaTime();
  for (long frames = 0;;) {
    co_await EndOfFrame();
    // Smoothed, so that one odd frame does not decide: after 0.05 a frame of 0.0167 gives about
    // 0.043, not 0.0167.
    frameTime += kNewestFrame * (clock.RealDeltaTime() - frameTime);
    // The lower bound keeps a frame time of zero from dividing by zero and caps the rate at 1000.
    const double frameRate = 1 / std::max(frameTime, kShortestFrame);
    if (frameRate >= BASE_MIN_FRAMERATE) ++frames;
    if (std::lround(std::max(frameRate, BASE_MIN_FRAMERATE) * SECONDS_TO_WAIT) <= frames) co_return;
  }
}

void LoadingScene::PerformAppReload() {
  loadRoutine_.Stop();
  loadFreezeRoutine_.Stop();
  // Before the services are there, the restart goes unreported rather than making them too early.
  if (areServicesThere_) SystemEvents::OnAppRestartRequested(Service<IAnalyticsManager>());
  session_.AppRestart();
}
