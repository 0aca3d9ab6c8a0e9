/*
 * Holds the order in which a session's objects are built, started and ended, as tables that the
 * functions at the end walk through. BuildSession comes first, then StartSession, ChooseSessionMap
 * and FinishSessionStart; the two end functions have their own tables. Being built and being
 * started are separate turns, so a class can stand in several tables at different places. Writing
 * "class" inside the template argument declares the name on the spot, which spares the includes;
 * later rows can use the bare name.
 */
#include "app/session_order.h"

#include "app/start_order.h"

// Made in this order, unless a constructor needs one sooner.
static constexpr StartRow kSessionObjects[] = {
    Starting<class FirebaseUserPropertyManager>(),
    Starting<class CurrencySpentAnalytics>(),
    Starting<class ICloseableUIManager>(),
    Starting<class IBoardItemSettingsProvider>(),
    Starting<class FirstBoardSettingsProvider>(),
    Starting<class EncyclopediaSettingsProvider>(),
    Starting<class BoardItemDatabase>(),
    Starting<class IGameContextDataProvider>(),
    Starting<class IAnalytics>(),
    Starting<class IPlaytimeAnalyticsModel>(),
    Starting<class Player>(),
    Starting<class PlaytimeWalletListener>(),
    Starting<class IPlayerWalletAnalyticsModel>(),
    Starting<class SuperChargeAnalyticsModel>(),
    Starting<class ShopStateProvider>(),
    Starting<class IBottomBarModel>(),
    Starting<class IBadgeManagerModel>(),
    Starting<class IPersistentUIModel>(),
    Starting<class RemoteLocalizationProvider>(),
    Starting<class ICameraManager>(),
    Starting<class SRDebugTriggerManager>(),
    Starting<class IPendingIAPManagerModel>(),
    Starting<class IAPManager>(),
    Starting<class GameVitalsManagerModel>(),
    Starting<class IAPPurchaseInfoProvider>(),
    Starting<class IPlayerCategorizationModel>(),
    Starting<class PlayerCategorizationGameInteractionModel>(),
    Starting<class PersistentUIView>(),
    Starting<class TopBarView>(),
    Starting<class BottomBarView>(),
    Starting<class INotificationPermissionRequestModel>(),
    Starting<class GameLocalNotification>(),
    Starting<class CloudSaveController>(),
    Starting<class CloudSaveSettingsUIModel>(),
    Starting<class PersistentUIController>(),
    Starting<class NotEnoughCurrencyPopupUIController>(),
    Starting<class PauseManagerController>(),
    Starting<class CloudBackupManager>(),
    Starting<class CloseGamePopupUIController>(),
    Starting<class SettingsUIController>(),
    Starting<class CloudSaveSettingsUIController>(),
    Starting<class ItemEarnedController>(),
};

// The order differs from the one of building: GameLocalNotification is built long after
// ICloseableUIManager but starts before it. Moving a row here changes when its start runs, not
// when the object is made.
static constexpr StartRow kSessionStarts[] = {
    Starting<IAnalytics>(),
    Starting<ICameraManager>(),
    Starting<SRDebugTriggerManager>(),
    Starting<IPlayerCategorizationModel>(),
    Starting<GameLocalNotification>(),
    Starting<ICloseableUIManager>(),
    Starting<PersistentUIController>(),
    Starting<SettingsUIController>(),
    Starting<Late<class IAppTrackingTransparencyModel>>(),  // gets its view
};

// Has a turn of its own between the first and the last starts, because these two depend on which
// map is chosen.
static constexpr StartRow kMapChoice[] = {
    Starting<class IAudioModel>(),
    Starting<class IWalletsProvider>(),
};

// Player and IAPManager are built with the session but start only here, after the map has been
// chosen.
static constexpr StartRow kLastSessionStarts[] = {
    Starting<class ISessionTimeModel>(),
    Starting<Player>(),
    Starting<IAPManager>(),
    Starting<class SingularManager>(),
    Starting<class IAdManager>(),
    Starting<class CloudSaveModel>(),
    Starting<CloudSaveSettingsUIModel>(),
    Starting<class CloudSaveDeepLinkManagerModel>(),
};

// All others end with their scope.
static constexpr StartRow kSessionEnds[] = {
    Starting<Ended<ICloseableUIManager>>(),
};

// Map and screens may ask which board is loaded for as long as they are there.
static constexpr StartRow kEndsAfterScreens[] = {
    Starting<Ended<class ActiveBoardChangeNotifier>>(),
};

void BuildSession(Scope& session) { BuildInOrder(kSessionObjects, session); }
void StartSession(Scope& session) {
  // Gets the tables of the later steps and of the end too, and before the first start runs. A new
  // table has to be added to this list, or its rows are not known to the check.
  ReportForgotten({kSessionStarts, kMapChoice, kLastSessionStarts, kSessionEnds, kEndsAfterScreens},
                  session);
  RunInOrder(kSessionStarts, session);
}
void ChooseSessionMap(Scope& session) { RunInOrder(kMapChoice, session); }
void FinishSessionStart(Scope& session) { RunInOrder(kLastSessionStarts, session); }
void EndSession(Scope& session) { RunInOrder(kSessionEnds, session); }
void EndSessionAfterScreens(Scope& session) { RunInOrder(kEndsAfterScreens, session); }
