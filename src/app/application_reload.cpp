/*
 * Takes the running program from one game to the next, and through pauses to its end. Reload
 * requests and pauses each go into a queue that a single coroutine works off, so that none
 * overtakes another. A reload unloads the scenes, drops the game session, changes the save and
 * shows the loading scene, in that order, because the session is built over the services and the
 * save. A close waits a limited time for the pause's save, and Quit takes everything down from the
 * top layer to the bottom.
 */
#include "app/application_session_model.h"
#include "app/game_session.h"
#include "app/view/unsaved_close_popup.h"
#include "base/frame_clock.h"
#include "base/log.h"
#include "base/task_runner.h"
#include "online/cloud/sent_saves.h"
#include "persistence/persistence.h"
#include "persistence/persistence_file_manager.h"
#include "persistence/under_way.h"
#include "platform/engine/scene/scenes.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/localization_provider.h"
#include "ui/popup_manager.h"

void ApplicationSession::Reload() {
  SetCrashMetadata("game_reloaded", "true");
  RequestReload({SaveChoice::Kind::Current, {}});
}

// An empty optional asks for a new game. The kind is worked out first, because the next line moves
// the save away.
void ApplicationSession::ReloadWithNewSave(std::optional<GameSaveFile> save) {
  const auto kind = save ? SaveChoice::Kind::Given : SaveChoice::Kind::New;
  RequestReload({kind, std::move(save)});
}

// Leaves two marks for the crash reports: its own, and the one that Reload sets.
void ApplicationSession::AppRestart() {
  SetCrashMetadata("game_restarted", "true");
  LogInfo("Calling Reload from AppRestart.");
  Reload();
}

std::string ApplicationSession::SaveFolder() const { return saveFolder_.DefaultDirectory(); }

void ApplicationSession::BeginAnew() { newBeginning_ = PutSaveAside(); }

// A failure is logged and does not stop the restart. If PutAside throws, the record of sent saves
// stays as it was.
Task<> ApplicationSession::PutSaveAside() {
  try {
    co_await persistence_.PutAside();
    co_await application_.Get<SentSaves>().Forget();  // the new game must not replace its copy
  } catch (...) {
    LogException(std::current_exception(), "the broken save could not be put aside");
  }
  AppRestart();
}

// While CarryOutReloads runs, a request is only queued, and its loop finds it. Requests during
// quitting are dropped.
void ApplicationSession::RequestReload(SaveChoice choice) {
  if (isQuitting_) return;
  reloads_.push_back(std::move(choice));
  if (!isReloading_) reload_ = CarryOutReloads();
}

Task<> ApplicationSession::CarryOutReloads() {
  const UnderWay reloading(isReloading_);
  while (!reloads_.empty()) {
    // Taken off the queue before the wait, so requests that arrive meanwhile only append behind
    // it. A reload that throws is logged and the next one still gets its turn.
    SaveChoice choice = std::move(reloads_.front());
    reloads_.pop_front();
    try {
      co_await CarryOut(std::move(choice));
    } catch (...) {
      LogException(std::current_exception(), "the game could not be reloaded");
    }
  }
}

Task<> ApplicationSession::CarryOut(SaveChoice choice) {
  LogInfo("Reloading application");
  OnReload.Raise();
  co_await workers_.Delay(0);  // who has asked may end with the game

  scenes_.CreateEmpty("Reload");
  co_await Unload("Loading");
  if (!scenes_.Find("Main")) {
    LogInfo("Reload called without Main Unload.");
  } else if (!scenes_.IsLoaded("Main")) {
    const InvalidOperationError error("Unload Main Scene called even when its not loaded.");
    LogException(std::make_exception_ptr(error), "a reload");
  }
  co_await Unload("Main");
  // Must go before ReplaceSave, which may call ForgetStart and so destroy the services that the
  // session refers to.
  gameSession_ = nullptr;
  co_await ReplaceSave(std::move(choice));
  LogInfo("Application reloaded");
  co_await ShowLoadingScene();
}

// Looks the scene up again after each unload, so several scenes of one name all go. Without such a
// scene it ends at once.
Task<> ApplicationSession::Unload(std::string scene) {
  while (scenes_.Find(scene)) {
    TaskSource<> unloaded;
    scenes_.Unload(scene, [unloaded]() mutable { unloaded.SetResult(); });
    co_await unloaded.GetTask();
  }
}

// Where no game was running yet, the start begins anew behind the next loading screen, and reads
// the save itself.
Task<> ApplicationSession::ReplaceSave(SaveChoice choice) {
  // With a finished start, the save changes under the services that stay. Otherwise a plain reload
  // leaves a start that is under way alone, and forgets one that failed. A new or given save
  // forgets the start in both cases, then goes on to replace the file.
  const bool isPlain = choice.kind == SaveChoice::Kind::Current;
  if (!HasStarted()) {
    const bool isStarting = start_.IsSet() && !start_.IsDone();
    if (isPlain && isStarting) co_return;
    ForgetStart();
    if (isPlain) co_return;
  }
  try {
    if (!isSaveFolderOpen_) throw InvalidOperationError("the save folder is not open");
    // What this device has sent belongs to the save that goes.
    if (!isPlain) co_await application_.Get<SentSaves>().Forget();
    const bool isChosen = co_await SwitchSave(persistence_, std::move(choice));
    // A refusal is no exception: the services stay and the player is told.
    if (!isChosen) ShowAlert("Generic/reload_failed_title", "Generic/reload_failed_description");
  } catch (...) {
    LogException(std::current_exception(), "no save can be loaded");
    ForgetStart();
  }
}

Task<> ApplicationSession::ShowLoadingScene() {
  const auto load = scenes_.Load("Loading");
  while (!load->IsDone()) co_await workers_.Delay(0);
}

// The game hears of a pause when it is saved, and of its return after that.
void ApplicationSession::HandlePause(bool isPaused) {
  pauses_.push_back(isPaused);
  if (!isHandlingPause_) pause_ = CarryOutPauses();
}

Task<> ApplicationSession::CarryOutPauses() {
  const UnderWay handling(isHandlingPause_);
  while (!pauses_.empty()) {
    const bool isPaused = pauses_.front();
    pauses_.pop_front();
    try {
      // Assumes the worst first: if Flush throws, the flag stays true. A return from the
      // background clears it.
      isUnsaved_ = isPaused;
      if (isPaused) isUnsaved_ = !co_await persistence_.Flush(false);
    } catch (...) {
      LogException(std::current_exception(), "the game was not saved on its way to the background");
    }
    OnPause.Raise(isPaused);
  }
}

// A game that closes goes to the background first, which saves it.
Task<> ApplicationSession::HoldBackClose(CloseRequest::Hold hold) {
  const FrameClock& clock = stage_.Clock();
  // With a clock at 10 the wait ends at 12 at the latest, and the game then closes even if the
  // pause is still being handled.
  const double end = clock.RealTime() + kLongestSaveAtClose;
  const bool isAnswer = static_cast<bool>(closeQuestion_);  // who closes again means it
  // In the background already, it gets one more try.
  if (isUnsaved_ && !isHandlingPause_) isUnsaved_ = !co_await persistence_.Flush(false);
  // Waits one turn before the first look at the flag, so a pause that comes with the close can
  // still be taken up.
  do {
    co_await workers_.Delay(0);
  } while (isHandlingPause_ && clock.RealTime() < end);
  if (isHandlingPause_) {
    LogError("The game closes although it is not saved yet");
  } else if (HasUnsavedProgress() && !isAnswer) {
    AskWhetherToCloseUnsaved();
  }
}

bool ApplicationSession::HasUnsavedProgress() const {
  return isUnsaved_ && persistence_.SaveFile();
}

void ApplicationSession::AskWhetherToCloseUnsaved() {
  Shell& shell = application_.Get<Shell>();
  shell.CallOffClose();
  closeQuestion_ = application_.Get<Templates>().Create<UnsavedClosePopup>(
      "Popups/UnsavedClosePopup", stage_.Root());
  scenes_.KeepAcrossLoads(closeQuestion_->GetObject());
  subscriptions_ += closeQuestion_->OnCloseChosen.Subscribe([&shell] { shell.Close(); });
}

void ApplicationSession::ShowAlert(const std::string& titleTerm, const std::string& textTerm) {
  constexpr int kSortingOrder = 2;
  const auto& texts = application_.Get<ILocalizationProvider>();
  application_.Get<IPopupManager>().DisplayAlert(
      texts.GetTranslation(titleTerm), texts.GetTranslation(textTerm), [] {},
      texts.GetTranslation("Generic/generic_ok"), kSortingOrder);
}

// Runs from the shell's event and from the destructor; the second call returns at once. The flag
// goes up first, so nothing below can ask for another reload. The scene objects go while the
// services still stand.
void ApplicationSession::Quit() {
  if (isQuitting_) return;
  LogInfo("Application Quitting");
  isQuitting_ = true;
  subscriptions_.Cancel();
  newBeginning_ = {};
  reload_ = {};
  pause_ = {};
  close_ = {};
  gameSession_ = nullptr;
  DestroyAllObjects();  // they ask the services
  ForgetStart();
  OnDispose.Raise();
}

// Takes the last child anew each time instead of walking a list that changes underneath.
void ApplicationSession::DestroyAllObjects() {
  while (!stage_.Root().Children().empty()) stage_.Root().Children().back()->Destroy();
  stage_.FreeDestroyed();
}
