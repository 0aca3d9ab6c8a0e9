#pragma once

#include "features/cloud_save/cloud_save_model.h"

class DeepLinkManager;
class ITaskRunner;

// Shows the choice between the two saves to a player whom a link has sent.
class CloudSaveDeepLinkManagerModel {
 public:
  CloudSaveDeepLinkManagerModel(DeepLinkManager& links, CloudSaveModel& cloudSave, User& user,
                                ITaskRunner& workers);

  void Initialize();

 private:
  static constexpr double kLongestSignIn = 30;  // seconds without anybody trying

  void HandleLink();
  Task<> Download();
  Task<> WaitForConnection();

  DeepLinkManager& links_;
  CloudSaveModel& cloudSave_;
  User& user_;
  ITaskRunner& workers_;
  Task<> download_;
  Subscriptions subscriptions_;
};
