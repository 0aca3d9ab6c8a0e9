/*
 * Listens for two events, a completed purchase and a conflict of saves, and copies the save at
 * once for a task that sends it in the background. The tasks are kept in start_.backups, not in
 * this manager. If the user has no cloud persistence at that moment, no copy is made.
 */
#include "features/cloud_save/cloud_backup_manager.h"

#include "online/user.h"
#include "shop/purchases/iap_fulfillment.h"
#include "toolkit/clocks.h"

CloudBackupManager::CloudBackupManager(CloudSaveModel& model, IIAPFulfillmentModel& fulfillment,
                                       CloudSaveStart& start, User& user)
    : start_(start), user_(user) {
  subscriptions_ += fulfillment.OnPurchaseCompleted.Subscribe(
      [this, &model](const CompletePurchaseData&, bool isRestoring) {
        model.NotePurchase();
        if (!isRestoring) Backup(*start_.persistence.SaveFile(), "IAP");
      });
  // Either may give way.
  subscriptions_ += model.OnCloudSaveConflict.Subscribe([this](const GameSaveFile& inCloud) {
    // The time is read once, so both copies of a conflict share a prefix and differ by "_Own".
    const std::string prefix = CloudPersistence::DiscardPrefix(start_.clock.UtcNow());
    Backup(*start_.persistence.SaveFile(), prefix + "_Own");
    Backup(inCloud, prefix);
  });
}

// The player may choose, or sign in to another account, before it is there.
static Task<> Send(CloudSaveStart& start, std::shared_ptr<CloudPersistence> cloud,
                   CloudPersistence::SharedSave save, std::string prefix) {
  constexpr int kTries = 5;
  constexpr double kPause = 10;  // seconds
  // The first attempt counts as 1, so after five failures and four pauses, 40 seconds of waiting,
  // the copy is given up.
  for (int tries = 1; !co_await cloud->BackupSaveAsync(save, prefix) && tries < kTries; ++tries) {
    co_await start.workers.Delay(kPause);
  }
}

void CloudBackupManager::Backup(const GameSaveFile& save, const std::string& prefix) {
  std::erase_if(start_.backups, [](const Task<>& backup) { return backup.IsDone(); });
  const auto& cloud = user_.CloudPersistence();
  if (!cloud) return;
  start_.backups.push_back(Send(start_, cloud, std::make_shared<const GameSaveFile>(save), prefix));
}
