/*
 * Registers the account's types and a chain of time sources: the time servers come first, the
 * backend's function last, and the clock asks them through one manager.
 */
#include "online/install.h"

#include "base/scope.h"
#include "online/device_account.h"
#include "online/device_platform_auth_handler.h"
#include "online/game_remote_functions.h"
#include "online/remote_date_time_provider.h"
#include "online/user_auth_handler.h"

void InstallOnline(Scope& app, std::vector<NtpServer> timeServers, CloudSavesFactory cloudSaves) {
  app.Add<DeviceAccount>();
  app.Add<DevicePlatformAuthHandler>().As<IDevicePlatformAuthHandler>();
  app.Add<UserAuthHandler>().As<IUserAuthHandler>();
  app.Add<User>().With(std::move(cloudSaves));

  app.Add<GameRemoteFunctions>();
  app.Add<StopwatchWrapper>().As<IStopwatch>().NewEachTime();
  // Read before the next line moves the list away.
  const bool hasTimeServers = !timeServers.empty();
  app.Add<NtpClient>().With(std::move(timeServers));
  app.AddMadeBy<NetworkTimeProviderManager>([hasTimeServers](Scope& scope) {
       std::vector<INetworkTimeProvider*> servers;
       // Without servers the NtpClient is left out, so that the backend is the only source and no
       // pass logs a failure for an empty list.
       if (hasTimeServers) servers.push_back(&scope.Get<NtpClient>());
       return std::make_unique<NetworkTimeProviderManager>(
           scope.Get<ITaskRunner>(), scope.Get<GameRemoteFunctions>(), std::move(servers));
     })
      .As<INetworkTimeProvider>();
  app.Add<RemoteDateTimeProvider>().As<IRemoteDateTimeProvider>();
}
