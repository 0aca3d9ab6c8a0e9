#pragma once

#include <deque>
#include <map>
#include <memory>
#include <string>

#include "app/application_session.h"
#include "app/save_switch.h"
#include "base/scope.h"
#include "platform/engine/shell/shell.h"

class GameSession;
class ITaskRunner;
class PersistenceFileManager;
class UnsavedClosePopup;
struct Installers;

class ApplicationSession : public IApplicationSession {
 public:
  ApplicationSession(Scope& application, const Installers& installers);
  ~ApplicationSession() override;

  Task<> Initialize() override;
  void InitializeGame() override;
  IGameSession* GameSession() override;

  void Reload() override;
  void ReloadWithNewSave(std::optional<GameSaveFile> save) override;
  void AppRestart() override;
  void BeginAnew() override;
  std::string SaveFolder() const override;

  void Quit();  // ends everything that hangs on the application, in its order
  bool IsQuitting() const override { return isQuitting_; }
  bool HasUnsavedProgress() const;  // the last try to save, at a pause or a close, has failed

 private:
  static constexpr double kLongestSaveAtClose = 2;  // seconds

  // Starting.
  Task<> Start();
  void OpenSaveFolder();
  Task<> InitializeServices();
  Task<> PassGates();
  void TakeOverOldOptions();
  Task<> AskForPrivacyConsent();
  void ListenToServices();
  void ValidateVersion();
  void HandleFailedStart();
  void ForgetStart();  // the next one makes everything anew
  bool HasStarted() const { return start_.IsDone() && !start_.Failure() && !hasFailed_; }
  void SetCrashMetadata(const std::string& key, const std::string& value);

  Task<> PutSaveAside();

  // Reloading, one at a time.
  void RequestReload(SaveChoice choice);
  Task<> CarryOutReloads();
  Task<> CarryOut(SaveChoice choice);
  Task<> Unload(std::string scene);
  Task<> ReplaceSave(SaveChoice choice);
  Task<> ShowLoadingScene();

  // Leaving.
  void HandlePause(bool isPaused);
  Task<> CarryOutPauses();
  Task<> HoldBackClose(CloseRequest::Hold hold);
  void AskWhetherToCloseUnsaved();
  void ShowAlert(const std::string& titleTerm, const std::string& textTerm);
  void DestroyAllObjects();

  Scope& application_;
  const Installers& installers_;
  Scenes& scenes_;
  Stage& stage_;
  ITaskRunner& workers_;
  IPersistence& persistence_;
  PersistenceFileManager& saveFolder_;
  bool isSaveFolderOpen_ = false;
  bool isQuitting_ = false;
  std::map<std::string, std::string> crashMetadata_;  // for each new client of the crash reports

  std::unique_ptr<Scope> services_;  // null before the first start
  std::unique_ptr<::GameSession> gameSession_;

  std::deque<SaveChoice> reloads_;
  std::deque<bool> pauses_;
  bool isReloading_ = false;
  bool isHandlingPause_ = false;
  bool isUnsaved_ = false;  // the save of the last pause has failed
  Ref<UnsavedClosePopup> closeQuestion_;

  Task<> start_;
  bool hasFailed_ = false;  // or the map over it
  Task<> newBeginning_;
  Task<> reload_;
  Task<> pause_;
  Task<> close_;
  Subscription mapBuilt_;
  Subscriptions serviceSubscriptions_;
  Subscriptions subscriptions_;
};
