#include "features/cloud_save/cloud_backup_manager.h"

#include "online/user.h"
#include "shop/purchases/iap_fulfillment.h"
#include "toolkit/clocks.h"

CloudBackupManager::CloudBackupManager(CloudSaveModel& model, IIAPFulfillmentModel& fulfillment,
                                       IPersistence& persistence, User& user,
                                       const IDateTimeProvider& clock)
    : user_(user) {
  subscriptions_ += fulfillment.OnPurchaseCompleted.Subscribe(
      [this, &model, &persistence](const CompletePurchaseData&, bool isRestoring) {
        model.NotePlay();
        if (isRestoring) return;
        Backup(std::make_shared<const GameSaveFile>(*persistence.SaveFile()), "IAP");
      });
  // Either may give way.
  subscriptions_ += model.OnCloudSaveConflict.Subscribe(
      [this, &clock, &persistence](const GameSaveFile& inCloud) {
        const std::string prefix = CloudPersistence::DiscardPrefix(clock.UtcNow());
        Backup(std::make_shared<const GameSaveFile>(inCloud), prefix);
        Backup(std::make_shared<const GameSaveFile>(*persistence.SaveFile()), prefix + "_Own");
      });
}

void CloudBackupManager::Backup(CloudPersistence::SharedSave save, const std::string& prefix) {
  std::erase_if(backups_, [](const Task<bool>& backup) { return backup.IsDone(); });
  if (const auto& cloud = user_.CloudPersistence()) {
    backups_.push_back(cloud->BackupSaveAsync(std::move(save), prefix));
  }
}
