#pragma once

#include <vector>

#include "features/cloud_save/cloud_save_model.h"

class IIAPManager;

// Puts a copy aside in the cloud: after each purchase, and of a save that may be given up.
class CloudBackupManager {
 public:
  CloudBackupManager(CloudSaveModel& model, class IIAPFulfillmentModel& fulfillment,
                     IPersistence& persistence, User& user, const IDateTimeProvider& clock);

 private:
  void Backup(CloudPersistence::SharedSave save, const std::string& prefix);

  User& user_;
  std::vector<Task<bool>> backups_;
  Subscriptions subscriptions_;
};
