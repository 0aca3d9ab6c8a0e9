/*
 * Puts the rows for remote config, Firebase tokens and login into the debug panel.
 * BackendOptionRows registers three groups and owns their holds; its buttons look services up when
 * pressed and pass slow work to DebugTasks. The origin of the settings is no value of its own but
 * is put together from two switches, one in the config provider and one in the Firebase manager.
 */
#include "base/feature.h"
#include "base/scope.h"
#include "config/remote_config_provider.h"
#include "devtools/backend_options/remote_config_origin.h"
#include "devtools/debug_tasks.h"
#include "online/device_platform_auth_handler.h"
#include "online/firebase_auth_handler.h"
#include "online/firebase_manager.h"
#include "online/firebase_messaging.h"
#include "online/user_auth_handler.h"
#include "platform/engine/shell/device.h"
#include "toolkit/debug_options.h"

// Ignoring the remote config wins: with both switches on, the answer is Local.
RemoteConfigOrigin GetRemoteConfigOrigin(Scope& services) {
  if (services.Get<IRemoteConfigProvider>().IgnoreRemoteConfig()) return RemoteConfigOrigin::Local;
  return services.Get<IFirebaseManager>().UseFirebaseDevelopmentInstance()
             ? RemoteConfigOrigin::Development
             : RemoteConfigOrigin::Production;
}

// Both switches are written each time, so none is left over from the choice before. Local gives
// true and false, Development false and true, Production false and false.
void SetRemoteConfigOrigin(Scope& services, RemoteConfigOrigin origin) {
  services.Get<IRemoteConfigProvider>().SetIgnoreRemoteConfig(origin == RemoteConfigOrigin::Local);
  services.Get<IFirebaseManager>().SetUseFirebaseDevelopmentInstance(
      origin == RemoteConfigOrigin::Development);
}

// Token and kind are taken by value, so they live in the coroutine while it waits. The device is
// only referred to and must outlive the wait.
Task<> CopyToken(Device& device, Task<std::string> token, std::string kind) {
  device.SetClipboardText(co_await token);
  LogInfo("{} token was copied to the clipboard.", kind);
}

namespace {

// The rows are there as soon as the backend's client is, also while the start is stuck.
class BackendOptionRows {
 public:
  BackendOptionRows(Scope& services, IDebugOptionRegistry& panel) : services_(services) {
    DebugOptions origin("Remote Config");
    origin.AddValue<RemoteConfigOrigin>(
        "ConfigOrigin", [&services] { return GetRemoteConfigOrigin(services); },
        [&services](RemoteConfigOrigin to) { SetRemoteConfigOrigin(services, to); });
    // The panel keeps only weak pointers, so the rows vanish when these holds go. First puts this
    // group before those already there.
    origin_ = panel.Add(std::move(origin), DebugPlace::First);
    backend_ = panel.Add(Backend());
    account_ = panel.Add(Account());
  }

 private:
  template <class T>
  void Run(Task<T> task, const char* what) {
    // DebugTasks keeps the task after the press has returned, and logs its failure under the given
    // name.
    services_.Get<DebugTasks>().Run(std::move(task), what);
  }

  DebugOptions Backend() {
    DebugOptions rows("Firebase");
    rows.AddButton("FetchRemoteConfig",
                   [this] { services_.Get<IRemoteConfigProvider>().LoadRemoteConfig(); });
    rows.AddButton("GetInstallationToken", [this] {
      Run(CopyToken(services_.Get<Device>(),
                    services_.Get<IFirebaseManager>().Installations().GetTokenAsync(),
                    "Installation"),
          "the installation token");
    });
    rows.AddButton("GetMessagingToken", [this] {
      Run(CopyToken(services_.Get<Device>(),
                    services_.Get<IFirebaseManager>().Notifications().GetTokenAsync(), "Messaging"),
          "the messaging token");
    });
    return rows;
  }

  DebugOptions Account() {
    DebugOptions rows("Firebase Auth");
    rows.AddButton("DeviceLogin", [this] {
      Run(services_.Get<IUserAuthHandler>().PlatformAuth().SignIn(true), "the login");
    });
    rows.AddButton("DeviceLogout", [this] {
      Run(services_.Get<IFirebaseManager>().Auth().SignOut(), "the logout");
    });
    return rows;
  }

  Scope& services_;
  IDebugOptionRegistry::Hold origin_;
  IDebugOptionRegistry::Hold backend_;
  IDebugOptionRegistry::Hold account_;
};

// Nothing outside this namespace can ask for the rows, so Get is called here just to have them
// built.
void ShowBackendOptions(Scope& services) {
  services.Add<BackendOptionRows>();
  static_cast<void>(services.Get<BackendOptionRows>());
}

}  // namespace

Feature BackendOptionsDoor() { return {.services = ShowBackendOptions}; }
