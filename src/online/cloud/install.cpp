/*
 * Ties the cloud save classes to the services of a scope and builds the cloud side of a signed-in
 * player's saves. InstallCloudSaves registers how the storage handler and the CloudSaveStart
 * bundle are made. MakeCloudSaves asks its scope for that bundle, so the installation has to come
 * first.
 */
#include "online/cloud/install.h"

#include "base/scope.h"
#include "online/analytics.h"
#include "online/cloud/cloud_persistence.h"
#include "online/cloud/cloud_storage_handler.h"
#include "online/cloud/firebase_cloud_storage.h"
#include "online/cloud/sent_saves.h"
#include "online/firebase_manager.h"
#include "online/remote_date_time_provider.h"
#include "online/user_auth_handler.h"

void InstallCloudSaves(Scope& services) {
  services
      .AddMadeBy<CloudStorageHandler>([](Scope& scope) {
        return std::make_unique<CloudStorageHandler>(
            scope.Get<IFirebaseManager>().GetModule<FirebaseCloudStorage>(),
            scope.Get<ITaskRunner>());
      })
      .As<ICloudStorageHandler>();
  services.AddMadeBy<CloudSaveStart>([](Scope& scope) {
    return std::unique_ptr<CloudSaveStart>(
        new CloudSaveStart{.persistence = scope.Get<IPersistence>(),
                           .storage = scope.Get<ICloudStorageHandler>(),
                           .analytics = scope.Get<ICloudStorageAnalytics>(),
                           .settings = scope.Get<IGameSessionSettings>(),
                           .clock = scope.Get<IRemoteDateTimeProvider>(),
                           .backend = scope.Get<IFirebaseManager>(),
                           .authHandler = scope.Get<IUserAuthHandler>(),
                           .workers = scope.Get<ITaskRunner>(),
                           .sent = scope.Get<SentSaves>()});
  });
}

Task<UserCloudSaves> MakeCloudSaves(Scope& services, std::string firebaseId) {
  UserCloudSaves saves;
  saves.cloud = std::make_shared<CloudPersistence>(firebaseId, services.Get<CloudSaveStart>());
  // The saves are handed out only once Initialize is through. If it throws, the caller gets the
  // exception and no half-ready UserCloudSaves.
  co_await saves.cloud->Initialize();
  co_return saves;
}
