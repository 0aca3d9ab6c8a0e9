#include "features/cloud_save/cloud_save_model.h"

#include "analytics/system_events.h"
#include "base/log.h"
#include "online/user.h"
#include "persistence/save_reloader.h"

CloudSaveModel::CloudSaveModel(User& user, IPersistence& persistence, CloudSaveStart& start,
                               IGameSessionSettings& settings, IAnalyticsManager& analytics,
                               ISaveReloader& reloader)
    : user_(user),
      persistence_(persistence),
      start_(start),
      settings_(settings),
      analytics_(analytics),
      reloader_(reloader) {}

bool CloudSaveModel::MayStart() const {
  return settings_->cloudSaveEnable && settings_->socialLoginEnabled;
}

void CloudSaveModel::Initialize() {
  if (!MayStart()) {
    waitingForSettings_ = settings_.OnUpdate.Subscribe([this] {
      if (MayStart()) Initialize();
    });
    return;
  }
  waitingForSettings_.Cancel();
  // A save that could not be loaded is offered again by the next start, not by this one.
  const GameSaveMetadata* loaded = persistence_.LocalMeta();
  if (loaded && start_.chosen == *loaded) start_.chosen.reset();

  subscriptions_ +=
      user_.OnFirebaseAuthStateChange.Subscribe([this](AuthState state) { HandleState(state); });
  subscriptions_ +=
      persistence_.OnFlush.Subscribe([this](bool forceUpload) { HandleFlush(forceUpload); });
  HandleState(user_.FirebaseAuthState());
}

void CloudSaveModel::HandleState(AuthState state) {
  if (state != AuthState::Connected) return;
  if (!user_.CloudPersistence()) return LogError("Logged in but cloud persistence is null.");
  StartLook(CloudFetch::IfNeeded);
}

void CloudSaveModel::StartLook(CloudFetch fetch) {
  user_.CloudPersistence()->saveConflictPending = true;
  look_ = Look(user_.CloudPersistence(), fetch);
}

Task<> CloudSaveModel::Look(std::shared_ptr<CloudPersistence> cloud, CloudFetch fetch) {
  CloudLook look = co_await cloud->GetLatestSaveAsync(fetch);
  if (start_.isNewerGameThere && !std::exchange(start_.isPlayerToldOfIt, true)) {
    OnNewerGameFound.Raise();
  }
  if (look.save) {
    Offer(*std::move(look.save));
    co_return;
  }
  cloud->saveConflictPending = false;
  // What an update of the game has changed goes there at once.
  const bool isUpdated = fetch == CloudFetch::IfNeeded && !cloud->downloadFailed &&
                         persistence_.LoadedVersion() < persistence_.Version();
  if (look.isTakenOver || isUpdated) (void)persistence_.Flush(true);
}

void CloudSaveModel::ValidateIncomingCloudSave(GameSaveFile gameSave, bool debug) {
  if (pendingSave_) return;
  const GameSaveFile* own = persistence_.SaveFile();
  if (own && (debug || own->ConflictsWithCloud(&gameSave))) Offer(std::move(gameSave));
}

void CloudSaveModel::Offer(GameSaveFile save) {
  pendingSave_ = std::move(save);
  if (const auto& cloud = user_.CloudPersistence()) cloud->saveConflictPending = true;
  OnCloudSaveConflict.Raise(*pendingSave_);
}

void CloudSaveModel::ApplyCloudSave() {
  if (!pendingSave_) return;
  GameSaveFile save = *std::exchange(pendingSave_, std::nullopt);
  look_ = {};
  start_.chosen = save.metadata;
  // Whether the player has been asked about reminders, each device knows for itself.
  save.model.gameSessionData->notificationIncentiveData =
      persistence_.SaveFile()->model.gameSessionData->notificationIncentiveData;
  SystemEvents::CloudSaveLoad(analytics_);
  reloader_.ReloadWithNewSave(std::move(save));
}

// With the file's metadata the save is its successor: neither a kill nor an outage brings the
// question back.
void CloudSaveModel::DiscardCloudSave() {
  if (!pendingSave_) return;
  const GameSaveFile save = *std::exchange(pendingSave_, std::nullopt);
  look_ = {};
  SystemEvents::CloudSaveKeep(analytics_);
  const auto& cloud = user_.CloudPersistence();
  if (!cloud || cloud->IsOfThisAccount(save.metadata)) {
    persistence_.SaveFile()->metadata = save.metadata;
  }
  if (cloud) cloud->saveConflictPending = false;
  (void)persistence_.Flush(true);
}

// Nearly every action of the player comes through here.
void CloudSaveModel::HandleFlush(bool forceUpload) {
  std::erase_if(uploads_, [](const Task<>& upload) { return upload.IsDone(); });
  const auto& cloud = user_.CloudPersistence();
  if (cloud && cloud->downloadFailed && !cloud->saveConflictPending && cloud->CanLook()) {
    StartLook(CloudFetch::Refused);
  } else if (cloud && cloud->CanUpload({.ignoreCooldown = forceUpload})) {
    uploads_.push_back(Upload(cloud, forceUpload));
    return;
  }
  if (uploads_.empty()) OnCloudSaveUploaded.Raise(false);  // one under way tells its own end
}

Task<> CloudSaveModel::Upload(std::shared_ptr<CloudPersistence> cloud, bool forceUpload) {
  const bool isUploaded = co_await cloud->UploadSaveAsync({.ignoreCooldown = forceUpload});
  const bool metAnotherFile = !isUploaded && cloud->saveConflictPending && !pendingSave_;
  if (metAnotherFile && cloud == user_.CloudPersistence()) StartLook(CloudFetch::Refused);
  OnCloudSaveUploaded.Raise(isUploaded);
}
