/*
 * Holds the order in which services are built and started, as tables of types that the functions
 * at the end pass on. Building comes in two steps, with and without a save, and starting in two as
 * well. To change an order, move a row.
 */
#include "app/application_order.h"

#include "app/start_order.h"

// Writing class inside the brackets also declares the type, so no service header is needed here.
// Tables further down can use the bare name.
static constexpr StartRow kServices[] = {
    Starting<class IAnalyticsManager>(),
    Starting<class AnalyticsCrashHandler>(),
    Starting<class NtpClient>(),
    Starting<class IConnectionVerifier>(),
    Starting<class GameRemoteFunctions>(),
    Starting<class IGameRemoteConfigCacheManager>(),
    Starting<class IFirebaseManager>(),
    Starting<class FirebaseAnalyticsLink>(),
    Starting<class IRemoteDateTimeProvider>(),
    Starting<class IPauseManagerModel>(),
    Starting<class IInitializationRequirementsModel>(),
    Starting<class IGameSettingsModel>(),
    Starting<class IAudioModel>(),
    Starting<class ICloudStorageHandler>(),
};

static constexpr StartRow kServicesOverSave[] = {
    Starting<class IAppTrackingTransparencyModel>(),
    Starting<class IDeveloperDetectionModel>(),
    Starting<class IAdManager>(),
    Starting<struct CloudSaveStart>(),  // outlives what each account keeps in the cloud
    Starting<class User>(),
    Starting<class SingularManager>(),
    Starting<class FacebookManager>(),
    Starting<class DeepLinkManager>(),
    Starting<class IHapticsManagerModel>(),
};

// None of them is waited for. The backend signs the player in at once, if there is a connection.
static constexpr StartRow kServiceStarts[] = {
    Starting<IAudioModel>(),         Starting<DeepLinkManager>(),  Starting<IHapticsManagerModel>(),
    Starting<IConnectionVerifier>(), Starting<IFirebaseManager>(), Starting<FacebookManager>(),
    Starting<IPauseManagerModel>(),
};

// Kept apart so that these can start later than the rest, through FinishServicesStart().
static constexpr StartRow kLastServiceStarts[] = {
    Starting<class AnzuManager>(),
};

void BuildServices(Scope& services) { BuildInOrder(kServices, services); }
void BuildServicesOverSave(Scope& services) { BuildInOrder(kServicesOverSave, services); }
// Both start tables are checked before anything runs, so a service that starts last counts as
// listed too. Only the first table is started here.
void StartServices(Scope& services) {
  ReportForgotten({kServiceStarts, kLastServiceStarts}, services);
  RunInOrder(kServiceStarts, services);
}
void FinishServicesStart(Scope& services) { RunInOrder(kLastServiceStarts, services); }
