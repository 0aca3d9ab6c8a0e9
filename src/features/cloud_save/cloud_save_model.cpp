#include "features/cloud_save/cloud_save_model.h"

#include <algorithm>

#include "ads/ad_manager.h"
#include "analytics/system_events.h"
#include "base/log.h"
#include "economy/gifts/remote_reward_model.h"
#include "economy/rewards/reward_manager.h"
#include "online/cloud/sent_saves.h"
#include "online/user.h"
#include "persistence/player_data.h"
#include "persistence/save_reloader.h"
#include "platform/engine/shell/shell.h"
#include "shop/purchases/iap_logger.h"
#include "toolkit/application.h"
#include "toolkit/clocks.h"
#include "toolkit/pause_notifier.h"

namespace {
constexpr TimeSpan kPauseOfReturn = TimeSpan::FromSeconds(60);  // between two looks
constexpr TimeSpan kPauseOfIdler = TimeSpan::FromSeconds(300);
constexpr double kLongestCopyAtClose = 5;  // seconds

UserIAPData& PurchasesIn(GameSaveFile& save) { return save.model.playerData->iapData.OrNew(); }
}  // namespace

CloudSaveModel::CloudSaveModel(User& user, IPersistence& persistence, CloudSaveStart& start,
                               IGameSessionSettings& settings, IAnalyticsManager& analytics,
                               ISaveReloader& reloader, const IApplicationPauseNotifier& pauses,
                               const IApplication& application)
    : user_(user),
      persistence_(persistence),
      start_(start),
      settings_(settings),
      analytics_(analytics),
      reloader_(reloader),
      pauses_(pauses),
      application_(application) {}

bool CloudSaveModel::MayStart() const {
  return settings_->cloudSaveEnable && settings_->socialLoginEnabled;
}

void CloudSaveModel::Initialize() {
  if (!MayStart()) {
    waitingForSettings_ += settings_.OnUpdate.Subscribe([this] {
      if (MayStart()) Initialize();
    });
    waitingForSettings_ +=
        persistence_.OnFlush.Subscribe([this](bool) { OnCloudSaveUploaded.Raise(false); });
    return;
  }
  waitingForSettings_.Cancel();
  // A save that could not be loaded is offered again by the next start, not by this one.
  const GameSaveMetadata* loaded = persistence_.LocalMeta();
  const GameSaveFile& save = *persistence_.SaveFile();
  if (loaded && start_.chosen == *loaded) {
    start_.chosen.reset();
    start_.sent.NoteNoNews();
  }
  lastPlayed_ = save.model.analyticsData->lastTimePlayedUtc;

  subscriptions_ +=
      user_.OnFirebaseAuthStateChange.Subscribe([this](AuthState state) { HandleState(state); });
  subscriptions_ +=
      persistence_.OnFlush.Subscribe([this](bool forceUpload) { HandleFlush(forceUpload); });
  subscriptions_ += pauses_.OnPause.Subscribe([this](bool isPaused) { HandlePause(isPaused); });
  subscriptions_ += application_.WantsToQuit.Subscribe([this](CloseRequest& request) {
    close_ = HoldBackClose(request.HoldBack("the copy in the cloud"));
  });
  HandleState(user_.FirebaseAuthState());
}

// The game that goes on is the one that may be sent to the cloud.
bool CloudSaveModel::IsSettled() const {
  if (pendingSave_) return false;
  if (!MayStart()) return true;
  const auto& cloud = user_.CloudPersistence();
  const bool isClear = cloud && cloud->UserId() == user_.FirebaseId() &&
                       !cloud->saveConflictPending && !cloud->downloadFailed;
  return isClear && cloud->CanUpload({.ignoreCooldown = true});
}

void CloudSaveModel::NotePlay() {
  start_.sent.NoteTouch();
  lastPlayed_ = start_.clock.UtcNow();
  const std::string player = user_.PlayerId();
  if (!player.empty()) IAPLogger::NoteBuyer(PurchasesIn(*persistence_.SaveFile()), player);
}

// He may take up his other device next.
void CloudSaveModel::NotePurchase() {
  NotePlay();
  isPurchaseUnsent_ = true;
}

void CloudSaveModel::CountGains(const RemoteRewardModel& gifts, const IAdManager& ads,
                                const IRewardManagerModel& rewards) {
  subscriptions_ += gifts.OnGiftGranted.Subscribe([this](const auto&) { NotePlay(); });
  subscriptions_ += ads.OnRewarded.Subscribe([this] { NotePlay(); });
  subscriptions_ += rewards.OnRewardGranted.Subscribe([this] { HandleReward(); });
}

// What an event pays at its end while nobody plays, it pays on his other device, too.
void CloudSaveModel::HandleReward() {
  const bool isPlaying = start_.clock.UtcNow() - lastPlayed_ < kPauseOfIdler;
  if (isPlaying) NotePlay();
}

void CloudSaveModel::HandleState(AuthState state) {
  if (state != AuthState::Connected) return;
  if (!user_.CloudPersistence()) return LogError("Logged in but cloud persistence is null.");
  StartLook();
}

void CloudSaveModel::HandlePause(bool isPaused) {
  isAway_ = isPaused;
  if (!isPaused) LookAgainAfter(kPauseOfReturn);
}

// Meanwhile the player may have gone on with another device.
void CloudSaveModel::LookAgainAfter(TimeSpan pause) {
  const bool isDue = start_.clock.UtcNow() - lookedAt_ >= pause;
  if (isDue && !pendingSave_ && !IsLooking()) HandleState(user_.FirebaseAuthState());
}

void CloudSaveModel::StartLook() {
  lookedAt_ = start_.clock.UtcNow();
  user_.CloudPersistence()->saveConflictPending = true;
  look_ = Look(user_.CloudPersistence());
}

Task<> CloudSaveModel::Look(std::shared_ptr<CloudPersistence> cloud) {
  CloudLook look = co_await cloud->GetLatestSaveAsync(CloudFetch::IfNeeded);
  if (cloud->isNewerGameThere && !std::exchange(start_.isPlayerToldOfNewerGame, true)) {
    OnNewerGameFound.Raise();
  }
  if (look.save) {
    co_await TakeOverOrOffer(cloud, *std::move(look.save));
    co_return;
  }
  cloud->saveConflictPending = pendingSave_.has_value();  // from before he signed in again
  if (!cloud->downloadFailed) {
    // What an update of the game has changed goes there at once, and what he has bought meanwhile.
    const bool isUpdated = !std::exchange(isUpdateSent_, true) &&
                           persistence_.LoadedVersion() < persistence_.Version();
    const bool isDue = look.isTakenOver || isUpdated || isPurchaseUnsent_;
    if (isDue || isAway_) (void)persistence_.Flush(isDue);  // he may have left meanwhile
  }
  OnSettled.Raise();
}

// A game that has nothing new gives way unasked, once there is a copy of it.
Task<> CloudSaveModel::TakeOverOrOffer(std::shared_ptr<CloudPersistence> cloud, GameSaveFile save) {
  const GameSaveFile& own = *persistence_.SaveFile();
  const auto hasNews = [this] {  // he may have touched it since the look began
    start_.sent.ForgetIdleTouches();
    return start_.sent.HasNews();
  };
  if (!hasNews() && cloud->IsOfThisAccount(own.metadata)) {
    const bool isCopied =
        co_await cloud->BackupSaveAsync(std::make_shared<const GameSaveFile>(own),
                                        CloudPersistence::DiscardPrefix(start_.clock.UtcNow()));
    if (!hasNews()) {
      if (isCopied) {
        GoOnWith(std::move(save), true);
      } else {  // the next look tries again
        cloud->downloadFailed = true;
        cloud->saveConflictPending = false;
      }
      co_return;
    }
  }
  Offer(std::move(save));
}

void CloudSaveModel::ValidateIncomingCloudSave(GameSaveFile gameSave, bool debug) {
  if (pendingSave_) return;
  const GameSaveFile* own = persistence_.SaveFile();
  if (own && (debug || own->ConflictsWithCloud(&gameSave))) Offer(std::move(gameSave));
}

void CloudSaveModel::Offer(GameSaveFile save) {
  pendingSave_ = std::move(save);
  const auto& cloud = user_.CloudPersistence();
  // A developer may look at that of any player.
  isPendingHis_ = !cloud || cloud->IsOfThisAccount(pendingSave_->metadata);
  if (cloud) cloud->saveConflictPending = true;
  OnCloudSaveConflict.Raise(*pendingSave_);
}

void CloudSaveModel::ApplyCloudSave() {
  if (!pendingSave_) return;
  look_ = {};
  GoOnWith(*std::exchange(pendingSave_, std::nullopt), isPendingHis_);
}

void CloudSaveModel::GoOnWith(GameSaveFile save, bool isHis) {
  start_.chosen = save.metadata;
  GameSaveFile& own = *persistence_.SaveFile();
  // Whether the player has been asked about reminders, each device knows for itself.
  save.model.gameSessionData->notificationIncentiveData =
      own.model.gameSessionData->notificationIncentiveData;
  // If the disk is full, his own goes on, and is not taken for this one.
  if (own.metadata == save.metadata) own.metadata.reset();
  if (isHis) IAPLogger::TakeOver(PurchasesIn(save), PurchasesIn(own), user_.PlayerId());
  SystemEvents::CloudSaveLoad(analytics_);
  reloader_.ReloadWithNewSave(std::move(save));
}

// With the file's metadata the save is its successor: neither a kill nor an outage brings the
// question back.
void CloudSaveModel::DiscardCloudSave() {
  if (!pendingSave_) return;
  GameSaveFile save = *std::exchange(pendingSave_, std::nullopt);
  look_ = {};
  start_.sent.NoteChoice();
  SystemEvents::CloudSaveKeep(analytics_);
  if (isPendingHis_) {
    GameSaveFile& own = *persistence_.SaveFile();
    own.metadata = save.metadata;
    IAPLogger::TakeOver(PurchasesIn(own), PurchasesIn(save), user_.PlayerId());
  }
  if (const auto& cloud = user_.CloudPersistence()) cloud->saveConflictPending = false;
  OnSettled.Raise();
  (void)persistence_.Flush(true);
}

// Nearly every action of the player comes through here.
void CloudSaveModel::HandleFlush(bool forceUpload) {
  std::erase_if(uploads_, [](const Task<>& upload) { return upload.IsDone(); });
  const auto& cloud = user_.CloudPersistence();
  const bool isPurchaseDue = isPurchaseUnsent_ && !start_.IsResting();
  const CloudPersistenceUploadOptions options{.ignoreCooldown = forceUpload || isPurchaseDue,
                                              .isLeaving = isAway_};
  if (isAway_ || (cloud && cloud->CanUpload(options))) {
    start_.sent.ForgetIdleTouches();
  }
  start_.sent.NoteFlush();
  if (cloud && cloud->downloadFailed && !cloud->saveConflictPending && cloud->CanLook()) {
    StartLook();
  } else if (cloud && !forceUpload && !start_.sent.HasNews()) {
    // Only time has changed the save. Sent, it would stand in another device's way.
    if (!isAway_) LookAgainAfter(kPauseOfIdler);
  } else if (cloud && cloud->CanUpload(options)) {
    uploads_.push_back(Upload(cloud, options));
    return;
  }
  if (uploads_.empty()) OnCloudSaveUploaded.Raise(false);  // one under way tells its own end
}

Task<> CloudSaveModel::Upload(std::shared_ptr<CloudPersistence> cloud,
                              CloudPersistenceUploadOptions options) {
  const bool hasPurchase = std::exchange(isPurchaseUnsent_, false);
  const bool isUploaded = co_await cloud->UploadSaveAsync(options);
  if (hasPurchase && !isUploaded) isPurchaseUnsent_ = true;
  const bool metAnotherFile = !isUploaded && cloud->saveConflictPending && !pendingSave_;
  if (metAnotherFile && cloud == user_.CloudPersistence()) StartLook();
  if (isUploaded) (void)persistence_.FlushChanges();  // the next start knows the new file
  OnCloudSaveUploaded.Raise(isUploaded);
}

// The game goes to the background first, and what it saves there is sent. Another device may begin
// right after this one.
Task<> CloudSaveModel::HoldBackClose(std::shared_ptr<const std::string> hold) {
  const Task<> limit = start_.workers.Delay(kLongestCopyAtClose);
  const auto isUnderWay = [this] {  // also while a look comes before it
    return (IsLooking() && start_.sent.HasNews()) ||
           !std::ranges::all_of(uploads_, &Task<>::IsDone);
  };
  do {
    co_await start_.workers.Delay(0);
  } while (!limit.IsDone() && isUnderWay());
}
