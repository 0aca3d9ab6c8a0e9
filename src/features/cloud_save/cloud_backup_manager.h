#pragma once

#include "features/cloud_save/cloud_save_model.h"

// Puts a copy aside in the cloud: after each purchase, and of both games before the player chooses.
class CloudBackupManager {
 public:
  CloudBackupManager(CloudSaveModel& model, class IIAPFulfillmentModel& fulfillment,
                     CloudSaveStart& start, User& user);

 private:
  void Backup(const GameSaveFile& save, const std::string& prefix);

  CloudSaveStart& start_;
  User& user_;
  Subscriptions subscriptions_;
};
